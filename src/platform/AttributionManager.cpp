#include "platform/AttributionManager.h"

#include <utility>

#include "app/AtLogout.h"
#include "engine/io/Android.h"
#include "engine/io/Settings.h"
#include "platform/ModuleBuilder.h"
#include "platform/ModuleSupport.h"
#include "platform/plugins/JavaNames.h"

namespace gh {
namespace {

const AtLogout registered(AttributionManager::UnSetAmbrelUID);

template <class... Arguments>
void Send(std::string_view method, const Arguments&... arguments) {
    if (AttributionManager::IsValidModule()) Android::Class(JavaNames::kAttribution).Call(method, arguments...);
}

}  // namespace

bool AttributionManager::IsValidModule() {
    const Ref<ModuleBuilder> builder = ModuleBuilder::instance();
    return builder && builder->hasModule(ModuleBuilder::ATTRIBUTION);
}

void AttributionManager::Revenue(std::string_view currency, double amount, std::string_view productSKU,
                                 std::string_view productName, std::string_view productCategory,
                                 int32_t productQuantity, double productPrice) {
    Send("revenue", currency, amount, productSKU, productName, productCategory, productQuantity, productPrice);
}

void AttributionManager::SetTutorialCompleted() {
    Send("event", "Tutorial Complete");
}

void AttributionManager::SetAmbrelUID() {
    if (const std::string uid = ModuleSupport::UserId(); !uid.empty()) Send("setCustomUserId", uid);
}

void AttributionManager::UnSetAmbrelUID() {
    Send("unsetCustomUserId");
}

void AttributionManager::startModule() {
    if (std::exchange(isInitialized, true)) return;
    Send("init", Settings::Get("attribution-key"), Settings::Get("attribution-secret"));
}

}  // namespace gh
