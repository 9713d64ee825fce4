#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <vector>

#include "features/equipment/EquipmentOption.h"

namespace gh {

class QFCardMakeInfo;
class QFEquipmentInstance;

// The equipment that the player chooses for a slot of the card maker, and what it would bring there.
struct CardMakePlan {
    using Piece = std::shared_ptr<QFEquipmentInstance>;
    using Stat = EquipmentOption::OPTION_FUNCTION_TYPE;

    std::vector<Piece> chosen;  // In the order of the taps.

    bool IsChosen(const QFEquipmentInstance& piece) const;
    std::vector<int64_t> ChosenIds() const;
    int32_t GetCost() const;  // In gold.

    // What one piece, or all that are chosen, have of a stat. The first option counts with its power-ups.
    static int32_t GetEquipmentStatByIndex(const QFEquipmentInstance& piece, Stat stat);
    int32_t GetSelectEquipmentStatByIndex(Stat stat) const;
    // One more piece would raise a stat that the slot still lacks.
    bool IsUseful(const QFCardMakeInfo& slot, const QFEquipmentInstance& piece) const;

    // The player's pieces that have one of those stats and may be used up, the best first. The order counts the first
    // option as the piece came.
    static std::vector<Piece> PiecesWith(const std::set<Stat>& stats, bool rareFirst);
};

}  // namespace gh
