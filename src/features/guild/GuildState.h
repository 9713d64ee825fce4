/*
 * Holds the enums that the guild code shares, with the level rule for joining at once and the
 * lookups of their display names.
 */
#pragma once

#include <cstdint>
#include <string>

namespace gh {

struct GuildState {
    // A record is marked as REQUESTED, is WAITING once sent, and returns to NONE with the reply.
    enum class GUILD_NETWORK : int32_t { NONE, REQUESTED, WAITING };
    enum class GUILD_JOIN_STATE : int32_t { NONE, JUNIOR, SENIOR, LEADER };
    // NONE is -1 so that the real types start at 0 and can serve as indexes in GetJoinTypeName.
    enum class GUILD_JOIN_TYPE : int32_t { NONE = -1, LEVEL_MAX, LEVEL_NONE, LEVEL_00, LEVEL_30, LEVEL_60, MAX };
    enum class GUILD_MANAGE_TYPE : int32_t { NONE, LEADER_GIVE, SENIOR_GIVE, SENIOR_TAKE, MEMBER_TAKE, MAX };
    enum class GUILD_MODIFY_TYPE : int32_t { NONE, MARK, INTRODUCE, JOIN_TYPE, NOTICES, ALL };
    enum class GUILD_MEMBER_SORT_TYPE : int32_t { TIME_PRORITY, LEVEL_PRORITY, REQUEST_PRORITY, MISSIION_PRORITY };

    // Whether such a guild takes a player of that level at once.
    static constexpr bool IsOpenTo(GUILD_JOIN_TYPE type, int32_t level) {
        switch (type) {
            case GUILD_JOIN_TYPE::LEVEL_MAX: return level >= 80;
            case GUILD_JOIN_TYPE::LEVEL_60: return level >= 60;
            case GUILD_JOIN_TYPE::LEVEL_30: return level >= 30;
            // LEVEL_00 takes players of any level. NONE, LEVEL_NONE and MAX end here too and take
            // nobody at once.
            default: return type == GUILD_JOIN_TYPE::LEVEL_00;
        }
    }
    static std::string GetJoinStateName(GUILD_JOIN_STATE state);
    static std::string GetJoinTypeName(GUILD_JOIN_TYPE type);  // Who may join.
};

}  // namespace gh
