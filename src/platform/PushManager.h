#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/IModuleManager.h"

namespace gh {

class VlmPushPlugin;

// Remote and local notifications. Until the module is built, after the player's consent, its operations do nothing.
class PushManager : public IModuleManager {
public:
    // Also the notification's id on the phone and its key in the table push_msg_info.
    enum class PUSH_TYPE : int32_t {
        AP_RECHARGED = 100,
        BP_RECHARGED = 200,
        TOWER_END = 500,
        ARENA_END = 600,
        BOSSRAID_END = 700,
        SUMMON_HERO = 800,
        SPECIAL_GIFT = 900,
        EXPLORE_END = 1000,
        REWARD_RETURN_USER = 1100,
        WORLDRAID_END = 1300,
    };

    static inline bool isInitialized = false;

    static PushManager* instance();

    // --- Local notifications. Cancel a type before registering it again.

    // Works out from the player's state when it is due. One that would disturb the player's quiet hours is left out.
    static void RegisterLocalPush(PUSH_TYPE type, int32_t forcedPushAfter = 0);
    static void UnRegisterLocalPush(PUSH_TYPE type);
    static void UnRegisterAllLocalPush();

    // --- Remote notifications

    static std::string GetRegistrationID();  // The login's "push_token".
    static void SetUid(std::string_view uid);
    static void SetRemotePushOn(bool isOn);

    // --- Consent to notices by day and at night, which the module keeps

    static void SetAgree(bool notice, bool night);
    static void SetAgreeNotice();  // These two copy it into the account's push settings.
    static void SetAgreeNight();

    static void LogView(std::string_view callType);  // Only a line in the log.

    void startModule() override;
    void destroyModule() override;

    void Start() override { isInitialized = true; }

private:
    class PushCallback;

    static VlmPushPlugin* Plugin();

    Ref<VlmPushPlugin> pushPlugin;
};

}  // namespace gh
