#include "battle/squads/BattleTargetSet.h"

#include <algorithm>

#include "battle/loop/Battle.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "battle/squads/Required.h"
#include "battle/targeting/TargettingScope.h"
#include "engine/base/Random.h"

namespace gh {

SquadSide BattleTargetSquad::SquadType() const {
    return unit_id < 0 ? SquadSide::ENEMY : SquadSide::HERO;
}

BattleSquadSlot* BattleTargetSquad::GetBSS() const {
    const BattleSquad* side = Battlefield::Squad(use_type, SquadType());
    const int index = side ? side->IndexOfMain(unit_id) : -1;
    return index >= 0 ? side->squad[static_cast<size_t>(index)] : nullptr;
}

int BattleTargetSquad::GetSquadSlotIndex() const {
    return Required(GetBSS(), "The target's slot").GetSlotCampBoardIndex();
}

BattleSquadSlot* BattleSquadPos::JustTargetSlot() const {
    return Required(squad, "The position's squad").squad.at(static_cast<size_t>(squad_position));
}

void BattleTargetSet::Clear() {
    TargetSetInit();
    awakendSkillOnceList.clear();
    repeat_count = 0;
    tSkill = nullptr;
}

void BattleTargetSet::TargetSetInit() {
    posList.clear();
    targetDic.clear();
    targetRushList.clear();
    targetSplashDic.clear();
    targetCount = 0;
    isPatternChange = false;
}

void BattleTargetSet::Clone(const BattleTargetSet& other) {
    *this = other;
    tSkill = nullptr;
    targetDic.erase_if([](const BattleTargetSquad& target) {
        const BattleSquadSlot* slot = target.GetBSS();
        return !slot || slot->IsDiedUnit();
    });
    for (BattleTargetSquad& target : targetDic) {
        target.isMiss = false;
        target.degree_list.clear();
    }
}

void BattleTargetSet::AddPosition(BattleSquad* squad, int index) {
    const Battle* battle = Battle::Instance();
    if (!battle || !battle->targetScope.CheckBlockOn()) posList.push_back({squad, index});
}

BattleTargetSquad& BattleTargetSet::AddTarget(int64_t unitId, int32_t rscId,
                                              BattleTargetSquad::TARGET_TYPE targetType) {
    const BattleTargetSquad entry{
        .unit_id = unitId, .rsc_id = rscId, .target_type = targetType, .use_type = Battlefield::CurrentUse()};
    BattleTargetSquad* earlier = std::ranges::find(targetDic, unitId, &BattleTargetSquad::unit_id);
    return earlier != targetDic.end() ? *earlier = entry : targetDic.push_back(entry);
}

void BattleTargetSet::AddTargetRush(BattleSquadSlot* slot) {
    if (slot) targetRushList.push_back(slot);
}

void BattleTargetSet::RemoveTarget(int64_t unitId) {
    targetDic.erase_if([=](const BattleTargetSquad& target) { return target.unit_id == unitId; });
}

void BattleTargetSet::DeleteMainFirstTarget() {
    if (const BattleTargetSquad* main = mainFirstTarget()) RemoveTarget(main->unit_id);
}

const BattleTargetSquad* BattleTargetSet::FindTarget(int64_t unitId) const {
    const auto* found = std::ranges::find(targetDic, unitId, &BattleTargetSquad::unit_id);
    return found != targetDic.end() ? found : nullptr;
}

const BattleTargetSquad* BattleTargetSet::FirstTarget() const {
    return targetDic.empty() ? nullptr : &targetDic[0];
}

const BattleTargetSquad* BattleTargetSet::mainFirstTarget() const {
    const auto* found =
        std::ranges::find(targetDic, BattleTargetSquad::TARGET_TYPE::MAIN, &BattleTargetSquad::target_type);
    return found != targetDic.end() ? found : nullptr;
}

SlotList BattleTargetSet::TargetSlots() const {
    SlotList slots;
    for (const BattleTargetSquad& target : targetDic) {
        if (BattleSquadSlot* slot = target.GetBSS()) slots.push_back(slot);
    }
    return slots;
}

int BattleTargetSet::GetAttributeCount() const {
    SlotList living = TargetSlots();
    living.erase_if([](const BattleSquadSlot* slot) { return !slot->IsLivingUnit(); });
    return CountAttributes(living);
}

bool BattleTargetSet::IsHaveLiveUnits() const {
    return std::ranges::any_of(TargetSlots(), &BattleSquadSlot::IsLivingUnit) ||
           std::ranges::any_of(targetRushList, &BattleSquadSlot::IsLivingUnit);
}

bool BattleTargetSet::IsHaveSummonUnits() const {
    const auto isLivingSummon = [](const BattleSquadSlot* slot) {
        return slot->IsLivingUnit() && slot->IsSummonPurpose();
    };
    return std::ranges::any_of(posList, isLivingSummon, &BattleSquadPos::JustTargetSlot) ||
           std::ranges::any_of(TargetSlots(), isLivingSummon) || std::ranges::any_of(targetRushList, isLivingSummon);
}

int32_t BattleTargetSet::JudgeRandValue() {
    return std::min(FloorToInt(Random::Real(1, 10'001)), 10'000);
}

}  // namespace gh
