#pragma once

#include <cstdint>

#include "engine/base/Pending.h"

namespace gh {

// Remote and local notifications.
class PushManager {
public:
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

    static void RegisterLocalPush(PUSH_TYPE type, int32_t forcedDelay = 0) {
        Pending("PushManager::RegisterLocalPush", type, forcedDelay);
    }
    static void UnRegisterLocalPush(PUSH_TYPE type) { Pending("PushManager::UnRegisterLocalPush", type); }
    static void SetRemotePushOn(bool on) { Pending("PushManager::SetRemotePushOn", on); }
    static void SetAgree(bool notice, bool night) { Pending("PushManager::SetAgree", notice, night); }
};

}  // namespace gh
