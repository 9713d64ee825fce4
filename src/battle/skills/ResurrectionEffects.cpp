/*
 * Brings fallen units back to life for the skill patterns listed in Resurrections, whose rows lead
 * from a pattern to its handler. One group of handlers schedules a revival by percent through
 * ReviveLater, the other revives on the spot with RebirthStatic. They pass over targets that are
 * not fallen and mark the entries of the rest as hit. The handler that counts debuffs first
 * changes the action's targets and then runs the ordinary one on them.
 */
#include "battle/buffs/BuffSys.h"
#include "battle/loop/Battle.h"
#include "battle/presentation/EFInfo.h"
#include "battle/skills/PatternHandlers.h"
#include "battle/squads/Battlefield.h"
#include "battle/targeting/TargetingPattern.h"
#include "ui/GameUI.h"

namespace gh::PatternHandlers {
namespace {

bool IsFallen(const BattleSquadSlot& slot) {
    return slot.IsExistUnit() && slot.IsDiedUnit();
}

// Nothing happens when the battle or the preview has ended by then, or another unit has taken the place.
void ReviveLater(BattleSquadSlot& target, float percent, float seconds, bool withEffect) {
    // A plain reference could dangle by the time this runs, so the lambda holds a Ref and the
    // unit's id.
    const auto revive = [slot = Ref(target), unitId = target.unit_id, percent, withEffect] {
        if (!slot || slot->unit_id != unitId) return;
        // Rebirth stands first in the condition because it must run even when no effect is wanted.
        if (slot->Rebirth(percent, true) && withEffect) slot->effects.Play(&EFInfo::effectResurrect);
    };
    if (target.use_type == SquadUse::FOR_PREVIEW) return GameUI::DelayedAction(revive, seconds);
    Battlefield::Running().After(seconds, revive);
}

void AffectPatternRESURRECT(const SkillUse& use) {
    constexpr float kCastSeconds = 0.5f;
    const ActiveSkill& skill = use.skill;
    auto percent = static_cast<float>(use.Value());
    if (&skill != UnitIn(use.caster).GetRealNormalSkill()) {
        percent = ActiveSkillSys::GetActiveSkillValue(UnitIn(use.caster), percent, skill.bMadeByAwaken, 0);
    }
    // A later entry has no effect of the skill to come with, and after an attack nothing to wait for.
    const bool isLater = !skill.bMadeByAwaken && !use.IsMainEntry();
    // Four cases follow: an awakened skill revives at once without the effect, a later entry
    // behind an attack at once with it, a later entry behind anything else after 0.5 seconds with
    // it, and a main entry after 0.5 seconds without it.
    const bool isAtOnce = skill.bMadeByAwaken || (isLater && ActiveSkillSys::IsAttackPattern(skill.MainSPI()));

    int32_t revived = 0;
    for (const auto [entry, slot] : use.AllTargets()) {
        if (!IsFallen(slot)) continue;
        entry.isHited = true;
        // A resisting unit is marked and scheduled like the others but left out of the number
        // given to the hooks.
        if (!slot.awakenedSkillDish.GetBattleInfo().CheckResurrectResistance()) ++revived;
        ReviveLater(slot, percent, isAtOnce ? 0 : kCastSeconds, isLater);
    }
    FireRebirthHooks(use, revived);
}

// One more fallen ally for each target that carries the skill's debuff.
void AffectPatternRESURRECT_BY_PARTICULAR_DEBUFF(const SkillUse& use, int32_t count) {
    const Buff* mark = BuffSys::GetRSC(use.skill.buff1_rsc_id);
    for (const auto [entry, slot] : use.AllTargets()) {
        // The pattern is compared, not the buff's id. Without a mark, count keeps its starting
        // value.
        if (mark && slot.IsLivingUnit() && slot.buffDish.IsExistBuffPattern(mark->pattern_rsc_id)) ++count;
    }
    // Started at 1 with three marked targets, count is 4; with two dead in the squad it becomes 2.
    count = std::min(count, SquadOf(use.caster).SquadDiedCount());
    if (count < 1) return;
    const int32_t reach =
        TargetingPattern::GetTargetRSCID(TargetingPattern::TARGET_DIDED_OUR_SQUAD_RANDOM_N, count, 0, false);
    // This works on the action's target set, so it has to come after the marked targets are
    // counted.
    TargetingPattern::SetTargetPatternID(use.caster, use.log.targetSet, reach);
    AffectPatternRESURRECT(use);
}

void AffectPatternRESURRECT_STATIC(const SkillUse& use) {
    constexpr int32_t kResistible = 0;
    for (const auto [entry, slot] : use.AllTargets()) {
        if (!IsFallen(slot)) continue;
        slot.RebirthStatic(use.entry.value, kResistible);
        entry.isHited = true;
    }
}

// The buff is cast on the whole set after each revival, so the earlier ones receive it more often.
void AffectPatternRESURRECT_STATIC_DEBUFF(const SkillUse& use) {
    constexpr int32_t kIrresistible = 1;
    int32_t revived = 0;
    for (const auto [entry, slot] : use.AllTargets()) {
        if (!IsFallen(slot)) continue;
        slot.RebirthStatic(1, kIrresistible);
        slot.effects.Play(&EFInfo::effectResurrectDark);
        entry.isHited = true;
        // With three revivals the first unit sees three casts and the last one sees one.
        ActiveSkillSys::AffectPatternBUF_DIRECT(use);
        ++revived;
    }
    FireRebirthHooks(use, revived);
}

}  // namespace

Rows Resurrections() {
    constexpr auto Pattern_RESURRECT_UNLIMIT = AffectPatternRESURRECT;
    constexpr auto Pattern_RESURRECT_STATIC = AffectPatternRESURRECT_STATIC;
    constexpr auto Pattern_RESURRECT_STATIC_DEBUFF = AffectPatternRESURRECT_STATIC_DEBUFF;
    constexpr auto Pattern_RESURRECT = AffectPatternRESURRECT;
    // The second argument of With is the count to start from: three marked targets ask for 3
    // revivals here and for 4 in the next constant.
    constexpr auto Pattern_RESURRECT_BY_PARTICULAR_DEBUFF = With<AffectPatternRESURRECT_BY_PARTICULAR_DEBUFF, 0>;
    constexpr auto Pattern_RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF =
        With<AffectPatternRESURRECT_BY_PARTICULAR_DEBUFF, 1>;
    constexpr auto Pattern_RESURRECT_BY_TARGET = AffectPatternRESURRECT;
    constexpr auto Pattern_RESURRECT_MUST_APPLY_BUFF = AffectPatternRESURRECT_STATIC_DEBUFF;
    static constexpr Row kRows[] = {
        {RESURRECT_UNLIMIT, Pattern_RESURRECT_UNLIMIT},
        {RESURRECT_STATIC, Pattern_RESURRECT_STATIC},
        {RESURRECT_AND_DEBUFF, Pattern_RESURRECT_STATIC_DEBUFF},
        {RESURRECT, Pattern_RESURRECT},
        {RESURRECT_BY_PARTICULAR_DEBUFF, Pattern_RESURRECT_BY_PARTICULAR_DEBUFF},
        {RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF, Pattern_RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF},
        {RESURRECT_BY_TARGET, Pattern_RESURRECT_BY_TARGET},
        {RESURRECT_MUST_APPLY_BUFF, Pattern_RESURRECT_MUST_APPLY_BUFF},
    };
    return kRows;
}

}  // namespace gh::PatternHandlers
