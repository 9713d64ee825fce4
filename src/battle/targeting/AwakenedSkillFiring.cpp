/*
 * Decides whether one awakened skill answers one event, and carries the answer out. Run tests the
 * condition and the limit, then lets a special case deal with the skill or pass it on. What is
 * passed on becomes an action when its pattern's purpose is COMMON or ACTIVITY, and otherwise
 * healing or an effect on a slot. Repeats, extra attacks and counters are put in the battle's
 * queues. What may happen only once is marked in the owner's battle counters, because the firing
 * itself keeps no state between events.
 */
#include "battle/targeting/AwakenedSkillFiring.h"

#include <algorithm>
#include <cmath>

#include "battle/buffs/PatternSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/EFInfo.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/squads/BattleLog.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "battle/squads/Required.h"

namespace gh {
namespace {

using FiringTime = AwakenedSkillSys::ApplyTiming;
using FiredPattern = SkillPatternInfo::PATTERN;
using FiredText = BattleSquadSlot::InvocationType;

ActionQueues& QueuedActions() {
    return Battlefield::Running().ATB.queues;
}

}  // namespace

// The event and the unit are held by reference and must outlive this object, and skillIndex must
// name a skill that the unit has. counters_ is reached through owner_, which must therefore stay
// declared before it.
AwakenedSkillFiring::AwakenedSkillFiring(const AwakenedSkillEvent& event, QFUnitInstance& unit, int32_t skillIndex)
    : event_(event),
      owner_(event.owner),
      counters_(owner_.awakenedSkillDish.GetBattleInfo()),
      unit_(unit),
      index_(skillIndex),
      skill_(*unit.GetBattleAwakenedSkill(skillIndex)),
      origin_(unit.GetBattleAwakenedSkillCreateType(skillIndex)) {}

bool AwakenedSkillFiring::Run() {
    // The upgrades roll even for a skill that is switched off.
    const auto addCheck = static_cast<int32_t>(unit_.GetBattleAwakenedSkillCheckValue(skill_));
    const auto addApply = static_cast<int32_t>(unit_.GetBattleAwakenedSkillApplyValue(skill_));
    // A disabled skill stops before its condition is tested, so it neither spends a counter nor
    // draws the condition's roll. The limit is read only after the condition has held.
    if (!unit_.GetBattleAwakenedSkillEnable(index_) || !ConditionHolds(addCheck)) return false;
    if (unit_.GetBattleAwakenedSkillLimitCount(index_)) return false;

    const Pattern& pattern = Required(PatternSys::GetRSC(skill_.apply_pattern), "the pattern of an awakened skill");
    // The pet is checked first, so that a further holder of its skill claims nothing in
    // RunSpecialCase.
    if (IsPetActionQueued() || RunSpecialCase() == Then::Stop) return false;

    const Pattern::PURPOSE_TYPE purpose{pattern.purpose};
    if (purpose == Pattern::PURPOSE_TYPE::COMMON || purpose == Pattern::PURPOSE_TYPE::ACTIVITY) {
        MakeAction(pattern, addApply);
        return false;
    }

    AwakenedSkillSys::CheckEffectFont(skill_, owner_, event_.target, event_.log);
    const bool heals = skill_.apply_pattern == FiredPattern::HP_UP_BY_STATE_BLEED_BURN;
    heals ? HealInsteadOfDamage() : LayEffect();
    return heals;
}

bool AwakenedSkillFiring::ConditionHolds(int32_t addCheck) const {
    int32_t value = skill_.check_value_cypher + addCheck;
    // A rune's chance to keep the dead from returning is shared among the targets of the blow.
    if (event_.timing == FiringTime::ENEMY_DEATH_BY_ACTIVESKILL &&
        origin_ == AwakenedSkillInstance::CREATE_TYPE::RUNE &&
        skill_.apply_pattern == FiredPattern::REBIRTH_RESISTANCE_UP) {
        if (event_.target && event_.target->unit_id == owner_.unit_id) return false;
        // Here event_.temp is the number of targets, and the floor of 1 keeps the division
        // defined. The quotient is rounded up, so a chance of 50 over 3 targets becomes 17, and a
        // positive chance never falls to 0.
        const auto targets = static_cast<float>(std::max(event_.temp, 1));
        value = static_cast<int32_t>(std::ceil(static_cast<float>(value) / targets));
    }
    return AwakenedSkillSys::CheckApplyCondition(&owner_, event_.target, skill_.check_pattern, value,
                                                 skill_.check_value_cypher2, event_.temp);
}

// --- Special cases

AwakenedSkillFiring::Then AwakenedSkillFiring::RunSpecialCase() {
    using enum FiringTime;
    using enum FiredPattern;
    using Self = AwakenedSkillFiring;
    // A case needs both its timing and its pattern; the same pattern at a timing not listed goes
    // the ordinary way. Then::Stop means that the skill has been dealt with, Then::GoOn that Run
    // still has to act or lay the effect.
    static constexpr struct {
        FiringTime timing;
        FiredPattern pattern;
        Then (Self::*run)();
    } kCases[] = {
        {DEFENCE_SUCCESS, CRITICAL_NEXT_ATTACK, &Self::MakeNextHitCritical},
        {ENEMY_DEATH, CRITICAL_NEXT_ATTACK, &Self::MakeNextHitCritical},
        {ENEMY_DEATH, ATTACK_NORMAL_FOR_ENEMY_DEATH, &Self::AttackAgain},
        {DEFENCE_SUCCESS_FIRST, COUNTER_ATTACK_COUNT_UP_BY_MY_UNIT_COUNT, &Self::CounterOnceForEachAlly},
        {DEFENCE_AFTER_SQUAD, AWAKEND_COUNTER, &Self::CounterForAlly},
        {ENEMY_DEATH_BY_ACTIVESKILL, REBIRTH_RESISTANCE_UP, &Self::ForbidRevival},
        {BATTLE_START, IMMEDIATE_ATTACK, &Self::ClaimFirstTurn},
        {WAVE_START, IMMEDIATE_ATTACK, &Self::ClaimFirstTurn},
        {DEBUFF_RECIVE_GROGGY, GROGGY_DURATION_RATE_DOWN, &Self::ShortenGroggy},
        {DEBUFF_RECIVE, WHOLE_DURATION_RATE_DOWN, &Self::ShortenDebuff},
    };

    if (skill_.apply_pattern == REPEAT_SKILL_BY_AWAKEND && RepeatAction() == Then::Stop) return Then::Stop;
    for (const auto& special : kCases) {
        if (special.timing == event_.timing && special.pattern == skill_.apply_pattern) return (this->*special.run)();
    }
    return event_.timing == BUFF_RECIVE ? AnswerOwnBuffOnce() : Then::GoOn;
}

// Such a repeat is not repeated in its turn.
AwakenedSkillFiring::Then AwakenedSkillFiring::RepeatAction() {
    if (!event_.log) return Then::Stop;
    if (event_.log->attackType == BattleLog::ATTACK_TYPE::REPEAT_ONCE_ACTIVESKILL_BY_AWAKEND) return Then::GoOn;
    QueuedActions().AddAdditionRepeatSkill(owner_, event_.log->targetSet, true, true);
    return Then::Stop;
}

AwakenedSkillFiring::Then AwakenedSkillFiring::MakeNextHitCritical() {
    // Set, not added: several successes before the next attack still leave 1.
    counters_.NEXT_ATTACK_CRITICAL_COUNT = 1;
    return Then::Stop;
}

AwakenedSkillFiring::Then AwakenedSkillFiring::AttackAgain() {
    owner_.ShowText(FiredText::ADDTIVE_ATK);
    QueuedActions().AddAdditionSkill(owner_, ActionQueues::kNormalAttack);
    return Then::Stop;
}

AwakenedSkillFiring::Then AwakenedSkillFiring::CounterOnceForEachAlly() {
    // One less than the living, for the owner itself: with four alive, three counters are queued.
    // Without a target, or with the owner alone, the loop does nothing.
    const int allies = event_.target ? owner_.GetBattleSquad()->SquadAliveCount() - 1 : 0;
    for (int ally = 0; ally < allies; ++ally) QueuedActions().AddCounter(owner_, *event_.target, event_.temp > 0);
    return Then::Stop;
}

AwakenedSkillFiring::Then AwakenedSkillFiring::CounterForAlly() {
    if (event_.target) QueuedActions().AddCounter(owner_, *event_.target, true);
    return Then::Stop;
}

AwakenedSkillFiring::Then AwakenedSkillFiring::ForbidRevival() {
    if (!event_.target) return Then::Stop;
    // Such a unit gets no mark here; the skill goes on through the rest of Run instead.
    if (event_.target->IsUnit(&Unit::IsAdvanceBoss)) return Then::GoOn;
    ShowRuneStone();
    // The mark goes on the target's counters, where the target's own ClaimSummon reads it.
    event_.target->awakenedSkillDish.GetBattleInfo().SetResurrectResistance();
    return Then::Stop;
}

AwakenedSkillFiring::Then AwakenedSkillFiring::ClaimFirstTurn() {
    // The first such skill marks the counters and goes on; while the mark stands, others stop
    // here, so several of them do not add up.
    if (counters_.CheckImmediateAttack()) return Then::Stop;
    counters_.SetImmediateAttack();
    return Then::GoOn;
}

AwakenedSkillFiring::Then AwakenedSkillFiring::ShortenGroggy() {
    counters_.SetDebuffGroggyDuration(1);
    return Then::Stop;
}

AwakenedSkillFiring::Then AwakenedSkillFiring::ShortenDebuff() {
    counters_.SetDebuffDuration(1);
    return Then::Stop;
}

// A skill that answers a buff's giver with a buff would go on answering itself.
AwakenedSkillFiring::Then AwakenedSkillFiring::AnswerOwnBuffOnce() {
    // The limit concerns a buff that the owner gave itself, answered by a skill aimed at the
    // giver. The mark is set before Run acts, so that a BUFF_RECIVE caused by the answer already
    // finds it.
    if (event_.target != &owner_ || skill_.apply_target != ActiveSkillPatternInfo::PREVETARGET_INDEX) return Then::GoOn;
    if (counters_.CheckBuffApply()) return Then::Stop;
    counters_.SetBuffApply();
    return Then::GoOn;
}

// Every unit of a side holds its pet's skill, but the pet acts once.
bool AwakenedSkillFiring::IsPetActionQueued() const {
    return (event_.timing == FiringTime::BATTLE_START || event_.timing == FiringTime::WAVE_START) &&
           origin_ == AwakenedSkillInstance::CREATE_TYPE::PET && QueuedActions().HaveBatteleStartByPet(owner_, skill_);
}

// --- Effects

void AwakenedSkillFiring::HealInsteadOfDamage() {
    const BattleSquadSlot& sufferer = event_.actor ? *event_.actor : owner_;
    const int64_t damage = sufferer.buffDish.IsExistRebirthBlessing() ? 0 : event_.temp;
    // The limit is a share of the owner's maximum, even when the sufferer is another slot. With an
    // apply value of 10 and 5000 hit points it is 500, so damage of 800 heals 500 and damage of
    // 300 heals 300. The product is taken in 64 bits; the smaller of the two fits in 32 again.
    const int64_t most = int64_t{unit_.CurrentApplyValue(skill_)} * owner_.MAX_HP() / 100;
    sufferer.QueueNumber({.degree = static_cast<int32_t>(std::min(damage, most)),
                          .is_positive = true,
                          .is_continuous_damage = true,
                          .is_use_death_before_timing = true},
                         nullptr);

    const AwakenedSkillSys::ApplyCondition condition{skill_.check_pattern};
    sufferer.ShowText(condition == AwakenedSkillSys::ApplyCondition::STATE_BURN_OR_BLEED
                          ? FiredText::HP_UP_BY_STATE_BLEED_BURN
                          : FiredText::HP_UP_BY_DOT_DMG);
}

void AwakenedSkillFiring::LayEffect() {
    const int32_t id = skill_.awakened_skill_rsc_id;
    AwakenedSkillDish& own = owner_.awakenedSkillDish;
    if (skill_.apply_target == ActiveSkillPatternInfo::LEGACYTARGET_OWNER_INDEX) {
        if (!event_.target) return;
        // AddAsk gives null when the target already holds an effect of this skill. Nothing is
        // recorded then, so the earlier giver remains the one who can take it back.
        if (const auto effect = event_.target->awakenedSkillDish.AddAsk(id, 0, 0, origin_, unit_.id))
            own.aksOwnerList.push_back({event_.target, effect});
    } else if (AwakenedSkillSys::IsAwakendSkillDishAcc(skill_)) {
        own.AddAskAcc(id, 0, 0, origin_, unit_.id);
    } else {
        own.AddAsk(id, 0, 0, origin_, unit_.id);
    }
    ShowRuneStone();
}

void AwakenedSkillFiring::ShowRuneStone() const {
    if (origin_ != AwakenedSkillInstance::CREATE_TYPE::RUNE) return;
    owner_.effects.Play(&EFInfo::effectRuneStoneOperate);
    if (BSUIInfo* bar = owner_.BSUI_INFO()) bar->AddEffectFont(FiredText::RUNESTONE_OPERATE, "Buff_font_UP_violet");
}

// --- Actions

void AwakenedSkillFiring::MakeAction(const Pattern& pattern, int32_t addApply) {
    const Pattern::PATTERN_TYPE type{pattern.pattern_type};
    const int32_t patternId = skill_.apply_pattern;
    if (type == Pattern::PATTERN_TYPE::REVIVAL && IsRevivalSpent()) return;
    // Refused before ClaimSummon, which would already sweep away the fallen summons.
    if (patternId == ActivePattern::SUMMON_SPECIFIC && !owner_.IsExistLivingUnit()) return;
    if (type == Pattern::PATTERN_TYPE::SUMMON && !ClaimSummon()) return;
    if (counters_.CheckUseSPI_Wave(patternId)) return;

    const FiringTime timing = event_.timing;
    const bool addsTurnsLeft = timing == FiringTime::HERO_REBIRTH_BY_ACTIVESKILL &&
                               patternId == ActivePattern::ACTIVESKILL_COOLTIME_DOWN_BY_CURRENT_SKILL_FOR_REBIRTH;
    const bool isForItself =
        timing == FiringTime::HERO_REBIRTH_AFTER && patternId == ActivePattern::REBIRTH_BUFF_IMMEDIATELY_APPLY;
    // The owner stands in as the target only when the event names none and the skill is the
    // rebirth buff; otherwise the target may stay null.
    BattleSquadSlot* target = !event_.target && isForItself ? &owner_ : event_.target;

    AwakenedSkillSys::CheckEffectFontActiveSkill(timing, skill_, owner_, target);
    AwakenedSkillSys::MakeActiveSkilll(owner_, target, skill_, addsTurnsLeft ? event_.temp : addApply, origin_,
                                       event_.temp, event_.isCri, 0, static_cast<int32_t>(timing), event_.changeTarget);
}

bool AwakenedSkillFiring::IsRevivalSpent() const {
    // RESURRECT_STATIC has a mark of its own, while the patterns from RESURRECT to
    // RESURRECT_BY_TARGET share another. The range test relies on the order of these ids, so a new
    // id placed between them joins the group. Nothing is marked here.
    const int32_t pattern = skill_.apply_pattern;
    if (pattern == ActivePattern::RESURRECT_STATIC) return counters_.CheckResurrectStatic();
    return pattern >= ActivePattern::RESURRECT && pattern <= ActivePattern::RESURRECT_BY_TARGET &&
           counters_.CheckResurrect();
}

// A unit summons once, and not over fallen summons. Only the specific summon sweeps those away, as often as it likes.
bool AwakenedSkillFiring::ClaimSummon() {
    BattleSquad& squad = *owner_.GetBattleSquad();
    if (skill_.apply_pattern == ActivePattern::SUMMON_SPECIFIC) {
        squad.ClearDiedSummonUnit();
        return true;
    }
    if (counters_.CheckSummon()) return false;
    // The count of summons holds back ordinary units. A doppelganger passes it by and is refused
    // only for SUMMON_TARGET_POSITION, and not even then once it carries the mark that
    // ForbidRevival sets.
    if (!unit_.IsDoppelganger) {
        if (squad.GetSummonedUnitCount() > 0) return false;
    } else if (skill_.apply_pattern == ActivePattern::SUMMON_TARGET_POSITION && !counters_.CheckResurrectResistance()) {
        // A doppelganger that is about to return keeps its place.
        if (QueuedActions().HaveResurrectionAndMySelfAwakenedActiveSKillQueue(owner_) ||
            owner_.buffDish.IsExistBuff_Revival_By_Die())
            return false;
    }
    // Marked only after the refusals above, so a refused summon leaves the chance for a later
    // event.
    counters_.SetSummon();
    return true;
}

}  // namespace gh
