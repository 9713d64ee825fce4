/*
 * Resolves one damaging entry of a skill. Each target gets its number of hits, and each hit is
 * rolled, valued, guarded, recorded and shared before the target's numbers are handed over. What
 * sets one kind of hit apart comes from its HitRule, whose function pointers may be null and are
 * tested before each call. HitCall carries what outlasts a target, such as sequence and deaths,
 * and HitTarget what belongs to one. Counters and follow-up attacks are put in the battle's queues
 * and not struck here.
 */
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/skills/DamageGuards.h"
#include "battle/skills/HitRules.h"
#include "battle/skills/RepeatSkillControl.h"
#include "battle/squads/Battlefield.h"
#include "battle/targeting/TargetingPattern.h"
#include "core/SaturatingCast.h"

namespace gh {
namespace {

// Takes an entry through its targets, and each target through its hits. The order of the steps is also that of the
// draws: accuracy, critical, the amount's own, reflection, added buffs, counter.
class HitFlow {
public:
    // Caster and log are held by reference, so a HitFlow must not outlive the SkillUse it was made
    // from. The rule refers to a table that lasts as long as the program.
    HitFlow(const SkillUse& use, HIT_TYPE type)
        : call_{use},
          type_(type),
          rule_(HitRule::Of(type)),
          attacker_(use.caster),
          log_(use.log),
          magic_(use.IsMagic()) {}

    void Run();

private:
    // One hit on its way through the steps. Roll sets at most one of critical and miss; the amount
    // can still change after it was recorded, when Share divides it.
    struct Blow {
        int32_t index = 0;
        int32_t amount = 0;
        bool critical = false, miss = false;
    };

    void Strike(HitTarget& target);
    int32_t CountHits(HitTarget& target);
    bool Land(HitTarget& target, int32_t index);
    Blow Roll(HitTarget& target, int32_t index);
    int32_t AmountOf(const Blow& blow, BattleSquadSlot& target);
    void Reflect(Blow& blow, BattleSquadSlot& target);
    void Guard(Blow& blow, HitTarget& target);
    BattleDamageInfo NumberOf(const Blow& blow) const;
    void Record(const Blow& blow, HitTarget& target);
    void Share(Blow& blow, BattleSquadSlot& target);
    void DealShare(Blow& blow, BattleSquadSlot& sharer);
    bool RushesOn(const HitTarget& target, int32_t index);
    void Answer(const Blow& blow, HitTarget& target);
    void Counter(HitTarget& target);
    bool RepeatsAfterKill() const;
    void QueueFollowUps();

    HitCall call_;
    const HIT_TYPE type_;
    const HitRule& rule_;
    BattleSquadSlot& attacker_;
    BattleLog& log_;
    const bool magic_;
};

void HitFlow::Run() {
    // Cleared ahead of prepare, so an entry that prepare calls off does not leave the hit counts
    // of an earlier one behind.
    log_.variableTargetCountList.clear();
    if (rule_.prepare && !rule_.prepare(call_)) return;
    if (rule_.attackerText != EffectText::NONE) attacker_.ShowText(rule_.attackerText);

    // Cleared after prepare and not before, so that a preparation still finds the damage list as
    // the previous entry left it.
    log_.damageList.clear();
    for (const SkillTarget reached : call_.AllTargets()) {
        // A skipped target does not advance the sequence. If the first of three is skipped, the
        // second is struck with sequence 0.
        if (rule_.skips && rule_.skips(reached.slot)) continue;
        HitTarget target{reached};
        Strike(target);
        ++call_.sequence;
    }
    // Asked after the loop, because the deaths that a rule may go by are complete only then.
    if (const int32_t times = rule_.repeats ? rule_.repeats(call_) : 0; times > 0)
        call_.AddRepeatPatternBycondition(times);
    QueueFollowUps();
}

// --- One target

void HitFlow::Strike(HitTarget& target) {
    target.hits = CountHits(target);
    ActiveSkillSys::Check_Attack_Before(call_, target.slot);
    ActiveSkillSys::Check_Defence_Before(attacker_, target.slot, log_);
    // Keeps the count from before the hits, without the one that a critical may add in Roll.
    call_.previousHits = target.hits;
    // The bound is read anew on each pass, since Roll may raise it: two hits become three when the
    // first is critical and the rule adds one.
    for (int32_t index = 0; index < target.hits; ++index) {
        if (!Land(target, index)) break;
    }

    // afterHits still runs before the numbers are handed over, afterNumbers once they are and the
    // death is counted. A rule that depends on the outcome belongs in the second.
    if (rule_.afterHits) rule_.afterHits(call_, target);
    HandOverNumbers(target, attacker_);
    // Main targets count as deaths just for rules or skills that ask for them. Sharers that fall
    // are counted in DealShare in any case.
    if (target.WillFall() && (rule_.countsDeaths || RepeatsAfterKill())) ++call_.deaths;
    if (rule_.afterNumbers) rule_.afterNumbers(call_, target);
}

int32_t HitFlow::CountHits(HitTarget& target) {
    using enum TargetingPattern::TARGET_PATTERN;
    int32_t hits = rule_.hits ? rule_.hits(call_, target.slot) : call_.skill.count;
    if (rule_.listsHits) log_.variableTargetCountList.push_back(hits);
    // With no hit to land, the loop in Strike does not run and Land cannot set this mark, so it is
    // set here for a rush.
    if (rule_.rushes && hits < 1) target.entry.isHited = true;

    // A bouncing bolt hits once for each visit.
    const SlotList& visits = log_.targetSet.targetSplashDic;
    const int32_t reach = call_.entry.target;
    if ((reach == TARGET_SPLASH_MULTY || reach == TARGET_SPLASH_MULTY_BY_EQUAL_POSITION) && !visits.empty()) {
        // The visits replace the count found above. If the bolt went A, B, A, then A takes two
        // hits and B one.
        hits = static_cast<int32_t>(std::ranges::count(visits, &target.slot));
        log_.variableTargetCountList.push_back(hits);
    }
    return hits;
}

// --- One hit

// Answers whether the target takes the next one too.
bool HitFlow::Land(HitTarget& target, int32_t index) {
    // The order of the steps matters. Reflection sees the amount before the guards change it, and
    // the record takes the whole hit before Share divides it.
    Blow blow = Roll(target, index);
    blow.amount = AmountOf(blow, target.slot);
    target.entry.isHited = true;
    target.entry.isMiss = blow.miss;
    // Once the earlier hits have used the target up, further ones reflect nothing and stay out of
    // the damage list, though they are still recorded and added to the total.
    if (target.isStanding) Reflect(blow, target.slot);
    Guard(blow, target);
    if (blow.amount >= 0) ActiveSkillSys::CheckADDSkill_By_Buff(attacker_, target.slot);

    Record(blow, target);
    Share(blow, target.slot);
    // After Share the amount is one part only: a hit of 900 with three sharers is recorded as 900
    // but adds 300, or less if a sharer's guards lowered it. The sum is taken in 64 bits and cut
    // to the range of the total.
    target.total = SaturatingCast(int64_t{target.total} + blow.amount);
    // When a rush moves on, the hit that used the target up ends here, without the hooks and the
    // counter in Answer.
    if (rule_.rushes && RushesOn(target, index)) return false;

    Answer(blow, target);
    if (target.isStanding) {
        log_.damageList.push_back({blow.amount, blow.critical});
        target.isStanding = !target.IsSpent();
    }
    return true;
}

HitFlow::Blow HitFlow::Roll(HitTarget& target, int32_t index) {
    // The accuracy check comes first even for rules that never miss, so it is made for each hit
    // whatever the rule.
    bool miss = !ActiveSkillSys::IsSuccessNegativePattern(attacker_, target.slot, rule_.accuracy) && !rule_.neverMisses;
    bool critical = ActiveSkillSys::IsCriticalHIT(attacker_, target.slot, log_.IsCounterAttack(), miss);
    // Holds for a single hit of the entry, the first on the first target struck.
    if (rule_.opensCritically && call_.sequence == 0 && index == 0) {
        miss = false;
        critical = true;
    }
    // A miss is not critical, whatever the rule says. The rule's own test is asked only when the
    // hit is not critical yet.
    critical = !miss && (critical || (rule_.critical && rule_.critical(attacker_, target.slot)));

    if (critical) {
        int32_t& savedTurns = attacker_.awakenedSkillDish.GetBattleInfo().SAVE_TURNCOUNT_FOR_CRITICAL;
        // Drops a positive count to 0 and leaves a negative one: 3 becomes 0, -1 stays.
        savedTurns = std::min(savedTurns, 0);
        // Answer sets anyCritical after this hit, so a target gets one extra hit at most, however
        // many criticals follow.
        if (rule_.criticalAddsHit && !target.anyCritical) ++target.hits;
    }
    return {.index = index, .critical = critical, .miss = miss};
}

int32_t HitFlow::AmountOf(const Blow& blow, BattleSquadSlot& target) {
    int32_t amount = ActiveSkillSys::HIT_degree({.attacker = attacker_,
                                                 .target = target,
                                                 .skill = call_.skill,
                                                 .value = static_cast<float>(call_.Value()),
                                                 .critical = blow.critical,
                                                 .miss = blow.miss,
                                                 .type = type_,
                                                 .sequence = call_.sequence,
                                                 .targetCount = call_.EntryCount(),
                                                 .hitIndex = blow.index,
                                                 .attributeCount = call_.attributeCount,
                                                 .addDamage = call_.addDamage});
    // Each step works on what the one before it left, so their order changes the result.
    // CalLimitDamage comes last, and what it leaves is what Land goes on with.
    ActiveSkillSys::CalFinalDamage(attacker_, target, amount);
    amount =
        ActiveSkillSys::ReviseDegreeByAttribute(UnitIn(attacker_), UnitIn(target), static_cast<float>(amount), type_);
    ActiveSkillSys::CalMinimumDamage(attacker_, target, amount, type_, blow.miss);
    ActiveSkillSys::CalFinalDamagForArena(target, amount);
    ActiveSkillSys::CalLimitDamage(target, amount);
    return amount;
}

void HitFlow::Reflect(Blow& blow, BattleSquadSlot& target) {
    const bool normal = call_.IsNormalAttack();
    // The first two calls start from the amount of this hit; the last one is not given it.
    ActiveSkillSys::ReflectDamageHPOverN(attacker_, target, blow.amount, normal);
    ActiveSkillSys::ReflectDamage(attacker_, target, blow.amount, normal);
    ActiveSkillSys::ReflectDamageByAtk(attacker_, target, normal);
}

void HitFlow::Guard(Blow& blow, HitTarget& target) {
    using namespace DamageGuards;
    // The guards also get the total of the earlier hits, which have not been handed over yet. A
    // blessing clears the miss, so Answer shows no dodge for it. The mark for healing stays set
    // for the rest of the target's hits.
    const Blessing blessing = Pass(Chain::Full, target.slot, attacker_, blow.amount, target.total);
    if (blessing != Blessing::None) blow.miss = false;
    if (blessing == Blessing::TurnedToHealing) target.wasCuredByBlessing = true;
}

BattleDamageInfo HitFlow::NumberOf(const Blow& blow) const {
    BattleDamageInfo number = HarmOf(blow.amount);
    number.is_miss = blow.miss;
    number.is_critical = blow.critical;
    number.is_active_skill = log_.IsActiveSkill();
    number.is_masic_damage = magic_;
    number.is_normal_attack = call_.IsNormalAttack();
    number.target_count = log_.targetSet.targetCount;
    return number;
}

void HitFlow::Record(const Blow& blow, HitTarget& target) {
    // The flags for counterattacks are added here and not in NumberOf, which DealShare uses too; a
    // sharer's number goes without them.
    BattleDamageInfo& number = target.entry.degree_list.emplace_back(NumberOf(blow));
    number.is_counter_damage = log_.IsCounterAttack();
    number.is_prev_normal_attacked = log_.IsCounterAttack() && log_.isNormalAttackedCounter;
}

// The target has the whole hit on its record already. From here on the blow is one share, which each sharer's guards
// lower also for those after it.
void HitFlow::Share(Blow& blow, BattleSquadSlot& target) {
    const SlotList sharers = target.SharePartners();
    if (sharers.empty()) return;
    // The divisor is the whole list, also those who are passed over below: with four in it, one of
    // them dead, each part is still a quarter. The division drops the remainder, so 100 among
    // three gives 33 each.
    blow.amount /= static_cast<int32_t>(sharers.size());
    for (BattleSquadSlot* sharer : sharers) {
        if (sharer->unit_id != target.unit_id && !sharer->IsDiedUnit()) DealShare(blow, *sharer);
    }
}

void HitFlow::DealShare(Blow& blow, BattleSquadSlot& sharer) {
    QFBattleDamage* display = sharer.BattleDamage();
    // Without a display this sharer takes nothing, and no death is counted for it.
    if (!display) return;
    const bool isBlessed = sharer.buffDish.IsExistRebirthBlessing();
    if (!isBlessed) DamageGuards::Pass(DamageGuards::Chain::NoBlessings, sharer, attacker_, blow.amount);
    // Foretold from the hit points on display, because the damage is added only below. An amount
    // equal to them kills as well. A blessed sharer cannot be counted as dead here: its number is
    // set to 0, while the blow keeps its amount for the sharers after it.
    const bool kills = !isBlessed && display->GetDamagedHP() <= blow.amount;
    if (kills) ++call_.deaths;

    BattleDamageInfo number = NumberOf(blow);
    if (isBlessed) number.degree = 0;
    number.is_unit_action_damage = kills;  // A sharer does not reel.
    display->AddDamage(true, {&number, 1}, &attacker_);
    sharer.ShowText(EffectText::SHARE_DMG);
}

// Answers whether the rush leaves this target for the next. The last one takes all that is left.
bool HitFlow::RushesOn(const HitTarget& target, int32_t index) {
    log_.targetSet.AddTargetRush(&target.slot);
    --call_.plannedHits;
    // With three targets, the rush can leave those with sequence 0 and 1 once they are spent, but
    // not the one with sequence 2.
    const bool leaves = target.IsSpent() && call_.sequence + 1 != call_.EntryCount();
    // Lists the hits that really landed, once for each target struck: if the second of five uses
    // the target up and the rush leaves, 2 is listed.
    if (leaves || index + 1 == target.hits) log_.variableTargetCountList.push_back(index + 1);
    return leaves;
}

void HitFlow::Answer(const Blow& blow, HitTarget& target) {
    ActiveSkillSys::Check_Defence_After(attacker_, target.slot, blow.amount);
    if (blow.critical) {
        target.slot.ShowText(EffectText::CRITICAL);
        target.anyCritical = true;
        ActiveSkillSys::Check_Critical_Success(attacker_, target.slot, blow.amount, true);
    }
    if (blow.miss) {
        target.slot.ShowText(EffectText::DODGE_ATK);
        ActiveSkillSys::Check_Defence_Success(attacker_, target.slot);
    }
    // A counterattack is not countered in turn, which keeps two units from answering each other
    // without end.
    if (!log_.IsCounterAttack() && ActiveSkillSys::IsCounterATK(target.slot)) Counter(target);
    ActiveSkillSys::Check_Attack_Now(attacker_, target.slot, blow.amount, blow.critical);
}

void HitFlow::Counter(HitTarget& target) {
    const bool normal = call_.IsNormalAttack();
    // Each countered hit puts its own counter in the queue. The hook for the first success below
    // runs once for each target of the entry.
    Battlefield::Running().ATB.queues.AddCounter(target.slot, attacker_, normal);
    target.slot.awakenedSkillDish.RemoveAksAll(SkillPatternInfo::COUNTER_RATE_UP);
    if (!std::exchange(target.hasCountered, true)) {
        ActiveSkillSys::Check_Defence_Success_First(target.slot, attacker_, normal);
    }
}

// --- After the last target

bool HitFlow::RepeatsAfterKill() const {
    return attacker_.IsAwakendSkillByPattern(SkillPatternInfo::REPEAT_ONE_FOR_ENEMY_DEATH);
}

// The attacks that awakened skills add, each once for an action and its repeats.
void HitFlow::QueueFollowUps() {
    using enum SkillPatternInfo::PATTERN;
    // The list lies in the log's target set and not in this object, so it still holds when the
    // HitFlow is gone.
    std::vector<int32_t>& used = log_.targetSet.awakendSkillOnceList;
    const auto isUnused = [&](int32_t pattern) { return std::ranges::count(used, pattern) == 0; };
    const auto queue = [&](bool otherTarget) {
        Battlefield::Running().ATB.queues.AddAdditionRepeatSkill(attacker_, log_.targetSet, otherTarget, false);
    };

    if (call_.deaths >= 1 && RepeatsAfterKill() && isUnused(REPEAT_ONE_FOR_ENEMY_DEATH)) {
        used.push_back(REPEAT_ONE_FOR_ENEMY_DEATH);
        queue(false);
    }
    // Has to come before IsBonusATK: a skill whose pattern is used up is switched off first, so
    // that it does not take part in that check.
    attacker_.SetEnableAwakendSkillByPattern(BONUS_ATK_RATE_UP_ONE_ACCUMULATE,
                                             isUnused(BONUS_ATK_RATE_UP_ONE_ACCUMULATE));
    if (!ActiveSkillSys::IsBonusATK(attacker_, log_)) return;
    queue(ActiveSkillSys::IsBonusATKChangeTarget(attacker_));
    attacker_.awakenedSkillDish.RemoveAksAll(BONUS_ATK_RATE_UP_ONE);
    if (isUnused(BONUS_ATK_RATE_UP_ONE_ACCUMULATE)) used.push_back(BONUS_ATK_RATE_UP_ONE_ACCUMULATE);
}

}  // namespace

void HitCall::AddRepeatPatternBycondition(int32_t times) const {
    RepeatSkillControl::AddRepeatPattern(caster, log, entry.pattern, true, times);
}

void ActiveSkillSys::AffectPatternHIT(const SkillUse& use, HIT_TYPE type) {
    HitFlow(use, type).Run();
}

}  // namespace gh
