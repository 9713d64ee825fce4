#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"

namespace gh {
struct Shop;
}

// GameUI's buttons that summon. Each checks room, price and limit, and says what is lacking.
namespace gh::GameUI {

// --- A purchase, which the shop's dialog confirms

void FriendshipGachaButton(const Shop* good);
void RareGachaButton(const Shop* good);
void EquipGachaButton(const Shop* good);  // It may be none, as for jewels.
void EquipGacha_6_6_Button(const Shop* good);
void JewelGachaButton(const Shop* good);
void JewelGacha_6_6_Button(const Shop* good);
void LegendJewelGachaButton(const Shop* good);

void TellGoodsAreMissing(QFGoodsType::Type goods, int32_t rscId);  // By name: many summons have points of their own.

// --- One more ticket of that kind, at once

void EquipTicketButton(int32_t ticketRscId);
void JewelTicketButton(int32_t ticketRscId);
void RuneTicketButton(int32_t ticketRscId);
void AdvancesSoulTicketButton(int32_t ticketRscId);

}  // namespace gh::GameUI
