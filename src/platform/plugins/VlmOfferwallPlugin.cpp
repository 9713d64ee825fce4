#include "platform/plugins/VlmOfferwallPlugin.h"

#include <utility>

#include "engine/scene/MethodList.h"
#include "engine/text/Strings.h"
#include "platform/ModuleSupport.h"

namespace gh {
namespace {

constexpr std::string_view kOfferwallReceiver = "the offerwall";

}  // namespace

void VlmOfferwallPlugin::initialize(std::string_view uid, bool isUsingStaging,
                                    std::unique_ptr<VlmOfferwallCallback> callback) {
    offercallbackCB = std::move(callback);
    offerwallPlugin.Call("initializeBridge", uid, isUsingStaging, Object().name);
}

void VlmOfferwallPlugin::initializeEx(std::string_view uid, bool isUsingStaging,
                                      std::unique_ptr<VlmOfferwallCallback> callback,
                                      std::unique_ptr<VlmOfferwallRewardCallback> rewardCallback) {
    offercallbackCB = std::move(callback);
    offerwallRewardCallbackCB = std::move(rewardCallback);
    offerwallPlugin.Call("initializeBridgeEx", uid, isUsingStaging, Object().name);
}

void VlmOfferwallPlugin::Methods(MethodList& method) {
    method("offerwallCallbackBridge", &VlmOfferwallPlugin::offerwallCallbackBridge);
    method("offerwallRewardCallbackBridge", &VlmOfferwallPlugin::offerwallRewardCallbackBridge);
}

void VlmOfferwallPlugin::offerwallCallbackBridge(std::string_view answer) {
    const auto result = ModuleSupport::CodeOf(kOfferwallReceiver, answer);
    if (result && offercallbackCB) offercallbackCB->onOfferwallCallback(*result);
}

void VlmOfferwallPlugin::offerwallRewardCallbackBridge(std::string_view answer) {
    const auto fields = Strings::Split(answer, '\t');
    if (fields.size() < 6) return ModuleSupport::DropAnswer(kOfferwallReceiver, "a field is missing");
    const auto error = ModuleSupport::CodeOf(kOfferwallReceiver, fields[0]);
    const auto result = ModuleSupport::CodeOf(kOfferwallReceiver, fields[2]);
    const auto amount = ModuleSupport::CodeOf(kOfferwallReceiver, fields[5]);
    if (error && result && amount && offerwallRewardCallbackCB)
        offerwallRewardCallbackCB->onOfferwallRewardCallback(*error, fields[1], *result, fields[3], fields[4], *amount);
}

}  // namespace gh
