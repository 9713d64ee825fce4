#include "features/equipment/TranscendMaterials.h"

#include <algorithm>
#include <ranges>

#include "data/schema/EquipmentRows.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "player/UserStat.h"

namespace gh {
namespace {

bool IsOfItsKind(const QFEquipmentInstance& target, const QFEquipmentInstance& piece) {
    const Equipment &row = *target.RSC(), &other = *piece.RSC();
    return row.equipment_quality == other.equipment_quality && target.transcend_count == piece.transcend_count &&
           row.Rarity() == other.Rarity() && row.Type() == other.Type() &&
           (row.Type() != Equipment::EQUIPMENT_TYPE::ACCESSORY || target.BaseOption().type == piece.BaseOption().type);
}

// Counted from the target's side: of its options HP and HP, a single HP of the piece matches both.
bool HasNewOption(const QFEquipmentInstance& target, const QFEquipmentInstance& piece) {
    constexpr int kMainOptions = 2;
    const auto isShared = [&](const EquipmentOption& option) {
        return std::ranges::any_of(piece.option | std::views::drop(1),
                                   [&](const EquipmentOption& other) { return other.type == option.type; });
    };
    const auto isSharedExtra = [&](const EquipmentOption& option) {
        return std::ranges::any_of(piece.extra_option, [&](const EquipmentOption& other) {
            return other.type == option.type && other.attribute == option.attribute;
        });
    };
    return std::ranges::count_if(target.option | std::views::drop(1), isShared) < kMainOptions &&
           (target.extra_option.empty() || !std::ranges::all_of(target.extra_option, isSharedExtra));
}

}  // namespace

std::vector<std::shared_ptr<QFElementSO>> TranscendMaterialsFor(const QFEquipmentInstance& target) {
    std::vector<std::shared_ptr<QFElementSO>> found;
    const auto* all = EquipmentManager::GetEquipmentDic(UserStat::MyStat().Userid);
    if (!all || !target.RSC()) return found;
    for (const auto& [id, piece] : *all) {
        if (!piece->isMounted && !piece->isLock && id != target.id && piece->canTranscend() &&
            IsOfItsKind(target, *piece) && HasNewOption(target, *piece))
            found.push_back(piece);
    }
    return found;
}

}  // namespace gh
