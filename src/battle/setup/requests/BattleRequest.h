#pragma once

#include "net/IProtocol.h"

namespace gh {

// Asks for a battle of any kind. The reply says who is fought, and where each of them stands.
struct BattleStartRequest : IProtocol {
    static constexpr std::string_view kNeeds[] = {"battle_enemy",
                                                  "battle_enemy.wave_id",
                                                  "battle_enemy.unit_state_list",
                                                  "battle_enemy.unit_state_list.unit_id",
                                                  "battle_enemy.unit_state_list.unit_rsc_id",
                                                  "battle_enemy.unit_info_list",
                                                  "battle_enemy.unit_info_list.unit_id",
                                                  "battle_enemy.unit_info_list.pos"};
};

// Tells how it has ended. The reply says who has won: 1 for the player, 2 for the others, 3 for neither.
struct BattleFinishRequest : IProtocol {
    static constexpr std::string_view kNeeds[] = {"winner"};
};

}  // namespace gh
