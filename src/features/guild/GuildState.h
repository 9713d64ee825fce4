#pragma once

#include <cstdint>

namespace gh {

struct GuildState {
    enum class GUILD_NETWORK : int32_t { NONE, REQUESTED, WAITING };
    enum class GUILD_JOIN_STATE : int32_t { NONE, JUNIOR, SENIOR, LEADER };
    enum class GUILD_JOIN_TYPE : int32_t { NONE = -1, LEVEL_MAX, LEVEL_NONE, LEVEL_00, LEVEL_30, LEVEL_60, MAX };
    enum class GUILD_MEMBER_SORT_TYPE : int32_t { TIME_PRORITY, LEVEL_PRORITY, REQUEST_PRORITY, MISSIION_PRORITY };
};

}  // namespace gh
