// The play steps of an action, in the order in which an attack meets them:
//
//     the cast -> the way forward -> the attack -> bolts -> the main effect -> each hit -> the second pattern ->
//     the way back -> the end of the turn
//
// Ticks and the awakened skills of a turn's start have short ways of their own.

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleBanners.h"
#include "battle/loop/BattleMotions.h"
#include "battle/loop/BattleQueries.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/Battlefield.h"
#include "battle/targeting/TargettingScope.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using Step = BattleLog::PLAY_STATE;

// The shortest pause. A frame of 0.016 covers it at once, while frames of 0.007 need two, so the
// step after it comes one or more updates later.
constexpr float NEXT_FRAME_DELEAY_TIME = 0.01f;
constexpr float FINAL_ACTION_DELEAY_TIME = 0.02f;
constexpr float SKILLCOUNT_DELAY_TIME = 0.2f;  // Between two hits.

Battle& TheBattle() {
    return Battlefield::Running();
}

void FlushInstantTexts() {
    TheBattle().queries.FlushEffectFont(SkillInvocationProtocal::Timing::None);
}

// Queries answer true here once no number is left on the screen, hence the negation. Steps that
// return on this are run again in the next frame.
bool AreNumbersPlaying() {
    return !TheBattle().queries.IsStartedBattleDamage();
}

// True while a substitute casts in the attacker's place. Its skill skips the highlight, the cast
// pose and the wait for them, because SkillCastInterruptStart has already shown the cast.
bool IsIntrruptSkillCasting(const BattleLog& log) {
    return log.Attacker().substitute.isSkillInterruptUnit();
}

// The bar with the skill's name keeps to the caster while it grows.
bool IsStillCasting(const BattleLog& log) {
    if (log.Attacker().AniState() != CHAR_ANI_STATE::CHAR_ANI_B_BUFF) return false;
    log.Attacker().bar.BSUI_visible(true);
    return true;
}

void ShoutCounter(const BattleLog& log) {
    if (log.IsWorldBoss()) {
        TheBattle().banners.HideBossTalk(false, LocalizedText::Get("BattleLog_ShoutCounterAttack"));
    } else {
        log.Attacker().ShowText(BattleSquadSlot::InvocationType::COUNTER_ATK);
    }
}

void AnnounceStoredCritical(const BattleSquadSlot& attacker) {
    // The text needs just one of two sources, a buff or the unit's own ability, so the function
    // leaves only when both are lacking.
    if (!attacker.buffDish.IsExistBuff_Critical_Rate_By_TurnCount() &&
        attacker.Unit()->ability.midEnvAbility.CRITICAL_RATE_BY_TURNCOUNT() <= 0) {
        return;
    }
    attacker.ShowText(BattleSquadSlot::InvocationType::TURN_STORE_CRITICAL_HIT);
    if (BSUIInfo* info = attacker.BSUI_INFO()) info->SetPlayEffectFontAll();
}

bool Moves(const BattleLog& log) {
    return log.SkillEF().MOVE() != SkillEffect::MOVE_TYPE::NO_MOVE;
}

// A dead attacker has no way back to walk, so the action goes straight to its end.
Step AfterLastHit(const BattleLog& log) {
    return log.IsDiedAttacker() ? Step::FINISH : Step::BACKWARD_START;
}

}  // namespace

// Runs the one step that playST names. A step moves on by writing playST and waits by leaving it
// alone. The second argument of AwaitAwakenedSkills is the step to go to once the awakened skills
// are through.
void BattleLogManager::RunStep(BattleLog& log) {
    using enum PLAY_STATE;
    switch (log.playST) {
        case FORWARD_START: return ForwardStart(log);
        case SKILL_CAST_START: return SkillCastStart(log);
        case SKILL_CAST_INTERRUPT_START: return SkillCastInterruptStart(log);
        case SKILL_CAST_INTERRUPT: return SkillCastInterrupt(log);
        case SKILL_CAST_END: return SkillCastEnd(log);
        case FORWARDING_MELEE: return ForwardingMelee(log);
        case ATTACK: return Attack(log);
        case ATTACK_EFFECT: return AttackEffect(log);
        case BOLT: return Bolt(log);
        case BOLT_SPLASH: return BoltSplash(log);
        case MAIN: return Main(log);
        case MAIN_EFFECT: return MainEffect(log);
        case PATTERN_TARGET1: return PatternTarget1(log);
        case PATTERN_TARGET_EFFECT1: return PatternTargetEffect1(log);
        case PATTERN_TARGET2: return PatternTarget2(log);
        case PATTERN_TARGET_EFFECT2: return PatternTargetEffect2(log);
        case BACKWARD_START: return BackwardStart(log);
        case BACKWARDING: log.playST = FINISH; return;
        case BACKWARDING_MELEE: return BackwardingMelee(log);
        case FINISH: return Finish(log);
        case AWAKENED_SKILL: return AwaitAwakenedSkills(log, FINISH);
        case CONTINUOUS_BUFF_START: return ContinuousBuffStart(log);
        case CONTINUOUS_BUFF: return ContinuousBuff(log);
        case CONTINUOUS_BUFF_FINISH: return ContinuousBuffFinish(log);
        case CONTINUOUS_BUFF_AWAKENED_SKILL: return AwaitAwakenedSkills(log, CONTINUOUS_BUFF_FINISH);
        case SINGLE_AWAKENED_SKILL_START: return BeginAwakenedSkills(log, SINGLE_AWAKENED_SKILL);
        case SINGLE_AWAKENED_SKILL: return AwaitAwakenedSkills(log, SINGLE_AWAKENED_SKILL_FINISH);
        case SINGLE_AWAKENED_SKILL_FINISH: return SingleAwakenedSkillFinish(log);
    }
}

// --- The cast

void BattleLogManager::ForwardStart(BattleLog& log) {
    // These flags belong to one action but live in the player, so they are reset before a new
    // record uses them. The tests below run in order of rank: awakened skills first, then ticks,
    // then an ordinary attack.
    bFinishedCastActiveSkill = bCheckedDuration = interruptTried_ = false;
    InitLog();
    log.Bundle().ClearBEH();
    TheBattle().queries.ClearBattleDamageForDiedUnit();

    if (log.isExistSingleAwakenedSkill) {
        log.playST = Step::SINGLE_AWAKENED_SKILL_START;
    } else if (log.isExistContinuousBuff) {
        log.playST = Step::CONTINUOUS_BUFF_START;
    } else if (log.IsExistTargetSquad()) {
        log.playST = Step::SKILL_CAST_START;
    } else {
        log.playST = Step::FINISH;
        // Nothing has been cast without a target, so Finish must not wind up a camera and
        // highlights that were never set.
        bFinishedCastActiveSkill = true;
    }
}

void BattleLogManager::SkillCastStart(BattleLog& log) {
    movement.ForgetTargetShifts();
    // Asked before anything is applied, since the interrupt may swap the skill. After the
    // interrupt this step runs again, and interruptTried_ then keeps it from branching off a
    // second time.
    if (IsSkillIntrrupt(log)) {
        log.playST = Step::SKILL_CAST_INTERRUPT_START;
        return;
    }

    BattleSquadSlot& attacker = log.Attacker();
    attacker.actions.InitPrevAttackList(log.skill);
    // The first pattern is worked out here, before the attack is shown. The result is the number
    // of hits that PatternTargetEffect1 counts up to.
    skillCountMax = ActionEffects::AffectToTarget_First(log);
    if (!log.IsActiveSkill()) {
        log.IsCounterAttack() ? ShoutCounter(log) : AnnounceStoredCritical(attacker);
    } else if (!IsIntrruptSkillCasting(log)) {
        casting.HighlightUnitsStart(log);
        casting.InvokeSkill(log);
    }
    log.playST = Step::SKILL_CAST_END;
}

// A dream or a crack has somebody else answer the cast. When nobody does, the unit casts its own skill after all.
int32_t BattleLogManager::GetSkillInterruptPattern(const BattleLog& log) const {
    // Zero stands for no interrupt. Normal attacks are exempt, and each action gets one try. A
    // unit with both buffs follows the dream, which is tested first.
    if (!log.IsActiveSkill() || interruptTried_) return 0;
    const BuffDish& buffs = log.Attacker().buffDish;
    if (buffs.IsExistBuff_DREAM()) return SkillPatternInfo::DREAM;
    return buffs.IsExistBuff_CRACK() ? SkillPatternInfo::CRACK : 0;
}

void BattleLogManager::SkillCastInterruptStart(BattleLog& log) {
    casting.HighlightAttackSlotUnit(log);
    casting.InvokeSkill(log);
    log.playST = Step::SKILL_CAST_INTERRUPT;
}

void BattleLogManager::SkillCastInterrupt(BattleLog& log) {
    if (IsStillCasting(log)) return;
    casting.HighlightUnitsEnd(log);
    casting.ResetCastMotion(log);

    SlotSubstitute& substitute = log.Attacker().substitute;
    // The pattern has to be read before interruptTried_ is set, because from then on
    // GetSkillInterruptPattern answers zero.
    substitute.SummonSkillInterruptCastingUnit(GetSkillInterruptPattern(log));
    interruptTried_ = true;
    if (ActiveSkill* skill = substitute.GetSkillInterruptUnitFirstSkill()) {
        // The record itself is rewritten to the substitute's skill, so the later steps need no
        // special case. Its targets may differ from the old ones, which is why they are tested
        // again below.
        log.SetBattleLog_Skill(log.Attacker(), *skill);
    } else {
        substitute.ClearSkillInterruptUnit();
    }
    log.playST = log.IsExistTargetSquad() ? Step::SKILL_CAST_START : Step::FINISH;
}

void BattleLogManager::SkillCastEnd(BattleLog& log) {
    if (!IsIntrruptSkillCasting(log) && IsStillCasting(log)) return;
    // ATTACK is the default, and only a walking attacker is sent elsewhere. A jumper goes to
    // ATTACK as well, because its flight is carried on by UpdateJump in the attack, main and hit
    // steps.
    log.playST = Step::ATTACK;
    if (Moves(log)) {
        movement.SetMeleeForwardPos(log);
        movement.SetJumpSatrt(false);
        if (log.SkillEF().JUMP() >= 1) {
            movement.SetVauleForJump(log);
        } else {
            log.playST = Step::FORWARDING_MELEE;
        }
    }
    if (log.IsActiveSkill() && !log.IsWorldBoss()) casting.SetAttackCamera(log);
}

// --- The attack

void BattleLogManager::ForwardingMelee(BattleLog& log) {
    // One stretch of the way is covered per run. The run that finds the attacker arrived only
    // changes the step, so the blow starts in the next frame.
    if (movement.IsMovingToForwardMelee(log)) return movement.AttackerForwardForMelee(log);
    log.playST = Step::ATTACK;
}

void BattleLogManager::Attack(BattleLog& log) {
    TheBattle().targetScope.TurnOn(log.bTargettingScopePositive);
    ActionEffects::PlayAttack(log);
    // A bolt skill passes 1 whatever its number of hits, while others pass the full count: with
    // three hits a melee skill passes 3 and a bolt skill still 1.
    casting.PlayAttackUnitAni(log.Attacker(), log.SkillEF(), log.SkillEF().IsBolt() ? 1 : skillCountMax);
    if (ZORCharAnimation* driver = log.Attacker().CA()) driver->EventStart(driver->GetSprManagerSpine());
    log.playST = Step::ATTACK_EFFECT;
}

void BattleLogManager::AttackEffect(BattleLog& log) {
    movement.UpdateJump(log);
    movement.UpdateUnitASE(log);
    if (log.Bundle().IsDuration_BE(EffectCategory::A)) return;

    // MAIN is the fallback for skills without a bolt and for bolts that could not be launched.
    // Waiting in BOLT or BOLT_SPLASH without a bolt under way would hold the action up, as both
    // steps wait for an arrival.
    log.playST = Step::MAIN;
    if (!log.SkillEF().IsBolt()) return;
    if (const SlotList chain = ActionEffects::SplashChainOf(log); !chain.empty()) {
        if (effects.SetSplashList(log, chain)) log.playST = Step::BOLT_SPLASH;
    } else if (ActionEffects::PlayBolt(log)) {
        log.playST = Step::BOLT;
    }
}

void BattleLogManager::Bolt(BattleLog& log) {
    if (log.Bundle().IsExistArrivedBullet()) LandBolt(log);
}

void BattleLogManager::BoltSplash(BattleLog& log) {
    // TriggerSplash is asked only once a bolt has arrived. As long as it answers true the chain
    // goes on and the step stays; the first false lands the bolt.
    if (log.Bundle().IsExistArrivedBullet() && !effects.TriggerSplash(log)) LandBolt(log);
}

void BattleLogManager::LandBolt(BattleLog& log) {
    // Without a main effect the hits start at once. Going through MAIN would lead to StartHits
    // too, but a step later.
    if (!log.SkillEF().IsMain()) return StartHits(log);
    log.playST = Step::MAIN;
}

void BattleLogManager::Main(BattleLog& log) {
    movement.UpdateJump(log);
    FlushInstantTexts();
    if (!log.SkillEF().IsMain()) return StartHits(log);
    ActionEffects::PlayMain(log);
    log.playST = Step::MAIN_EFFECT;
}

void BattleLogManager::MainEffect(BattleLog& log) {
    movement.UpdateJump(log);
    // Stays in this step while an effect of category M still has time to run, so that the hits do
    // not overtake it.
    if (!log.Bundle().IsDuration_BE(EffectCategory::M)) StartHits(log);
}

// --- The hits

void BattleLogManager::StartHits(BattleLog& log) {
    // Hits are numbered from 1, and the first is shown before the count is compared with
    // skillCountMax. Even a count of 0 therefore shows one hit.
    targetSkillCount = 1;
    log.playST = Step::PATTERN_TARGET1;
}

void BattleLogManager::PatternTarget1(BattleLog& log) {
    interval = NEXT_FRAME_DELEAY_TIME;
    movement.UpdateJump(log);
    effects.PlayTarget(log, targetSkillCount);
    log.playST = Step::PATTERN_TARGET_EFFECT1;
}

// The two tests for a second pattern are two draws, and may disagree.
void BattleLogManager::PatternTargetEffect1(BattleLog& log) {
    movement.UpdateJump(log);
    FlushInstantTexts();
    if (log.Bundle().IsDuration_BE(EffectCategory::T)) return;
    // Running the final actions here and again below does no harm, since DoFinalAttackAction
    // empties the list and an empty list does nothing.
    if (!log.CheckPattern2()) DoFinalAttackAction();

    // With skillCountMax at 3 the counter goes from 1 to 2 to 3, each time back to PATTERN_TARGET1
    // after a pause of 0.2. After the third hit the comparison fails and the step goes on to the
    // end of the pattern.
    if (targetSkillCount < skillCountMax) {
        ++targetSkillCount;
        interval = SKILLCOUNT_DELAY_TIME;
        log.playST = Step::PATTERN_TARGET1;
        return;
    }
    // Returning here repeats the whole step in the next frame, so everything above has to bear
    // being run again. The buffs start only after the numbers have gone.
    if (AreNumbersPlaying()) return;
    StartUpdateBuffs();
    if (log.CheckPattern2()) {
        interval = NEXT_FRAME_DELEAY_TIME;
        log.playST = Step::PATTERN_TARGET2;
    } else {
        DoFinalAttackAction();
        log.playST = AfterLastHit(log);
    }
}

// The second pattern must find all that the first has done: its summons, its changed durations and its buffs.
void BattleLogManager::PatternTarget2(BattleLog& log) {
    if (!log.Attacker().IsCompliteSummon()) return;
    // The step stays as it is and looks again in the next frame. Should the delayed call be
    // requested twice in the meantime, the later one finds an empty list.
    if (IsHaveFinalAttackAction())
        return TheBattle().After(FINAL_ACTION_DELEAY_TIME, [this] { DoFinalAttackAction(); });
    if (!TheBattle().queries.IsFinishUpdateBuffs()) return;

    ActionEffects::AffectToTarget_Second(log);
    ActionEffects::PlayTarget2(log);
    if (!log.skill->activeSkillPatternInfo[1].IsLegacyTarget()) {
        TheBattle().targetScope.TurnOn(log.bTargettingScopePositive);
    }
    interval = NEXT_FRAME_DELEAY_TIME;
    log.playST = Step::PATTERN_TARGET_EFFECT2;
}

// The second pattern is shown in one go, without counting hits. The step repeats until the numbers
// are gone, and only then starts the buffs and picks the way out.
void BattleLogManager::PatternTargetEffect2(BattleLog& log) {
    FlushInstantTexts();
    DoFinalAttackAction();
    if (AreNumbersPlaying()) return;
    StartUpdateBuffs();
    log.playST = AfterLastHit(log);
}

// --- The way back

void BattleLogManager::BackwardStart(BattleLog& log) {
    // AfterLastHit has looked at this already, but the step may wait for many frames, and the
    // attacker can be dead by a later one.
    if (log.IsDiedAttacker()) {
        log.playST = Step::FINISH;
        return;
    }
    BattleSquadSlot& attacker = log.Attacker();
    // An attacker without an animation driver is not waited for, as it could not be seen coming to
    // rest.
    if (attacker.CA() && !attacker.IsStandingStill()) {
        if (log.IsActiveSkill()) attacker.bar.BSUI_visible(true);
        return;
    }
    if (log.IsActiveSkill() && !log.IsWorldBoss()) casting.ResetCastMotion(log);
    // BACKWARDING is an empty step that leads to FINISH; only a skill that moved its attacker has
    // a way to walk back.
    log.playST = Moves(log) ? Step::BACKWARDING_MELEE : Step::BACKWARDING;
}

void BattleLogManager::BackwardingMelee(BattleLog& log) {
    if (!log.IsDiedAttacker() && movement.IsMovingToBackwardMelee(log)) return movement.AttackerBackwardForMelee(log);
    log.playST = Step::FINISH;
}

// --- The end. This step comes round again after the awakened skills, and after the turn has passed.

void BattleLogManager::Finish(BattleLog& log) {
    // This step runs frame after frame, and each return below is a wait or a detour. The usual
    // course is to wind up the cast, wait for a quiet field, play awakened skills, end the turn,
    // and then pass all these tests again before the field is cleared.
    casting.StopRepeats();
    TheBattle().queries.FlushEffectFontAll();
    log.Attacker().substitute.PlaySummonEff();
    log.Attacker().substitute.ClearSkillInterruptUnit();
    if (log.IsActiveSkill() && !bFinishedCastActiveSkill && !WindUpCast(log)) return;
    if (!IsFinishedBattleLog()) return;

    if (awakened.IsHaveAwakendActiveSkill()) return BeginAwakenedSkills(log, Step::AWAKENED_SKILL);
    // Ending the turn can set off new buffs and awakened skills. Returning here lets the next run
    // wait for them and play them before the record is let go.
    if (!bCheckedDuration) return EndTurn(log);
    if (log.Bundle().IsPlaying_BE(EffectCategory::M) || log.Bundle().IsPlaying_BE(EffectCategory::T)) return;
    // The field is cleared first, because Release gives away the very record that log refers to.
    ClearField(log);
    Release();
}

// Answers whether the field looks as it did before the cast. A battle that is decided keeps its look.
bool BattleLogManager::WindUpCast(BattleLog& log) {
    const bool goesOn = TheBattle().state != BATTLE_STATE::JUDGE && TheBattle().state != BATTLE_STATE::LOSE;
    if (goesOn) log.Attacker().bar.BSUI_visible(true);
    if (!log.IsWorldBoss()) {
        // The model is still shrinking or growing back, so Finish asks again in the next frame. A
        // caster without a model is not waited for.
        if (UnitActor* model = log.Attacker().UA(); model && model->IsPlayReturnScale()) return false;
        casting.SetFinishCamera(log);
    }
    if (goesOn) casting.HighlightUnitsEnd(log);
    log.Bundle().ChangeMapSkillOff();
    bFinishedCastActiveSkill = true;
    return true;
}

void BattleLogManager::EndTurn(BattleLog& log) {
    // Finish tests this flag, so the turn ends once per action, however often the step comes
    // round.
    bCheckedDuration = true;
    SlotActions& actions = log.Attacker().actions;
    log.attackType == BattleLog::ATTACK_TYPE::NORMAL ? actions.NormalAttackEnd() : actions.ActiveSkillEnd();
    ActionEffects::DoFisrstContinuousBuffs();
    TheBattle().queries.RemoveBuff();
    interval = NEXT_FRAME_DELEAY_TIME;
}

void BattleLogManager::ClearField(BattleLog& log) {
    Battle& battle = TheBattle();
    ActiveSkillSys::InitMakeActiveSkillByActiveSkill(log);
    // Counterpart of InitPrevAttackList in SkillCastStart.
    log.Attacker().actions.DeletePrevAttackList(log.skill);
    movement.UnitASE_Return(log);
    battle.targetScope.Clear();
    BattleMotions::BattleCamAniStop();
    battle.ATB.choice.CheckTrargetPatternForCancle();
    battle.queries.ResetAwakenedBattleInfo();
    // WindUpCast has done this for active skills, but normal attacks and counters do not pass
    // through it.
    log.Bundle().ChangeMapSkillOff();
    log.Bundle().ReturnAllEF();
}

// --- Ticks, and the awakened skills of a turn's start

void BattleLogManager::ContinuousBuffStart(BattleLog& log) {
    TheBattle().ATB.conBuffSys.AffectContinuousBuff();
    log.playST = Step::CONTINUOUS_BUFF;
}

void BattleLogManager::ContinuousBuff(BattleLog& log) {
    ContinuousBuffSys& ticks = TheBattle().ATB.conBuffSys;
    // The ticks applied in the step before are still being shown. Finish closes them only when
    // they are through.
    if (!ticks.IsFinishAffect()) return;
    ticks.Finish();
    interval = NEXT_FRAME_DELEAY_TIME;
    log.playST = Step::CONTINUOUS_BUFF_FINISH;
}

void BattleLogManager::ContinuousBuffFinish(BattleLog& log) {
    if (!IsPassOver(log)) return;
    TheBattle().ATB.choice.CheckTrargetPatternForCancle();
    Release();
}

void BattleLogManager::SingleAwakenedSkillFinish(BattleLog& log) {
    if (!IsPassOver(log)) return;
    TheBattle().queries.ResetAwakenedBattleInfo();
    Release();
}

// Answers true when the field is quiet and no awakened skill is waiting. False means either that
// something still plays or that playST has just been turned to the awakened skills, so a caller
// must return without touching the step.
bool BattleLogManager::IsPassOver(BattleLog& log) {
    TheBattle().queries.FlushEffectFontAll();
    if (!IsFinishedBattleLog()) return false;
    if (!awakened.IsHaveAwakendActiveSkill()) return true;
    BeginAwakenedSkills(log, Step::CONTINUOUS_BUFF_AWAKENED_SKILL);
    return false;
}

// The state is reset to START because an earlier round may have left it at END, which
// AwaitAwakenedSkills would take for the end of this one.
void BattleLogManager::BeginAwakenedSkills(BattleLog& log, PLAY_STATE step) {
    awakened.AWAKENDSKILL_STATE = AWAKENED_SKILL_STATE::START;
    log.playST = step;
}

// While a skill plays, this waits. At END it flushes the texts and goes to origin after a short
// pause. Before that, a waiting skill is handed to Play, and with none waiting the step goes to
// origin without a pause.
void BattleLogManager::AwaitAwakenedSkills(BattleLog& log, PLAY_STATE origin) {
    if (awakened.IsAwakenedPlaying()) return;
    if (awakened.AWAKENDSKILL_STATE == AWAKENED_SKILL_STATE::END) {
        FlushInstantTexts();
        interval = NEXT_FRAME_DELEAY_TIME;
    } else if (awakened.IsHaveAwakendActiveSkill()) {
        return awakened.Play(log);
    }
    log.playST = origin;
}

}  // namespace gh
