#include "app/Game.h"
#include "features/dungeons/screens/EventOpenDungeonPopupState.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/screens/DungeonModeOpenDisplayPopupState.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UIDungeon.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/screens/WorldRaidOpenNoticePopupState.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

constexpr int32_t kEventNoticeDue = 1, kEventNoticeShown = 2;
constexpr float kSecondsBeforeAlert = 0.5f;

bool IsOfType(const AbstractTutorialProcess* process, TutorialType type) {
    return process && process->TutorialType() == type;
}

bool IsEventNoticeDue() {
    const UserData* data = UserDataManager::CurrentUserData();
    return data && data->shownEventNoticeWorldMap() == kEventNoticeDue;
}

bool IsRaidNoticeDue() {
    return Game::worldRaidManager().worldRaidTimeDB.IsNoticeWorldRaidOpen() &&
           TutorialManager::IsTutorialCleared(TutorialType::WorldRaid);
}

void QueueRewardTutorial() {
    if (TutorialManager::IsTutorialCleared(TutorialType::DungeonClearReward)) return;
    if (!IsOfType(TutorialManager::CurrentTutorialProcess(), TutorialType::OneYearEvent)) return;
    TutorialManager::StartWhenFree(TutorialType::DungeonClearReward);
}

// Answers whether a quest has taken over.
bool TakeUpQuest(TutorialType quest, TutorialType untilCleared) {
    return !TutorialManager::CurrentQuest() && TutorialManager::ContinueQuest(quest, untilCleared);
}

}  // namespace

bool WorldMapUIPopupState::IsGuided() {
    return TutorialManager::IsTutorialPlaying() || TutorialManager::CurrentQuest();
}

bool WorldMapUIPopupState::IsHardModeQuest() {
    return IsOfType(TutorialManager::CurrentQuest(), TutorialType::HardMode);
}

// Tutorials and notices lead the player to their own places.
bool WorldMapUIPopupState::MayScrollByItself() {
    return !IsGuided() && !Game::IsStackedSubGameState(Game::EXPLAIN_POPUP) && !IsEventNoticeDue() &&
           !IsRaidNoticeDue();
}

void WorldMapUIPopupState::ShowWhatIsDue() {
    if (TutorialManager::IsTutorialPlaying()) return QueueRewardTutorial();
    if (TakeUpQuest(TutorialType::RuneDungeon, TutorialType::RuneParty)) return;
    if (TakeUpQuest(TutorialType::AdvanceDungeon, TutorialType::AdvanceDungeon)) return;

    UserData* data = UserDataManager::CurrentUserData();
    if (IsEventNoticeDue()) {
        isNoticeEvent = true;
        data->shownEventNoticeWorldMap.Set(kEventNoticeShown);
        EventOpenDungeonPopupState::OpenPopup([this] {
            if (TutorialManager::IsTutorialCleared(TutorialType::DungeonClearReward))
                CentreIfOnTop(DUNGEON_CATEGORY::EVENT);
        });
    } else if (data && !isNoticeEvent && IsRaidNoticeDue()) {
        Game::worldRaidManager().worldRaidTimeDB.KeepNoticed();
        WorldRaidOpenNoticePopupState::OpenPopup([this] { CentreIfOnTop(DUNGEON_CATEGORY::WORLD_BOSS); });
    } else if (!IsHardModeQuest() && !alerts_.IsRunning()) {
        alerts_ = GameUI::Instance()->StartRoutine(ContinuousToastPopup());
    }
}

void WorldMapUIPopupState::CentreIfOnTop(DUNGEON_CATEGORY category) {
    if (IsTop()) MovePositionDungeon(UIDungeon::Of(category), false);
}

// Announces the dungeons that have opened, each when the one before has been closed.
Routine WorldMapUIPopupState::ContinuousToastPopup() {
    auto& waiting = DungeonDB::Instance().dungeonSet.newDungeonNameAlertQueue;
    while (!waiting.empty()) {
        co_await Seconds(kSecondsBeforeAlert);
        if (!IsTop() || waiting.empty()) continue;
        const int32_t dungeonId = waiting.front();
        waiting.pop_front();
        DungeonModeOpenDisplayPopupState::OpenPopup(dungeonId);
    }
}

}  // namespace gh
