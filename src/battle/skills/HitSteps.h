/*
 * Declares the building blocks of a hit, grouped by the moment at which they serve: preparing the
 * call, counting a target's hits, acting after those hits, acting after its numbers are queued,
 * and counting repeats. Within a group the functions share a signature, apart from the two that
 * take one argument more, so one can stand in for another. State passes through the HitCall, which
 * the preparations may change and the later groups receive as const, and through the slot or
 * HitTarget at hand.
 */
#pragma once

#include "battle/skills/HitRules.h"

// The steps that some kinds of hit add to the plain one. HitRules.cpp says which has which.
namespace gh::HitSteps {

// --- Preparations
bool CountAttributes(HitCall& call);
bool PlanRush(HitCall& call);
bool PlanByFrontLine(HitCall& call);
bool PlanByLivingTargets(HitCall& call);
bool PlanByOpponents(HitCall& call);
bool PlanByAllies(HitCall& call);
bool PlanByOwnBuffs(HitCall& call);
bool PlanRandomWithCharm(HitCall& call);
bool PlanWithChanceByCharm(HitCall& call);
bool ScatterHits(HitCall& call);
// The extra argument keeps this one from fitting the plain bool(HitCall&) shape of its group, so
// whoever puts it in a table of such steps has to bind mostRepeats first.
bool ShakeOffDebuffAndRepeat(HitCall& call, int32_t mostRepeats);
bool RepeatOnMarkedTarget(HitCall& call);
bool TakeFirstEntrysDamage(HitCall& call);

// --- How many hits a target takes
int32_t Planned(const HitCall& call, BattleSquadSlot& target);
// The counters get the call as const, so a figure that a preparation works out must already be in
// the call when they are asked.
int32_t Scattered(const HitCall& call, BattleSquadSlot& target);
int32_t AtRandom(const HitCall& call, BattleSquadSlot& target);
int32_t ByGap(const HitCall& call, BattleSquadSlot& target);
int32_t ByLine(const HitCall& call, BattleSquadSlot& target);
int32_t ByLineBehindFront(const HitCall& call, BattleSquadSlot& target);
int32_t BySavedTurns(const HitCall& call, BattleSquadSlot& target);
int32_t ByFewTargets(const HitCall& call, BattleSquadSlot& target);
int32_t BySpeed(const HitCall& call, BattleSquadSlot& target);
int32_t ByAttributes(const HitCall& call, BattleSquadSlot& target);
int32_t ByHalfItsBuffs(const HitCall& call, BattleSquadSlot& target);
int32_t ByItsBuffs(const HitCall& call, BattleSquadSlot& target);
int32_t ByHalfItsDebuffs(const HitCall& call, BattleSquadSlot& target);
int32_t ByItsDebuffs(const HitCall& call, BattleSquadSlot& target);
int32_t MoreOnFirst(const HitCall& call, BattleSquadSlot& target);
int32_t MoreOnLowerLevel(const HitCall& call, BattleSquadSlot& target);
int32_t MoreOnMarked(const HitCall& call, BattleSquadSlot& target);
int32_t MoreWhenOutnumbered(const HitCall& call, BattleSquadSlot& target);

// --- After a target's hits
void DelaySkillsOnCritical(const HitCall& call, HitTarget& target);
void DispelOnCritical(const HitCall& call, HitTarget& target);
void HastenThisSkill(const HitCall& call, HitTarget& target);
void FinishOff(const HitCall& call, HitTarget& target);
void CarryOutSentence(const HitCall& call, HitTarget& target);

// --- After its numbers are queued
void HastenSkillsOnKill(const HitCall& call, HitTarget& target, float turns);
void PlaySecondEffect(const HitCall& call, HitTarget& target);
void LayDebuff(const HitCall& call, HitTarget& target);
void RepeatOnGroggy(const HitCall& call, HitTarget& target);

// --- How many repeats follow
int32_t OneOnKill(const HitCall& call);
// The repeat counters are handed no single target, so what they go by must be reachable through
// the call itself.
int32_t OneForEachKill(const HitCall& call);
int32_t TwoOnKillElseNoMore(const HitCall& call);
int32_t OneOnKillElseSameTargets(const HitCall& call);
int32_t OneWithoutKill(const HitCall& call);
int32_t OneOnSurvivor(const HitCall& call);
int32_t OneWhenBuffed(const HitCall& call);
int32_t OneForThreeBuffs(const HitCall& call);

}  // namespace gh::HitSteps
