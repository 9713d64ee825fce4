/*
 * Carries out the taps on the battle HUD: pausing, giving up, starting a wave's fight, and
 * stepping through speed and automatic play. The operations are registered by name, and each
 * fetches the running battle anew and leaves it alone when there is none. Speed and automatic play
 * are also written to the user's data, so a choice outlasts the battle in which it was made.
 * Pausing and resuming handle the battle and the clear-time record together, where the kind of
 * battle has such a record.
 */
#include "battle/setup/GameUIBattle.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/BattlePrepareState.h"
#include "features/stages/DungeonRecord.h"
#include "features/tutorials/TutorialManager.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

// Each string is the key under which its function is looked up, so renaming a function must leave
// the string as it is.
const GameUI::NamedOperations registered{
    {"BattlePauseButton", GameUI::BattlePauseButton},
    {"BattlePauseResumeButton", GameUI::BattlePauseResumeButton},
    {"BattleEndButton", GameUI::BattleEndButton},
    {"BattleFightStart", GameUI::BattleFightStart},
    {"BattleSpeedButton_1", GameUI::BattleSpeedButton_1},
    {"BattleSpeedButton_2", GameUI::BattleSpeedButton_2},
    {"BattleSpeedButton_3", GameUI::BattleSpeedButton_3},
    {"BattleAutoButton_OFF", GameUI::BattleAutoButton_OFF},
    {"BattleAutoButton_SAUTO", GameUI::BattleAutoButton_SAUTO},
    {"BattleAutoButton_FAUTO", GameUI::BattleAutoButton_FAUTO},
};

bool CanPause(const Battle& battle) {
    using enum BATTLE_STATE;
    // PAUSE itself is accepted, so a second tap on the button just pauses again.
    return battle.state == WAVE_MOVE_STANDBY || battle.state == FIGHTING || battle.state == PAUSE;
}

// Against players and for a score, the next battle never starts by itself.
void RememberAutoPlay(AutoStartState mode) {
    const BattleKind& kind = Battle::Kind();
    // A kind of battle without an autoPlay field stores nothing. FullAuto is stored only where the
    // kind keeps it; the earlier stored value then remains, though the running battle still
    // switches to FullAuto.
    if (!kind.autoPlay || (mode == AutoStartState::FullAuto && !kind.KeepsFullAuto())) return;
    (*UserDataManager::CurrentUserData().*kind.autoPlay).Set(static_cast<uint8_t>(mode));
}

}  // namespace

void GameUI::BattlePauseButton() {
    QFSound::PlaySE("UI_Button_Choose");
    if (PlayerInfo::isTutorial()) return ToastPopupMessegeWithTextID("GameUI_NeedPassTutorial");
    Battle* battle = Battle::Instance();
    if (!BattleInfo::CurrentDungeon || !battle || !CanPause(*battle)) return;
    // The record's clock stops along with the battle, so that time spent in the pause does not
    // count towards the clear time. BattlePauseResumeButton starts it again.
    if (DungeonRecord* clock = Battle::Kind().ClearTimes()) clock->PauseRecording();
    battle->speed.SetPause(true);
}

void GameUI::BattlePauseResumeButton() {
    QFSound::PlaySE("UI_Button_Choose");
    if (DungeonRecord* clock = Battle::Kind().ClearTimes()) clock->ResumeRecording();
    if (Battle* battle = Battle::Instance()) battle->speed.SetPause(false);
}

void GameUI::BattleEndButton() {
    QFSound::PlaySE("UI_Button_Choose");
    if (Battle* battle = Battle::Instance()) battle->BattleEnd();
}

void GameUI::BattleFightStart() {
    Battle* battle = Battle::Instance();
    if (!battle) return;
    QFSound::PlaySE("UI_Button_Click");
    // Only a party waiting between waves can be sent into the fight; in other states the tap makes
    // its sound and nothing more.
    if (battle->state == BATTLE_STATE::WAVE_MOVE_STANDBY) battle->StartFighting();
}

// --- Speed

void GameUI::BattleSpeedButton(int32_t speed) {
    Battle* battle = Battle::Instance();
    if (!battle) return;
    QFSound::PlaySE("UI_Button_Click");
    // The choice is stored first because the next call takes no speed of its own.
    UserDataManager::CurrentUserData()->battle_play_speed.Set(speed);
    battle->speed.RestorePlayerSpeed();
}

// The number in the name is the speed shown, and the argument is the next one: 1 leads to 2, 2 to
// 3, and 3 back to 1.
void GameUI::BattleSpeedButton_1() {
    BattleSpeedButton(2);
}

void GameUI::BattleSpeedButton_2() {
    BattleSpeedButton(3);
}

void GameUI::BattleSpeedButton_3() {
    BattleSpeedButton(1);
}

// --- Automatic play

bool GameUI::IsAutoPlayUnlocked() {
    if (TutorialManager::IsTutorialCleared(TutorialType::AutoBattle)) return true;
    ToastPopupMessegeWithTextID("GameUI_NeedPassTutorial");
    return false;
}

void GameUI::BattleAutoButton(AutoStartState mode) {
    Battle* battle = Battle::Instance();
    if (!battle || !BattleInfo::CurrentDungeon) return;
    QFSound::PlaySE("UI_Button_Click");
    if (!IsAutoPlayUnlocked()) return;
    // The mode goes to three places: the user's data if the kind of battle allows it, the static
    // AutoBattleStart, which does not belong to one battle, and the battle that is running now.
    RememberAutoPlay(mode);
    Battle::AutoBattleStart = mode;
    battle->speed.SetBattleAuto(mode);
}

void GameUI::BattleAutoButton_OFF() {
    // The lock is tested here before the shared function tests it again, so a locked tap shows the
    // message without the click sound. The cycle runs from None to SkillAuto, on to FullAuto, and
    // back to None.
    if (IsAutoPlayUnlocked()) BattleAutoButton(AutoStartState::SkillAuto);
}

void GameUI::BattleAutoButton_SAUTO() {
    BattleAutoButton(AutoStartState::FullAuto);
}

void GameUI::BattleAutoButton_FAUTO() {
    BattleAutoButton(AutoStartState::None);
}

Routine GameUI::StartLoadingNormalBattleCoroutine() {
    co_await BattlePrepareState::Of(Game::BATTLE_START_STATE).Begin(StartRequest::OfCurrentStage());
}

}  // namespace gh
