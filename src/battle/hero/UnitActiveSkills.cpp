/*
 * Works out which active, normal and advancement skills a hero really uses, and answers questions
 * about them: enhancement rate, summoned creatures, highest target count. Slot queries go through
 * GetRealActiveSkill, which chooses between an awakened swap, the advanced skill and the unit
 * row's own skill. Passing true there also rewrites the cooldown on the skill object itself, so
 * the searches and counts below that pass it have this side effect. With no unit row the skill
 * count is 0, which keeps the slot loops from reaching Row().
 */
#include <algorithm>

#include "app/Game.h"
#include "battle/buffs/PatternSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "core/SaturatingAdd.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Math.h"

namespace gh {
namespace {

constexpr int32_t kShortestCoolTime = 2;

ActiveSkill* WithCoolTimeOf(const QFUnitInstance& hero, ActiveSkill* skill, bool setCoolTime) {
    if (skill && setCoolTime) {
        const int32_t saved = TruncateToInt(hero.ability.midEnvAbility.ACTIVESKILL_COOLTIME_RATE());
        // Starts from cooltime_default, not from the current cooltime, so repeated calls don't
        // stack the reduction. With a default of 5 and a saving of 2 the result is 3; with a
        // default of 3 the floor makes it 2.
        skill->cooltime = skill->cooltime_cypher = std::max(skill->cooltime_default - saved, kShortestCoolTime);
    }
    return skill;
}

// A swap by an awakened skill comes before advancement, and keeps it out even while that skill sleeps.
ActiveSkill* ActiveSkillInUse(const QFUnitInstance& hero, int32_t slot) {
    const Unit& row = hero.Row();
    if (const AwakenedSkill* swap = UnitSys::GetAwakenedSkill_For_ActiveSkillChange(row, slot)) {
        // An awake swap is returned as looked up, even if that is null; it doesn't fall back to
        // the row's own skill.
        if (hero.IsAwakening(*swap)) return ActiveSkillSys::GetRSC(swap->apply_value);
    } else if (hero.IsAdvanced()) {
        if (ActiveSkill* advanced = UnitSys::GetAdvancedSkill_For_ActiveSkillChange(row, slot)) return advanced;
    }
    return UnitSys::GetActiveSkill(row, slot);
}

// Which of the two enhancements works on that skill. Advancement passes a slot's enhancement on to its skill.
std::optional<int32_t> EnhancementOrderOf(const QFUnitInstance& hero, int32_t skillId) {
    const auto isIt = [skillId](const ActiveSkill* skill) { return skill && skill->active_skill_rsc_id == skillId; };
    // Slots are compared by the skill now in use, so a skill brought in by a swap takes the
    // enhancement of the slot it fills.
    if (isIt(hero.GetRealActiveSkill(0, true))) return UnitEnhancedActiveSkill::ORDER_1;
    if (isIt(hero.GetRealActiveSkill(1, true))) return UnitEnhancedActiveSkill::ORDER_2;

    const auto advancement = hero.GetAdvanceSkill(true);
    // get_if yields null when advancement brings an awakened skill or nothing; there is then no
    // enhancement to pass on.
    ActiveSkill* const* advanced = std::get_if<ActiveSkill*>(&advancement);
    // advanced_skill_index counts from 1: index 1 gives slot 0 and ORDER_1, index 2 gives slot 1
    // and ORDER_2.
    const int32_t slot = hero.Row().advanced_skill_index - 1;
    // Either side of the advancement matches, the skill brought in or the one it replaces, so the
    // rate can be asked for whichever of them is in use.
    if (!advanced || !(isIt(*advanced) || isIt(UnitSys::GetActiveSkill(hero.Row(), slot)))) return std::nullopt;
    return slot == 0 ? UnitEnhancedActiveSkill::ORDER_1 : UnitEnhancedActiveSkill::ORDER_2;
}

int32_t CountSummoned(std::span<const SummonItem> creatures) {
    int32_t count = 0;
    for (const SummonItem& creature : creatures) count += creature.summon_number;
    return count;
}

int32_t CountSummonedByBuff(int32_t buffId) {
    // An id of 0 or less stands for no buff and has to stop before the table lookup.
    if (buffId <= 0) return 0;
    // Creatures are keyed by the buff's pattern, not by the buff; a pattern without an entry
    // summons nothing.
    const auto* creatures = Game::RSC().summon->tDic.Find(Game::RSC().buff->dic.At(buffId).pattern_rsc_id);
    return creatures ? CountSummoned(*creatures) : 0;
}

// The skill's own creatures and those of its two buffs are added independently, so a skill without
// a summon pattern still counts what its buffs bring: 0 of its own plus 2 and 1 give 3.
int32_t CountSummonedBy(const ActiveSkill& skill) {
    const bool summons = ActiveSkillSys::IsHaveSummonPattern(skill);
    return (summons ? CountSummoned(ActiveSkillSys::CreaturesOf(skill.active_skill_rsc_id)) : 0) +
           CountSummonedByBuff(skill.buff1_rsc_id) + CountSummonedByBuff(skill.buff2_rsc_id);
}

int32_t CountSummonedBy(const AwakenedSkill& skill) {
    using enum Pattern::PURPOSE_TYPE;
    const Pattern* pattern = PatternSys::GetRSC(skill.apply_pattern);
    // Being a summon isn't enough: the purpose must be COMMON or ACTIVITY. Otherwise, or with no
    // pattern found, just the buff's creatures count.
    const bool summons = pattern && pattern->PatternType() == Pattern::PATTERN_TYPE::SUMMON &&
                         (pattern->PurposeType() == COMMON || pattern->PurposeType() == ACTIVITY);
    return (summons ? CountSummoned(ActiveSkillSys::CreaturesOf(skill.awakened_skill_rsc_id)) : 0) +
           CountSummonedByBuff(skill.buff_rsc_id);
}

using StepFilter = bool (*)(const ActiveSkillPatternInfo&);

bool AnyStep(const ActiveSkillPatternInfo&) {
    return true;
}

bool IsAttackStep(const ActiveSkillPatternInfo& step) {
    return Game::RSC().pattern->dic.At(step.pattern).PatternType() == Pattern::PATTERN_TYPE::ATTACK;
}

// Takes the largest count_max among the steps the filter accepts, not their sum: steps of 1, 3 and
// 2 targets give 3. A null skill, or one with no accepted step, gives 0.
int32_t MostTargetsOf(const ActiveSkill* skill, StepFilter counts) {
    int32_t most = 0;
    // The loop needs the index because the target pattern is looked up by step position.
    for (int32_t index = 0; skill && index < std::ssize(skill->activeSkillPatternInfo); ++index) {
        if (!counts(skill->activeSkillPatternInfo[index])) continue;
        most = std::max(most, Game::RSC().target->dic.At(skill->GetTargetPatterrnIDByPatternIndex(index)).count_max);
    }
    return most;
}

int32_t MostTargetsOfActiveSkills(const QFUnitInstance& hero, StepFilter counts) {
    int32_t most = 0;
    for (int32_t slot = 0; slot < hero.RealActiveSkillCount(); ++slot) {
        most = std::max(most, MostTargetsOf(hero.GetRealActiveSkill(slot, true), counts));
    }
    return most;
}

}  // namespace

int32_t QFUnitInstance::RealActiveSkillCount() const {
    const Unit* row = RSC();
    return row ? row->GetActiveSkillCount() : 0;
}

ActiveSkill* QFUnitInstance::GetRealActiveSkill(int32_t index, bool bSetCoolTime) const {
    // Bounded by active_skill_max as well as the row's count, so a caller looping up to
    // RealActiveSkillCount can still get null and has to check for it.
    if (index < 0 || index >= std::min(RealActiveSkillCount(), Unit::active_skill_max)) return nullptr;
    return WithCoolTimeOf(*this, ActiveSkillInUse(*this, index), bSetCoolTime);
}

ActiveSkill* QFUnitInstance::GetRealNormalSkill() const {
    const Unit* row = RSC();
    return row ? UnitSys::GetNormalSkill(*row) : nullptr;
}

// Reports the skill that advancement brings without asking whether the hero has advanced yet. The
// result is monostate when there is no advancement or the lookup finds no skill; bSetCoolTime
// matters just for the active kind.
std::variant<std::monostate, ActiveSkill*, const AwakenedSkill*> QFUnitInstance::GetAdvanceSkill(
    bool bSetCoolTime) const {
    if (advancedSkillType == Unit::AdvancedSkillType::NONE) return {};
    const int32_t skillId = Row().advanced_skill_id;
    if (advancedSkillType == Unit::AdvancedSkillType::ACTIVE) {
        if (ActiveSkill* skill = ActiveSkillSys::GetRSC(skillId)) return WithCoolTimeOf(*this, skill, bSetCoolTime);
    } else if (const AwakenedSkill* skill = AwakenedSkillSys::GetRSC(skillId)) {
        return skill;
    }
    return {};
}

bool QFUnitInstance::IsAdvanced() const {
    using enum Unit::PurposeType;
    if (advancedSkillType == Unit::AdvancedSkillType::NONE) return false;
    // The stored flag decides unless IsFightingMonsters() holds. In that case a doppelganger, or a
    // unit whose purpose is none of the four hero ones, counts as advanced even with the flag
    // unset.
    if (isAdvanced || !IsFightingMonsters()) return isAdvanced;
    const Unit::PurposeType purpose = Row().Purpose();
    return IsDoppelganger ||
           !(purpose == HERO_NORMAL || purpose == HERO_LEGEND || purpose == HERO_GOD || purpose == HERO_TUTORIAL);
}

bool QFUnitInstance::IsExistEnhancedSkill() const {
    for (int32_t slot = 0; slot < RealActiveSkillCount(); ++slot) {
        const ActiveSkill* skill = GetRealActiveSkill(slot, true);
        if (skill && EnhancedActiveSkillSys::RSC(skill->active_skill_rsc_id)) return true;
    }
    return false;
}

bool QFUnitInstance::HaveTotalEnhancedActiveSkill() const {
    return enhancedActiveSkill.HaveEnhancedActiveSkill() ||
           GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::EXTRA_SKILL_1_RATE) > 0 ||
           GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::EXTRA_SKILL_2_RATE) > 0;
}

int32_t QFUnitInstance::EnhancementFromGear(int32_t order) const {
    switch (order) {
        case UnitEnhancedActiveSkill::ORDER_1:
            return TruncateToInt(GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::EXTRA_SKILL_1_RATE));
        case UnitEnhancedActiveSkill::ORDER_2:
            return TruncateToInt(GetTotalEquipedOptVal(OPTION_FUNCTION_TYPE::EXTRA_SKILL_2_RATE));
        default: return 0;
    }
}

// The first test is about the hero's slots in general, not about skillId: if no skill in use has
// an enhanced entry, the rate is 0. The order then selects both parts, so an own value of 3 and 2
// from gear give 5, or 3 without bAddEquip.
int32_t QFUnitInstance::GetEnhanceSkillRate(int32_t skillId, bool bAddEquip) const {
    const auto order = IsExistEnhancedSkill() ? EnhancementOrderOf(*this, skillId) : std::nullopt;
    if (!order) return 0;
    return SaturatingAdd(enhancedActiveSkill.GetValue(*order), bAddEquip ? EnhancementFromGear(*order) : 0);
}

const ActiveSkillPatternInfo* QFUnitInstance::SearchSPIByPattern(int32_t pattern) const {
    for (int32_t slot = 0; slot < RealActiveSkillCount(); ++slot) {
        const ActiveSkill* skill = GetRealActiveSkill(slot, true);
        // The lowest slot that holds the pattern wins.
        if (const auto* step = skill ? ActiveSkillSys::SearchSPIByPattern(*skill, pattern) : nullptr) return step;
    }
    return nullptr;
}

int32_t QFUnitInstance::GetSummonUnitCount() const {
    int32_t count = 0;
    for (int32_t slot = 0; slot < RealActiveSkillCount(); ++slot) {
        if (const ActiveSkill* skill = GetRealActiveSkill(slot, true)) count += CountSummonedBy(*skill);
    }
    // This index range can run past the hero's own awakened skills; IsAwakeningTotal covers both
    // parts, and a skill that isn't awake adds nothing.
    for (int32_t index = 0; index < AwakenedSkillCount(); ++index) {
        const AwakenedSkill* skill = IsAwakeningTotal(index) ? UnitSys::GetAwakenedSkillTotal(*this, index) : nullptr;
        if (skill) count += CountSummonedBy(*skill);
    }
    return count;
}

int32_t QFUnitInstance::NormalTargetMax() const {
    return MostTargetsOf(GetRealNormalSkill(), AnyStep);
}

// The normal skill is left out here, whereas AttackTargetMax takes it into account.
int32_t QFUnitInstance::CureTargetMax() const {
    return MostTargetsOfActiveSkills(*this, ActiveSkillSys::IsCurePattern);
}

int32_t QFUnitInstance::AttackTargetMax() const {
    return std::max(MostTargetsOf(GetRealNormalSkill(), IsAttackStep), MostTargetsOfActiveSkills(*this, IsAttackStep));
}

int32_t QFUnitInstance::ActiveTargetMax() const {
    return MostTargetsOfActiveSkills(*this, AnyStep);
}

}  // namespace gh
