#pragma once

#include <cstdint>

#include "engine/base/Pending.h"

namespace gh {
struct Shop;
}

// GameUI's buttons that summon. Each checks room, price and limit, and says what is lacking.
namespace gh::GameUI {

// --- A purchase, which the shop's dialog confirms

inline void FriendshipGachaButton(const Shop* good) {
    Pending("GameUI::FriendshipGachaButton", good);
}
inline void RareGachaButton(const Shop* good) {
    Pending("GameUI::RareGachaButton", good);
}
inline void EquipGachaButton(const Shop* good) {
    Pending("GameUI::EquipGachaButton", good);
}

// --- One more ticket of that kind, at once

inline void EquipTicketButton(int32_t ticketRscId) {
    Pending("GameUI::EquipTicketButton", ticketRscId);
}

}  // namespace gh::GameUI
