#pragma once

#include <cstdint>

namespace gh {

// The player's switch for one kind of notification.
struct PushSettingData {
    enum class PUSH_TYPE : int32_t {
        AP_RECHARGED_PUSH = 1,
        BP_RECHARGED_PUSH = 2,
        EXPLORE_END_PUSH = 5,
        SUMMON_HERO_PUSH = 6,
        REWARD_RETURN_USER = 7,
        SD_FIND_PUSH = 51,
        ARENA_DEFEAT_PUSH = 52,
        // Consents to notices, by day and at night. The push module keeps them, not the game server.
        VELMORA_NOTICE = 200,
        VELMORA_NIGHT = 201,
    };

    int32_t push_on = 1;  // Anything but 1 is off.
};

}  // namespace gh
