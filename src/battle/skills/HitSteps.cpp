/*
 * Supplies the interchangeable steps from which the rules for the different kinds of hit are put
 * together. A preparation runs before the first target and leaves what it finds in the call or its
 * log, and returning false calls the entry off. The hit counters then give each target its number
 * of blows, and several of them only make sense after the preparation that fills the field or list
 * they read. Later steps act on one target's result, either adding damage numbers or reacting to a
 * kill, and the last group turns the deaths or the caster's buffs into repeats.
 */
#include "battle/skills/HitSteps.h"

#include "battle/presentation/EFInfo.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/skills/DamageGuards.h"
#include "battle/skills/RepeatSkillControl.h"
#include "core/SaturatingCast.h"
#include "engine/base/Random.h"

namespace gh::HitSteps {
namespace {

int32_t LineOf(const BattleSquadSlot& slot) {
    return slot.GetSlotCampBoardIndex() / BattleSquad::BATTLE_SQUAD_COLUMN;
}

// Gives 0 for 0, 1 for 1 or 2, and 2 for 3 or 4.
int32_t HalfRoundedUp(int32_t count) {
    return (count + 1) / 2;
}

// 1 to 3 give one, 4 gives two, and from 10 upwards the result stays at four. Zero gives none.
int32_t OneForEachThreeBegun(int32_t count) {
    constexpr int32_t kMost = 4;
    return std::clamp((count + 2) / 3, 0, kMost);
}

// Takes the whole buff away, so callers must read its stack count first. Without charm nothing
// happens and no text appears.
void SpendCharm(BattleSquadSlot& attacker) {
    BuffInstance* charm = attacker.buffDish.GetBuff(SkillPatternInfo::CHARM);
    if (!charm) return;
    attacker.buffDish.RemoveBuff(*charm);
    attacker.buffDish.StartUpdateBuffs();
    attacker.ShowText(EffectText::CHARM);
}

// It carries a buff like the one that the entry names.
bool IsMarked(const HitCall& call, const BattleSquadSlot& target) {
    return target.buffDish.GetCountBuffByBuff_RSC_id(call.BuffRscId()) > 0;
}

// The text appears only when there is something extra to explain.
int32_t WithExtraHits(int32_t hits, int32_t extra, const BattleSquadSlot& target, EffectText text) {
    if (extra > 0) target.ShowText(text);
    return hits + extra;
}

}  // namespace

// --- Preparations

bool CountAttributes(HitCall& call) {
    // Counted once before the first target, so ByAttributes gives the same number to each of them.
    call.attributeCount = call.log.targetSet.GetAttributeCount();
    return true;
}

bool PlanRush(HitCall& call) {
    call.plannedHits = call.skill.count;
    return true;
}

// Three hits on the foremost line of targets. The plan is for the front line; each line behind it takes one less.
bool PlanByFrontLine(HitCall& call) {
    // Starts one past the last line, so that any target's line replaces it.
    int32_t foremost = BattleSquad::BATTLE_SQUAD_ROW;
    for (const SkillTarget target : call.Targets()) foremost = std::min(foremost, LineOf(target.slot));
    call.plannedHits = foremost + 3;
    return true;
}

bool PlanByLivingTargets(HitCall& call) {
    const auto living = static_cast<int32_t>(std::ranges::distance(call.LivingTargets()));
    // A skill of 5 hits against 3 living targets plans 5 - 2 = 3 for each.
    call.plannedHits = call.skill.count - HalfRoundedUp(living);
    return true;
}

bool PlanByOpponents(HitCall& call) {
    call.plannedHits = OpponentsOf(call.caster).GetAliveSlotCount();
    return true;
}

bool PlanByAllies(HitCall& call) {
    call.plannedHits = SquadOf(call.caster).GetAliveSlotCount();
    return true;
}

bool PlanByOwnBuffs(HitCall& call) {
    // One hit without buffs, two with 1 or 2 buffs, three with 3 or 4.
    call.plannedHits = HalfRoundedUp(call.caster.buffDish.ExistBuffCount()) + 1;
    return true;
}

bool PlanRandomWithCharm(HitCall& call) {
    // The stacks must be read before SpendCharm removes them. With 7 stacks and a skill count of
    // 3, the bonus is 3 and the plan falls between 4 and 6.
    const int32_t bonus = OneForEachThreeBegun(call.caster.buffDish.GetBuffStackCount(SkillPatternInfo::CHARM));
    call.plannedHits = AtRandom(call, call.caster) + bonus;
    call.isCharmed = bonus > 0;
    SpendCharm(call.caster);
    return true;
}

// Each stack of charm is a tenth of a chance of one more hit.
bool PlanWithChanceByCharm(HitCall& call) {
    const int32_t stacks = call.caster.buffDish.GetBuffStackCount(SkillPatternInfo::CHARM);
    // The charm is spent whether or not the roll below succeeds, which is why the stacks were read
    // beforehand. Ten stacks make the extra hit certain, as the roll ends at 9,999.
    if (stacks >= 1) SpendCharm(call.caster);
    call.isCharmed = stacks * 1000 >= Random::Int(0, 10'000);
    call.plannedHits = call.skill.count + (call.isCharmed ? 1 : 0);
    return true;
}

// Each target takes one hit, and the rest of the skill's fall at random.
bool ScatterHits(HitCall& call) {
    const int32_t targets = call.EntryCount();
    // Without targets there is nobody to scatter over, and the random index below would have an
    // empty range.
    if (targets == 0) return false;
    std::vector<int32_t>& hits = call.log.variableTargetCountList;
    hits.assign(static_cast<size_t>(targets), 1);
    // Five hits on three targets start as 1, 1, 1, and two more are then dealt out, perhaps to 2,
    // 1, 2. With at least as many targets as hits the loop does not run, and each target keeps its
    // one.
    for (int32_t dealt = targets; dealt < call.skill.count; ++dealt)
        ++hits[static_cast<size_t>(Random::Int(0, targets))];
    return true;
}

bool ShakeOffDebuffAndRepeat(HitCall& call, int32_t mostRepeats) {
    // The debuffs are counted before one is removed, so the removed one still earns a repeat. With
    // 3 debuffs and a limit of 2, two repeats are asked for and 2 debuffs remain to be counted
    // next time.
    if (const int32_t debuffs = call.caster.buffDish.ExistDeBuffCount(); debuffs > 0) {
        call.AddRepeatPatternBycondition(std::min(debuffs, mostRepeats));
        ActiveSkillSys::UNSPELL_N_DEBUFF(call.caster, call.caster, nullptr, 1);
    }
    return true;
}

bool RepeatOnMarkedTarget(HitCall& call) {
    // One repeat in all, however many targets are marked.
    if (std::ranges::any_of(call.Targets(), [&](SkillTarget target) { return IsMarked(call, target.slot); }))
        call.AddRepeatPatternBycondition(1);
    return true;
}

bool TakeFirstEntrysDamage(HitCall& call) {
    const auto& entries = call.skill.activeSkillPatternInfo;
    if (entries.size() < 2) {
        // Of a skill that is cast step by step, no step has another before it.
        if (!call.skill.bMadeByAwaken) ReportBadSkillData("second entry for the skill", call.skill.active_skill_rsc_id);
        return false;
    }
    // Goes on only for an entry with the second entry's pattern, and only once damage has been
    // logged for it to build on.
    if (entries[1].pattern != call.entry.pattern || call.log.damageList.empty()) return false;
    // Summed in 64 bits, so that many large hits cannot overflow before the total is narrowed for
    // the 32-bit field.
    int64_t dealt = 0;
    for (const BattleLog::Hit& hit : call.log.damageList) dealt += hit.amount;
    call.addDamage = SaturatingCast(dealt);
    return true;
}

// --- How many hits a target takes

int32_t Planned(const HitCall& call, BattleSquadSlot& target) {
    if (call.isCharmed) target.ShowText(EffectText::CHARM_EFF);
    return call.plannedHits;
}

int32_t Scattered(const HitCall& call, BattleSquadSlot&) {
    // Relies on ScatterHits having filled the list in the same order as the targets are taken.
    return call.log.GetVariableTargetCountList(static_cast<size_t>(call.sequence));
}

int32_t AtRandom(const HitCall& call, BattleSquadSlot&) {
    // The upper bound itself is not drawn, so a count of 4 gives 1 to 4.
    return Random::Int(1, call.skill.count + 1);
}

int32_t ByGap(const HitCall& call, BattleSquadSlot& target) {
    return call.skill.count - HalfRoundedUp(LineOf(call.caster) + LineOf(target));
}

int32_t ByLine(const HitCall& call, BattleSquadSlot& target) {
    return call.skill.count + 2 - LineOf(target);
}

int32_t ByLineBehindFront(const HitCall& call, BattleSquadSlot& target) {
    return call.plannedHits - LineOf(target);
}

int32_t BySavedTurns(const HitCall& call, BattleSquadSlot&) {
    return call.caster.awakenedSkillDish.GetBattleInfo().SAVE_TURNCOUNT_BY_NORMAL_ATTACK();
}

// Four hits on one target, three on two, two on three, and none on more.
int32_t ByFewTargets(const HitCall& call, BattleSquadSlot&) {
    const int32_t targets = call.log.targetSet.targetCount;
    // The count of the target before starts at 0, so carrying it on leaves the first target, and
    // those after it, without hits.
    return targets >= 1 && targets <= 3 ? 5 - targets : call.previousHits;
}

int32_t BySpeed(const HitCall& call, BattleSquadSlot&) {
    constexpr float kSpeedForOneHit = 300;
    // The division is done in float so that a part of a step still counts: a speed of 650 gives
    // 2.17, hence 3 hits, unless the skill's count is lower.
    return std::min(call.skill.count,
                    CeilToInt(static_cast<float>(FinalStats(call.caster).ATB_SPEED()) / kSpeedForOneHit));
}

int32_t ByAttributes(const HitCall& call, BattleSquadSlot&) {
    return call.attributeCount;
}

int32_t ByHalfItsBuffs(const HitCall&, BattleSquadSlot& target) {
    // A target with 3 buffs takes 1 + 2 = 3 hits, and one without buffs takes a single hit.
    return WithExtraHits(1, HalfRoundedUp(target.buffDish.ExistBuffCount()), target,
                         EffectText::MULTI_N_BY_TARGET_BUFF);
}

int32_t ByItsBuffs(const HitCall&, BattleSquadSlot& target) {
    return WithExtraHits(1, target.buffDish.ExistBuffCount(), target, EffectText::MULTI_N_BY_TARGET_BUFF);
}

int32_t ByHalfItsDebuffs(const HitCall&, BattleSquadSlot& target) {
    return WithExtraHits(1, HalfRoundedUp(target.buffDish.ExistDeBuffCount()), target,
                         EffectText::MULTI_N_BY_TARGET_DEBUFF);
}

int32_t ByItsDebuffs(const HitCall&, BattleSquadSlot& target) {
    return WithExtraHits(1, target.buffDish.ExistDeBuffCount(), target, EffectText::MULTI_N_BY_TARGET_DEBUFF);
}

int32_t MoreOnFirst(const HitCall& call, BattleSquadSlot&) {
    return call.skill.count + (call.sequence == 0 ? 1 : 0);
}

int32_t MoreOnLowerLevel(const HitCall& call, BattleSquadSlot& target) {
    // An equal level earns the extra hit too.
    const bool isLower = UnitIn(call.caster).lv >= UnitIn(target).lv;
    return WithExtraHits(call.skill.count, isLower ? 1 : 0, target, EffectText::MULTI_N_BY_LEVEL);
}

int32_t MoreOnMarked(const HitCall& call, BattleSquadSlot& target) {
    return WithExtraHits(call.skill.count, IsMarked(call, target) ? 1 : 0, target, EffectText::MULTI_N_BY_DEBUFF);
}

int32_t MoreWhenOutnumbered(const HitCall& call, BattleSquadSlot& target) {
    // Three allies against five opponents add 2 hits. Greater numbers on the caster's side take
    // none away.
    const int32_t odds = std::max(SquadOf(target).GetAliveSlotCount() - SquadOf(call.caster).GetAliveSlotCount(), 0);
    return WithExtraHits(call.skill.count, odds, target, EffectText::MULTI_N_BY_SQUAD_UNIT_DIFF_COUNT);
}

// --- After a target's hits

void DelaySkillsOnCritical(const HitCall& call, HitTarget& target) {
    if (target.anyCritical) DelaySkills(call.caster, target, 1);
}

void DispelOnCritical(const HitCall& call, HitTarget& target) {
    if (!target.anyCritical || !target.slot.buffDish.IsExistBuff()) return;
    // The condition is checked now, but the buffs are counted when the queued step runs, so it
    // covers those present then. The captures bind the slots themselves, because call and target
    // need not live that long.
    AfterLastHit([&attacker = call.caster, &slot = target.slot] {
        ActiveSkillSys::UNSPELL_N_BUFF(attacker, slot, nullptr, slot.buffDish.ExistBuffCount());
    });
}

void HastenThisSkill(const HitCall& call, HitTarget& target) {
    ActiveSkillSys::ACTIVESKILL_COOLTIME_DOWN(call.caster, call.skill, 1);
    target.entry.isApplyed = true;
}

// A target that is left with no more hit points than the attacker has attack loses them all.
void FinishOff(const HitCall& call, HitTarget& target) {
    if (target.IsSpent()) return;
    BattleSquadSlot& slot = target.slot;
    // The shield absorbs damage first: with 1000 hit points, a shield of 200 and 700 damage, 500
    // gets through and 500 remain.
    int64_t remaining = slot.HP() - std::max<int64_t>(int64_t{target.total} - slot.SHIELD(), 0);
    if (target.wasCuredByBlessing && slot.BattleDamage()) {
        // What the blessing heals counts as well, but never beyond the maximum.
        remaining = std::min<int64_t>(remaining + slot.BattleDamage()->GetHealValue(), slot.MAX_HP());
    }
    if (remaining > FinalStats(call.caster).ATK()) return;

    slot.ShowText(EffectText::FINAL_ATK);
    const bool isReborn = slot.buffDish.IsExistBuff_CURE_AFTER_BLESSING();
    // One hit point is left to a target that will be cured or that its allies keep alive.
    if (isReborn || DamageGuards::IsKeptAliveByAllies(slot)) remaining = std::max<int64_t>(remaining - 1, 0);
    BattleDamageInfo& number = target.entry.degree_list.emplace_back();
    number.SetDamageOnlyHp(static_cast<int32_t>(remaining), call.IsMagic());
    number.target_count = call.log.targetSet.targetCount;
    if (!isReborn) return;
    // Queued, so that the cure follows the blow instead of being undone by it.
    AfterLastHit([&slot] {
        slot.CureAfterBless();
        slot.FireRebirthTimings();
    });
}

void CarryOutSentence(const HitCall& call, HitTarget& target) {
    const BuffDish& buffs = target.slot.buffDish;
    if (buffs.IsExistRebirthBlessing() || !buffs.IsExistDebuff_Death_Sentence()) return;
    target.slot.ShowText(EffectText::DIE_COUNT_ATK);
    // Multiplied in 64 bits, since four times 600,000,000 is already more than 32 bits can hold.
    BattleDamageInfo number = HarmOf(SaturatingCast(4 * int64_t{target.slot.HP_WITH_SHIELD()}));
    number.is_active_skill = true;
    number.is_masic_damage = call.IsMagic();
    target.entry.degree_list.push_back(number);
}

// --- After its numbers are queued

void HastenSkillsOnKill(const HitCall& call, HitTarget& target, float turns) {
    // Judged by the damage total, as the hit points have not gone down yet. A target with a
    // rebirth blessing does not count as a kill.
    if (!target.WillFall()) return;
    call.caster.ReduceSkillCooltimeAll(turns);
    call.caster.ShowText(EffectText::COOLTIME_REDUCE);
}

void PlaySecondEffect(const HitCall&, HitTarget& target) {
    target.slot.effects.Play(&EFInfo::effectPattern2Attack);
}

// Without a roll, and also when every hit has missed.
void LayDebuff(const HitCall& call, HitTarget& target) {
    CastWithoutRoll(call, call.BuffRscId(), target.slot);
    target.entry.isApplyed = true;
}

void RepeatOnGroggy(const HitCall& call, HitTarget& target) {
    // Each groggy target makes its own request, whereas RepeatOnMarkedTarget asks once for the
    // entry.
    if (target.slot.buffDish.IsExistBuffType_GROGGY()) call.AddRepeatPatternBycondition(1);
}

// --- How many repeats follow

int32_t OneOnKill(const HitCall& call) {
    return call.deaths > 0 ? 1 : 0;
}

int32_t OneForEachKill(const HitCall& call) {
    return call.deaths;
}

int32_t TwoOnKillElseNoMore(const HitCall& call) {
    if (call.deaths == 0) RepeatSkillControl::RemoveRepeatPattern(call.entry.pattern);
    // Two repeats however many have died, and zero without a kill.
    return 2 * OneOnKill(call);
}

int32_t OneOnKillElseSameTargets(const HitCall& call) {
    // Here the function returns 0, and the pattern left in the log takes the place of a counted
    // repeat.
    if (call.deaths == 0) call.log.repeatPattern = ActivePattern::HIT_PERCENT_REPEAT_100;
    return OneOnKill(call);
}

int32_t OneWithoutKill(const HitCall& call) {
    return call.deaths == 0 ? 1 : 0;
}

int32_t OneOnSurvivor(const HitCall& call) {
    // With three targets, two deaths still give a repeat and three give none.
    return call.log.targetSet.targetCount > call.deaths ? 1 : 0;
}

int32_t OneWhenBuffed(const HitCall& call) {
    return call.caster.buffDish.IsExistBuff() ? 1 : 0;
}

int32_t OneForThreeBuffs(const HitCall& call) {
    return OneForEachThreeBegun(call.caster.buffDish.ExistBuffCount());
}

}  // namespace gh::HitSteps
