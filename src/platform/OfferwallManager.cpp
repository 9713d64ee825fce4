#include "platform/OfferwallManager.h"

#include <memory>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/text/Format.h"
#include "net/QFServerManager.h"
#include "platform/ModuleBuilder.h"
#include "platform/ModuleSupport.h"
#include "platform/plugins/VlmOfferwallPlugin.h"

namespace gh {
namespace {

const ResetAtRunEnd resetOfferwallManager(OfferwallManager::isInitialized);

}  // namespace

// What the wall does changes nothing in the game.
class OfferwallManager::OfferwallCallback : public VlmOfferwallCallback {
    void onOfferwallCallback(int32_t result) override { Log::Info(Format("The offerwall reports {0}", result)); }
};

OfferwallManager* OfferwallManager::instance() {
    return ModuleBuilder::ManagerOf<OfferwallManager>();
}

void OfferwallManager::OnShow() {
    if (!ModuleSupport::RequireNetwork(OnShow)) return;
    if (const OfferwallManager* manager = instance(); manager && manager->offerwallPlugin)
        manager->offerwallPlugin->showEx(QFServerManager::GetAdditionalInfoByServer());
}

std::string OfferwallManager::getUID() {
    return ModuleSupport::UserId();
}

void OfferwallManager::startModule() {
    offerwallPlugin = &Object().AddComponent<VlmOfferwallPlugin>();
    offerwallPlugin->createPlugin();
    offerwallPlugin->setLogged(false);
    offerwallPlugin->initialize(getUID(), false, std::make_unique<OfferwallCallback>());
}

void OfferwallManager::destroyModule() {
    isInitialized = false;
    if (offerwallPlugin) offerwallPlugin->destroy();
    offerwallPlugin = nullptr;
    DestroyComponent();
}

void OfferwallManager::OnApplicationPause(bool paused) {
    if (offerwallPlugin) paused ? offerwallPlugin->onActivityPaused() : offerwallPlugin->onActivityResumed();
}

}  // namespace gh
