#pragma once

#include <cstdint>
#include <string>

namespace gh {

// One player of a guild.
struct GuildMember {
    int64_t PlatformId = 0;
    std::string nickname;
};

}  // namespace gh
