#include "app/startup/GameinitState.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "app/LogoutSequence.h"
#include "app/SceneLoadState.h"
#include "app/startup/GameTexts.h"
#include "app/startup/NetInitHelper.h"
#include "app/startup/StartupDialogs.h"
#include "app/startup/TitleScreen.h"
#include "battle/setup/BattleInfo.h"
#include "core/QFDictionary.h"
#include "core/QFObjectPoolManager.h"
#include "core/RefreshInstanceManager.h"
#include "core/UtilTime.h"
#include "data/GeneralData.h"
#include "engine/assets/Resources.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "features/achievements/GameUIAchievements.h"
#include "features/chat/QFMessenger.h"
#include "features/events/requests/QFReqCommonInfoNoti.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/UnitManager.h"
#include "features/stages/DungeonDB.h"
#include "features/tutorials/FirstStages.h"
#include "features/tutorials/TutorialManager.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetwork.h"
#include "platform/CinnabarManager.h"
#include "platform/ModuleBuilder.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/widgets/ZOR_UISprite_Connector.h"

namespace gh {
namespace {

const GameStateClass<GameinitState> registered;

constexpr int kMostIdleTicks = 3;
constexpr float kBattleProgressCeiling = 0.3f;

void ResetCaches() {
    LogoutSequence::ClearCaches();
    ZOR_UISprite_Connector::InitZORDic();
    Game::achievementInstanceDic().Clear();
    GeneralData::GetGeneralData().isUpdatedGuideQuest = false;
}

void RefreshAchievementsAtMidnight() {
    using Timers = RefreshInstanceManager;
    Timers::AddInstance(Timers::ACHIEVEMENT_REFRESH, Util::GetTimestampOfTodayMidnight(),
                        GameUI::RefreshAchievementCallback, Timers::RefreshType::AllTime,
                        Timers::RefreshTimeZone::LocalTime);
}

}  // namespace

void GameinitState::Start() {
    idleTicks_ = 0;
    TitleScreen::ShowStatus("GameinitState_Loading");
    LoadGameTexts(LocalizedText::GetLanguageCode());
    ResetCaches();
    CreateObjectPool();
    Game::Instance()->StartRoutine(Enter());
}

Routine GameinitState::Enter() {
    Log::Info("Asking the game server for the player's heroes, items and progress.");
    co_await NetInitHelper::NetInitStartCoroutine();
    // The next scene would take a dialog away unread, also one about a lost session.
    co_await Until([] { return Game::CountSubGameStateStack() == 0 && !NetworkErrorAlertPopupState::IsOpening(); });
    StartGame();
}

// This state only ever waits for the server or the player. When it waits for neither, an error or a refused battle has
// ended its routine, and nothing would lead on.
void GameinitState::GameLoop() {
    idleTicks_ = StartupDialogs::IsQuiet() ? idleTicks_ + 1 : 0;
    if (idleTicks_ < kMostIdleTicks || Game::Logout_Seq != Game::LOGOUT_SEQ_NULL) return;
    NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_error", "txt_init_failed", "txt_confirm",
                                                     [] { QFNetwork::BreakOffAndLogout(false, false); });
}

// What a screen takes by the dozen is made ahead. Any other pool comes into being with its first object.
void GameinitState::CreateObjectPool() {
    constexpr std::pair<std::string_view, int32_t> pools[] = {
        {"Prefabs/ZORSprite", 20},
        {"Prefabs/Mark/Mark_Select", 1},
        {"Prefabs/Mark/Mark_Lv", 20},
        {"Prefabs/Mark/Mark_Represent", 1},
        {"Prefabs/Mark/Mark_Blind", 10},
        {"Prefabs/Mark/Mark_InverseLv", 12},
        {"Prefabs/Mark/Mark_RelationBuff", 6},
        {"Prefabs/Mark/Mark_Amount", 6},
    };
    QFObjectPoolManager& manager = QFObjectPoolManager::Instance();
    manager.DestroyAll();
    for (const auto& [path, size] : pools) {
        if (Resources::LoadOptional<Template>(path)) manager.Create(path, size);
    }
}

// --- What opens first

void GameinitState::StartGame() {
    using enum TutorialType;
    QFNetwork::RequestPacketByUnLock<QFReqCommonInfoNoti>();
    RefreshAchievementsAtMidnight();

    if (TutorialManager::IsAhead(Prologue)) return SceneLoadState::StartLoadScene(Game::PROLOGUE_STATE, false);
    if (TutorialManager::IsAhead(AfterMaxLevelBattle)) return StartPrologueBossFight();
    SetUpAfterPrologue();
    for (const TutorialType lesson : {First_Clear, Second_Clear}) {
        if (!TutorialManager::IsAhead(lesson)) continue;
        QFMessenger::Instance()->ConnectMessenger(0);
        return FirstStages::Enter(lesson);
    }
    Game::GoToVillage();
}

void GameinitState::StartPrologueBossFight() {
    QFMessenger::Instance()->ConnectMessenger(0);
    SceneLoadState::StartLoadScene(Game::TUTORIAL_BATTLE_START_STATE, true, kBattleProgressCeiling);
}

void GameinitState::SetUpAfterPrologue() {
    UnitManager::CollectFirstHeroes();
    ModuleBuilder::instance()->buildModule(ModuleBuilder::OFFERWALL, true);
    ModuleBuilder::instance()->buildModule(ModuleBuilder::CINNABAR, true);
    CinnabarManager::InitializeByUserID();
}

}  // namespace gh
