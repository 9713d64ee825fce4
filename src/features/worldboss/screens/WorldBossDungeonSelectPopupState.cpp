/*
 * Offers the way into the world boss and the world raid, and keeps the state, time and tries of
 * both up to date. OnOpen asks the server about the raid first when its state may be stale, then
 * pushes the popup. After that GameLoop redraws both halves on each pass from the shared
 * BossRaidInfo and WorldRaidManager, and a change in the raid's state triggers a new request. Each
 * half has an On and an Off button: On leads into the battle or to the raid's reward, Off explains
 * why the way is shut.
 */
#include "features/worldboss/screens/WorldBossDungeonSelectPopupState.h"

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "core/UtilTimeText.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/screens/BossRaidUIPopupState.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "features/worldraid/screens/WorldRaidUIPopupState.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using enum WorldRaidTimeDB::WORLD_RAID_STATE;

const PopupClass<WorldBossDungeonSelectPopupState> registered("WorldRaid/Popup_WorldBossDungeonSelect");

constexpr std::string_view kBoss = "DungeonList/EquipDungeonListItem1", kRaid = "DungeonList/EquipDungeonListItem2";

std::string PathIn(std::string_view dungeon, std::string_view part) {
    return Format("{0}/{1}", dungeon, part);
}

template <class... Argument>
void Tell(std::string_view key, const Argument&... argument) {
    GameUI::ToastPopupMessege(LocalizedText::Get(key, argument...));
}

void TellTime(std::string_view key, int32_t seconds) {
    Tell(key, Util::RemainTimeDaysAndTime(seconds));
}

std::string TimeOfWorldBoss() {
    const BossRaidInfo& boss = BossRaidInfo::Instance();
    // The order matters: while the league is shut for settling, that time is told even if the next
    // start is ahead as well. Only when neither applies does the text tell how long the present
    // boss remains.
    if (!BossRaidInfo::IsPlayable())
        return LocalizedText::Get("WorldBossDungeonSelectPopupState_BlockTime",
                                  Util::RemainTimeDaysAndTime(boss.league.UntilSettled()));
    if (boss.GetPlayState() == BossRaidInfo::PLAY_STATE::LEAGUE_WAIT)
        return LocalizedText::Get("WorldBossDungeonSelectPopupState_WorldBossOpenTime",
                                  Util::RemainTimeDaysAndTime(boss.league.UntilStart()));
    return LocalizedText::Get("BossRaidBossListItemContainer_RemainTime") + " " + BossRaidInfo::RemainBossTime();
}

void ExplainClosedRaid() {
    const WorldRaidManager& raid = Game::worldRaidManager();
    const WorldRaidTimeDB& times = raid.worldRaidTimeDB;
    // The level lock comes first, since the raid's times are of no use to a player who can't enter
    // at all.
    if (!WorldRaidUserInfo::IsOpen())
        return Tell("Common_LockContensByLevel", TutorialManager::GetStartLevel(TutorialType::WorldRaid));
    switch (times.State()) {
        case EMERGENCY:
            Tell("WorldBossDungeonSelectPopupState_Emergency");
            // The toast alone would leave the cached state at EMERGENCY, so each tap also asks the
            // server whether that still holds.
            QFNetwork::RequestPacket<QFReqRaidUserState>();
            return;
        case BLOCK: return TellTime("Common_NoticeWeeklyRankingDeadLine", times.AccountEndRemainTime());
        case INIT:
        case WAIT:
        case REWARD: return TellTime("Common_NoticeOpenWait", times.RaidInitEndRemainTime());
        default:
            // In the states left over the raid itself isn't the obstacle, so the one reason told
            // here is that the player doesn't take part.
            if (!raid.worldRaidUserInfo.isAttend) Tell("WorldBossDungeonSelectPopupState_Emergency_NoGroup");
    }
}

}  // namespace

void WorldBossDungeonSelectPopupState::OnOpen() {
    const WorldRaidTimeDB& raid = Game::worldRaidManager().worldRaidTimeDB;
    // The popup opens at once if the raid is locked for this player, or if its state is neither
    // due for a refresh nor an emergency. Otherwise it is pushed from the reply's callback, so
    // that Start already reads the new state.
    if (!WorldRaidUserInfo::IsOpen() || (!raid.IsRefreshTime() && raid.State() != EMERGENCY))
        return Game::PushSubGameState(kId);
    // Without its answer the world boss can be entered still.
    QFNetwork::RequestPacket<QFReqRaidUserState>()->delSuccessCallback = [](QFNetResult&) {
        Game::PushSubGameState(kId);
    };
}

void WorldBossDungeonSelectPopupState::Start() {
    BindClick(PathIn(kBoss, "04Button/Button_On"), &WorldBossDungeonSelectPopupState::GoToWorldBoss);
    BindClick(PathIn(kBoss, "04Button/Button_Off"),
              [] { TellTime("Common_NoticeWeeklyRankingDeadLine", BossRaidInfo::Instance().league.UntilSettled()); });
    BindClick(PathIn(kRaid, "04Button/Button_On"), &WorldBossDungeonSelectPopupState::OnWorldRaid);
    BindClick(PathIn(kRaid, "04Button/Button_Off"), ExplainClosedRaid);
    // This must be set before the first UpdateTime. Otherwise UpdateWorldRaid would compare the
    // state with the default value and could send a request for a change that never took place.
    beforeState = Game::worldRaidManager().worldRaidTimeDB.State();
    UpdateTime();
}

void WorldBossDungeonSelectPopupState::GameLoop() {
    UpdateTime();
}

void WorldBossDungeonSelectPopupState::UpdateTime() {
    UpdateWorldBoss();
    UpdateWorldRaid();
}

void WorldBossDungeonSelectPopupState::ShowButtons(std::string_view dungeon, bool isOpen) const {
    SetActive(PathIn(dungeon, "04Button/Button_On"), isOpen);
    SetActive(PathIn(dungeon, "04Button/Button_Off"), !isOpen);
}

// --- The world boss

void WorldBossDungeonSelectPopupState::UpdateWorldBoss() const {
    const GeneralData& general = GeneralData::GetGeneralData();
    ShowButtons(kBoss, BossRaidInfo::IsPlayable());
    SetText(PathIn(kBoss, "05LeftTime/Text"), TimeOfWorldBoss());
    UpdateBossImage();
    SetText("Energy/EnergyGroup1/Text_Energy",
            Format("{0}/{1}", general.worldbossInfo.RemainBossTryCount, general.world_boss_max_try_count));
}

void WorldBossDungeonSelectPopupState::UpdateBossImage() const {
    const std::string today = std::to_string(BossRaidInfo::WeekID());
    const GameObject& pictures = Get(PathIn(kBoss, "02BossImage/Images"));
    // The pictures are named by the number of their weekday, so a WeekID of 3 shows the child
    // called "3" and hides the rest. On a day without a picture of that name none is shown.
    for (int day = 0; day < pictures.ChildCount(); ++day)
        pictures.Child(day).SetActive(pictures.Child(day).name == today);
}

void WorldBossDungeonSelectPopupState::GoToWorldBoss() {
    BattleInfo::UnsetStageInfo();
    Close();
    // The routine runs on the Game and not on this popup, which has just been closed and couldn't
    // carry it through its waits.
    Game::Instance()->StartRoutine(BossRaidUIPopupState::CreateCoroutine());
}

// --- The world raid

void WorldBossDungeonSelectPopupState::UpdateWorldRaid() {
    const WorldRaidManager& raid = Game::worldRaidManager();
    const auto state = raid.worldRaidTimeDB.State();
    if (beforeState != state) {
        // Stored before the request, so that the passes until the reply comes don't send it again
        // for the same change.
        beforeState = state;
        QFNetwork::RequestPacketByUnLock<QFReqRaidUserState>();
    }
    // Playing goes before the reward when both are possible, in the same order as in OnWorldRaid,
    // so the button's title matches what a tap does.
    const bool isPlaying = raid.IsPaly(), isPaid = !isPlaying && raid.IsRewardable();
    ShowButtons(kRaid, isPlaying || isPaid);
    if (isPlaying || isPaid)
        SetTextById(PathIn(kRaid, "04Button/Button_On/Text_title"),
                    isPaid ? "WorldBossDungeonSelectPopupState_On_Reward" : "WorldBossDungeonSelectPopupState_On_Text");
    // With the raid neither playable nor payable, the time still shows as long as the player has
    // unlocked it and there is no emergency.
    SetActive(PathIn(kRaid, "05LeftTime"), isPlaying || isPaid || (state != EMERGENCY && WorldRaidUserInfo::IsOpen()));
    SetText(PathIn(kRaid, "05LeftTime/Text"), raid.worldRaidTimeDB.RemainTime());
    SetText("Energy/EnergyGroup2/Text_Energy",
            Format("{0}/{1}", raid.worldRaidUserInfo.RemainBossCount(), Game::RSC().general->max_chance_world_raid));
}

void WorldBossDungeonSelectPopupState::OnWorldRaid() {
    const WorldRaidManager& raid = Game::worldRaidManager();
    // The state is checked again at the tap. If the raid is neither playable nor payable by then,
    // nothing happens.
    if (raid.IsPaly()) {
        BattleInfo::UnsetStageInfo();
        Close();
        WorldRaidUIPopupState::OnOpen();
    } else if (raid.IsRewardable()) {
        // The claim goes out before the question about the state. The popup stays open, and
        // UpdateWorldRaid picks up the result.
        QFNetwork::RequestPacket<QFReqRaidUserReward>();
        QFNetwork::RequestPacketByUnLock<QFReqRaidUserState>();  // The next raid may open with it.
    }
}

}  // namespace gh
