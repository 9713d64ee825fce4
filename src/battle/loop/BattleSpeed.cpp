/*
 * Sets the time scale and decides how much of a battle runs without the player. The pause and the
 * player's saved speed both go through SetGameSpeed, which also keeps the speed button in step.
 * ChooseAutoPlay settles the static AutoBattleStart for the kind of battle, and IsBattleAutoStart
 * weighs it against the tutorial and the bonus monster setting. Auto-repeat combines the repeat
 * state in BattleInfo with what the dungeon allows.
 */
#include "battle/loop/BattleSpeed.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleTutorial.h"
#include "battle/loop/BoardPicking.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/presentation/hud/BattleSkillGuide.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "core/UtilEffect.h"
#include "engine/controls/SpriteText.h"
#include "engine/text/Format.h"
#include "player/UserCommonData.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

// If one face is missing none is touched, so the button is never half switched.
void ShowOneFace(std::array<GameObject*, 3> faces, int shown) {
    if (std::ranges::count(faces, nullptr) > 0) return;
    for (int index = 0; index < std::ssize(faces); ++index) faces[index]->SetActive(index == shown);
}

}  // namespace

// --- Speed

void BattleSpeed::SetGameSpeed(int32_t value) {
    constexpr float kTimeScales[] = {Battle::timeScale1X, Battle::timeScale2X, Battle::timeScale3X};
    // These two leave the speed button as it is, so the player's choice stays visible during a
    // pause.
    if (value == kStopped || value == kNormal) return Game::SetTimeScale(value == kStopped ? 0 : 1);
    if (value < 1 || value > std::ssize(kTimeScales)) return;

    // Speed 2 shows speedX2 and takes kTimeScales[1]; a value of 4 has already been turned away
    // above.
    ShowOneFace({battle.hud.speedX1, battle.hud.speedX2, battle.hud.speedX3}, value - 1);
    // In the result state the button still changes, but the time scale is left alone.
    if (battle.state != BATTLE_STATE::RESULT) Game::SetTimeScale(kTimeScales[value - 1]);
    if (BattleSkillGuide::IsUseSkillGuideUI() && !BattleSkillGuide::IsHide()) BattleSkillGuide::ChangeSpeed();
}

void BattleSpeed::RestorePlayerSpeed() {
    SetGameSpeed(UserDataManager::CurrentUserData()->battle_play_speed());
}

void BattleSpeed::SetPause(bool pause) {
    battle.isBattlePause = pause;
    if (pause) {
        battle.boards.FinishPicking();
        if (GameUI::IsActiveToastPopup()) GameUI::HideToastPopup();
        Game::SuspendAvgFrame();
        Game::PushSubGameState(Game::BATTLE_PAUSE_POPUP);
    } else {
        Game::PopSubGameState(Game::BATTLE_PAUSE_POPUP, true);
        Game::ResumeAvgFrame();
    }
    battle.display.HideUpperHUD_ByBattleType(pause);
    battle.display.HideSpeedBtn(pause);

    // Outside the battle state the popup and the HUD are still handled, but the time scale is not
    // touched.
    if (Game::GameState != Game::BATTLE_STATE) return;
    // A guild battle that is judging its wave resumes at the normal speed, not at the player's.
    if (pause)
        SetGameSpeed(kStopped);
    else if (battle.Kind().IsGuild() && battle.state == BATTLE_STATE::WAVE_JUDGE)
        SetGameSpeed(kNormal);
    else
        RestorePlayerSpeed();
}

// --- Automatic play

void BattleSpeed::ChooseAutoPlay() {
    const BattleKind& kind = battle.Kind();
    const UserData& player = *UserDataManager::CurrentUserData();
    // A kind without an autoPlay getter keeps the earlier value of AutoBattleStart. A running
    // auto-repeat then overrides either with FullAuto.
    if (kind.autoPlay) Battle::AutoBattleStart = static_cast<AutoStartState>((player.*kind.autoPlay)());
    if (kind.repeats && IsRepeating()) Battle::AutoBattleStart = AutoStartState::FullAuto;
    battle.Enable_FriendSKillAI = !kind.friendSkillAI || (player.*kind.friendSkillAI)();
}

void BattleSpeed::SetBattleAuto(AutoStartState mode) {
    // The mode's number is the index of its face, so the order here has to match AutoStartState.
    ShowOneFace({battle.hud.oFF, battle.hud.sAUTO, battle.hud.fAUTO}, static_cast<int>(mode));
    BattleDisplay::HideSkillGuide();
    battle.display.PromptStart(false);  // It comes back with the words for this mode.
    // Full auto chosen during the standby starts the fight at once, unless a tutorial leads the
    // player. AutoBattleStart itself is not written here.
    if (mode == AutoStartState::FullAuto && battle.state == BATTLE_STATE::WAVE_MOVE_STANDBY &&
        !BattleTutorial::IsLeadingPlayer())
        battle.StartFighting();
}

bool BattleSpeed::IsBattleAutoStart() const {
    return Battle::AutoBattleStart == AutoStartState::FullAuto && !battle.tutorial.IsContainsWaveTutorial() &&
           !StopsForBonusMonster();
}

bool BattleSpeed::StopsForBonusMonster() const {
    return UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::STAGE_STOP_BY_BONUS_MONSTER) &&
           battle.CurrentBattleEnemy().BonusMobCount() > 0;
}

// --- Auto-repeat

bool BattleSpeed::IsRepeating() {
    return BattleInfo::Instance().AutoRepeatPlay() != BattleInfo::AutoRepeatPlayState::None;
}

void BattleSpeed::OfferAutoRepeat() {
    const bool offered = isShowAutoRepeatUI(battle.CurrentStage().DungeonCategory());
    Hud::SetActive(battle.hud.autoRepeatObj, offered);
    if (offered) SetAutoRepeat(IsRepeating());
}

void BattleSpeed::SetAutoRepeat(bool on) {
    Hud::SetActive(battle.hud.autoRepeatOffObj, !on);
    GameObject* onFace = battle.hud.autoRepeatOnObj;
    if (!onFace) return;
    onFace->SetActive(on);
    if (on) Util::PlayChildrenParticle(*onFace);
}

void BattleSpeed::SetAutoRepeatUI() {
    const UserStat& stat = UserStat::MyStat();
    if (SpriteText* points = battle.hud.txtAutoRepeatP)
        points->SetText(Format("{0}/{1}", stat.AutoPlayP(), stat.AutoPlayPDefaultLimit));
}

bool BattleSpeed::isShowAutoRepeatUI(DUNGEON_CATEGORY category) {
    if (category == DUNGEON_CATEGORY::NORMAL) return Battle::CurrentStage().ClearStar >= 3;
    return CanRepeat(category);
}

bool BattleSpeed::isAutoRepeatPlayStateInDungeon() {
    return IsRepeating() && CanRepeat(Battle::CurrentStage().DungeonCategory());
}

bool BattleSpeed::CanRepeat(DUNGEON_CATEGORY category) {
    // The tower goes by the level of the current stage, so 2 can repeat and 3 can't, whatever its
    // BattleKind says.
    if (category == DUNGEON_CATEGORY::TOWER_OF_TREASURE) return Battle::CurrentStage().lv < 3;
    return BattleKind::Of(category).repeats;
}

}  // namespace gh
