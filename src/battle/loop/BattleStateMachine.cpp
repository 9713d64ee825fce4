/*
 * Drives the battle as a table of states, each with an optional function for entering it and one
 * for a frame. SetState changes the state and runs its enter function at once, while TIM runs the
 * step of the current state. A wave goes from WAVE_MOVE through the enemies' appearance, the
 * awakened skills and the standby to FIGHTING, and WAVE_END leaves what follows to DecideWaveEnd.
 * Enter functions may call SetState themselves, so one call can pass through several states, and
 * code after such a call runs with the battle already in a later state.
 */
#include <array>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleBanners.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleFinish.h"
#include "battle/loop/BattleJudge.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleLineup.h"
#include "battle/loop/BattleMap.h"
#include "battle/loop/BattleMotions.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/BattleScoreboard.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/BattleTutorial.h"
#include "battle/loop/BattleWaves.h"
#include "battle/loop/BoardPicking.h"
#include "battle/loop/GuildWaveChange.h"
#include "battle/loop/GuildWaveResult.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/presentation/hud/BattleSkillGuide.h"
#include "battle/result/BattleResult.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "core/Yielders.h"
#include "engine/animation/AnimationClip.h"
#include "engine/input/Input.h"
#include "features/achievements/AchievementManager.h"
#include "features/pets/QFPetBattle.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/screens/BossRaidUIPopupState.h"
#include "features/worldraid/WorldRaidManager.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

namespace states {

using enum BATTLE_STATE;
using enum CHAR_ANI_STATE;

constexpr Vector3 kPrologueCampStart{-920, -70, 210};
constexpr float kSkipButtonDelay = 4.5f, kWalkSoundDelay = 0.5f;

bool Is(DUNGEON_CATEGORY category) {
    return Battle::Category() == category;
}

// --- The start of the battle

void EnterStageStart(Battle& battle) {
    battle.banners.HideBossWarningOfKind(true);
    battle.banners.HideBossTalk(true);
    if (Is(DUNGEON_CATEGORY::WORLD_RAID)) Game::worldRaidManager().worldRaidMissionDB.BattleInit();
    battle.banners.HideBossWarning(true);
    battle.display.HideBattlePresentation_ByBattleType(true);
    battle.judge.HideBattleResultAni(true);
    if (battle.Kind().IsGuild()) {
        battle.guildWaves.HideWaveLoadingProgressForGuild(true, false);
        battle.guildResult.HideBattleResultAniForGuildBattle(true);
    }

    // EnterCharEntrance releases this lock too, but StepStageStart does not send guild battles
    // there.
    if (battle.Kind().summonsHeroes) battle.ATB.choice.LockHeroSkill(false);
    battle.display.HideSkillBtn(battle.Kind().summonsHeroes || battle.IsTutorialBattle());
    battle.display.HideUpperHUD_ByBattleType(battle.IsTutorialBattle());
    battle.boards.HideHeroCampBoards(true);
    battle.display.HideBattleResultUI_ByBattleType(true);
    BattleMotions::BattleCamAniStop();
}

void StepStageStart(Battle& battle) {
    battle.logManager.Init();
    battle.display.SetBattleStart(false);
    Yielders::ClearVariableDic();
    // A guild battle waits here for the fade-in, and the three calls above repeat in each step
    // until then. Other kinds move on in the first step and wait in CHAR_ENTRANCE instead.
    if (!battle.Kind().IsGuild())
        battle.SetState(CHAR_ENTRANCE);
    else if (battle.fadeInFinished)
        battle.guildWaves.BeginFirstWave();
}

void EnterCharEntrance(Battle& battle) {
    const bool walksIn = battle.IsTutorialBattle();
    if (walksIn) {
        battle.lineup.heroCampObject->localPosition = kPrologueCampStart;
        battle.map.RequestScroll();
        battle.motions.SetHeroSquadMotion(CHAR_ANI_WALK, 0, 0, 1, WrapMode::Loop);
    } else {
        battle.motions.SetHeroSquadMotion(CHAR_ANI_IDLE);
    }
    battle.ATB.choice.LockHeroSkill(false);
    battle.After(kSkipButtonDelay, [&battle, walksIn] {
        if (walksIn) BattleMotions::PlayHeroWalkAudio();
        battle.tutorial.ShowTutorialSkipButton(true);
    });
}

void StepCharEntrance(Battle& battle) {
    if (!battle.fadeInFinished) return;
    // For a tutorial battle only the scroll goes on here; this function does not leave the state
    // for it.
    if (battle.IsTutorialBattle())
        battle.map.CharacterScroll();
    else
        battle.SetState(WAVE_MOVE);
}

// --- On to the next wave

void CountWonWave(int32_t wave) {
    using enum Achievement::PURPOSE_TYPE;
    if (Is(DUNGEON_CATEGORY::WORLD_RAID)) {
        AchievementManager::DoFurthest(WORLDRAID_WAVE_FIRST_CLEAR, wave);
        if (wave > 2) AchievementManager::DoAchievement(WORLDRAID_4_WAVE, 1);
    } else if (Is(DUNGEON_CATEGORY::WORLD_BOSS) && wave < 10) {
        constexpr std::array kByWeekday{WORLDBOSS_MON_WAVE_FIRST_CLEAR, WORLDBOSS_TUE_WAVE_FIRST_CLEAR,
                                        WORLDBOSS_WED_WAVE_FIRST_CELAR, WORLDBOSS_THU_WAVE_FIRST_CLEAR,
                                        WORLDBOSS_FRI_WAVE_FIRST_CLEAR};
        const int32_t boss = BossRaidUIPopupState::BossIndex;
        // BossIndex counts from 1: boss 2 gives kByWeekday[1], the Tuesday entry, while 0 or 6
        // records nothing.
        if (boss >= 1 && boss <= std::ssize(kByWeekday)) AchievementManager::DoFurthest(kByWeekday[boss - 1], wave);
    }
}

void MeetScoredBoss(Battle& battle) {
    // The tutorial process takes over, so no state is set here and the battle stays in WAVE_MOVE
    // until something else moves it on.
    if (Is(DUNGEON_CATEGORY::WORLD_BOSS) && battle.IsTutorialBattle() && TutorialManager::IsTutorialPlaying()) {
        if (AbstractTutorialProcess* tutorial = TutorialManager::CurrentTutorialProcess()) tutorial->Process(-1);
        return;
    }
    // The first boss gets the longer warning, and this function sets no next state after it.
    if (battle.wave_num == 1) return battle.banners.WarnThreeTimes();

    if (Is(DUNGEON_CATEGORY::WORLD_BOSS)) {
        battle.banners.SetBossInfoText(battle.wave_num);
        battle.banners.ShowBossLevel();
    }
    battle.SetState(ENEMY_APPEARANCE);
}

void WalkOn(Battle& battle) {
    if (battle.IsLastWave() && !Is(DUNGEON_CATEGORY::TOWER_OF_TREASURE)) battle.banners.HideBossWarning(false);
    battle.map.RequestScroll();
    battle.motions.SetHeroSquadMotion(CHAR_ANI_WALK, 0, 0, 1, WrapMode::Loop);
    battle.petBattleInfo.PlayAnimationByType(SquadSide::HERO, PET_ANI_STATE::PET_ANI_WALK);
    battle.After(kWalkSoundDelay, BattleMotions::PlayHeroWalkAudio);
}

void EnterWaveMove(Battle& battle) {
    // The order matters, since wave_num is still the wave that was won. Coming from wave 3,
    // CountWonWave gets 3 and everything below works with 4.
    CountWonWave(battle.wave_num);
    ++battle.wave_num;
    if (Is(DUNGEON_CATEGORY::TOWER_OF_TREASURE) && !battle.IsTowerHell() && battle.IsLastWave()) {
        QFSound::PlayBGM("6.MASTER_GLIMMERHOLD_Boss");
        QFSound::SetBGMPitch(1);
        QFSound::PlaySE("Battle_Warning_Oneshot");
    }

    battle.display.HideBSUIs(true);
    battle.boards.HideHeroCampBoards(true);
    battle.display.SetStageBoard();
    battle.display.HideBattlePresentation_ByBattleType(false);
    battle.banners.BattlePresentation();
    battle.waves.GroggyBuff_Remove();

    if (battle.Kind().IsScored())
        MeetScoredBoss(battle);
    else if (battle.Kind().walks)
        WalkOn(battle);
    else
        battle.SetState(ENEMY_APPEARANCE);
    BattleDisplay::HideSkillGuide();
}

void EnterEnemyAppearance(Battle& battle) {
    battle.banners.HideBossWarning(true);
    battle.lineup.BringInEnemies();

    // Guild battles bring their heroes in again for each wave, the other summoning kinds only for
    // the first. Otherwise the heroes are on the field already and go idle after their walk.
    if (battle.Kind().IsGuild() || (battle.Kind().summonsHeroes && battle.wave_num == 1)) {
        battle.lineup.SetHeroBattleSquad();
        battle.lineup.SummonSquad(battle.heroSquad);
    } else if (Is(DUNGEON_CATEGORY::PET) && battle.wave_num == 1) {
        battle.pet_boss_slot = battle.enemySquad.GetSquadSlotCenter();
    } else {
        battle.motions.SetHeroSquadMotion(CHAR_ANI_IDLE);
        battle.petBattleInfo.PlayAnimationByType(SquadSide::HERO, PET_ANI_STATE::PET_ANI_IDLE);
    }
    // For the first active skill each guild wave counts as a new battle, so both flags are
    // cleared; elsewhere only the wave's flag is.
    if (battle.Kind().IsGuild()) battle.ATB.choice.bFirstActiveSkillBattleStart = false;
    battle.ATB.choice.bFirstActiveSkillWaveStart = false;
}

void StepEnemyAppearance(Battle& battle) {
    if (!battle.enemySquad.IsPreparedSquadForFighting()) return;
    battle.enemySquad.SetBonusMobUIs();
    battle.SetState(battle.Kind().IsGuild() ? WAVE_READY : BATTLE_START_PRESENTATION);
}

void StepStartPresentation(Battle& battle) {
    if (battle.banners.IsPlayingBattlePresentationAni()) return;
    battle.display.HideBattlePresentation_ByBattleType(true);
    battle.SetState(WAVE_READY);
}

// --- Getting ready

void EnterWaveReady(Battle& battle) {
    // StepWaveReady still runs in a tutorial battle; only the wave change, the counters and the
    // texts are left out.
    if (battle.IsTutorialBattle()) return;
    if (battle.wave_num > 1) battle.waves.PassWaveChange();

    const bool isLimited = battle.Kind().turnLimit != BattleKind::TurnLimit::None;
    if (isLimited || Is(DUNGEON_CATEGORY::RUNE)) {
        battle.global_turn_count_in_wave_for_heroes = 0;
        battle.global_turn_count_in_wave_for_all = 0;
        battle.global_bonus_turn_limit = 0;
    }
    battle.banners.SetWaveLevelText();
    if (isLimited) battle.scoreboard.ShowLeftCount();
}

void StepWaveReady(Battle& battle) {
    if (BattleLogManager::IsFinishedBattleLog()) battle.SetState(PET_EFFECT);
}

// This state has no step. It is left at once while a skill preview is open or IsBattleStart is
// false; otherwise the HUD plays its effect, and nothing in the table polls for the end of that.
void EnterPetEffect(Battle& battle) {
    if (Game::IsStackedSubGameState(Game::SKILL_PREVIEW_POPUP_STATE) || !battle.waves.IsBattleStart())
        battle.SetState(WAVE_READY_AWAKENEDSKILL);
    else
        battle.hud.PetEffect();
}

// Awakened skills may queue further ones, which are played in turn. True in the frame in which all are over.
bool FinishAwakenedSkills(Battle& battle) {
    AwakenedSkillPlayer& awakened = battle.logManager.awakened;
    if (awakened.AWAKENDSKILL_STATE != AwakenedSkillPlayer::STATE::END) return false;
    // The order keeps the skills apart: the next queued one starts only after the log of the last
    // has finished. If one does start, the answer is false and the caller asks again in the next
    // step.
    if (!BattleLogManager::IsFinishedBattleLog() || battle.waves.PlayQueuedAwakenedSkills()) return false;
    awakened.StopAwakenedSkillProc();
    battle.queries.FlushEffectFontAll();
    return true;
}

void StepReadyAwakenedSkills(Battle& battle) {
    if (!FinishAwakenedSkills(battle)) return;
    // Awakened skills can leave the heroes without any HP, and then the wave ends before the heal
    // and the standby.
    if (battle.heroSquad.IsHPTotalZero()) return battle.SetState(WAVE_END);
    battle.heroSquad.CastWaveHeal();
    battle.SetState(battle.speed.IsBattleAutoStart() ? WAVE_APPLY_AWAKENEDSKILL : WAVE_MOVE_INTO_STANDBY);
}

void EnterIntoStandby(Battle& battle) {
    if (!battle.boards.IsAllowed()) return;
    QFSound::PlaySE("Battle_PositionMark_Appear");
    battle.boards.HideHeroCampBoardsAniStart(false);
}

void StepIntoStandby(Battle& battle) {
    if (!battle.boards.ArePlaying("CampAni_On")) battle.SetState(WAVE_APPLY_AWAKENEDSKILL);
}

// The mode is asked for again here, because it can change while the marks appear or the awakened
// skills play.
void StartOrStandBy(Battle& battle) {
    if (battle.speed.IsBattleAutoStart())
        battle.StartFighting();
    else
        battle.SetState(WAVE_MOVE_STANDBY);
}

void EnterApplyAwakenedSkills(Battle& battle) {
    battle.tutorial.CheckWaveTutorial();
    battle.waves.ForgetAwakenedSkills();
    // Both squads run InitValidateTeamBuff before either is set against the other, so neither
    // meets an opponent that has not been through it.
    battle.heroSquad.InitValidateTeamBuff();
    battle.enemySquad.InitValidateTeamBuff();
    battle.heroSquad.ValidateOppositeSquad(battle.enemySquad);
    battle.enemySquad.ValidateOppositeSquad(battle.heroSquad);

    battle.waves.ApplayCheckTimingAwakenedSkill_BATTLE_START();
    battle.waves.ApplayCheckTimingAwakenedSkill_WAVE_START();
    // With nothing queued the state is left at once. Otherwise StepApplyAwakenedSkills waits until
    // the queue is played out and then makes the same choice.
    if (!battle.waves.PlayQueuedAwakenedSkills()) StartOrStandBy(battle);
}

void StepApplyAwakenedSkills(Battle& battle) {
    if (FinishAwakenedSkills(battle)) StartOrStandBy(battle);
}

// --- Waiting for the player

void RefreshSkillCovers(Battle& battle) {
    for (BattleSquadSlot* hero : battle.heroSquad.Living()) hero->buttons.DiscoverSkillButtons();
}

void EnterStandby(Battle& battle) {
    battle.display.PromptStart(true);
    RefreshSkillCovers(battle);
    battle.heroSquad.UpdateSquadStatUI();
    battle.display.HideSpeedBtn(false);
    if (!battle.IsTutorialBattle()) battle.display.HideBSUIs(false);
    battle.boards.SetEnableGroundColliders(true);

    ActiveSkillChoice& choice = battle.ATB.choice;
    // A reserved skill starts the fight without a wait. A wave tutorial prevents that, and a stop
    // for a bonus monster drops the reservation, so that the player has to act.
    if (choice.IsHeroSkillSelect() && !battle.tutorial.IsContainsWaveTutorial()) {
        // The player has chosen this wave's first skill while the last one ended.
        if (battle.speed.StopsForBonusMonster())
            choice.CancelReservedHeroActiveSkill();
        else
            battle.StartFighting();
    } else if (battle.boards.IsAllowed()) {
        choice.CancelReservedHeroActiveSkill();
    }
}

// The prompt makes way for the finger, and is back as long as the player is waited for.
void StepStandby(Battle& battle) {
    battle.display.PromptStart(!Input::PrimaryHeld());
    if (battle.boards.IsAllowed()) battle.boards.Update();
}

void EnterOutOfStandby(Battle& battle) {
    constexpr size_t kMarksDisappear = 3;
    QFSound::PlaySE(BattleBundle::commonBattleSound_clip_objs[kMarksDisappear], 1, 1);
    battle.boards.SetEnableGroundColliders(false);
    // A pick that is still going on is ended before the marks leave, because only StepStandby
    // updates the boards.
    battle.boards.FinishPicking();
    battle.boards.HideHeroCampBoardsAniStart(true);
}

void StepOutOfStandby(Battle& battle) {
    if (!battle.boards.ArePlaying("CampAni_Off")) {
        battle.boards.HideHeroCampBoards(true);
        // StartFighting makes the rune boss speak, and the fight waits until that is over as well
        // as the animation of the boards.
        if (!Is(DUNGEON_CATEGORY::RUNE) || !battle.banners.IsBossTalking()) battle.SetState(FIGHTING);
    }
    if (Is(DUNGEON_CATEGORY::WORLD_RAID))
        Game::worldRaidManager().worldRaidMissionDB.WaveInit(battle.heroSquad, battle.enemySquad);
}

// --- The fight

void EnterFighting(Battle& battle) {
    RefreshSkillCovers(battle);
    battle.lineup.ClearDiedEnemySlot();
    battle.heroSquad.UpdateSquadStatUI();
    battle.display.HideBSUIs(false);
    battle.enemySquad.SetDropItems();
    battle.enemySquad.SetSkllCounterUIs();
}

// Its arrows appear when all skills have been ready for a while.
void StepSkillGuide(const BattleSquad& heroes) {
    // The order of the cases matters: visible arrows are refreshed, a running cooldown stops the
    // timer, and only when neither holds is the timer advanced or started.
    if (!BattleSkillGuide::IsHide())
        BattleSkillGuide::Refresh();
    else if (heroes.CheckCooltimeFlowing())
        BattleSkillGuide::StopTime();
    else if (BattleSkillGuide::IsStart())
        BattleSkillGuide::Update();
    else
        BattleSkillGuide::StartTime();
}

void StepFighting(Battle& battle) {
    // Once the battle is decided, neither the ATB nor the log advances in this step.
    if (battle.DecideBattle()) return;
    battle.ATB.Update();
    battle.logManager.Update();
    if (BattleSkillGuide::IsUseSkillGuideUI() && Battle::AutoBattleStart == AutoStartState::None)
        StepSkillGuide(battle.heroSquad);
}

void SeeEnemiesOff(Battle& battle) {
    if (battle.enemySquad.IsEmptySquad()) return battle.SetState(WAVE_END);
    // ADVANCE leaves souls in its first wave only; its later waves end like those of the kinds
    // without souls.
    const bool leaveSouls = battle.Kind().enemiesLeaveSouls && (!Is(DUNGEON_CATEGORY::ADVANCE) || battle.IsFirstWave());
    if (!leaveSouls) {
        // This does nothing for kinds without a score, so it needs no check here. It has to come
        // before WAVE_END, while wave_num is still the cleared wave.
        battle.scoreboard.ShowBonusScore();
        battle.SetState(WAVE_END);
    } else if (!battle.enemySquad.IsSoulsBlowing()) {
        battle.enemySquad.BlowSouls();  // The last soul ends the wave.
    }
}

void StepEnemyDisappearance(Battle& battle) {
    // This runs in each step until the state changes, which is why SeeEnemiesOff checks whether
    // the souls are blowing already.
    if (battle.enemySquad.IsExterminated()) SeeEnemiesOff(battle);
    battle.petBattleInfo.DefeatPet(SquadSide::ENEMY);
}

void EnterWaveEnd(Battle& battle) {
    battle.ATB.Reset(false);
    battle.ATB.EnemyInit();
    // The selection changes only when another wave follows. preveHeroSel is cleared in either
    // case, but not before ChangeHeroSel has run.
    if (!battle.IsLastWave()) battle.ATB.choice.ChangeHeroSel();
    battle.ATB.choice.preveHeroSel = {};
}

// --- While a tutorial leads

void StepTutorialIdle(Battle& battle) {
    if (battle.IsTutorialBattle()) battle.display.HideBSUIs(true);
}

// StepFighting does not run in this state, so the log has to be advanced here for the cast to play
// out.
void StepTutorialSkillCast(Battle& battle) {
    if (!battle.logManager.IsFinished()) battle.logManager.Update();
    StepTutorialIdle(battle);
}

// A state without a frame step waits for a routine, a reply or a popup.
struct Row {
    BATTLE_STATE state;
    void (*enter)(Battle&);
    void (*step)(Battle&);
};

// The rows may stand in any order, since Run searches by state, but only the first row of a state
// is ever used.
constexpr Row kRows[] = {
    {STAGE_START, EnterStageStart, StepStageStart},
    {CHAR_ENTRANCE, EnterCharEntrance, StepCharEntrance},

    {WAVE_MOVE, EnterWaveMove, [](Battle& b) { b.map.MapScroll(); }},
    {ENEMY_APPEARANCE, EnterEnemyAppearance, StepEnemyAppearance},
    {BATTLE_START_PRESENTATION, nullptr, StepStartPresentation},
    {WAVE_READY, EnterWaveReady, StepWaveReady},
    {PET_EFFECT, EnterPetEffect, nullptr},
    {WAVE_READY_AWAKENEDSKILL, [](Battle& b) { b.waves.ReadyCheckTimingAwakenedSkill(); }, StepReadyAwakenedSkills},
    {WAVE_MOVE_INTO_STANDBY, EnterIntoStandby, StepIntoStandby},
    {WAVE_APPLY_AWAKENEDSKILL, EnterApplyAwakenedSkills, StepApplyAwakenedSkills},
    {WAVE_MOVE_STANDBY, EnterStandby, StepStandby},
    {WAVE_MOVE_OUTOF_STANDBY, EnterOutOfStandby, StepOutOfStandby},
    {FIGHTING, EnterFighting, StepFighting},
    {ENEMY_DISAPPEARANCE, nullptr, StepEnemyDisappearance},
    {WAVE_END, EnterWaveEnd, [](Battle& b) { b.DecideWaveEnd(); }},

    {WAVE_JUDGE, [](Battle& b) { b.guildWaves.JudgeWave(); }, [](Battle& b) { b.guildWaves.AwaitTap(); }},
    {RESOURCE_RELEASE_IN_WAVE_MOVE, [](Battle& b) { b.guildWaves.ReleaseWave(); }, nullptr},
    {CHAR_LOAD_IN_WAVE_MOVE, [](Battle& b) { b.guildWaves.LoadNextWave(); }, nullptr},
    {WAVE_MOVE_FOR_GUILD_BATTLE, [](Battle& b) { b.guildWaves.MoveOn(); }, nullptr},
    {REWARD_WAVE_OPEN_BONUS, [](Battle& b) { b.guildWaves.OpenWave(); }, nullptr},

    {WIN, [](Battle& b) { b.finish.Win(); }, nullptr},
    {LOSE, [](Battle& b) { b.finish.Lose(); }, nullptr},
    {REBIRTH, [](Battle& b) { b.finish.Continue(); }, nullptr},
    {JUDGE, [](Battle& b) { b.judge.Announce(); }, [](Battle& b) { b.judge.AwaitPlayer(); }},
    {RESULT, [](Battle& b) { b.judge.ShowResult(); }, [](Battle& b) { b.result.AniUpdate(); }},
    {FINISH, [](Battle& b) { b.finish.Release(); }, nullptr},

    {TUTORIAL_IDLE, nullptr, StepTutorialIdle},
    {TUTORIAL_ANIMATION_PLAY, nullptr, StepTutorialIdle},
    {TUTORIAL_SKILLCAST, nullptr, StepTutorialSkillCast},
};

// The argument part points to a member of Row and so picks enter or step. A state without a row,
// or with a null there, is passed over.
void Run(Battle& battle, void (*Row::*part)(Battle&)) {
    const Row* row = std::ranges::find(kRows, battle.state, &Row::state);
    if (row != std::end(kRows) && row->*part) (row->*part)(battle);
}

}  // namespace states

}  // namespace

// The state is written before its enter function runs, so that function may call SetState again:
// for a kind that neither walks nor is scored, EnterWaveMove reaches ENEMY_APPEARANCE inside the
// first call. Calls on a battle that is no longer the instance, or has no root, are ignored, which
// matters for delayed callbacks. FINISH is final and can only be entered again. Setting the
// current state anew runs its enter function once more.
void Battle::SetState(BATTLE_STATE next) {
    if (Instance() != this || !Root()) return;
    if (state == BATTLE_STATE::FINISH && next != state) return;
    state = next;
    states::Run(*this, &states::Row::enter);
}

// The skill info is updated in every state, and before the step, which may change the state.
void Battle::TIM() {
    ATB.press.UpdateSkillInfo();
    states::Run(*this, &states::Row::step);
}

// This does not enter FIGHTING itself: it sends the marks away, and StepOutOfStandby goes on when
// they are gone. The boss line comes first because that step waits for it. The skill is selected
// after the state change, when the boards are already closed to the player.
void Battle::StartFighting() {
    if (Category() == DUNGEON_CATEGORY::RUNE) banners.SayBossLine();
    display.PromptStart(false);
    SetState(BATTLE_STATE::WAVE_MOVE_OUTOF_STANDBY);
    QFSound::PlaySE("UI_Button_Choose");

    if (BattleTutorial::IsLeadingPlayer() && TutorialManager::IsTutorialPlaying()) BattleTutorial::AdvanceTutorial();
    ATB.choice.SelectActiveSkill();
}

// Skills are locked and their buttons hidden before RESULT is entered, so the result screen opens
// without them.
void Battle::GoToResultState() {
    ATB.choice.LockHeroSkill(true);
    display.HideSkillBtn(true);
    SetState(BATTLE_STATE::RESULT);
}

}  // namespace gh
