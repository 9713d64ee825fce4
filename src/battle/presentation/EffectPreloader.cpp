/*
 * Works out which effect objects a battle can need and how many of each, and has the bundle
 * provide them. Each side is walked unit by unit, with whatever its units may summon, and each
 * unit through its skills, their enhanced forms and the buffs that these and its awakened skills
 * cast. One copy is requested for an attack or a bolt, while the counts for main, target and buff
 * effects come from the most targets a skill can reach. Buffs also go to conditions_, which
 * handles the effects shown on their holders.
 */
#include "battle/presentation/EffectPreloader.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/buffs/BuffSys.h"
#include "battle/buffs/PatternSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/SummonWalk.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "battle/targeting/TargetingPattern.h"
#include "data/schema/DungeonRows.h"
#include "features/costumes/CostumeManager.h"
#include "features/pets/QFPetBattle.h"

namespace gh {
namespace {

using CheckTiming = AwakenedSkillSys::ApplyTiming;

// The pointer does not own the unit, so an entry is good only as long as the wave keeps that unit.
struct WaveFighter {
    const QFUnitInstance* unit;
    SquadSide side;  // What a buff summons fights for the other side.
};

std::vector<WaveFighter> UnitsOfAllWaves() {
    std::vector<WaveFighter> units;
    // A negative wave count gives no waves, and one above the maximum is cut down to it, because
    // first() must not ask for more than there are.
    const auto waves = static_cast<size_t>(std::clamp(Battle::CurrentStage().wave_cnt, 0, Game::BattleEnemyMax));
    for (const BattleEnemy& wave : Game::BEnemy().first(waves)) {
        for (const auto* list : {&wave.battleEnemyUnitInfoList, &wave.battleEnemyUnitSummonedInfoList}) {
            for (const BattleEnemyUnitInfo* info : *list)
                units.push_back({wave.GetUnit(info->unitid).get(), SquadSide::ENEMY});
        }
        for (const auto& unit : wave.battleEnemyUnitBuffSummonedInfoList)
            units.push_back({unit.get(), SquadSide::HERO});
    }
    // Dropped once here, so that callers can use the unit without a test for null.
    std::erase_if(units, [](const WaveFighter& entry) { return !entry.unit; });
    return units;
}

std::vector<ActiveSkill*> ActiveSkillsOf(const QFUnitInstance& unit, bool withNormalSkill) {
    // Without the normal skill the list starts with a null, which the erase below removes along
    // with any active skill that is missing.
    std::vector<ActiveSkill*> skills{withNormalSkill ? unit.GetRealNormalSkill() : nullptr};
    for (int32_t index = 0; index < unit.RealActiveSkillCount(); ++index)
        skills.push_back(unit.GetRealActiveSkill(index, true));
    std::erase(skills, nullptr);
    return skills;
}

// Goes through the active skills without the normal one and keeps those whose enhancement row
// passes the given test. The caller must hold the returned list while it uses the skills, since
// the pointers share their ownership.
std::vector<std::shared_ptr<ActiveSkill>> EnhancedSkillsOf(const QFUnitInstance& unit,
                                                           bool (*changes)(const EnhancedActiveSkill&)) {
    std::vector<std::shared_ptr<ActiveSkill>> skills;
    if (!unit.HaveTotalEnhancedActiveSkill()) return skills;
    for (const ActiveSkill* skill : ActiveSkillsOf(unit, false)) {
        const EnhancedActiveSkill* row = EnhancedActiveSkillSys::RSC(skill->active_skill_rsc_id);
        if (row && changes(*row)) skills.push_back(EnhancedActiveSkillSys::GetEnhancedActiveSkill(*skill));
    }
    return skills;
}

// Skills with these two timings are left out of the preloading of a unit's awakened skills.
bool IsTriggered(const AwakenedSkill& skill) {
    const auto timing = static_cast<CheckTiming>(skill.check_timing);
    return timing != CheckTiming::STATIC && timing != CheckTiming::CAL_BASE_STAT;
}

bool IsActivity(const AwakenedSkill& skill) {
    // An unknown pattern counts as no activity.
    const Pattern* pattern = PatternSys::GetRSC(skill.apply_pattern);
    return pattern && pattern->PurposeType() == Pattern::PURPOSE_TYPE::ACTIVITY;
}

// Its own that are awake, then those of its jewels, runes and card.
QFUnitInstance::SkillList TriggeredSkillsOf(const QFUnitInstance& unit) {
    QFUnitInstance::SkillList skills;
    for (int32_t index = 0; index < unit.RealAwakenedSkillCount(); ++index) {
        if (unit.IsAwakening(index)) skills.push_back(unit.GetRealAwakendSkill(index));
    }
    for (int32_t index = 0; index < unit.HiddenAwakendSkillCount(); ++index) {
        const AwakenedSkill* hidden = unit.GetHiddenAwakendSkill(index);
        if (hidden && unit.IsAwakening(*hidden)) skills.push_back(hidden);
    }
    std::ranges::copy(unit.legendAwakenSkillList, std::back_inserter(skills));
    std::ranges::copy(unit.GetRuneSkillList(), std::back_inserter(skills));
    skills.push_back(unit.CardSkill());
    // The card and the other sources may have put nulls in the list. The null test comes first, so
    // IsTriggered always gets a skill.
    std::erase_if(skills, [](const AwakenedSkill* skill) { return !skill || !IsTriggered(*skill); });
    return skills;
}

int32_t MostTargetsOf(int32_t targetId) {
    const Target* target = Game::RSC().target->dic.Find(targetId);
    // A target id without a row is taken to reach a full squad.
    return target ? target->count_max : BattleSquad::BATTLE_SQUAD_TOTAL;
}

// A skill that takes over the targets of an action reaches as many as such an action can.
int32_t MostTargetsOf(const QFUnitInstance& unit, const AwakenedSkill& skill) {
    using enum CheckTiming;
    // Any skill with a target of its own is settled here; the timings below matter only for those
    // that take over the targets of an action.
    if (skill.apply_target != ActiveSkillPatternInfo::LEGACYTARGET_INDEX) return MostTargetsOf(skill.apply_target);
    switch (static_cast<CheckTiming>(skill.check_timing)) {
        case ATTACK_AFTER:
        case CRITICAL_SUCCESS:
        case ATTACK_NOW: return unit.AttackTargetMax();
        case ACTIVE_BEFORE:
        case ACTIVE_AFTER:
        case DEFENCE_AFTER:
        case DEBUFF_UNSPELL_AFTER: return unit.ActiveTargetMax();
        case CURE_BEFORE:
        case CURE_AFTER: return unit.CureTargetMax();
        // The target is still the legacy index here, so this gives the count of that row or,
        // without one, a full squad.
        case ATTACK_AFTER_AND_DEFENCE_AFTER: return MostTargetsOf(skill.apply_target);
        // A timing not listed above has no action to take targets from, and the preloading stops
        // with an error. A new timing that can take over targets needs a case here.
        default: throw ArgumentError("timing:" + std::to_string(skill.check_timing));
    }
}

int32_t EffectIdOfBuff(int32_t buffId) {
    const Buff* buff = BuffSys::GetRSC(buffId);
    const Pattern* pattern = buff ? BuffSys::GetPatternRSC(*buff) : nullptr;
    // 0 stands for a missing buff, a missing pattern or a pattern without an effect, and callers
    // skip it.
    return pattern ? pattern->pattern_effect_id : 0;
}

// The first buff belongs to step 0 and the second to step 1. A step that is not there is read as
// pattern 0, and a pattern that is neither buff nor debuff throws. The result refers into the
// skill, so it must not outlive it.
const ActiveSkillPatternInfo& BuffStepOf(const ActiveSkill& skill, size_t step, int32_t buffId) {
    const auto& steps = skill.activeSkillPatternInfo;
    const int32_t pattern = step < steps.size() ? steps[step].pattern : 0;
    if (ActiveSkillSys::CheckBuffAndDebuffPattern(pattern, true)) return steps[step];
    throw ArgumentError("spi.Pattern : " + std::to_string(pattern) +
                        (step == 0 ? " skill.buff1_rsc_id error! -" : "skill.buff2_rsc_id error!") +
                        std::to_string(buffId));
}

}  // namespace

// conditions_ keeps a reference to the bundle, so the bundle must outlive this object.
EffectPreloader::EffectPreloader(BattleBundle& bundle, bool debuffsAreCopied)
    : bundle_(bundle), conditions_(bundle), debuffsAreCopied_(debuffsAreCopied) {}

bool EffectPreloader::CheckHaveDebuffCpoyPattern(const QFUnitInstance& unit) {
    return unit.IsHaveActiveSkillPattern(ActivePattern::DEBUFF_COPY_TO_SQUAD) ||
           unit.IsHaveActiveSkillPattern(ActivePattern::DEBUFF_COPY_CONT_DMG);
}

// Looks at the party and at the units of all waves, as one unit with such a skill on either side
// is enough.
bool EffectPreloader::CheckHaveDebuffCpoyPattern() {
    const auto copies = [](const QFUnitInstance* unit) { return CheckHaveDebuffCpoyPattern(*unit); };
    return std::ranges::any_of(BattleBundle::PartyHeroes(), copies) ||
           std::ranges::any_of(UnitsOfAllWaves(), copies, &WaveFighter::unit);
}

// --- Whole sides

void EffectPreloader::InitBattleEF_Hero() const {
    for (const QFUnitInstance* hero : BattleBundle::PartyHeroes()) {
        AddSkillResource_By_UnitRSC(SquadSide::HERO, *hero);
        SummonWalk::OfUnit(*hero, SummonWalk::Awakened::OnlyAwake, [this](int32_t rscId, SummonWalk::Source source) {
            AddSkillResource_By_UnitRSC(source == SummonWalk::Source::Buff ? SquadSide::ENEMY : SquadSide::HERO,
                                        *SummonWalk::StandIn(rscId));
        });
    }
}

void EffectPreloader::InitBattleEF_Enemy() const {
    // Needs no walk over summons, because the waves' lists already hold them.
    for (const auto& [unit, side] : UnitsOfAllWaves()) AddSkillResource_By_UnitRSC(side, *unit);
}

void EffectPreloader::AddPetBuffEfect(SquadSide side, const BattleSquad& squad) const {
    const Battle* battle = Battle::Instance();
    // Without a battle, or without a relation skill for this squad, the id is 0 and nothing is
    // loaded.
    const int32_t skillId = battle ? battle->petBattleInfo.GetPetRelationSkillID(squad) : 0;
    const AwakenedSkill* skill = skillId != 0 ? AwakenedSkillSys::GetRSC(skillId) : nullptr;
    if (!skill || !IsTriggered(*skill) || !IsActivity(*skill)) return;
    // Repeated for each unit, since the number of targets can depend on the unit and a skill used
    // at the start is counted once per holder.
    for (const BattleSquadSlot* slot : squad.Occupied()) {
        const QFUnitInstance* unit = slot->Unit();
        if (!unit) continue;
        AddBuffOf(side, *unit, *skill);
        Add_Buff_AwakendSkill_Buff_Effect(side, *unit, skill->buff_rsc_id);
    }
}

// --- One unit

void EffectPreloader::AddSkillResource_By_UnitRSC(SquadSide side, const QFUnitInstance& unit) const {
    // Goes first because it writes the costume's effect into the skills, and the enhanced ones are
    // then made from those same skills.
    Add_Skill_Effect(unit);
    Add_Enhanced_Skill_Effect(unit);
    Add_Buff_Effect(side, unit);
}

// The skill's row takes the effects of the costume, so that the battle finds them there.
void EffectPreloader::Add_Skill_Effect(const QFUnitInstance& unit) const {
    for (ActiveSkill* skill : ActiveSkillsOf(unit, true)) {
        // Written before the four calls below, which look up the effect row from the skill.
        skill->effect_rsc_id =
            CostumeManager::GetUnitSkillEffectIdBySkillAndCostumeRscId(skill->active_skill_rsc_id, unit.CostumeRscId());
        Add_SE_A(*skill);
        Add_SE_B(*skill);
        Add_SE_M(*skill);
        Add_SE_T(*skill);
    }
    // The normal skill is left out: only active skills get icons and an enhanced mark.
    for (const ActiveSkill* skill : ActiveSkillsOf(unit, false)) {
        bundle_.AddSkillIcon_In_Pool(*skill);
        bundle_.AddSkillScopeIcon_In_Pool(*skill);
        bundle_.InsertSkillEnhancedMark_In_Pool();
    }
}

void EffectPreloader::Add_Enhanced_Skill_Effect(const QFUnitInstance& unit) const {
    const auto changesTargets = [](const EnhancedActiveSkill& row) {
        return EnhancedActiveSkillSys::IsEnhancedType_MainTarget(row) ||
               EnhancedActiveSkillSys::IsEnhancedType_SubTarget(row);
    };
    // Only the main and target effects are counted again, because their numbers depend on the
    // targets. Attack and bolt need one copy whatever the enhancement does.
    for (const auto& skill : EnhancedSkillsOf(unit, changesTargets)) {
        Add_SE_M(*skill);
        Add_SE_T(*skill);
    }
}

void EffectPreloader::Add_Buff_Effect(SquadSide side, const QFUnitInstance& unit) const {
    const auto addAll = [&](const ActiveSkill& skill) {
        AddBuffsOf(side, skill);
        Add_Buff_AwakendSkill_Buff_Effect(side, unit, skill.buff1_rsc_id);
        Add_Buff_AwakendSkill_Buff_Effect(side, unit, skill.buff2_rsc_id);
    };
    for (const ActiveSkill* skill : ActiveSkillsOf(unit, true)) addAll(*skill);
    for (const auto& skill : EnhancedSkillsOf(unit, EnhancedActiveSkillSys::IsEnhancedType_Buff)) addAll(*skill);

    for (const AwakenedSkill* skill : TriggeredSkillsOf(unit)) {
        // A skill that is no activity gets no copies for its own buff, but the awakened skills
        // which that buff brings are still followed below.
        if (IsActivity(*skill)) AddBuffOf(side, unit, *skill);
        Add_Buff_AwakendSkill_Buff_Effect(side, unit, skill->buff_rsc_id);
    }
}

void EffectPreloader::AddBuffsOf(SquadSide side, const ActiveSkill& skill) const {
    Add_SE_Buff(skill);
    conditions_.AddBuffEFCondition_For(side, skill, debuffsAreCopied_);
}

void EffectPreloader::AddBuffOf(SquadSide side, const QFUnitInstance& unit, const AwakenedSkill& skill) const {
    Add_SE_Buff_Awakened(unit, skill);
    conditions_.AddBuffEFCondition_For(side, skill);
}

// A buff may bring awakened skills, which cast buffs in their turn.
void EffectPreloader::Add_Buff_AwakendSkill_Buff_Effect(SquadSide side, const QFUnitInstance& unit,
                                                        int32_t buffId) const {
    const Buff* buff = buffId > 0 ? BuffSys::GetRSC(buffId) : nullptr;
    if (!buff) return;
    // Goes one level deep: the buffs of these skills get copies, but skills which those buffs
    // bring in turn are not followed, so rows that refer to each other cannot make it run forever.
    for (const int32_t skillId : {buff->awakend_skill_rsc_id_1, buff->awakend_skill_rsc_id_2}) {
        if (const AwakenedSkill* skill = skillId > 0 ? AwakenedSkillSys::GetRSC(skillId) : nullptr)
            AddBuffOf(side, unit, *skill);
    }
}

// --- One skill

void EffectPreloader::Add_SE_A(const ActiveSkill& skill) const {
    if (const SkillEffect* row = ActiveSkillSys::GetEffect(skill))
        bundle_.TopUp(EffectCategory::A, row->attack_effect_id, 1);
}

void EffectPreloader::Add_SE_B(const ActiveSkill& skill) const {
    const SkillEffect* row = ActiveSkillSys::GetEffect(skill);
    if (row && row->IsBolt()) bundle_.TopUp(EffectCategory::B, row->bolt_effect_id, 1);
}

void EffectPreloader::Add_SE_M(const ActiveSkill& skill) const {
    const SkillEffect* row = ActiveSkillSys::GetEffect(skill);
    if (!row || !row->IsMain()) return;
    // Without a scope the effect plays on each target, so a target row with a maximum of 3 asks
    // for 3 copies. With a scope, one covers them all.
    const bool isOnEachTarget = row->SCOPE() == SkillEffect::SCOPE_TYPE::NO_SCOPE;
    bundle_.TopUp(EffectCategory::M, row->main_effect_id, isOnEachTarget ? MostTargetsOf(skill.MainSPI().target) : 1);
}

void EffectPreloader::Add_SE_T(const ActiveSkill& skill) const {
    const SkillEffect* row = ActiveSkillSys::GetEffect(skill);
    if (!row) return;
    const auto& steps = skill.activeSkillPatternInfo;
    int32_t count = MostTargetsOf(skill.MainSPI().target);
    // Here the second step adds its targets to those of the main step: 3 for the main and 2 for
    // the second make 5 copies.
    if (steps.size() > 1 && steps[1].value == TargetingPattern::TARGET_ROW_INCLUDE_LEGACY_TARGET)
        count += MostTargetsOf(steps[1].target);
    bundle_.TopUp(EffectCategory::T, row->target_effect_id, count);
}

void EffectPreloader::Add_SE_Buff(const ActiveSkill& skill) const {
    if (skill.buff1_rsc_id > 0)
        AddBuffCopies(skill.buff1_rsc_id, MostTargetsOf(BuffStepOf(skill, 0, skill.buff1_rsc_id).target));
    if (skill.buff2_rsc_id > 0) {
        const ActiveSkillPatternInfo& step = BuffStepOf(skill, 1, skill.buff2_rsc_id);
        // A second buff without a first has no earlier buff to take its targets from, so a legacy
        // target then means those of the main step.
        const bool followsMain = step.IsLegacyTarget() && skill.buff1_rsc_id < 1;
        AddBuffCopies(skill.buff2_rsc_id, MostTargetsOf(followsMain ? skill.MainSPI().target : step.target));
    }
}

// Of the buff's own effect, and of the one that it invokes.
void EffectPreloader::AddBuffCopies(int32_t buffId, int32_t count) const {
    const Buff* buff = BuffSys::GetRSC(buffId);
    // An unknown buff still goes through the loop, with 0 as the invoked one. Effect id 0 is
    // skipped.
    for (const int32_t shown : {buffId, buff ? buff->invoke_rsc_id : 0}) {
        if (const int32_t effectId = EffectIdOfBuff(shown)) bundle_.TopUp(EffectCategory::BUFF, effectId, count);
    }
}

// At the start of a battle or a wave all who have the skill use it at once.
void EffectPreloader::Add_SE_Buff_Awakened(const QFUnitInstance& unit, const AwakenedSkill& skill) const {
    if (skill.buff_rsc_id == 0) return;
    // The most targets of a unit's actions may come out as 0, and one copy is still wanted then.
    const int32_t count = std::max(MostTargetsOf(unit, skill), 1), effectId = EffectIdOfBuff(skill.buff_rsc_id);
    const auto timing = static_cast<CheckTiming>(skill.check_timing);
    // These copies are requested once per holder: three units whose skill reaches 5 targets make
    // three requests for 5. The call below still follows, and also covers the effect of an invoked
    // buff.
    if (effectId != 0 && (timing == CheckTiming::BATTLE_START || timing == CheckTiming::WAVE_START))
        bundle_.AddCopies(EffectCategory::BUFF, effectId, count);
    AddBuffCopies(skill.buff_rsc_id, count);
}

}  // namespace gh
