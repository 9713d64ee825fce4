#pragma once

#include <cstdint>
#include <map>

#include "features/guild/GuildState.h"
#include "features/social/User.h"
#include "features/social/UserDB.h"

namespace gh {

// What a member has done for one of the guild's missions.
struct GuildMemberMissionUnit {
    int32_t joined = 0;     // 1 for one who has completed it.
    int32_t join_over = 0;  // Set when that counts no more.
    int64_t join_time = 0;

    void Fields(auto&& f) { f("joined", joined), f("join_over", join_over), f("join_time", AsDate(join_time)); }
};

// One player of a guild.
struct GuildMember : User {
    GuildState::GUILD_JOIN_STATE join_state{};
    int64_t last_join = 0;  // The member's last deed for the missions,
    int64_t join_time = 0;  // and the entry into the guild.
    int32_t guild_battle_party_ok = 0;
    std::map<int32_t, GuildMemberMissionUnit> mission_unit;  // By mission number, from 1.

    int32_t MissionCompletedCount() const { return static_cast<int32_t>(mission_unit.size()); }
    // None unless the member has completed that mission since the entry into the guild.
    const GuildMemberMissionUnit* GetMissionUnitInfo(int32_t missionNumber) const;

    void SetJsonToData(JSONRef json, int32_t serverId = UserDB::MyServerId());

    void Fields(auto&& f) {
        f("join_state", join_state), f("last_join", AsDate(last_join)), f("join_time", AsDate(join_time));
        f("guild_battle_party_ok", guild_battle_party_ok), f("mission_unit", mission_unit);
    }
};

}  // namespace gh
