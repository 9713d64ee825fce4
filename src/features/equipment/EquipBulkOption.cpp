#include "features/equipment/EquipBulkOption.h"

#include <algorithm>

#include "data/schema/EquipmentRows.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

using Option = EquipBulkOption;

constexpr Option::Choice kParts[] = {&Option::equipPartWeapon, &Option::equipPartArmor, &Option::equipPartAcc};
constexpr Option::Choice kGrades[] = {&Option::equipGradeStar1, &Option::equipGradeStar2, &Option::equipGradeStar3,
                                      &Option::equipGradeStar4};
constexpr Option::Choice kRarities[] = {&Option::equipRarityNormal, &Option::equipRarityHigh, &Option::equipRarityRare,
                                        &Option::equipRarityLegend};
constexpr int32_t kGradesInFirst = 3;  // The first grade stands for three.

// Mythology gear is of no such rarity, and is never chosen.
bool IsChosen(const Option& option, const auto& choices, int32_t index) {
    return index >= 0 && index < std::ssize(choices) && option.*choices[index] && option.IsOpen(choices[index]);
}

}  // namespace

void EquipBulkOption::Set(Choice choice, bool on) {
    this->*choice = on;
    UserDataManager::Save();
}

bool EquipBulkOption::IsOpen(Choice choice) const {
    return !equipRarityLegend ||
           (choice != &EquipBulkOption::equipGradeStar3 && choice != &EquipBulkOption::equipGradeStar4);
}

bool EquipBulkOption::IsComplete() const {
    const auto isChosen = [this](Choice choice) { return this->*choice && IsOpen(choice); };
    return std::ranges::any_of(kParts, isChosen) && std::ranges::any_of(kGrades, isChosen) &&
           std::ranges::any_of(kRarities, isChosen);
}

bool EquipBulkOption::Accepts(const QFEquipmentInstance& piece) const {
    const Equipment* row = piece.RSC();
    return row && piece.CanBeGivenUp() && (piece.powerup_lv == 0 || equipIncludePowerUp) &&
           IsChosen(*this, kParts, row->equipment_type - 1) &&
           IsChosen(*this, kGrades, std::max(row->equipment_quality - kGradesInFirst, 0)) &&
           IsChosen(*this, kRarities, row->equipment_rarity - 1);
}

}  // namespace gh
