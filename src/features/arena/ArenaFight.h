#pragma once

#include <cstdint>

namespace gh {
class User;
}

namespace gh::ArenaFight {

// Leads to the party screen, or tells why there can be no fight now. To avenge an attack, name its index.
void Prepare(const User& opponent, int64_t revengeIndex = 0);

}  // namespace gh::ArenaFight
