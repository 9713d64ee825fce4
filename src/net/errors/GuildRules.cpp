// The guild. Other players change it at any time, so most of its errors earn only a toast and a refresh.

#include <string_view>

#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/GuildBoardRequests.h"
#include "features/guild/requests/GuildListRequests.h"
#include "features/guild/requests/QFReqGuildMemberState.h"
#include "features/guild/screens/GuildBasicPanel.h"
#include "features/guild/screens/GuildCreatePanel.h"
#include "features/guild/screens/GuildInfoPanel.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/social/requests/QFReqMessageList.h"
#include "net/errors/ErrorPolicy.h"
#include "net/errors/Steps.h"
#include "player/requests/QFReqGoodsState.h"
#include "ui/GameUI.h"

namespace gh::ServerErrors {
namespace {

using GUILD_TAB = GuildPopupState::GUILD_TAB;

constexpr auto kGuildPopup = GUILD_UI_POPUP_STATE;
// A static function of the popup, so it can serve as a step without an object at hand.
constexpr auto RefreshMemberView = GuildPopupState::RefreshMemeberInfoAndUI;

// Shows a notice whose button runs the given step. The key is kept as a view and must outlive the
// rule, which holds for the string literals passed here; the button step is copied into the rule.
// TellOnce turns that step into the onButton function for the popup.
Step NoticeThen(std::string_view key, Step button) {
    return [=](const ServerError& error) {
        TellOnce(error, button, [key](std::function<void()> onButton) {
            GameUI::OpenMessagePopupWithTextID("Common_Notice", key, std::move(onButton));
        });
    };
}

// The member state is fetched from the notice's button, not at once, so the screen does not change
// before the player has been told why.
Step NoticeNoMember() {
    return NoticeThen("Common_NotGuildMemberRefresh", Send<QFReqGuildMemberState>());
}

// Goes through the stored guild data and shows no notice, unlike the rules that send
// QFReqGuildMemberState from a button.
void RefreshMembersInBackground() {
    GuildDataManager::myGuildInfo().GuildPacketData.RequestPacket();
}

// The guild popup, if it shows that tab.
GuildPopupState* OpenedOn(GUILD_TAB tab) {
    // Null if another tab is showing or the popup is not open, so every caller has to check the
    // result.
    return GuildPopupState::IsUpdateUI(tab) ? Opened<GuildPopupState>() : nullptr;
}

// --- Finding, founding and joining a guild

void ResetJoinType() {
    const auto* guild = OpenedOn(GUILD_TAB::CREATE_GUILD);
    // Both the popup and the panel may be missing; only a form that is really there has its join
    // type reset.
    if (auto* form = guild ? dynamic_cast<GuildCreatePanel*>(guild->GetPanel(GUILD_TAB::CREATE_GUILD)) : nullptr)
        form->InitJoinType();
}

void AddJoining(RuleTable& requests) {
    // The notice appears in any case, but its button asks for the member state only if the guild
    // popup is open.
    const Step noticeJoined =
        NoticeThen("Common_IsAlreadyGuildMember", If(IsOpen(kGuildPopup), Send<QFReqGuildMemberState>()));

    requests.For({"QFReqGuildManageSearch", "QFReqOpenGuildManageState"})
        .On(FAILURE_NOT_EXIST_GUILD_INFO, Toast("GuildError_FAILURE_NOT_EXIST_GUILD_INFO"))
        .Otherwise(ErrorDialog);
    // A guild that no longer exists would remain in the list of invitations, so that list is
    // fetched again. The same code under QFReqGuildRequestUserSend needs only the toast.
    requests.For("QFReqGuildRequestUserAccept")
        .On(FAILURE_NOT_EXIST_GUILD_INFO, Toast("GuildError_FAILURE_NOT_EXIST_GUILD_INFO"),
            Send<QFReqGuildRequestUserRecvList>())
        .On({FAILURE_GUILD_ALREADY_GUILD_MEMBER, FAILURE_GUILD_ALREADY_JOIN_STATE_MEMBER}, noticeJoined)
        .On(FAILURE_GUILD_ALREADY_MAX_MEMBER_COUNT, Toast("GuildError_FAILURE_GUILD_ALREADY_MAX_MEMBER_COUNT"))
        .Otherwise(ErrorDialog);
    requests.For("QFReqGuildRequestUserSend")
        .On(FAILURE_NOT_EXIST_GUILD_INFO, Toast("GuildError_FAILURE_NOT_EXIST_GUILD_INFO"))
        .On(FAILURE_GUILD_NOT_EXIST_GUILD_LEADER, Toast("GuildError_FAILURE_GUILD_NOT_EXIST_GUILD_LEADER"))
        .On({FAILURE_GUILD_ALREADY_GUILD_MEMBER, FAILURE_GUILD_ALREADY_JOIN_STATE_MEMBER}, noticeJoined)
        .On(FAILURE_GUILD_ALREADY_EXIST_JOIN_REQUEST, Toast("GuildError_FAILURE_GUILD_ALREADY_EXIST_JOIN_REQUEST"))
        .Otherwise(ErrorDialog);
    // Only an unknown join type resets part of the form. After an empty or a taken name the
    // entries stay as they are, so that the player can correct the name alone. A player who
    // already has a guild gets the member state at once, without the notice used for joining.
    requests.For("QFReqGuildManageCreate")
        .On(FAILURE_NOT_ENOUGH_HONORS_POINT, Toast("GuildError_FAILURE_NOT_ENOUGH_HONORS_POINT"))
        .On({FAILURE_GUILD_CREATE_ERROR_ALREADY_GUILD_MEMBER, FAILURE_GUILD_ALREADY_GUILD_MEMBER},
            Toast("Common_IsAlreadyGuildMember"), Send<QFReqGuildMemberState>())
        .On(FAILURE_GUILD_CREATE_ERROR_GUILD_NAME_EMPTY,
            Toast("GuildError_FAILURE_GUILD_CREATE_ERROR_GUILD_NAME_EMPTY"))
        .On(FAILURE_GUILD_CREATE_ERROR_GUILD_NAME_ALREADY_EXIST,
            Toast("GuildError_FAILURE_GUILD_CREATE_ERROR_GUILD_NAME_ALREADY_EXIST"))
        .On(FAILURE_GUILD_CREATE_ERROR_NOT_EXIST_JOIN_TYPE,
            Toast("GuildError_FAILURE_GUILD_CREATE_ERROR_NOT_EXIST_JOIN_TYPE"), ResetJoinType)
        .Otherwise(ErrorDialog);
}

void AddRecruiting(RuleTable& requests) {
    // The three codes about rank and join state mean that the client holds old member data. They
    // share one toast, and the members are refreshed quietly behind it.
    requests.For("QFReqGuildRequestGuildSend")
        .On(FAILURE_NOT_EXIST_GUILD_INFO, Toast("GuildError_FAILURE_NOT_EXIST_GUILD_INFO"))
        .On({FAILURE_GUILD_NOT_GUILD_LEADER, FAILURE_GUILD_NOT_GUILD_SENIOR, FAILURE_GUILD_NOT_JOIN_STATE_REQUEST_SEND},
            Toast("Common_NotUseGuildSend"), RefreshMembersInBackground)
        .On(FAILURE_GUILD_ALREADY_MAX_MEMBER_COUNT, Toast("GuildError_FAILURE_GUILD_ALREADY_MAX_MEMBER_COUNT"))
        .On(FAILURE_GUILD_ALREADY_EXIST_JOIN_REQUEST,
            Toast("GuildError_FAILURE_GUILD_ALREADY_EXIST_JOIN_REQUEST_GUILD_SEND"))
        .On(FAILURE_GUILD_ALREADY_JOIN_STATE_MEMBER, Toast("GuildError_FAILURE_GUILD_ALREADY_JOIN_STATE_MEMBER"))
        .Otherwise(ErrorDialog);
    requests.For("QFReqGuildRequestGuildRecvList")
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER, NoticeNoMember())
        .Otherwise(ErrorDialog);
    // The codes for an existing membership concern the applicant here, not the player. They
    // therefore end in a toast, while only FAILURE_GUILD_NOT_GUILD_MEMBER has the player's own
    // member state fetched.
    requests.For("QFReqGuildRequestGuildAccept")
        .On(FAILURE_NOT_EXIST_GUILD_USER, Toast("GuildError_FAILURE_NOT_EXIST_USER_DATA"))
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER, NoticeNoMember())
        .On(FAILURE_GUILD_ALREADY_GUILD_MEMBER, Toast("GuildError_FAILURE_GUILD_ALREADY_GUILD_MEMBER"))
        .On(FAILURE_GUILD_ALREADY_MAX_MEMBER_COUNT, Toast("GuildError_FAILURE_GUILD_ALREADY_MAX_MEMBER_COUNT"))
        .On(FAILURE_GUILD_ALREADY_JOIN_STATE_MEMBER, Toast("GuildError_FAILURE_GUILD_ALREADY_JOIN_STATE_MEMBER"))
        .On(FAILURE_GUILD_NOT_JOIN_STATE_REQUEST_ACCEPT,
            Toast("GuildError_FAILURE_GUILD_NOT_JOIN_STATE_REQUEST_ACCEPT"))
        .Otherwise(ErrorDialog);
}

// --- Leading and leaving it

void ReloadInfoTab() {
    const auto* guild = OpenedOn(GUILD_TAB::GUILD_INFO);
    auto* info = guild ? dynamic_cast<GuildInfoPanel*>(guild->GetCurrentPanel()) : nullptr;
    // Away from the information tab nothing is fetched, not even the members.
    if (!info) return;
    RefreshMembersInBackground();
    info->RequestPacket(GuildBasicPanel::GUILD_PANEL_PACKET_SEND_TYPE::REFRESH);
}

void AddManagement(RuleTable& requests) {
    // Shared by deleting and modifying: a player who is no longer the leader gets a notice, and
    // its button fetches the current rank.
    const Step noticeNoLeader = NoticeThen("Common_NeedGuildInfoRefresh", Send<QFReqGuildMemberState>());

    // Too few guild points bring up a toast and also the dialog; the other named codes show just
    // one message.
    requests.For("QFReqGuildMemberWithdraw")
        .On(FAILURE_NOT_ENOUGH_GUILD_POINT, Toast("Common_NeedMoreGuildPoint"), ErrorDialog)
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER, NoticeNoMember())
        .On(FAILURE_GUILD_NOT_WITHDRAW_LEADER_MEMBER, Toast("GuildError_FAILURE_GUILD_NOT_WITHDRAW_LEADER_MEMBER"))
        .On(FAILURE_GUILD_BATTLE_NOT_LEAGUE_SEASON, Toast("Common_OnlyUseBattle"))
        .On(FAILURE_GUILD_NOT_WITHDRAW_GUILD_BATTLE_ENTRY,
            Toast("GuildError_FAILURE_GUILD_NOT_WITHDRAW_GUILD_BATTLE_ENTRY"))
        .Otherwise(ErrorDialog);
    requests.For("QFReqGuildManageDelete")
        .On(FAILURE_GUILD_DELETE_ERROR_NOT_EMPTY, Toast("GuildError_FAILURE_GUILD_DELETE_ERROR_NOT_EMPTY"))
        .On(FAILURE_GUILD_NOT_GUILD_LEADER, noticeNoLeader)
        .Otherwise(ErrorDialog);
    requests.For("QFReqGuildManageModify")
        .On(FAILURE_GUILD_WRONG_MODIFY_TYPE, Toast("GuildError_FAILURE_GUILD_WRONG_MODIFY_TYPE"))
        .On(FAILURE_GUILD_NOT_GUILD_LEADER, noticeNoLeader)
        .Otherwise(ErrorDialog);
    // Codes that contradict the displayed rank or membership, such as a target who is already a
    // senior, also refresh the member view. Codes for a limit, the season or a battle entry do
    // not, since the list on the screen may still be right. A new code should be sorted by the
    // same question.
    requests.For("QFReqGuildManageMember")
        .On(FAILURE_NOT_EXIST_GUILD_USER, Toast("GuildError_FAILURE_NOT_EXIST_USER_DATA"), RefreshMemberView)
        .On(FAILURE_GUILD_NOT_GUILD_LEADER, Toast("GuildError_FAILURE_GUILD_NOT_GUILD_LEADER"), RefreshMemberView)
        .On(FAILURE_GUILD_NOT_GUILD_SENIOR, Toast("GuildError_FAILURE_GUILD_NOT_GUILD_SENIOR"), RefreshMemberView)
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER, Toast("Common_NotGuildMemberRefresh"), RefreshMemberView)
        .On(FAILURE_GUILD_ALREADY_SENIOR_MEMBER, Toast("GuildError_FAILURE_GUILD_ALREADY_SENIOR_MEMBER"),
            RefreshMemberView)
        .On(FAILURE_GUILD_ALREADY_LEADER_MEMBER, Toast("GuildError_FAILURE_GUILD_ALREADY_LEADER_MEMBER"),
            RefreshMemberView)
        .On(FAILURE_GUILD_ALREADY_MAX_SENIOR_COUNT, Toast("GuildError_FAILURE_GUILD_ALREADY_MAX_SENIOR_COUNT"))
        .On(FAILURE_GUILD_ALREADY_MAX_EXILE_COUNT, Toast("GuildError_FAILURE_GUILD_ALREADY_MAX_EXILE_COUNT"))
        .On(FAILURE_GUILD_MODIFY_EXILE_INFOMATION, Toast("Common_GuildInfoUpdateFailRetry"))
        .On(FAILURE_GUILD_BATTLE_NOT_LEAGUE_SEASON, Toast("Common_OnlyUseBattle"))
        .On(FAILURE_GUILD_NOT_TAKE_GUILD_BATTLE_ENTRY, Toast("GuildError_FAILURE_GUILD_NOT_TAKE_GUILD_BATTLE_ENTRY"))
        .On(FAILURE_GUILD_NOT_TAKE_GUILD_BATTLE_OFFENCE,
            Toast("GuildError_FAILURE_GUILD_NOT_TAKE_GUILD_BATTLE_OFFENCE"))
        .On(FAILURE_GUILD_NOT_MEMBER_TAKE_GUILD_BATTLE_CHECK,
            Toast("GuildMemberManagePopupState_ReadyToNotMemberTakeOut"))
        .Otherwise(ErrorDialog);
    // Three kinds of outdated data get three answers: a lost leadership refreshes the member view,
    // a lost membership shows the notice, and a refused dismissal of the leader reloads the
    // information tab.
    requests.For("QFReqGuildMemberDelegate")
        .On(FAILURE_GUILD_NOT_GUILD_LEADER, Toast("GuildError_FAILURE_GUILD_NOT_GUILD_LEADER"), RefreshMemberView)
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER, NoticeNoMember())
        .On(FAILURE_GUILD_NOT_DISMISS_LEADER_MEMBER, Toast("GuildError_FAILURE_GUILD_NOT_DISMISS_LEADER_MEMBER"),
            ReloadInfoTab)
        .On(FAILURE_GUILD_NOT_FOUND_NEW_LEADER_MEMBER, Toast("GuildError_FAILURE_GUILD_NOT_FOUND_NEW_LEADER_MEMBER"))
        .Otherwise(ErrorDialog);
}

// --- Its shop

void AddShop(RuleTable& requests) {
    requests.For("QFReqMarketGuildMarketBuy")
        .On(FAILURE_GUILDMARKET_BUY_ALREADY_MAX, Toast("GuildError_FAILURE_GUILDMARKET_BUY_ALREADY_MAX"))
        .On(FAILURE_GUILDMARKET_NOT_OPEN_LEVEL, Toast("GuildError_FAILURE_GUILDMARKET_NOT_OPEN_LEVEL"))
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER, NoticeNoMember())
        .Otherwise(ErrorDialog);
    // The list may also be refused while the guild popup is closed. The notice is then replaced by
    // a quiet refresh of the members and the ordinary dialog.
    requests.For("QFReqMarketGuildMarketList")
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER,
            If(IsOpen(kGuildPopup), NoticeNoMember(), Do(RefreshMembersInBackground, ErrorDialog)))
        .Otherwise(ErrorDialog);
}

// --- Its missions

void RedrawMissionTab() {
    if (auto* guild = OpenedOn(GUILD_TAB::MISSION)) guild->UpdatePanelUI();
}

// The missions are marked as done before the redraw, so that the panel already draws the new
// state. If the mission tab is not showing, neither the data nor the screen is touched.
void ShowMissionsAsDone() {
    if (GuildPopupState::IsUpdateUI(GUILD_TAB::MISSION))
        GuildDataManager::myGuildInfo().guildMissionData.SetMissionDone();
    RedrawMissionTab();
}

// Fetches through the guild object itself, while RefreshGuildInBackground asks for the guild's
// information by a separate call. The mission rules need both, for different codes.
void RefreshMissionsInBackground() {
    GuildDataManager::myGuildInfo().RequestPacket();
}

void RefreshGuildInBackground() {
    GuildDataManager::myGuildInfo().GuildInfoRequestPacket();
}

void AddMissions(RuleTable& requests) {
    // A mission that is already finished is corrected on the client without asking the server. One
    // that cannot be finished yet has the member view refreshed.
    requests.For("QFReqGuildMemberMissionFinish")
        .On(FAILURE_GUILD_MISSION_ALREADY_FINISH, Toast("GuildError_FAILURE_GUILD_MISSION_ALREADY_FINISH"),
            ShowMissionsAsDone)
        .On(FAILURE_GUILD_MISSION_NOT_ACTIVE_FINISH, Toast("GuildError_FAILURE_GUILD_MISSION_NOT_ACTIVE_FINISH"),
            RefreshMemberView)
        .Otherwise(ErrorDialog);
    // A hero who has already joined needs no message, only fresh missions. Codes without a line of
    // their own bring both the fetch and the dialog, while a failed change of the mission's heroes
    // brings the dialog alone.
    requests.For("QFReqGuildMemberMissionAction")
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER, If(IsOpen(kGuildPopup), NoticeNoMember(), RefreshGuildInBackground))
        .On(FAILURE_GUILD_MISSION_UNIT_ALREADY_JOINED, RefreshMissionsInBackground)
        .On(FAILURE_GUILD_MODIFY_MISSION_UNIT_INFOMATION, ErrorDialog)
        .Otherwise(RefreshMissionsInBackground, ErrorDialog);
    // What is fetched after a repeated claim depends on the kind of reward: for a single hero's
    // reward it is the player's goods, for a line or a streak it is the message list. Most other
    // codes refresh the member view after their toast; a failed change of the guild's experience
    // only redraws the mission tab from the data at hand.
    requests.For("QFReqGuildMemberMissionReward")
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER, NoticeNoMember())
        .On(FAILURE_GUILD_MISSION_NOT_JOINED_UNIT, Toast("GuildError_FAILURE_GUILD_MISSION_NOT_JOINED_UNIT"),
            RefreshMemberView)
        .On(FAILURE_GUILD_MISSION_NOT_STREAK_COUNT, Toast("GuildError_FAILURE_GUILD_MISSION_NOT_STREAK_COUNT"),
            RefreshMemberView)
        .On(FAILURE_GUILD_MISSION_ALREADY_UNIT_REWARDED, Toast("Common_AlreadyMissionReward"), Send<QFReqGoodsState>(),
            RefreshMemberView)
        .On({FAILURE_GUILD_MISSION_ALREADY_LINE_REWARDED, FAILURE_GUILD_MISSION_ALREADY_STREAK_REWARDED},
            Toast("Common_AlreadyMissionReward"), Send<QFReqMessageList>(), RefreshMemberView)
        .On(FAILURE_GUILD_MISSION_UNIT_NOT_CLEARED, Toast("GuildError_FAILURE_GUILD_MISSION_UNIT_NOT_CLEARED"),
            RefreshMemberView)
        .On(FAILURE_GUILD_MISSION_LINE_NOT_CLEARED, Toast("GuildError_FAILURE_GUILD_MISSION_LINE_NOT_CLEARED"),
            RefreshMemberView)
        .On(FAILURE_GUILD_MODIFY_GUILD_EXPERIENCE, Toast("Common_GuildInfoUpdateFailRetry"), RedrawMissionTab)
        .Otherwise(ErrorDialog);
}

// --- Its board

void AddBoard(RuleTable& requests) {
    // Without the guild none of its screens has anything to show, so the board, the guild popup
    // and the battle map all close, and the member state is fetched.
    const Step guildIsGone = Do(Toast("GuildBoardError_FAILURE_NOT_EXIST_GUILD_INFO"), Send<QFReqGuildMemberState>(),
                                Close(GUILD_BOARD_POPUP_STATE, kGuildPopup, GUILD_BATTLE_MAP_UI_POPUP_STATE));
    // Fetching the list again removes the missing post from the board, which stays open.
    const Step postIsGone = Do(Toast("GuildBoard_FAILURE_NOT_EXIST_BOARD_GUILD_ITEM"), Send<QFReqBoardGuildList>());

    // Listing and writing do not refer to an existing post, so only the loss of the guild has a
    // rule here. Editing and deleting below also have to expect that the post is gone.
    requests.For({"QFReqBoardGuildList", "QFReqBoardGuildWrite"})
        .On(FAILURE_NOT_EXIST_GUILD_INFO, guildIsGone)
        .Otherwise(ErrorDialog);
    requests.For("QFReqBoardGuildEdit")
        .On(FAILURE_NOT_EXIST_GUILD_INFO, guildIsGone)
        .On(FAILURE_NOT_EXIST_BOARD_GUILD_ITEM, postIsGone)
        .Otherwise(ErrorDialog);
    // A player without the right to delete loses only the board. The guild popup stays open, since
    // the guild still exists, and the member state is fetched for the current rank.
    requests.For("QFReqBoardGuildDelete")
        .On(FAILURE_NOT_EXIST_GUILD_INFO, guildIsGone)
        .On(FAILURE_NOT_EXIST_BOARD_GUILD_ITEM, postIsGone)
        .On(FAILURE_BOARD_GUILD_NOT_EXIST_AUTHORITY_FOR_DELETE,
            Toast("QFReqBoardGuildDelete_FAILURE_BOARD_GUILD_NOT_EXIST_AUTHORITY_FOR_DELETE"),
            Send<QFReqGuildMemberState>(), Close(GUILD_BOARD_POPUP_STATE))
        .Otherwise(ErrorDialog);
}

}  // namespace

void AddGuildRules(ErrorPolicy& policy) {
    // The braced list needs one common type, so every helper must take a RuleTable& and return
    // nothing. A helper with another signature does not compile here.
    for (const auto add : {AddJoining, AddRecruiting, AddManagement, AddShop, AddMissions, AddBoard})
        add(policy.requests);
    // After a lost reply the client cannot know whether the purchase, the founding or the
    // withdrawal took effect. A new login loads the result instead of guessing it.
    policy.lostReplies.For({"QFReqMarketGuildMarketBuy", "QFReqGuildManageCreate", "QFReqGuildMemberWithdraw"})
        .Always(LogInAgainAfterLostReply);
    // For these two the member state is enough to show what became of the request, so the session
    // goes on.
    policy.lostReplies.For({"QFReqGuildManageDelete", "QFReqGuildRequestGuildAccept"})
        .Always(Send<QFReqGuildMemberState>());

    // Closes the guild popup after the dialog, whatever the code. The list includes
    // QFReqGuildMemberState, which many rules above send as their refresh: if that fails too, the
    // popup closes instead of showing old data. A name that is not listed, such as
    // QFReqGuildMemberMissionAction, gets no closing rule from this call.
    policy.afterDialog
        .For({"QFReqGuildManageCreate", "QFReqGuildManageDelete", "QFReqGuildManageMember", "QFReqGuildManageModify",
              "QFReqGuildManageSearch", "QFReqOpenGuildManageState", "QFReqGuildMemberMissionFinish",
              "QFReqGuildMemberMissionReward", "QFReqGuildMemberWithdraw", "QFReqGuildMissionFinishList",
              "QFReqGuildRequestUserAccept", "QFReqGuildRequestUserSend", "QFReqGuildUpdateMissionGuild",
              "QFReqGuildUpdateMissionMember", "QFReqMarketGuildMarketBuy", "QFReqMarketGuildMarketList",
              "QFReqGuildMemberState", "QFReqGuildRequestUserRecvList", "QFReqGuildRecommendList"})
        .Always(Close(kGuildPopup));

    // Only the guild's leaders ask for these. The popup would be closed to one who no longer is a leader, again and
    // again, until the client knows the new rank.
    const RuleList::Codes lostRank{FAILURE_GUILD_NOT_GUILD_LEADER, FAILURE_GUILD_NOT_GUILD_SENIOR};
    // The popup closes for every code, and a lost rank also fetches the member state, so that the
    // next opening follows the new rank.
    policy.afterDialog.For("QFReqGuildRequestGuildRecvList")
        .Always(Close(kGuildPopup))
        .On(lostRank, Send<QFReqGuildMemberState>());
    // Accepting or deleting an application leaves the popup open. Only a lost rank calls for a
    // step here, and other codes get nothing from this rule.
    policy.afterDialog.For({"QFReqGuildRequestGuildAccept", "QFReqGuildRequestGuildDelete"})
        .On(lostRank, Send<QFReqGuildMemberState>());
}

}  // namespace gh::ServerErrors
