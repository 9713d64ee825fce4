/*
 * Carries a skill's entries to the handlers of their patterns. AffectSkill_Pattern1 applies the
 * main entry to the targets already in the log and may ask for a repeat; AffectSkill_Pattern2
 * applies the remaining entries and settles the targets before each. Both go through
 * AffectPattern, which finds the handler and puts the awakened skills' checks before and after it.
 * These steps share the log's target set, so an entry can build on what the one before it left
 * there.
 */
#include <unordered_map>

#include "battle/skills/PatternHandlers.h"
#include "battle/skills/RepeatSkillControl.h"
#include "battle/targeting/TargetingPattern.h"

namespace gh {
namespace {

void ChooseFurtherTargets(const SkillUse& use) {
    using enum TargetingPattern::TARGET_PATTERN;
    static constexpr int32_t kAddToEarlierTargets[] = {
        TARGET_EXCLUDE_LEGACY_TARGET_OUR_SQUAD_ALL, TARGET_EXCLUDE_LEGACY_TARGET_OUR_SQUAD_ALL2,
        TARGET_EXCLUDE_LEGACY_TARGET_OPPONENT_SQUAD_ALL, TARGET_ROW_INCLUDE_LEGACY_TARGET};
    if (use.entry.IsLegacyTarget()) return TargetingPattern::SiftNonHitedTargets(use.log.targetSet);
    // For the four listed patterns the earlier targets stay in the set; for another pattern it is
    // cleared first.
    const bool clears = std::ranges::count(kAddToEarlierTargets, use.entry.target) == 0;
    TargetingPattern::DecideTargetOfSkillPattern(use.caster, use.log.targetSet, use.skill, use.entry, clears);
}

}  // namespace

std::vector<PatternHandlers::Rows> PatternHandlers::Families() {
    return {Hits(),     HitPointChanges(), Cures(),  Resurrections(),   Summons(), Buffs(),
            Removals(), DurationChanges(), Copies(), CoolTimeChanges(), Specials()};
}

PatternHandlers::AffectPatternDelegate PatternHandlers::Find(int32_t pattern) {
    static const auto affectPatternDic = [] {
        std::unordered_map<int32_t, AffectPatternDelegate> handlers;
        for (const Rows family : Families()) {
            // The first handler entered for a pattern stays, so with a duplicate the earlier
            // family wins.
            for (const Row& row : family) handlers.emplace(row.pattern, row.handler);
        }
        return handlers;
    }();
    const auto found = affectPatternDic.find(pattern);
    return found != affectPatternDic.end() ? found->second : nullptr;
}

// --- Applying a skill

void ActiveSkillSys::CheckAwakenedPattern(const ActiveSkill& /*skill*/, Slot& slot, BattleLog& log) {
    Check_Counter(slot, log);
}

void ActiveSkillSys::AffectSkill_Pattern1(const ActiveSkill& skill, Slot& slot, BattleLog& log) {
    const Entry& main = skill.MainSPI();
    // Buffs must go when the skill is seen to land, so the action player applies removals itself.
    if (CheckUnspellBuffAndDebuffPattern(main.pattern)) return;
    // Written before the handler runs and read back after it, so a handler that changes
    // repeatPattern changes which rule is asked.
    log.repeatPattern = main.pattern;
    AffectPattern(skill, slot, log, main, true);
    RepeatSkillControl::AddRepeatPattern(slot, log, log.repeatPattern, false, 1);
}

void ActiveSkillSys::AffectSkill_Pattern2(const ActiveSkill& skill, Slot& slot, BattleLog& log) {
    log.variablebuffDuration = 0;
    for (const Entry& entry : skill.activeSkillPatternInfo | std::views::drop(1)) {
        const SkillUse use{slot, log, skill, entry};
        // That buff lasts a turn for each target of the entry before it.
        if (entry.pattern == ActivePattern::BUFF_APPLY_VARIABLE_DURATION) log.variablebuffDuration = use.EntryCount();
        // The count of targets above has to be taken first, because this call may put others in
        // the set.
        ChooseFurtherTargets(use);
        AffectPattern(skill, slot, log, entry, false);
    }
    // Cleared again so that the duration does not reach whatever is applied later with this log.
    log.variablebuffDuration = 0;
}

void ActiveSkillSys::AffectPattern(const ActiveSkill& skill, Slot& slot, BattleLog& log, const Entry& entry,
                                   bool isFirstPattern) {
    const auto handler = PatternHandlers::Find(entry.pattern);
    // An unknown pattern leaves before the checks, so it raises no counter and fires no timing.
    if (!handler) return ReportBadSkillData("skill pattern", entry.pattern);

    const SkillUse use{slot, log, skill, entry};
    // A repeat is not a new use of the skill: with repeat_type set the active-skill counters stay,
    // though ATTACK_COUNT still rises for an attack.
    Check_Attack_Ready(use, isFirstPattern && !log.repeat_type);
    Check_Attack_Ready_Exclude_NormalAttack(use, isFirstPattern);
    handler(use);
    Check_Attack_After(use, isFirstPattern);
}

void ActiveSkillSys::InitMakeActiveSkillByActiveSkill(BattleLog& log) {
    if (log.attack_slot) log.attack_slot->awakenedSkillDish.GetBattleInfo().MAKE_ACTIVE_SKILL_COUNT = 0;
}

// --- The targets of a main entry

void ActiveSkillSys::Targeting_MainPattern(const ActiveSkill& skill, Slot& slot, BattleLog& log) {
    TargetingPattern::DecideTargetOfSkillPattern(slot, log.targetSet, skill, skill.MainSPI(), true);
}

void ActiveSkillSys::Targeting_DirectPattern(const ActiveSkill& skill, Slot& slot, BattleLog& log) {
    TargetingPattern::DecideTargetDirectSkillPattern(slot, log.targetSet, skill, skill.MainSPI());
}

void ActiveSkillSys::Targeting_CounterPattern(Slot& target, BattleLog& log) {
    TargetingPattern::DecideTargetDirect(target, log.targetSet);
}

void ActiveSkillSys::Targeting_AwakenedActiveSkillPattern(Slot& target, BattleLog& log) {
    TargetingPattern::DecideTargetDirect(target, log.targetSet);
}

}  // namespace gh
