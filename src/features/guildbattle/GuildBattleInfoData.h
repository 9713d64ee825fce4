#pragma once

#include <cstdint>

#include "net/ServerType.h"

namespace gh {

// A guild's match in the guild battle.
struct GuildBattleInfoData {
    // The guild that it attacks, and the server-side id of that guild's server; 0 without an opponent.
    int64_t guild_id_offence = 0;
    GS_SEVER_TYPE server_id_offence{};
    int32_t league = 0;
};

}  // namespace gh
