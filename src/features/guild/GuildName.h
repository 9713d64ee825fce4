#pragma once

#include <string_view>

namespace gh {

enum class GuildNameFault { None, TooShort, Unfit };

// Whether a guild may have that name. If not, the player is told why.
GuildNameFault CheckGuildName(std::string_view name);

}  // namespace gh
