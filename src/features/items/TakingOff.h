#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace gh {

class QFEquipmentInstance;
class QFJewelInstance;
class QFRuneInstance;

// What must hold before gear is taken off: the player has the gold, and a free slot for it. Otherwise the player is
// told which of the two lacks; for gold that leads to the shop. So that a dialog can close first, that takes a moment.
//
//     if (!TakingOff::IsPossible(*piece)) return;
namespace TakingOff {

bool IsPossible(const QFEquipmentInstance& piece);
bool IsPossible(const QFJewelInstance& jewel);
bool IsPossible(const std::vector<std::shared_ptr<QFJewelInstance>>& jewels);  // All at once. Asks for room first.
bool IsPossible(const QFRuneInstance& rune);

bool HasGold(int64_t price);  // For whatever else costs gold.

}  // namespace TakingOff
}  // namespace gh
