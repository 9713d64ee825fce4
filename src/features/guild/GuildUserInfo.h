#pragma once

#include <cstdint>

#include "engine/text/JSONRecord.h"
#include "features/guild/GuildState.h"

namespace gh {

// The player's own membership.
struct GuildUserInfo {
    int32_t guild_id = 0;  // Below 1 without a guild.
    GuildState::GUILD_JOIN_STATE join_state = GuildState::GUILD_JOIN_STATE::NONE;
    int32_t mission_streak = 0;  // Whether the reward for taking part in this period's missions was taken.

    GuildState::GUILD_JOIN_STATE JoinState() const { return join_state; }
    bool IsMember() const { return join_state != GuildState::GUILD_JOIN_STATE::NONE; }
    bool isMissionStreakRewarded() const { return mission_streak != 0; }
    void SetMissionStreakDone() { mission_streak = 1; }

    void Fields(auto&& f) { f("guild_id", guild_id), f("join_state", join_state), f("mission_streak", mission_streak); }
};

}  // namespace gh
