#include "battle/loop/BattleFinish.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleJudge.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleLineup.h"
#include "battle/loop/BattleMap.h"
#include "battle/loop/BattleMotions.h"
#include "battle/loop/BattleNotices.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/result/BattleResult.h"
#include "battle/result/GameUIReplay.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/GameUIBattle.h"
#include "battle/squads/BattleSquad.h"
#include "core/Yielders.h"
#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDB.h"
#include "features/pets/QFPetBattle.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFNetResult.h"
#include "platform/NativeBridgeInterface.h"
#include "player/PlayerInfo.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

void VibrateIfWanted() {
    if (UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::BATTLE_RESULT_VIBRATION))
        NativeBridgeInterface::getInstance().DeviceVibrate();
}

bool RepeatsAfterLoss() {
    return UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::CONTINUE_AUTO_REPEAT_BATTLE);
}

void StopRepeating() {
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
}

}  // namespace

// --- The win

void BattleFinish::Win() {
    battle.battleResultState = BATTLE_RESULT_STATE::WIN;
    VibrateIfWanted();
    for (BattleSquad* squad : {&battle.heroSquad, &battle.enemySquad}) {
        squad->InitBuffs();
        squad->InitAwakened();
    }
    battle.display.HideBSUIs(true);
    battle.display.HideUpperHUD_ByBattleType(true);
    battle.speed.SetGameSpeed(BattleSpeed::kNormal);
    QFSound::StopBGM();
    QFSound::PlaySE("Battle_PopUp_WinAmbient");

    UnitManager::ClearSummonUnit();
    battle.motions.SetSquadMotionCheer(battle.heroSquad, 0.5f);
    battle.petBattleInfo.PlayAnimationByType(SquadSide::HERO, PET_ANI_STATE::PET_ANI_BATTLE_CHEER);
    battle.display.HideSkillBtn(true);
    SendBattleFinish();
}

// --- The loss

void BattleFinish::Lose() {
    battle.battleResultState = BATTLE_RESULT_STATE::LOSE;
    battle.motions.SetHeroSquadMotion(CHAR_ANI_STATE::CHAR_ANI_IDLE);

    if (battle.Category() == DUNGEON_CATEGORY::NORMAL) {
        if (OffersContinue()) return;
    } else if (battle.Category() != DUNGEON_CATEGORY::WORLD_BOSS && !RepeatsAfterLoss()) {
        StopRepeating();
    }
    PlayLoseJudgeAndSendPacket();
}

// Auto-repeat may shrug off a few losses in a row before it asks the player.
bool BattleFinish::OffersContinue() {
    int32_t& losses = UserStat::MyStat().LoseCount;
    const bool repeats = RepeatsAfterLoss() && BattleSpeed::IsRepeating() && !PlayerInfo::isTutorial();
    losses = repeats ? losses + 1 : 0;
    if (PlayerInfo::isTutorial()) {
        StopRepeating();
        return false;
    }
    if (repeats && losses < UserStat::AutoRepeatContinueLimit) return false;

    if (BattleSpeed::IsRepeating()) GameUI::BattleAutoRepeatButton_On();
    losses = 0;
    Game::PushSubGameState(Game::BATTLE_CONTINUE);
    return true;
}

void BattleFinish::PlayLoseJudgeAndSendPacket() {
    TutorialManager::EndStory();  // Or the pages of the screens behind the guide would tell how the stage ends.
    VibrateIfWanted();
    battle.heroSquad.HideBattleUIs(true);
    battle.enemySquad.HideBattleUIs(true);
    battle.enemySquad.UnsetBonusMobUIs();
    battle.display.HideSkillBtn(true);
    battle.display.HideUpperHUD_ByBattleType(true);
    battle.speed.SetGameSpeed(BattleSpeed::kNormal);

    CheerEnemies();
    battle.motions.SetHeroSquadMotion(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    QFSound::StopBGM();
    QFSound::PlaySE("PopUpBattleLose");
    battle.petBattleInfo.DefeatPet(SquadSide::HERO);
    UnitManager::ClearSummonUnit();
    SendBattleFinish();
}

// The pet dungeon's resting boss has a cheer for each floor.
void BattleFinish::CheerEnemies() {
    using enum CHAR_ANI_STATE;
    if (battle.Category() != DUNGEON_CATEGORY::PET || !battle.IsFirstWave())
        return battle.motions.SetSquadMotionCheer(battle.enemySquad, 0.5f);

    constexpr CHAR_ANI_STATE kCheers[] = {CHAR_ANI_CHEER_1, CHAR_ANI_CHEER_2, CHAR_ANI_CHEER_3};
    const int32_t floor = BattleInfo::Instance().CurrentPetFloor;
    if (floor >= 1 && floor <= std::ssize(kCheers)) battle.motions.SetEnemySquadMotion(kCheers[floor - 1]);
}

void BattleFinish::BattlePauseExitButton() {
    battle.result.isPauseExit = true;
    QFSound::PlaySE("UI_Button_Choose");
    battle.ATB.choice.LockHeroSkill(true);
    battle.display.HideSkillBtn(true);
    battle.display.HideBSUIs(true);
    battle.enemySquad.UnsetBonusMobUIs();
    BattleMotions::ResetDirectCamera();
    battle.battleResultState = BATTLE_RESULT_STATE::GIVEUP;
    RequestBattleFinish();
}

// --- The continue

void BattleFinish::Continue() {
    battle.speed.RestorePlayerSpeed();
    if (Battle::AutoBattleStart == AutoStartState::FullAuto) GameUI::BattleAutoButton_OFF();
    const bool allHaveFallen = BattleQueries::IsGone(battle.heroSquad) && BattleQueries::IsGone(battle.enemySquad);

    battle.judge.HideBattleResultAni(true);
    battle.lineup.SetHeroRebirth();
    if (!allHaveFallen) battle.lineup.SetEnemyRebirth();
    battle.motions.SetHeroSquadMotion(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    battle.motions.SetEnemySquadMotion(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    battle.ATB.Init();
    battle.display.HideUpperHUD_ByBattleType(false);
    battle.display.HideSkillBtn(false);
    if (allHaveFallen)
        battle.StartFighting();
    else
        battle.SetState(BATTLE_STATE::WAVE_MOVE_INTO_STANDBY);

    if (battle.IsLastWave())
        QFSound::PlayBGM("6.MASTER_GLIMMERHOLD_Boss", 1, true, 1);
    else
        QFSound::PlayBGM("5.MASTER_GLIMMERHOLD_Battle", 3.5f, true, 1);
    QFSound::SetBGMPitch(1);
}

// --- Telling the server

void BattleFinish::SendBattleFinish() {
    if (battle.Kind().IsScored()) UserStat::MyStat().BossScore = battle.BossScore();
    RequestBattleFinish();
}

void BattleFinish::RequestBattleFinish() {
    if (battle.Kind().IsFriendly()) {
        QFSound::StopBGM();
        using enum BATTLE_RESULT_STATE;
        const BATTLE_RESULT_STATE result = battle.battleResultState;
        const std::string_view verdict = result == WIN    ? "Battle_Victory"
                                         : result == DRAW ? "Battle_Drawn"
                                                          : "Battle_Defeat";
        GameUI::OpenMessagePopup(LocalizedText::Get("Common_Notice"),
                                 LocalizedText::Get("Battle_FriendlyMatchCompleted", LocalizedText::Get(verdict)),
                                 [owner = Ref(battle)] {
                                     if (owner) owner->finish.LeaveUnjudged();
                                 });
    } else if (!m_RequestBattleFinishCoroutine.IsRunning()) {
        m_RequestBattleFinishCoroutine = Game::Instance()->StartRoutine(RequestBattleFinishCoroutine());
    }
}

Routine BattleFinish::RequestBattleFinishCoroutine() {
    const BattleKind& kind = battle.Kind();
    if (kind.IsArena()) battle.hud.HideArenaDrawButton(true);
    const QFNetResultPtr request = kind.sendFinish ? kind.sendFinish(battle.battleResultState) : nullptr;
    if (!request) {
        Log::Warning(
            Format("Stage {0} has no finish request; the battle ends unjudged.", battle.CurrentStage().stage_id));
        LeaveUnjudged();
        co_return;
    }

    co_await request->Finished();
    if (request->isSucces && battle.isBattlePause) battle.speed.SetPause(false);
    battle.speed.SetGameSpeed(BattleSpeed::kNormal);
}

void BattleFinish::LeaveUnjudged() {
    if (battle.isBattlePause) battle.speed.SetPause(false);
    battle.BattleEnd();
}

// --- The end

void BattleFinish::Release() {
    battle.speed.SetGameSpeed(BattleSpeed::kNormal);
    battle.ATB.Reset(false);
    battle.display.HideBattleResultUI_ByBattleType(true);
    battle.lineup.ReleaseSquads();
    PartyDB::Instance().partySet.ExcludeHelperToAllParty();

    battle.map.DestroyMapResource();
    BattleMotions::ResetDirectCamera();
    battle.notices.DestroyArenaBuff();
    battle.result.UnsetScene();
    battle.bundle.DestroyRewardIcons();
    BattleBundle::ClearCommonBattleSound();
    UnitManager::CheckMasterUnit();
    BattleMotions::FieldCamAniStop();
    battle.bundle.FreeIconAssets();
    battle.bundle.ClearBEH();
    Yielders::ClearVariableDic();
    BattleDisplay::EndSkillGuide();
}

}  // namespace gh
