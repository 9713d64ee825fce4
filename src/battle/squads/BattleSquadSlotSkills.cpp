// A slot's active skills with their cool times, and the switches of its awakened skills.

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/Required.h"
#include "battle/targeting/AwakenedSkillBattleControl.h"

namespace gh {
namespace {

// Gives the first matching index, or -1. A slot without a unit has a SkillCount of 0, so the loop
// never reaches the unit pointer. Missing skills are passed over.
int IndexOfSkill(const BattleSquadSlot& slot, auto&& matches) {
    for (int index = 0; index < slot.SkillCount(); ++index) {
        const ActiveSkill* skill = slot.Unit()->GetRealActiveSkill(index, true);
        if (skill && matches(*skill)) return index;
    }
    return -1;
}

// The span looks into the unit's own list, so it must not be kept while that list changes. Without
// a unit it is empty, and loops over it do nothing.
std::span<const std::shared_ptr<AwakenedSkillInstance>> AwakenedSkillsOf(const BattleSquadSlot& slot) {
    const QFUnitInstance* unit = slot.Unit();
    if (!unit) return {};
    return unit->battleAwakenSkillList;
}

AwakenedSkillInstance* FirstEnabled(const BattleSquadSlot& slot, auto&& matches) {
    // Where several enabled skills match, the order of the unit's list decides.
    for (const auto& skill : AwakenedSkillsOf(slot)) {
        if (skill->IsEnabled() && matches(skill->AwakenedSkillRSC())) return skill.get();
    }
    return nullptr;
}

}  // namespace

// --- Active skills

int BattleSquadSlot::SkillCount() const {
    const QFUnitInstance* unit = Unit();
    // The cap is the size of skillCoolTimes, so an index below SkillCount is valid there too: a
    // unit with seven skills counts as having five.
    return unit ? std::min(unit->RealActiveSkillCount(), active_skill_max) : 0;
}

ActiveSkill& BattleSquadSlot::SkillAt(int index) const {
    const QFUnitInstance& unit = Required(Unit(), "The unit of a slot");
    return Required(index == -1 ? unit.GetRealNormalSkill() : unit.GetRealActiveSkill(index, true), "The unit's skill");
}

ActiveSkill* BattleSquadSlot::GetSkill(const ActiveSkill& skill) const {
    // The comparison is by id, so a skill row that belongs to another unit still finds this unit's
    // own copy. GetSkillCooltime compares addresses instead.
    const int index = IndexOfSkill(
        *this, [&](const ActiveSkill& own) { return own.active_skill_rsc_id == skill.active_skill_rsc_id; });
    return index >= 0 ? &SkillAt(index) : nullptr;
}

ActiveSkill* BattleSquadSlot::GetOtherSkill(const ActiveSkill& skill) const {
    const int index = IndexOfSkill(
        *this, [&](const ActiveSkill& own) { return own.active_skill_rsc_id != skill.active_skill_rsc_id; });
    return index >= 0 ? &SkillAt(index) : nullptr;
}

int32_t BattleSquadSlot::GetSkillBlockType() const {
    // A dead or empty slot reports 0, the same as an unsealed one.
    return IsExistLivingUnit() ? buffDish.GetActiveSkillSealedType() : 0;
}

void BattleSquadSlot::CancelReservedSkill() {
    Battle* battle = Battle::Instance();
    if (!battle) return;
    ActiveSkillChoice& choice = battle->ATB.choice;
    IsHeroSide() ? choice.CancelReservedHeroActiveSkill(*this) : choice.CancelReservedEnemyActiveSkill(*this);
}

// --- Cool times

std::span<SkillCoolTime> BattleSquadSlot::CoolTimes() {
    // The span covers only the leading entries that have a skill, and it writes through to the
    // array.
    return std::span(skillCoolTimes).first(static_cast<size_t>(SkillCount()));
}

void BattleSquadSlot::SetSkillCooltimes() {
    // All entries are unset first, so that those beyond the present SkillCount keep nothing from
    // an earlier unit with more skills.
    for (SkillCoolTime& coolTime : skillCoolTimes) coolTime.Unset();
    for (int index = 0; index < SkillCount(); ++index) {
        GetSkillCooltime(index).Set(Unit()->GetRealActiveSkill(index, true), Unit());
    }
}

void BattleSquadSlot::RefreshSkillCoolTimes() {
    for (int index = 0; index < SkillCount(); ++index) {
        GetSkillCooltime(index).RefreshSkillCoolTimes(Unit()->GetRealActiveSkill(index, true), Unit());
    }
    // The buttons follow last, once each cool time has been refreshed.
    buttons.DiscoverSkillButtons();
}

void BattleSquadSlot::InitSkillCooltime() {
    // The whole array is made ready, including entries without a skill.
    for (SkillCoolTime& coolTime : skillCoolTimes) coolTime.SetUseableSkill();
}

void BattleSquadSlot::PassSkillCooltime(int32_t turns) {
    // Turns pass one at a time through Pass; a count of 0 or less changes nothing.
    for (int32_t turn = 0; turn < turns; ++turn) {
        for (SkillCoolTime& coolTime : CoolTimes()) coolTime.Pass();
    }
}

void BattleSquadSlot::ReduceSkillCooltimeAll(float turns) {
    // The fraction is cut off before the reduction, so 1.9 takes one turn off and 0.9 none.
    for (SkillCoolTime& coolTime : CoolTimes()) coolTime.ReduceCoolTime(TruncateToInt(turns));
    buttons.DiscoverSkillButtons();
}

SkillCoolTime* BattleSquadSlot::GetSkillCooltime(const ActiveSkill& skill) {
    // The address must match: an equal row held elsewhere gives null, even with the same id.
    const int index = IndexOfSkill(*this, [&](const ActiveSkill& own) { return &own == &skill; });
    return index >= 0 ? &GetSkillCooltime(index) : nullptr;
}

int32_t BattleSquadSlot::GetCurrentSkillCoolTime() const {
    int32_t turns = 0;
    for (const SkillCoolTime& coolTime : skillCoolTimes) {
        // The turns are added up, not compared: 3 and 2 still to go give 5. Cool times that are
        // not flowing add nothing.
        if (coolTime.IsFlowing()) turns += coolTime.RemainCooltime();
    }
    return turns;
}

bool BattleSquadSlot::IsExistSkillWithFullCooltime(int index) const {
    // The range test comes first, so an index without a skill gives false instead of reading the
    // array.
    return index >= 0 && index < SkillCount() && !skillCoolTimes[static_cast<size_t>(index)].IsFlowing();
}

// --- Awakened skills

AwakenedSkillInstance* BattleSquadSlot::GetEnableAwakendSkillByPattern(int32_t /*pattern*/) const {
    // The first enabled skill in the list is the answer, and a unit that is not living has none.
    return IsExistLivingUnit() ? FirstEnabled(*this, [](const AwakenedSkill&) { return true; }) : nullptr;
}

bool BattleSquadSlot::IsAwakendSkillByPattern(int32_t pattern) const {
    return IsExistLivingUnit() &&
           FirstEnabled(*this, [=](const AwakenedSkill& row) { return row.apply_pattern == pattern; });
}

void BattleSquadSlot::SetEnableAwakendSkillByPattern(int32_t /*pattern*/, bool enable) {
    if (!IsExistLivingUnit()) return;
    // The switch is set on each awakened skill of the unit, not just on one.
    for (const auto& skill : AwakenedSkillsOf(*this)) skill->onceEnable = enable;
}

bool BattleSquadSlot::IsExistAwakendBuff() const {
    constexpr int32_t kCountsAsBuff = 515944003;
    // Unlike the pattern queries above, this one does not ask whether the unit is living, so it
    // can hold for a dead one.
    return FirstEnabled(*this, [](const AwakenedSkill& row) { return row.awakened_skill_rsc_id == kCountsAsBuff; });
}

void BattleSquadSlot::InitBattleAwakendSkill() {
    // The full reset: each skill forgets its units and its count. RenewAwakenedLimits does less.
    for (const auto& skill : AwakenedSkillsOf(*this)) {
        skill->applyUnits.clear();
        skill->limitCount = 0;
    }
}

void BattleSquadSlot::RenewAwakenedLimits() {
    // Only the first enabled skill forgets its units, and only while the unit lives; the others
    // keep theirs until InitBattleAwakendSkill. The counts below go back to 0 for all, living or
    // not. The 0 passed here selects nothing.
    if (AwakenedSkillInstance* first = GetEnableAwakendSkillByPattern(0)) first->applyUnits.clear();
    for (const auto& skill : AwakenedSkillsOf(*this)) skill->limitCount = 0;
}

void BattleSquadSlot::ClearAwakenedSkillBuff() {
    if (QFUnitInstance* unit = Unit()) AwakenedSkillBattleControl::ClearAwakenedSkill(*unit);
}

}  // namespace gh
