/*
 * Decides whether an action is followed at once by repeats of itself and hands those to the ATB
 * queues. A constant table gives a repeating pattern its chance and its flags; AddRepeatPattern
 * looks the pattern up, turns away requests that its rule does not allow, rolls once and then
 * queues the wanted number. The up-down pattern takes its own path, since each of its repeats
 * needs a newly chosen target.
 */
#include "battle/skills/RepeatSkillControl.h"

#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/squads/BattleLog.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/Battlefield.h"
#include "battle/targeting/TargetingPattern.h"
#include "engine/base/Random.h"

namespace gh {
namespace {

// Each repeat moves on to the unit above or below the last one's target.
void RepeatUpOrDown(BattleSquadSlot& slot, BattleLog& log, bool otherTarget, int32_t count) {
    BattleTargetSet targets;
    // The search starts from the action's own targets and, once a repeat is queued, from that
    // repeat's target. With a count of 2 the second repeat therefore moves on from the unit the
    // first one chose.
    for (const BattleTargetSet* last = &log.targetSet; count > 0; --count) {
        const BattleSquadSlot* next = TargetingPattern::Targeting_UpDown(slot, *last);
        // Without a neighbour the pass is spent, but last stays as it was.
        if (!next) continue;
        // From the second repeat on, last points at this same object, so next has to be found
        // before it is overwritten.
        targets.Clone(log.targetSet);
        targets.TargetSetInit();
        targets.AddTarget(next->unit_id, next->rsc_id, BattleTargetSquad::TARGET_TYPE::MAIN);
        log.targetSet.targetCount = 1;
        Battlefield::Running().ATB.queues.AddRepeatSkill(slot, targets, otherTarget);
        last = &targets;
    }
}

}  // namespace

const RepeatSkillControl::RepeatPatternInfo* RepeatSkillControl::GetRepeatPatternInfo(int32_t pattern) {
    using namespace ActivePattern;
    // The table is static because AddRepeatPattern goes on using a pointer into it after the
    // return. Flags that a row leaves out are false, so HIT_PERCENT_REPEAT has a chance of 50,
    // keeps its targets and cannot repeat again.
    static constexpr RepeatPatternInfo repeatPatternInfoDic[] = {
        {.pattern = CURE_PERCENT_REPEAT, .nProbability = 50},
        {.pattern = HIT_PERCENT_DEF_REPEAT_BY_HAVE_BUFF, .nProbability = 100, .bCondition = true},
        {.pattern = HIT_PERCENT_REPEAT, .nProbability = 50},
        {.pattern = HIT_PERCENT_REPEAT_N_MULTI_BUFF_COUNT, .nProbability = 50},
        {.pattern = HIT_PERCENT_REPEAT_85, .nProbability = 85},
        {.pattern = HIT_PERCENT_REPEAT_100, .nProbability = 100},
        {.pattern = HIT_PERCENT_REPEAT_MULTI, .nProbability = 35, .bUnLimited = true},
        {.pattern = HIT_PERCENT_REPEAT_35_MULTI_AND_IGNORE_TARGET_DEFENCE, .nProbability = 35, .bUnLimited = true},
        {.pattern = HIT_PERCENT_REPEAT_50_MULTI_AND_IGNORE_TARGET_DEFENCE, .nProbability = 50, .bUnLimited = true},
        {.pattern = HIT_PERCENT_REPEAT_UPDOWN, .nProbability = 100},
        {.pattern = HIT_PERCENT_REPEAT_OTHER_TARGET, .nProbability = 50, .bOtherTarget = true},
        {.pattern = HIT_PERCENT_REPEAT_100_OTHER_TARGET, .nProbability = 100, .bOtherTarget = true},
        {.pattern = HIT_PERCENT_REPEAT_BY_TARGET_DIE, .nProbability = 100, .bOtherTarget = true, .bCondition = true},
        {.pattern = HIT_PERCENT_REPEAT_BY_TARGET_DIE_UNLIMIT,
         .nProbability = 100,
         .bOtherTarget = true,
         .bCondition = true},
        {.pattern = HIT_PERCENT_REPEAT_BY_TARGET_DIE_OR_ALIVE,
         .nProbability = 100,
         .bOtherTarget = true,
         .bCondition = true},
        {.pattern = HIT_PERCENT_REPEAT_BY_TARGET_ALIVE, .nProbability = 100, .bCondition = true},
        {.pattern = HIT_PERCENT_REPEAT_BY_TARGET_GROGGY, .nProbability = 100, .bOtherTarget = true, .bCondition = true},
        {.pattern = HIT_PERCENT_REPEAT_ONE_BY_MYSELF_DEBUFF, .nProbability = 100, .bCondition = true},
        {.pattern = HIT_PERCENT_REPEAT_TWO_BY_MYSELF_DEBUFF, .nProbability = 100, .bCondition = true},
        {.pattern = HIT_PERCENT_REPEAT_BY_TARGET_DIE_COUNT,
         .nProbability = 100,
         .bOtherTarget = true,
         .bCondition = true},
        {.pattern = HIT_PERCENT_UNCONDITIONAL_REPEAT_35_MULTI_AND_IGNORE_TARGET_DEFENCE,
         .nProbability = 35,
         .bUnLimited = true},
        {.pattern = HIT_PERCENT_UNCONDITIONAL_REPEAT_50_ONCE, .nProbability = 50},
        {.pattern = HIT_PERCENT_UNCONDITIONAL_REPEAT_50_MULTI_AND_IGNORE_TARGET_DEFENCE,
         .nProbability = 50,
         .bUnLimited = true},
        {.pattern = HIT_PERCENT_FINAL_ATTACK_BY_TARGET_HP_REPEAT_50_OTHER_TARGET,
         .nProbability = 50,
         .bOtherTarget = true},
        {.pattern = HIT_PERCENT_FINAL_ATTACK_BY_TARGET_HP_REPEAT_85_OTHER_TARGET,
         .nProbability = 85,
         .bOtherTarget = true},
        {.pattern = HIT_PERCENT_MUST_CRITICAL_CONDITIONAL_REPEAT_100_ONCE, .nProbability = 100, .bCondition = true},
        {.pattern = HIT_PERCENT_BUFF_COUNT_REPEAT, .nProbability = 100, .bCondition = true},
        {.pattern = HIT_PERCENT_REPEAT_BY_TARGET_DEBUFF_RSC_ID_AND_IGNORE_TARGET_DEFENCE,
         .nProbability = 100,
         .bCondition = true},
    };
    const auto* rule = std::ranges::find(repeatPatternInfoDic, pattern, &RepeatPatternInfo::pattern);
    // Null tells AddRepeatPattern that the pattern has no rule and so gets no repeat.
    return rule != std::end(repeatPatternInfoDic) ? rule : nullptr;
}

// With 35 a draw of 34 passes and one of 35 fails. A chance below 1 is refused before the draw, so
// it takes no number from the generator.
bool RepeatSkillControl::CheckRepeatPatternByProbability(const RepeatPatternInfo& rule) {
    return rule.nProbability >= 1 && Random::Int(0, 100) < rule.nProbability;
}

void RepeatSkillControl::AddRepeatPattern(BattleSquadSlot& slot, BattleLog& log, int32_t pattern, bool conditional,
                                          int32_t count) {
    const RepeatPatternInfo* rule = GetRepeatPatternInfo(pattern);
    // A pattern whose rule has bCondition is refused when the cast asks, and the others when a hit
    // asks, so no pattern is served by both kinds of call.
    if (!rule || !log.targetSet.IsUseSKill() || rule->bCondition != conditional) return;
    // An awakened skill borrows the record of whatever plays, and has no place in its unit's list to be repeated from.
    if (&slot != log.attack_slot || !log.skill) return;
    // A later entry's choice of targets forgets the count, so the action is asked too.
    const bool isRepeat = log.targetSet.repeat_count >= 1 || log.repeat_type;
    // HIT_PERCENT_REPEAT stops here after one repeat, while HIT_PERCENT_REPEAT_MULTI goes on to
    // roll its 35 percent anew for a repeat of a repeat.
    if (isRepeat && !rule->bUnLimited) return;
    if (!CheckRepeatPatternByProbability(*rule)) return;

    if (pattern == ActivePattern::HIT_PERCENT_REPEAT_UPDOWN)
        return RepeatUpOrDown(slot, log, rule->bOtherTarget, count);
    // A count of zero or less queues nothing, though the roll has been made by then.
    for (; count > 0; --count)
        Battlefield::Running().ATB.queues.AddRepeatSkill(slot, log.targetSet, rule->bOtherTarget);
}

void RepeatSkillControl::RemoveRepeatPattern(int32_t pattern) {
    Battlefield::Running().ATB.queues.RemoveRepeatPattern(pattern);
}

}  // namespace gh
