#include "platform/plugins/VlmPushPlugin.h"

#include <utility>

#include "engine/scene/MethodList.h"
#include "engine/text/Strings.h"
#include "platform/ModuleSupport.h"
#include "platform/plugins/JavaNames.h"

namespace gh {

void VlmPushPlugin::createPlugin() {
    const AndroidObject currentActivity = Android::Activity();
    pushLibrary = Android::Class(JavaNames::kPush).Call<AndroidObject>("getInstance", currentActivity);
}

bool VlmPushPlugin::setExtendsSenderIDs(const std::vector<std::string>& senderIDs) const {
    return !senderIDs.empty() && pushLibrary.Call<bool>("setExtendsSenderIDs", senderIDs);
}

void VlmPushPlugin::registerTesselCallbackHandler(std::unique_ptr<VlmPushCallback> callback) {
    pushCB = std::move(callback);
    pushLibrary.Call("registerTesselCallbackHandler", Object().name);
}

void VlmPushPlugin::Methods(MethodList& method) {
    method("setOnReceivedGCMPush", &VlmPushPlugin::setOnReceivedGCMPush);
    method("setOnReceivedLocalPush", &VlmPushPlugin::setOnReceivedLocalPush);
}

void VlmPushPlugin::Tell(void (VlmPushCallback::*received)(int32_t, int32_t), Text answer) const {
    constexpr Text kReceiver = "the notifications";
    const auto fields = Strings::Split(answer, '\t');
    if (fields.size() < 2) return ModuleSupport::DropAnswer(kReceiver, "a field is missing");
    const auto pushID = ModuleSupport::CodeOf(kReceiver, fields[0]);
    const auto remaining = ModuleSupport::CodeOf(kReceiver, fields[1]);
    if (pushID && remaining && pushCB) (*pushCB.*received)(*pushID, *remaining);
}

}  // namespace gh
