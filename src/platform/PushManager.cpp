#include "platform/PushManager.h"

#include <memory>

#include "app/AtLogout.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/text/Format.h"
#include "platform/LocalPush.h"
#include "platform/ModuleBuilder.h"
#include "platform/plugins/VlmPushPlugin.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

const ResetAtRunEnd resetPushManager(PushManager::isInitialized);
const AtLogout registered(PushManager::UnRegisterAllLocalPush, [] { PushManager::SetUid(""); });

void StoreConsent(PushSettingData::PUSH_TYPE type, int32_t consent) {
    if (const Ref<UserData> account = UserDataManager::CurrentUserData()) account->AddPushData(type, consent);
}

}  // namespace

// A player who is in the game needs no calling back to it.
class PushManager::PushCallback : public VlmPushCallback {
    void onReceivedGCMPush(int32_t pushID, int32_t) override { Log::Info(Format("Remote notification {0}", pushID)); }
    void onReceivedLocalPush(int32_t pushID, int32_t) override { Log::Info(Format("Local notification {0}", pushID)); }
};

PushManager* PushManager::instance() {
    return ModuleBuilder::ManagerOf<PushManager>();
}

VlmPushPlugin* PushManager::Plugin() {
    const PushManager* manager = instance();
    return manager ? manager->pushPlugin : nullptr;
}

void PushManager::RegisterLocalPush(PUSH_TYPE type, int32_t forcedPushAfter) {
    const VlmPushPlugin* plugin = Plugin();
    if (!plugin) return;
    if (const auto push = LocalPush::For(type, forcedPushAfter)) {
        plugin->registerLocalpush(static_cast<int32_t>(type), push->title, push->text,
                                  LocalizedText::Get("PushManager_PushTicker"), "bar", "", "", "app", push->after);
    }
}

void PushManager::UnRegisterLocalPush(PUSH_TYPE type) {
    if (const auto* plugin = Plugin()) plugin->unRegisterLocalpush(static_cast<int32_t>(type));
}

void PushManager::UnRegisterAllLocalPush() {
    using enum PUSH_TYPE;
    for (const PUSH_TYPE type : {AP_RECHARGED, BP_RECHARGED, TOWER_END, ARENA_END, BOSSRAID_END, SUMMON_HERO,
                                 SPECIAL_GIFT, EXPLORE_END, REWARD_RETURN_USER, WORLDRAID_END})
        UnRegisterLocalPush(type);
}

std::string PushManager::GetRegistrationID() {
    const auto* plugin = Plugin();
    return plugin ? plugin->getRegistrationId() : "";
}

void PushManager::SetUid(std::string_view uid) {
    if (const auto* plugin = Plugin()) plugin->setUid(uid);
}

void PushManager::SetRemotePushOn(bool isOn) {
    if (const auto* plugin = Plugin()) plugin->setPush(isOn ? VlmPushPlugin::USER_TRUE : VlmPushPlugin::USER_FALSE);
}

void PushManager::SetAgree(bool notice, bool night) {
    const auto consent = [](bool given) { return given ? VlmPushPlugin::Push_TRUE : VlmPushPlugin::Push_FALSE; };
    if (const auto* plugin = Plugin()) plugin->setAgree(consent(notice), consent(night));
}

void PushManager::SetAgreeNotice() {
    if (const auto* plugin = Plugin())
        StoreConsent(PushSettingData::PUSH_TYPE::VELMORA_NOTICE, plugin->getAgreeNotice());
}

void PushManager::SetAgreeNight() {
    if (const auto* plugin = Plugin()) StoreConsent(PushSettingData::PUSH_TYPE::VELMORA_NIGHT, plugin->getAgreeNight());
}

void PushManager::LogView(std::string_view callType) {
    Log::Info(Format("Notifications: {0}", callType));
}

void PushManager::startModule() {
    auto& plugin = Object().AddComponent<VlmPushPlugin>();
    plugin.createPlugin();
    plugin.setUseThirdPartyPush(false);
    plugin.setLogged(false);
    plugin.setUseTestServer(false);
    plugin.registerTesselCallbackHandler(std::make_unique<PushCallback>());
    plugin.setOperationLocalPushOnRunning(false);
    plugin.setOperationGCMPushOnRunning(false);
    plugin.startEx();
    pushPlugin = &plugin;  // Last: on a phone where the start fails, the game goes without notifications.
}

void PushManager::destroyModule() {
    isInitialized = false;
    if (pushPlugin) {
        pushPlugin->unRegisterTesselCallbackHandler();
        pushPlugin->destroy();
    }
    pushPlugin = nullptr;
    DestroyComponent();
}

}  // namespace gh
