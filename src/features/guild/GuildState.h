#pragma once

#include <cstdint>

namespace gh {

struct GuildState {
    enum class GUILD_JOIN_STATE : int32_t { NONE, JUNIOR, SENIOR, LEADER };
};

}  // namespace gh
