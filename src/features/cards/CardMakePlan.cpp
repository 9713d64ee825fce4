#include "features/cards/CardMakePlan.h"

#include <algorithm>
#include <tuple>

#include "app/Game.h"
#include "data/IdsOf.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/cards/QFCardMakeInfo.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "player/UserStat.h"

namespace gh {

// --- What is chosen

bool CardMakePlan::IsChosen(const QFEquipmentInstance& piece) const {
    return std::ranges::count(chosen, &piece, &Piece::get) > 0;
}

std::vector<int64_t> CardMakePlan::ChosenIds() const {
    return IdsOf(chosen);
}

int32_t CardMakePlan::GetCost() const {
    return Game::RSC().general->card_maker_cost * static_cast<int32_t>(chosen.size());
}

int32_t CardMakePlan::GetEquipmentStatByIndex(const QFEquipmentInstance& piece, Stat stat) {
    int32_t sum = 0;
    for (const EquipmentOption& option : piece.option) {
        const EquipmentOption grown = &option == &piece.option.front() ? piece.BaseOption() : option;
        if (grown.type == stat) sum += static_cast<int32_t>(grown.value);
    }
    return sum;
}

int32_t CardMakePlan::GetSelectEquipmentStatByIndex(Stat stat) const {
    int32_t sum = 0;
    for (const Piece& piece : chosen) sum += GetEquipmentStatByIndex(*piece, stat);
    return sum;
}

bool CardMakePlan::IsUseful(const QFCardMakeInfo& slot, const QFEquipmentInstance& piece) const {
    return std::ranges::any_of(slot.CardMakeConditions, [&](const QFCardMakeInfo::CardMakeCondition& condition) {
        return GetEquipmentStatByIndex(piece, condition.type) > 0 &&
               condition.now + GetSelectEquipmentStatByIndex(condition.type) < condition.need;
    });
}

// --- What can be chosen

std::vector<CardMakePlan::Piece> CardMakePlan::PiecesWith(const std::set<Stat>& stats, bool rareFirst) {
    const auto isWanted = [&](const EquipmentOption& option) { return stats.contains(option.type); };
    const auto order = [&](const Piece& piece) {
        int32_t amount = 0;
        for (const EquipmentOption& option : piece->option)
            amount += isWanted(option) ? static_cast<int32_t>(option.value) : 0;
        static const Equipment unknown;
        const Equipment* row = piece->RSC();
        const Equipment& kind = row ? *row : unknown;
        return std::tuple(row == nullptr, -std::ranges::count_if(piece->option, isWanted),
                          rareFirst ? -kind.equipment_rarity : kind.equipment_rarity, -amount, kind.equipment_type,
                          -kind.equipment_quality, -piece->powerup_lv, kind.attribute, kind.extra_option_group,
                          kind.equipment_rsc_id);
    };
    std::vector<Piece> pieces;
    const auto* owned = EquipmentManager::GetEquipmentDic(UserStat::MyStat().Userid);
    if (!owned) return pieces;
    for (const Piece& piece : owned->Values()) {
        if (piece->CanBeGivenUp() && piece->transcend_count == 0 && std::ranges::any_of(piece->option, isWanted))
            pieces.push_back(piece);
    }
    std::ranges::stable_sort(pieces, {}, order);  // Alike pieces stay where they are when another goes.
    return pieces;
}

}  // namespace gh
