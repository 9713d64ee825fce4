/*
 * Gives each feature's side icon its look and what a tap on it does. ISideIcon filters the tap and
 * plays the sound before OnTap opens the feature. The countdown icons start a repeating timer in
 * UpdateState, and each step asks the feature's own data for the time left, so no remaining time
 * is stored here. The arena bubble instead relies on a first-seen time kept in the player's data.
 */
#include "lobby/icons/FeatureSideIcons.h"

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/secret/SecretDB.h"
#include "features/social/screens/PostPopupState.h"
#include "features/stages/screens/buttons/UISecretDungeon.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldraid/WorldRaidManager.h"
#include "lobby/GameUIVillage.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageRules.h"
#include "net/QFNetwork.h"
#include "platform/CinnabarManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// Notes when the player first saw the running rule event.
bool IsArenaRuleNews() {
    constexpr int64_t kNewsSeconds = 3 * 24 * 60 * 60;
    UserData* account = UserDataManager::CurrentUserData();
    if (!account) return false;
    auto& firstSeen = account->ArenaEventRultConfirmTime;
    if (!GeneralData::GetGeneralData().arenaInfo.IsRuleEventTime()) {
        // Clearing the time between events lets the next one start its own three days. The test
        // spares a write on each call.
        if (firstSeen() > 0) firstSeen.Set(0);
        return false;
    }
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    if (firstSeen() == 0) firstSeen.Set(now);
    // The window is 259200 seconds, with its last second included: first seen at 1000000, the news
    // runs through 1259200.
    return now <= firstSeen() + kNewsSeconds;
}

}  // namespace

// Calling this again is harmless to a running timer, and it restarts one that ShowTimeLeft has
// stopped.
void CountdownSideIcon::UpdateState() {
    ISideIcon::UpdateState();
    StartTimer();
}

void CountdownSideIcon::ShowTimeLeft(int32_t seconds, std::string_view time) {
    // Zero is still drawn; the first negative value ends the timer and leaves the last text
    // standing. Below that, 599 is red and 600 is white.
    if (seconds < 0) return StopTimer();
    SetText("Button/Text_Time", Format("{0}{1}", seconds < 600 ? "[#f00000]" : "[#ffffff]", time));
}

void WorldBossSideIcon::UpdateByTimer() {
    ShowTimeLeft(BossRaidInfo::Instance().RemainBossSeconds(), BossRaidInfo::Instance().RemainBossTime());
}

void WorldBossSideIcon::OnTap() {
    GameUI::WorldBossButton(false);
    HideAllPanels();
}

void WorldRaidSideIcon::UpdateByTimer() {
    const int32_t seconds = Game::worldRaidManager().worldRaidTimeDB.NextInitRemainTime();
    ShowTimeLeft(seconds, Util::TimeStampToFullyTimeString(seconds));
}

void WorldRaidSideIcon::OnTap() {
    GameUI::WorldRaidButton(false);
    HideAllPanels();
}

void GuildBattleSideIcon::UpdateState() {
    CountdownSideIcon::UpdateState();
    // The glow shows between two tutorials: once the guild member one is cleared, and until the
    // party setting one is.
    SetActive("Particle_Loop", TutorialManager::IsTutorialCleared(TutorialType::GuildMember) &&
                                   !TutorialManager::IsTutorialCleared(TutorialType::GuildBattle_PartySetting));
}

// Unlike the other countdowns this one does not stop its timer, so a new battle state is picked up
// at a later step.
void GuildBattleSideIcon::UpdateByTimer() {
    using enum QFGuild::GUILD_BATTLE_STATE;
    const auto state = GuildDataManager::guildBattleInfo().GuildBattleStateTime();
    const GuildBattleTimeInfoData& times = GuildDataManager::guildBattleInfo().guild_battle_time;
    if (state != BATTLE && state != CALCULATE) return SetText("Button/Text_Time", Util::TimeStampToFullyTimeString(0));
    SetActive("Button/Battle_on", state == BATTLE);
    if (state == BATTLE) return SetText("Button/Text_Time", times.BattleFinishRemainTime());
    SetText("Button/Text_Time",
            times.IsWeeklyLock() ? times.BattleWeeklyCalculateTime() : times.BattleAutoRemainTime());
}

void GuildBattleSideIcon::OnTap() {
    // Until the guild member tutorial is cleared, a tap only explains itself in a toast.
    if (TutorialManager::IsTutorialCleared(TutorialType::GuildMember)) return GuildBattleMapUIPopupState::Open();
    GameUI::ToastPopupMessegeWithTextID("UIGuildWarDungeon_CannotEnterGuildBattleBeforeTutorialClear");
}

void SecretDungeonSideIcon::UpdateState() {
    ISideIcon::UpdateState();
    SetActive("Button/Event", SecretDB::Instance().IsExistEventDungeon());
}

void SecretDungeonSideIcon::OnTap() {
    // The world map state is pushed before the dungeon is looked up. If none is found, a tutorial
    // is playing or it cannot be opened, the player simply stays on the map.
    Game::PushSubGameState(Game::WORLD_MAP_UI_POPUP_STATE);
    auto* dungeon = UIDungeon::Of<UISecretDungeon>(DUNGEON_CATEGORY::SECRET);
    if (dungeon && !TutorialManager::IsTutorialPlaying() && dungeon->CheckOpenable()) dungeon->Select();
    HideAllPanels();
}

// Leaves out the base call, since Awake has already bound the button. Event type 2 would show the
// text "ArenaUIPopupState_LimitRule_2".
void ArenaSideIcon::UpdateState() {
    const bool isNews = IsArenaRuleNews();
    SetActive("Popup", isNews);
    if (isNews)
        SetTextById("Popup/Text_1", Format("ArenaUIPopupState_LimitRule_{0}",
                                           GeneralData::GetGeneralData().arenaInfo.current_event_type));
}

void ArenaSideIcon::OnTap() {
    GameUI::OpenArenaButton();
}

void PostBoxSideIcon::UpdateState() {
    ISideIcon::UpdateState();
}

void PostBoxSideIcon::OnButtonClicked(const POINTER_INFO& pointer) {
    // Tested before the base handler, so a tap under a notice makes no sound either.
    if (!VillageRules::IsNoticeOnTop()) ISideIcon::OnButtonClicked(pointer);
}

void PostBoxSideIcon::OnTap() {
    PostPopupState::OpenPopup(PostPopupState::POST_TAB_TYPE::ETC);
}

void EventSideIcon::UpdateState() {
    ISideIcon::UpdateState();
}

void EventSideIcon::OnTap() {
    CinnabarManager::OnForcedShowNoticeEvent();
    // Opening the notices counts as having seen them, so their mark goes back to zero.
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::EventNotice, 0);
    HideAllPanels();
}

}  // namespace gh
