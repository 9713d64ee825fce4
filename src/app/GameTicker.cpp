#include "app/GameTicker.h"

#include <algorithm>
#include <cmath>

#include "app/Game.h"
#include "core/RefreshInstanceManager.h"
#include "data/GameDBManager.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/io/Files.h"
#include "engine/scene/RoutineScheduler.h"
#include "features/achievements/AchievementManager.h"
#include "features/arena/CommonArenaServerManager.h"
#include "features/chat/QFMessenger.h"
#include "features/collection/CollectionManager.h"
#include "features/events/AttendanceDB.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guides/NoticeGuideManager.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/pets/QFPetManager.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "ui/GameUI.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

// Alike in the village and in battle.
void TickWhilePlaying() {
    if (Game::GameState != Game::PLAY_STATE && Game::GameState != Game::BATTLE_STATE) return;
    AchievementManager::UpdateManager();
    GuideQuestManager::UpdateManager();
    BeginnerGuideManager::UpdateManager();
    RefreshInstanceManager::UpdateManager();
    GameDBManager::UpdateManager();
    CommonArenaServerManager::UpdateSendRoutine();
}

void TickVillageMarks() {
    if (Game::GameState == Game::PLAY_STATE) VillageNotificationMarkCenter::Instance().UpdateTime();
}

void ShowCampaignNotices() {
    if (QFMessenger* messenger = QFMessenger::IfMade()) messenger->UpdateCampaignNotify();
}

// Whatever was to be written. An error dialog tells it already.
void TellOfFullDisk() {
    constexpr float kSeconds = 4;
    if (Files::TakeLackOfRoom() && !Game::Popup<NetworkErrorAlertPopupState>().IsOpen())
        GameUI::ToastPopupMessege(TitleText::Get("txt_not_saved"), kSeconds);
}

void Tick(GameStateObject* state) {
    if (state) state->GameLoop();
}

constexpr void (*kTickSteps[])() = {
    TellOfFullDisk,
    [] { Game::petManager().Update(); },
    [] { Game::attendanceDB().AttendanceUpdate(); },
    TickVillageMarks,
    [] { Tick(Game::SubGameStateOBJECT()); },
    TickWhilePlaying,
    [] { Tick(Game::CurrentGSO()); },
    GuildDataManager::UpdateGuildPacket,
    NoticeGuideManager::CheckNoticeGuide,
    GuildMissionManager::RequestCompletedMission,
    GuildMissionManager::GuildNoticeChatBroadcast,
    ShowCampaignNotices,
    [] { Game::collectionManager().UpdateCollection(); },
};

}  // namespace

GameTicker& GameTicker::Instance() {
    return PerRun<GameTicker>();
}

void GameTicker::Restart() {
    running_ = Game::CurrentGSO() != nullptr;
    waited_ = 0;
}

void GameTicker::Advance(float gameSeconds) {
    const double interval = Game::IntervalGameLoopTime;
    if (!running_ || interval <= 0) return;
    waited_ += gameSeconds;
    if (waited_ + kClockTolerance < interval) return;
    waited_ = std::fmod(std::max(waited_ - interval, 0.0), interval);  // Ticks that a long frame missed are dropped.
    GameLoop();
}

void GameTicker::GameLoop() {
    for (const auto step : kTickSteps) Guarded("the game loop", step);
}

}  // namespace gh
