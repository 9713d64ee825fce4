/*
 * Applies the two patterns of a skill to the log of an action, then starts the effects that show
 * them on the attacker, in flight and on the targets. AffectToTarget_First and
 * AffectToTarget_Second write targets and results into the log; the Play methods only read those
 * choices, and leave the handlers they start in the log's bundle. A bouncing bolt is the exception
 * among bolts: it keeps its chain and its index here and goes one target further with each call.
 * Hits land through callbacks that hold the action weakly, so EndAction must come before the log
 * goes away or another action uses this object.
 */
#include "battle/squads/ActionEffects.h"

#include <string>

#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffSys.h"
#include "battle/buffs/PatternSys.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleQueries.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/BattleShootingHandler.h"
#include "battle/presentation/EFInfo.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/ActionCasting.h"
#include "battle/squads/BattleLog.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "battle/squads/Required.h"
#include "battle/targeting/TargetingPattern.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

template <class Handler = BattleEffectHandler>
Handler* BringHandler(BattleSquadSlot& slot, EffectCategory category, int32_t effectId) {
    // Callers have to test the result: a missing effect gives null, and they then go on without
    // one.
    const GameObject* effect = slot.effects.BringEF(category, effectId);
    return effect ? effect->GetComponent<Handler>() : nullptr;
}

bool IsRush(const BattleLog& log) {
    return log.skill->MainSPI().pattern == ActivePattern::HIT_PERCENT_MULTI_N_RUSH;
}

// A rush shows only on those whom it runs through.
bool ShowsOn(const BattleLog& log, BattleSquadSlot* target) {
    return !IsRush(log) || log.targetSet.targetRushList.contains(target);
}

// A counter, a confused unit and a step that has chosen anew name no place; then a target's serves, if one is left.
std::optional<BattleSquadPos> FirstPosition(const BattleLog& log) {
    if (!log.targetSet.posList.empty()) return log.targetSet.posList[0];
    const SlotList targets = log.targetSet.TargetSlots();
    if (targets.empty()) return std::nullopt;
    return BattleSquadPos{targets[0]->GetBattleSquad(), targets[0]->GetSlotCampBoardIndex()};
}

// --- Bolts

struct Shot {
    GameObject* target;
    int element;  // Which of the effect's bolts it is; the later ones leave later.
};

// Where one place or one target is aimed at, it gets a volley: three hits give three shots at it
// with elements 0, 1 and 2. Several targets get one shot each. A rush takes that second way even
// with a single target, so it never becomes a volley. Without a place, or with a scope that is
// neither of the two, the list stays empty and PlayBolt answers false.
std::vector<Shot> ShotsOf(const BattleLog& log) {
    std::vector<Shot> shots;
    const bool isSingle = log.skill->count == 1;
    const auto volley = [&](GameObject* target) {
        // A skill with a count of 1 flies one bolt without asking for the hit count.
        for (int element = 0; element < (isSingle ? 1 : log.HitCountOf(0)); ++element)
            shots.push_back({target, element});
    };

    const SkillEffect::SCOPE_TYPE scope = log.SkillEF().SCOPE();
    const SlotList targets = IsRush(log) ? log.targetSet.targetRushList : log.targetSet.TargetSlots();
    if (scope == SkillEffect::SCOPE_TYPE::SCOPE) {
        if (const auto place = FirstPosition(log)) volley(place->squad->GetCamp(place->squad_position));
    } else if (scope != SkillEffect::SCOPE_TYPE::NO_SCOPE) {
        return shots;
    } else if (targets.size() == 1 && !IsRush(log)) {
        volley(targets[0]->GetUnitCampBoard());
    } else {
        for (size_t index = 0; index < targets.size(); ++index) {
            // Hit counts are kept by the index in TargetSlots, so they can't be looked up for the
            // rush list, which has an order of its own.
            if (!IsRush(log) && !isSingle && log.HitCountOf(index) == 0) continue;
            // Numbering by the shots made so far leaves no gap for a skipped target: with hit
            // counts 2, 0 and 1, the first target gets element 0 and the third element 1.
            shots.push_back({targets[index]->GetUnitCampBoard(), static_cast<int>(shots.size())});
        }
    }
    return shots;
}

// --- What a target shows of a pattern

void ShowReaction(BattleSquadSlot& slot, const BattleTargetSquad& target, int32_t pattern, int32_t buffId) {
    // A pattern that gives a buff shows the buff; another one plays the common action of its row.
    // Only a cool-time pattern has to have been applied for that; the rest play it even if
    // isApplyed is false.
    if (ActiveSkillSys::CheckBuffAndDebuffPattern(pattern, true)) {
        ActionEffects::ShowBuff(slot, target, buffId, true);
    } else if (target.isApplyed || !ActiveSkillSys::CheckActiveSkillCoolTimeUpPattern(pattern)) {
        slot.effects.PlayCommonAction(PatternSys::GetRSC(pattern));
    }
}

void LandHit(const BattleLog& log, BattleSquadSlot& slot) {
    slot.PlayNumbers();
    // Partners show their numbers with the same hit, though the hit's effect plays only on this
    // slot.
    for (const BattleSquadSlot* partner : slot.SharePartners()) partner->PlayNumbers();
    if (const BattleTargetSquad* target = log.targetSet.FindTarget(slot.unit_id)) {
        ShowReaction(slot, *target, log.skill->MainSPI().pattern, log.skill->buff1_rsc_id);
    }
}

// Reflected damage plays now, and a dispel happens only now that the player sees it arrive.
void LandOnAttacker(BattleLog& log) {
    log.Attacker().PlayNumbers();
    if (ActiveSkillSys::CheckUnspellBuffAndDebuffPattern(log.skill->MainSPI().pattern)) {
        ActiveSkillSys::AffectPattern(*log.skill, log.Attacker(), log, log.skill->MainSPI(), true);
    }
}

// The effect of an earlier hit of this action is used again.
BattleEffectHandler* TargetEffectOn(BattleSquadSlot& slot, int32_t effectId) {
    // The effect is looked up by its id as a name, so id 1203 is sought as "1203" under the
    // anchor. Without an anchor or a match a new one is brought.
    const GameObject* anchor = slot.EF_INFO() ? slot.EF_INFO()->T_TRANS() : nullptr;
    auto* attached = anchor ? anchor->FindOptional<BattleEffectHandler>(std::to_string(effectId)) : nullptr;
    return attached ? attached : BringHandler(slot, EffectCategory::T, effectId);
}

bool IsOfType(int32_t pattern, Pattern::PATTERN_TYPE type) {
    const Pattern* row = PatternSys::GetRSC(pattern);
    return row && row->PatternType() == type;
}

// Those whose hit points a second pattern changes must not stay in the dark.
bool LightsSecondTargets(const ActiveSkill& skill) {
    using enum Pattern::PATTERN_TYPE;
    // Two cases light the targets: an attack followed by a heal, and a second pattern that puts a
    // continuous buff on somebody other than the caster. The caster is left out because the
    // darkened field keeps it lit anyway.
    const ActiveSkillPatternInfo& second = skill.activeSkillPatternInfo[1];
    if (IsOfType(skill.MainSPI().pattern, ATTACK) && IsOfType(second.pattern, HEAL)) return true;
    if (!ActiveSkillSys::CheckBuffAndDebuffPattern(second.pattern, true)) return false;
    const Buff* buff = BuffSys::GetRSC(skill.buff2_rsc_id);
    return buff && BuffSys::IsContinuousBuff(*buff) && !second.IsLegacyTarget() &&
           second.target != TargetingPattern::TARGET_MYSLEF;
}

bool AwaitsFirstTick(const BuffInstance& buff) {
    const bool ticks = BuffSys::IsContinuousBuff(buff.Row()) || BuffSys::IsContinuousBuffMakeAwakendSkill(buff.Row());
    return ticks && buff.IsFirst() && !buff.CheckApplyReduceDuration();
}

}  // namespace

// --- Applying

int32_t ActionEffects::AffectToTarget_First(BattleLog& log) {
    const ActiveSkill& skill = *log.skill;
    // This has to be emptied before the patterns run, since whether it is still empty afterwards
    // decides the answer: the skill's fixed count, or else the maximum of the variable counts.
    log.variableTargetCountList.clear();
    ActiveSkillSys::CheckAwakenedPattern(skill, log.Attacker(), log);
    ActiveSkillSys::AffectSkill_Pattern1(skill, log.Attacker(), log);
    log.bTargettingScopePositive = SkillPatternInfo::CheckPositive(skill.MainSPI().pattern);
    // The copy keeps the targets of the first pattern, because AffectToTarget_Second works on the
    // same log afterwards.
    log.targetSet_MainTarget.Clone(log.targetSet);
    return log.variableTargetCountList.empty() ? skill.count : log.GetMaxValueVariableTargetCountList();
}

// Runs after AffectToTarget_First and overwrites its positive flag, so whatever needs the flag of
// the first pattern must read it in between.
void ActionEffects::AffectToTarget_Second(BattleLog& log) {
    ActiveSkillSys::AffectSkill_Pattern2(*log.skill, log.Attacker(), log);
    log.bTargettingScopePositive = SkillPatternInfo::CheckPositive(log.skill->activeSkillPatternInfo[1].pattern);
}

// Goes through the living of both squads, heroes first. The queries are told once, after the last
// buff has fired, and not at all if none was waiting.
void ActionEffects::DoFisrstContinuousBuffs() {
    Battle& battle = Battlefield::Running();
    bool hasTicked = false;
    for (const BattleSquad* squad : {&battle.heroSquad, &battle.enemySquad}) {
        for (BattleSquadSlot* slot : squad->Living()) {
            for (const auto& buff : slot->buffDish.Select(AwaitsFirstTick)) {
                slot->buffDish.FireAndPass(*buff);
                hasTicked = true;
            }
        }
    }
    if (hasTicked) battle.queries.SetEnableBattleDamage();
}

// --- The attack and its bolts

void ActionEffects::PlayAttack(const BattleLog& log) {
    const SkillEffect& effect = log.SkillEF();
    BattleEffectHandler* handler = BringHandler(log.Attacker(), EffectCategory::A, effect.attack_effect_id);
    if (handler) handler->EffectStart(effect.attack_delay);
    // Stored even when null, so that the bundle doesn't keep the handler of an earlier action.
    log.Bundle().BEH_A = handler;
}

bool ActionEffects::PlayBolt(const BattleLog& log) {
    const SkillEffect& effect = log.SkillEF();
    auto* shooter = BringHandler<BattleShootingHandler>(log.Attacker(), EffectCategory::B, effect.bolt_effect_id);
    if (!shooter) return false;
    shooter->ClearBullet();

    const std::vector<Shot> shots = ShotsOf(log);
    // Checked before the first bullet is added: five shots for an effect with four bolts throw,
    // and none of them is loaded.
    if (std::ssize(shots) > shooter->BulletCount()) {
        throw InvalidOperationError("The effect " + std::to_string(effect.bolt_effect_id) + " has too few bolts");
    }
    for (const Shot& shot : shots) {
        // Each bullet carries its own delays, which is why the shooter itself starts with 0 below.
        shooter->AddBullet(shot.target, effect.bolt_duration, effect.bolt_delay, effect.bolt_multiple_delay,
                           log.skill->count != 1, shot.element, &shooter->Object());
    }
    shooter->EffectStart(0);
    return !shots.empty();
}

// The chain lies in different places: a plain splash bounces along the targets themselves, the two
// multiple kinds along a separate list.
SlotList ActionEffects::SplashChainOf(const BattleLog& log) {
    switch (log.skill->MainSPI().target) {
        case TargetingPattern::TARGET_SPLASH: return log.targetSet.TargetSlots();
        case TargetingPattern::TARGET_SPLASH_MULTY:
        case TargetingPattern::TARGET_SPLASH_MULTY_BY_EQUAL_POSITION: return log.targetSet.targetSplashDic;
        default: return {};
    }
}

// Starts the chain and sends the first bolt. With three targets this call serves the first, two
// calls of TriggerSplash serve the others, and a third clears the bullets and answers false. An
// empty chain answers false at once.
bool ActionEffects::SetSplashList(const BattleLog& log, const SlotList& chain) {
    splashList = chain;
    splashUnitIndex = 0;
    battleShootingHandler =
        BringHandler<BattleShootingHandler>(log.Attacker(), EffectCategory::B, log.SkillEF().bolt_effect_id);
    if (!battleShootingHandler || battleShootingHandler->BulletCount() == 0) return false;
    battleShootingHandler->ClearBullet();
    return TriggerSplash(log);
}

bool ActionEffects::TriggerSplash(const BattleLog& log) {
    BattleShootingHandler* shooter = battleShootingHandler;
    if (!shooter) return false;
    if (splashUnitIndex >= splashList.size()) {
        shooter->ClearBullet();
        return false;
    }
    const SkillEffect& effect = log.SkillEF();
    shooter->MountBulletSplash(splashList[splashUnitIndex]->GetUnitCampBoard(), effect.bolt_duration, effect.bolt_delay,
                               static_cast<int>(splashUnitIndex), &shooter->Object());
    shooter->EffectStart(0);
    // Moves on only after the bolt has started, as the index also tells the bullet which bounce it
    // is.
    ++splashUnitIndex;
    return true;
}

// --- On the targets

void ActionEffects::PlayMain(const BattleLog& log) {
    const SkillEffect& effect = log.SkillEF();
    log.Bundle().BEH_M.clear();
    // The holder lends the effect and the place is given separately, so an effect can stand on a
    // cell where nobody is.
    const auto playAt = [&](BattleSquadSlot& holder, Vector3 place) {
        BattleEffectHandler* handler = BringHandler(holder, EffectCategory::M, effect.main_effect_id);
        if (!handler) return;
        handler->Object().SetPosition(place);
        handler->EffectStart(effect.main_delay);
        log.Bundle().BEH_M.push_back(handler);
    };

    if (effect.SCOPE() == SkillEffect::SCOPE_TYPE::SCOPE) {
        const auto place = FirstPosition(log);
        if (!place) return;
        const auto [squad, cell] = *place;
        const bool isBox = log.skill->MainSPI().target == TargetingPattern::TARGET_BOX;
        // One effect serves the whole scope. Any unit of the squad would do as holder, but there
        // must be one in the first slot by order.
        playAt(Required(squad->GetSlotByOrder(0), "A unit in the target squad"),
               isBox ? squad->GetTargetBoxPos(cell) : squad->CampPosition(cell));
    } else if (effect.SCOPE() == SkillEffect::SCOPE_TYPE::NO_SCOPE) {
        for (BattleSquadSlot* target : log.targetSet.TargetSlots()) {
            if (ShowsOn(log, target))
                playAt(*target, target->GetBattleSquad()->CampPosition(target->GetSlotCampBoardIndex()));
        }
    }
}

// A target for which there is no effect takes its hit all the same.
void ActionEffects::PlayTarget(BattleLog& log, int32_t hit) {
    // Made at the first hit and shared by the later ones. Once EndAction drops it, the callbacks
    // can't lock it and touch neither the log nor the target.
    if (!playing_) playing_ = std::make_shared<BattleLog*>(&log);
    const std::weak_ptr<BattleLog*> action = playing_;
    // Only the first hit waits; the following ones start at once.
    const float delay = hit == 1 ? log.SkillEF().target_delay : 0;
    log.Bundle().BEH_T.clear();

    const SlotList targets = log.targetSet.TargetSlots();
    for (size_t index = 0; index < targets.size(); ++index) {
        BattleSquadSlot* target = targets[index];
        // With hit counts 3 and 1, the second hit shows on the first target alone.
        if (!ShowsOn(log, target) || log.HitCountOf(index) < hit) continue;
        const auto land = [action, target] {
            if (const auto record = action.lock()) LandHit(**record, *target);
        };
        if (BattleEffectHandler* handler = TargetEffectOn(*target, log.SkillEF().target_effect_id)) {
            handler->EffectStart(delay, land);
            log.Bundle().BEH_T.push_back(handler);
        } else {
            land();
        }
    }

    const auto landOnAttacker = [action] {
        if (const auto record = action.lock()) LandOnAttacker(**record);
    };
    // If no target has an effect, their hits have landed already, so the attacker doesn't wait
    // either.
    GameUI::DelayedAction(landOnAttacker, log.Bundle().BEH_T.empty() ? 0 : delay);
}

void ActionEffects::PlayTarget2(const BattleLog& log) {
    const ActiveSkill& skill = *log.skill;
    const int32_t pattern = skill.activeSkillPatternInfo.at(1).pattern;
    for (const BattleTargetSquad& target : log.targetSet.targetDic) {
        if (!target.GetBSS()) continue;  // A summon has taken its place.
        BattleSquadSlot& slot = *target.GetBSS();
        slot.PlayNumbers();
        // A fallen unit still shows its numbers, but the id 0 makes ShowBuff return without a
        // buff.
        ShowReaction(slot, target, pattern, slot.IsDiedUnit() ? 0 : skill.buff2_rsc_id);
        if (LightsSecondTargets(skill)) ActionCasting::Light(slot);
    }
    log.Attacker().PlayNumbers();
}

// The two buffs are shown independently: the inner one can appear though the outer one has not
// taken hold. The outer row is needed in either case, since it names the inner.
void ActionEffects::ShowBuff(BattleSquadSlot& slot, const BattleTargetSquad& target, int32_t buffId, bool onlyWhenHit) {
    const Buff* buff = buffId != 0 ? BuffSys::GetRSC(buffId) : nullptr;
    if (!buff || (onlyWhenHit && !target.isHited)) return;
    if (target.isApplyed) slot.effects.PlayBuffAction(*buff);
    if (const Buff* inner = target.isInnerBuffApply ? BuffSys::GetRSC(buff->invoke_rsc_id) : nullptr) {
        slot.effects.PlayBuffAction(*inner);
    }
}

}  // namespace gh
