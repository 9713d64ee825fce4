#include "app/ContentsManager.h"
#include "app/Game.h"
#include "data/GeneralData.h"
#include "engine/device/Application.h"
#include "features/chat/GameUIChat.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/QFMessenger.h"
#include "features/events/CinnabarWebEvent.h"
#include "features/events/CinnabarWebEventIcon.h"
#include "features/events/EventInstance.h"
#include "features/guides/screens/BeginnerGuidePopupState.h"
#include "features/social/QFSocial.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/screens/buttons/UIWorldBossDungeon.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldraid/WorldRaidManager.h"
#include "lobby/InterruptActionManager.h"
#include "lobby/PlayState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageRules.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/icons/ISideIcon.h"
#include "net/QFNetwork.h"
#include "platform/NativeBridgeInterface.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using VillageMark = VillageNotificationMarkCenter::NotificationType;

void SetVillageMark(VillageMark mark, int32_t value) {
    VillageNotificationMarkCenter::Instance().SetMarkByType(mark, value);
}

void UpdateWebEventIcon() {
    CinnabarWebEventIcon* icon = CinnabarWebEvent::EventIcon();
    if (!icon) return;
    CinnabarWebEvent::GetEventData(CinnabarWebEvent::kAllPages).empty() ? icon->Object().SetActive(false)
                                                                        : icon->UpdateByTimer();
}

// The raid takes the boss's place for as long as it can be played.
void ShowBossOrRaid(bool isRaidPlayable) {
    auto& icons = VillageSideIconManager::Instance();
    if (isRaidPlayable) {
        icons.RemoveIcon(IconType::WorldBoss);
        return SetVillageMark(VillageMark::WorldRaid, 0);
    }
    if (!icons.IsbExistIcon(IconType::WorldBoss))
        SetVillageMark(VillageMark::WorldBoss, VillageRules::RunningBossDay());
    icons.RemoveIcon(IconType::WorldRaid);
}

void BeginDay(int32_t day) {
    GeneralData& general = GeneralData::GetGeneralData();
    general.weekDay = GeneralData::WEEKDAY{BossRaidInfo::WeekID()};
    general.worldbossInfo.currentBossDay = day;
    if (general.worldbossInfo.toldDay != day)
        general.worldbossInfo.RemainBossTryCount = general.world_boss_max_try_count;
    BossRaidInfo::Instance().SetNeedUpdate(BossRaidInfo::SubDB::State);
    if (!Game::IsStackedSubGameState(Game::WORLD_MAP_UI_POPUP_STATE) ||
        Game::IsStackedSubGameState(Game::WORLD_BOSS_UI_POPUP_STATE))
        return;
    const GameObject* button = UIDungeon::GetGameObject(DUNGEON_CATEGORY::WORLD_BOSS, 0);
    if (auto* boss = button ? button->GetComponent<UIWorldBossDungeon>() : nullptr) boss->UpdateTryCount();
}

void ShowTodaysBoss() {
    if (Game::GameState != Game::PLAY_STATE || !WorldBossInfo::IsBossOpen()) return;
    SetVillageMark(VillageMark::WorldBoss, VillageRules::BossDay());
}

}  // namespace

void PlayState::GameLoop() {
    UpdateWorldRaidTimer();
    UpdatePetEventTimer();
    UpdateArenaRuleEvent();
    // Before the idle steps, which wait for the first of these replies.
    if (!Game::isFirstStarting) VillageNotificationMarkCenter::Instance().UpdateWaitResponseNetwork();
    if (Game::CountSubGameStateStack() == 0 && !TickWithoutPopup()) return;
    if (QFMessenger* messenger = QFMessenger::IfMade()) messenger->Reconnect();
    if (QFChatUI::IsWindowOpen()) GameUI::UpdateCurrentTime();
    if (!Game::IsStackedSubGameState(Game::CARD_MAKER_POPUP_STATE) && VillageRules::IsCardReady())
        SetVillageMark(VillageMark::Card, 1);
}

bool PlayState::TickWithoutPopup() {
    if (Game::isFirstLoading || PlayerInfo::isTutorial() || TutorialManager::IsTutorialPlaying() ||
        !DungeonDB::Instance().dungeonSet.GetDungeon(1))
        return false;
    const bool isIdle = m_guideTimer > GUIDE_TIME;
    SetIdleGuideTarget(isIdle);
    if (!isIdle) m_guideTimer += Game::IntervalGameLoopTime;
    if (!RefreshInstanceManager::IsFlushed(RefreshInstanceManager::RefreshType::NonePopup))
        RefreshInstanceManager::FlushInstance(RefreshInstanceManager::RefreshType::NonePopup);
    if (m_state == GS_State::PLAYING && QFSocial::isHome && InterruptActionManager::mayGreet &&
        std::exchange(GeneralData::GetGeneralData().isUpdatedGuideQuest, false)) {
        InterruptActionManager::NoteGreeting();
        BeginnerGuidePopupState::OpenPopup(BeginnerQuest::CATEGORY::GuideQuest);
    }
    UpdateWebEventIcon();
    return true;
}

void PlayState::UpdateWorldRaidTimer() {
    const bool isRaidPlayable = Game::worldRaidManager().IsPlayable();
    ShowBossOrRaid(isRaidPlayable);
    const int32_t today = QFNetwork::LocalServerDateTimeWithTimeZone().DayOfYear();
    if (GeneralData::GetGeneralData().worldbossInfo.currentBossDay == today) {
        if (BossRaidInfo::Instance().RemainBossSeconds() < 0 && WorldBossInfo::IsBossOpen())
            SetVillageMark(VillageMark::WorldBoss, 0);
        return;
    }
    BeginDay(today);
    if (isRaidPlayable) return;
    VillageSideIconManager::Instance().RemoveIcon(IconType::WorldBoss);
    GameUI::DelayedAction(ShowTodaysBoss, 1);
}

void PlayState::UpdatePetEventTimer() {
    SetVillageMark(VillageMark::PetEvent, EventInstance::IsEventTime(EventInstance::EventType::GACHA_PET));
}

void PlayState::UpdateArenaRuleEvent() {
    if (auto* arena = VillageSideIconManager::Instance().IconOf<ISideIcon>(IconType::Arena)) arena->UpdateState();
}

int64_t PlayState::NextMemoryCheck() {
    return QFNetwork::EstimatedCurrentServerTime() + 60;
}

void PlayState::ReleaseMemoryCallback(const RefreshInstanceManager::Timer&) {
    if (Game::GameState == kId &&
        NativeBridgeInterface::getInstance().getMemoryUsage() > 2 * int64_t{Application::SystemMemoryMegabytes()} / 3) {
        ContentsManager::UnloadCache();
        ContentsManager::UnloadUnusedAssets();
    }
    RefreshInstanceManager::UpdateInstance(RefreshInstanceManager::RELEASE_MEMORY, NextMemoryCheck(),
                                           ReleaseMemoryCallback, RefreshInstanceManager::RefreshType::AllTime,
                                           RefreshInstanceManager::RefreshTimeZone::ServerTime);
}

}  // namespace gh
