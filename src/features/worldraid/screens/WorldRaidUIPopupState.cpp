/*
 * Runs the raid's home screen as two views, with currentUI_ naming the visible one and SetUI
 * redrawing from the data that WorldRaidManager holds. OnOpen first refreshes a schedule that is
 * due, then pushes the screen and asks for the player's group, whose place shows a loading sign
 * until it is there. The ranking is asked for on each tap of its tab, and UpdateRankUI has to
 * follow to bring its list back. Controls on the screen are bound through BindInLeague, which
 * drops taps once the league has ended.
 */
#include "features/worldraid/screens/WorldRaidUIPopupState.h"

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/UserDB.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/requests/RaidGroupRequests.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "features/worldraid/screens/RaidRankRows.h"
#include "features/worldraid/screens/WorldRaidBossInfoPopupState.h"
#include "features/worldraid/screens/WorldRaidGroupInfoPopupState.h"
#include "features/worldraid/screens/WorldRaidGroupPartyInfoPopupState.h"
#include "features/worldraid/screens/WorldRaidRewardPopupState.h"
#include "features/worldraid/screens/WorldRaidRewardTypeSelectPopupState.h"
#include "net/QFServerManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<WorldRaidUIPopupState> registered("WorldRaid/Popup_WorldRaid", kFullScreen);

constexpr std::string_view kMyGroup = "BossView/Group/Members", kRankedGroups = "RankView/Groups";

WorldRaidManager& TheRaid() {
    return Game::worldRaidManager();
}

void AskForGroup() {
    // The reply may come after the player has left, so a screen that is no longer open is not
    // touched. After a failed request the screen stays as it is, loading sign included.
    QFReqCommonRaidGroupInfo::AskForMineQuietly()->delSuccessCallback = [](QFNetResult& result) {
        auto& screen = Game::Popup<WorldRaidUIPopupState>();
        if (result.isSucces && screen.IsOpen()) screen.SetUI();
    };
}

void ShowRaid() {
    // The screen goes up before the request is sent, because the callback ignores a reply that
    // finds it closed.
    Game::Push<WorldRaidUIPopupState>();
    AskForGroup();
}

void ShowMembersOf(int64_t groupId) {
    QFNetwork::RequestPacketByServerId<QFReqCommonRaidGroupInfo>(QFServerManager::GetCurrentGuildServer(), groupId)
        ->delSuccessCallback = [groupId](QFNetResult& result) {
        // The group is looked up by its id when the reply is there, not captured beforehand, so
        // the members shown are those the ranking holds by then. A group that is not found opens
        // nothing.
        const auto group = TheRaid().worldRankDB.Find(groupId);
        if (result.isSucces && group) Game::Push<WorldRaidGroupInfoPopupState>(group->groupMembers);
    };
}

}  // namespace

// --- The ways in and on

// A server that is not ready for the next week or day would be asked again and again, so it is asked once.
void WorldRaidUIPopupState::OnOpen() {
    if (!TheRaid().worldRaidTimeDB.IsRefreshTime()) return ShowRaid();
    QFNetwork::RequestPacket<QFReqRaidUserState>()->delSuccessCallback = [](QFNetResult& result) {
        if (!result.isSucces) return;
        TheRaid().worldRaidTimeDB.IsRefreshTime() ? GameUI::ToastPopupMessegeWithTextID("Common_RetryOneMoment")
                                                  : ShowRaid();
    };
}

void WorldRaidUIPopupState::OnEnter() {
    // The week or day may have turned while the screen stood open, so the state is refreshed
    // before going on. Unlike OnOpen, this takes one successful reply as enough and does not look
    // at the schedule again.
    if (!TheRaid().worldRaidTimeDB.IsRefreshTime()) return WorldRaidRewardTypeSelectPopupState::OnOpen();
    QFNetwork::RequestPacket<QFReqRaidUserState>()->delSuccessCallback = [](QFNetResult& result) {
        if (!result.isSucces) return;
        if (!TheRaid().worldRaidGroupDB.IsInit()) AskForGroup();  // A new raid has begun.
        WorldRaidRewardTypeSelectPopupState::OnOpen();
    };
}

void WorldRaidUIPopupState::BindInLeague(std::string_view path, std::function<void()> action) {
    // The league is checked at the tap, not at the binding, since it can end while the screen is
    // open.
    BindClick(path, [action = std::move(action)] {
        if (!TheRaid().CheckLeagueEnd()) action();
    });
}

void WorldRaidUIPopupState::Start() {
    bars = {.frame = true, .titleKey = "Common_WorldRaid"};
    // This must be set before SetUI below, which reads it to pick the view. Each start thus begins
    // with the boss, whatever was shown last.
    currentUI_ = WORLD_RAID_UI_STATE::BOSS_INFO;
    QFSound::PlayBGM("4.MASTER_GLIMMERHOLD_Lobby");
    BindInLeague("TopTab/Boss", [this] {
        currentUI_ = WORLD_RAID_UI_STATE::BOSS_INFO;
        SetUI();
    });
    BindInLeague("TopTab/Rank", [this] { OnTopBtn_Rank(); });
    BindInLeague("BossView/Boss/Button_Info", [] { Game::Push<WorldRaidBossInfoPopupState>(); });
    BindInLeague("BossView/Boss/Button_Enter", OnEnter);
    BindInLeague("Bottom/Button_Reward", [] { Game::Push<WorldRaidRewardPopupState>(); });
    BindInLeague("Bottom/Button_Help", [] { HelpPopupState::OnOpen(HelpMenu::WorldRaid_Info); });
    SetUpLists();
    Observe(AmbrelUserDB::Instance());
    SetUI();
    TheRaid().worldRaidTimeDB.KeepNoticed();
}

void WorldRaidUIPopupState::SetUpLists() {
    // A member is identified by user id and server id together, here as in ShowMembers.
    Records<WorldRaidGroupRankListItem>(kMyGroup).OnTap("04Button", [](const auto& member) {
        WorldRaidGroupPartyInfoPopupState::OnOpen(member->userid, member->server_id);
    });
    Records<WorldRaidRankListItem>(kRankedGroups).OnTap("04Button", [](const auto& group) {
        ShowMembersOf(group->groupId);
    });
}

// --- What it shows

void WorldRaidUIPopupState::SetUI() {
    // SetUI works from the data at hand and sends no request itself, so reply handlers can call it
    // to redraw without setting off another round.
    SetActive("BossView", currentUI_ == WORLD_RAID_UI_STATE::BOSS_INFO);
    SetActive("RankView", currentUI_ == WORLD_RAID_UI_STATE::RANK);
    ShowMembers();
    SetTextById("TopTab/Text_Try", "WorldRaidUIPopupState_TryCount", TheRaid().worldRaidUserInfo.RemainBossCount(),
                Game::RSC().general->max_chance_world_raid);
    ShowStanding();
    UpdateTime();
}

void WorldRaidUIPopupState::ShowMembers() const {
    const WorldRaidGroupInfoDB& group = TheRaid().worldRaidGroupDB;
    SetActive("BossView/Group/Loading", !group.IsInit());
    SetActive(kMyGroup, group.IsInit());
    auto& list = Records<WorldRaidGroupRankListItem>(kMyGroup);
    // The player's own row is found by user id and server id. If it is not there, the selection is
    // left alone. This also runs before the group has come, when the list is hidden.
    if (const auto me = group.GetGroupMemberInfo(UserStat::MyStat().Userid, UserDB::MyServerId())) list.Select(me);
    list.Show(group.worldRaidGroupMembers);
}

void WorldRaidUIPopupState::ShowStanding() const {
    const bool isKnown = TheRaid().worldRaidGroupDB.IsInit();
    const WorldRaidGroupInfo& group = TheRaid().worldRaidGroupInfo;
    const WorldRaidUserInfo& player = TheRaid().worldRaidUserInfo;
    // Until the group is known, all four lines are blank, so that default numbers are not read as
    // real ranks or scores.
    const auto show = [&](std::string_view line, std::string_view key, int32_t number) {
        SetText(Format("Bottom/{0}", line), isKnown ? LocalizedText::Get(key, number) : "");
    };
    // A group rank of 0 picks the text for no rank, while 1 or more picks the one that shows the
    // place.
    show("Text_GroupRank",
         group.group_rank < 1 ? "WorldRaidUIPopupState_GroupNoRank" : "WorldRaidUIPopupState_GroupTotalRank",
         group.group_rank);
    show("Text_GroupScore", "WorldRaidUIPopupState_GroupTotalScore", group.group_score);
    show("Text_MyRank", "WorldRaidUIPopupState_GroupMyRank", player.MyRank());
    show("Text_MyScore", "WorldRaidUIPopupState_GroupMyScore", player.MyScore());
}

void WorldRaidUIPopupState::UpdateTime() const {
    SetTextById("Bottom/Text_Time", "WorldRaidUIPopupState_LeagueEndRemainTime",
                Util::RemainTimeDaysAndTime(TheRaid().worldRaidTimeDB.LeagueEndRemainTime()));
}

void WorldRaidUIPopupState::GameLoop() {
    // Only the countdown is renewed in the loop; the rest waits for the next SetUI.
    UpdateTime();
}

// --- The ranking

void WorldRaidUIPopupState::OnTopBtn_Rank() {
    currentUI_ = WORLD_RAID_UI_STATE::RANK;
    // The earlier list is hidden so that old places are not taken for the current ones. SetUI
    // touches neither of these two parts, so the loading sign stays until UpdateRankUI swaps them
    // back.
    SetActive(kRankedGroups, false);
    SetActive("RankView/Loading", true);
    QFReqCommonRaidRankStateTop::AskQuietly();
    SetUI();
}

void WorldRaidUIPopupState::UpdateRankUI() {
    SetActive("RankView/Loading", false);
    SetActive(kRankedGroups, true);
    // currentUI_ is not changed here. If the player has gone back to the boss in the meantime, the
    // ranking is filled out of sight and no view is forced open.
    Records<WorldRaidRankListItem>(kRankedGroups).Show(TheRaid().worldRankDB.RankList);
    SetUI();
}

// Photos have come.
void WorldRaidUIPopupState::UpdateAmbrelUserDB() {
    // Both lists are refreshed, whichever view is visible, and keep the records they already have.
    Records<WorldRaidGroupRankListItem>(kMyGroup).Refresh();
    Records<WorldRaidRankListItem>(kRankedGroups).Refresh();
}

}  // namespace gh
