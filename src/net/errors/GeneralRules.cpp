// The rules that go by the code alone.

#include <string_view>

#include "app/startup/QFReqInspectStateInfo.h"
#include "features/achievements/requests/QFReqAchievementState.h"
#include "features/cards/requests/QFReqCardList.h"
#include "features/cards/requests/QFReqCardMakerState.h"
#include "features/chat/ChatType.h"
#include "features/chat/QFChatUI.h"
#include "features/costumes/requests/QFReqCostumeList.h"
#include "features/events/AttendanceDB.h"
#include "features/events/TimeRewardBonusDataManager.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/GuildListRequests.h"
#include "features/guild/requests/GuildMissionRequests.h"
#include "features/guildbattle/GuildBattleInfoData.h"
#include "features/guildbattle/requests/GuildBattleStateRequests.h"
#include "features/heroes/requests/QFReqUnitList.h"
#include "features/items/requests/QFReqTicketList.h"
#include "features/pets/requests/QFReqPetHatchingState.h"
#include "features/pets/requests/QFReqPetList.h"
#include "features/shop/GameUIShop.h"
#include "features/social/requests/FriendRequests.h"
#include "features/social/requests/QFReqFriendList.h"
#include "features/social/requests/QFReqFriendRequestRecvList.h"
#include "features/social/requests/QFReqMessageList.h"
#include "features/summons/requests/QFReqChinaLimitState.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetErrorCode.h"
#include "net/QFReqUpdateCheckSession.h"
#include "net/QFServerManager.h"
#include "net/RequestRules.h"
#include "net/errors/ErrorPolicy.h"
#include "net/errors/Steps.h"
#include "player/requests/QFReqBlockAccountInfo.h"
#include "player/requests/QFReqGoodsState.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh::ServerErrors {
namespace {

// --- The end of the session

// From now on the transport drops the requests of this session.
void ExpireSession() {
    // Copies the id of the current session, so this has to run before a new login replaces
    // server_sid. The rules below therefore put it ahead of the login steps.
    QFNetwork::session_expired_sid = QFNetwork::server_sid;
}

// Does nothing if no time reward is registered. The rules run this as soon as the session ends,
// while ClearTimeReward waits for the button of the dialog.
void StopTimeReward() {
    if (auto* reward = Game::attendanceDB().Find<TimeRewardBonusDataManager>()) reward->SessionExpired();
}

void ClearTimeReward() {
    if (auto* reward = Game::attendanceDB().Find<TimeRewardBonusDataManager>()) reward->Clear();
}

void LoginAgain() {
    QFNetwork::BreakOffAndLogout(true, false);
}

void LeavePlatformAndLoginAgain() {
    QFNetwork::BreakOffAndLogout(true, true);
}

// A server that is closed may refuse even that.
void AskForNotice(const ServerError& error) {
    // If the failed request is the one for the notice, sending it again could be refused in the
    // same way without end. A dialog followed by a logout breaks that circle.
    if (error.api == RequestName<QFReqInspectStateInfo>()) return DialogThen(Logout)(error);
    QFNetwork::RequestPacket<QFReqInspectStateInfo>();
}

void AddSessionEnds(RuleList& rules) {
    // On the title screen a plain new login is enough; anywhere else the platform is left as well.
    // The time reward is cleared first in both cases.
    const Step startOver = Do(ClearTimeReward, If(IsIn(Game::TITLE_STATE), LoginAgain, LeavePlatformAndLoginAgain));
    // Steps outside DialogThen run at once, those inside it wait for the player's button. Here the
    // time reward stops immediately, but the session is marked as expired only just before the new
    // login.
    rules.On({NETWORK_FAIL, SESSION_EXPIRE}, StopTimeReward,
             DialogThen(Do(ExpireSession, ClearTimeReward, LoginAgain)));
    rules.On(FAILURE_LOGIN_VERIFY_VANE_ID, StopTimeReward,
             DialogThen(Do(ExpireSession, ClearTimeReward, LeavePlatformAndLoginAgain)));
    // Unlike the rules above, this one marks the session as expired before the dialog appears, so
    // startOver has no need to do it again.
    rules.On(SESSION_MISSMATCH, ExpireSession, StopTimeReward, DialogThen(startOver));
    rules.On(UNDER_VERSION_BLOCK, StopTimeReward, DialogThen(Do(ExpireSession, startOver)));
    // On the title screen the server is asked for its notice. Elsewhere the time reward stops and
    // the player is logged out after the dialog.
    rules.On({FAILURE_INSPECT_STATE_BLOCK, FAILURE_INSPECT_STATE_WORKING}, ExpireSession,
             If(IsIn(Game::TITLE_STATE), AskForNotice, Do(StopTimeReward, DialogThen(Logout))));
}

// --- After a check of the session, the same request may succeed

QFNetResultPtr CheckSession(const ServerError& error) {
    // The check goes to the server that reported the error, since a request may have gone to
    // another server than the player's own.
    return QFNetwork::RequestPacket<QFReqUpdateCheckSession>(error.server);
}

// Without the caller's callback, which has been told of the failure by then.
QFNetResultPtr SameRequestAgain(const ServerError& error) {
    // Builds a new request from the name, data and server kept in the error. The mark on it tells
    // a repeated request from a first one.
    auto request = QFNetwork::RequestPacketByRetryPacket(error.api, error.reqdata, error.server);
    request->isSecondTry = true;
    return request;
}

// An error may come without a request; it then counts as not held.
bool IsHeld(const ServerError& error) {
    return error.request && error.request->isHeld;
}

// Otherwise a battle would be paid for, and nobody would fight it.
void HoldIfOfBattle(const ServerError& error) {
    // The mark is set on the request itself, so that SendAgain and GiveUpHeld can still read it
    // after the check has been answered.
    if (error.request && RequestRules::IsOfBattle(error.api)) error.request->isHeld = true;
}

void SendAgain(const ServerError& error) {
    // A held request goes out again as the same object; any other is built anew by
    // SameRequestAgain.
    IsHeld(error) ? QFNetwork::SendAgain(error.request) : Sending(SameRequestAgain)(error);
}

// The check's own error has been told by then, but only this leads out of a battle.
void GiveUpHeld(const ServerError& error) {
    // A request that was not held has already reported its failure to its caller, so there is
    // nothing left to end.
    if (!IsHeld(error)) return;
    QFNetwork::EndHeld(*error.request);
    ErrorPolicy::Get().battleEnds.Apply(error);
}

void AddSecondTries(RuleList& rules) {
    // The request must be held before the check is sent, because both outcomes depend on the mark.
    // For example, a battle request that fails with FAILURE_BATTLE_SESSION_EXPIRE is held; if the
    // check succeeds, the same request is sent again, and if it fails, the request is ended and
    // the battleEnds rules apply. A request outside battle is rebuilt after a successful check and
    // dropped after a failed one.
    rules.On({FAILURE_INNER_NETWORK_ERROR, FAILURE_BATTLE_SESSION_EXPIRE, FAILURE_BATTLE_SESSION_MISMATCH,
              FAILURE_BATTLE_SESSION_OLD_VERSION},
             HoldIfOfBattle, Sending(CheckSession).OnSuccess(SendAgain).OnFailure(GiveUpHeld));
}

// --- Codes that mean the same for any request

void TellInChat(const ServerError& error) {
    // Stays silent without a chat window and for an error that the player has already been told
    // about.
    if (QFChatUI* chat = QFChatUI::Instance(); chat && !error.isTold)
        chat->CommonMsgProcess(MessageOf(error.code), ChatType::SystemNotify);
}

void ForgetGuildMissions() {
    GuildDataManager::myGuildInfo().MissionDataClear();
    GuildDataManager::myGuildInfo().InitDataCompleted();
}

void ForgetGuildBattle() {
    GuildDataManager::guildBattleInfo().Init();
}

QFNetResultPtr UpdateAttackedGuild(const ServerError& /*error*/) {
    const GuildBattleInfoData& match = GuildDataManager::guildBattleInfo().guild_my_info.guild_battle_guild;
    // Without a guild id and a server there is no attacked guild to update, so the defence state
    // is asked for instead. An id of 0 takes this branch, whatever the server; an id of 42 with a
    // real server goes on to the request below.
    if (match.guild_id_offence <= 0 || match.server_id_offence <= GS_SEVER_TYPE::_NONE)
        return QFNetwork::RequestPacket<QFReqGuildBattleDefenceState>();
    // The request goes to the server of the attacked guild, whose stored type must first be
    // converted to the client's type.
    return QFNetwork::RequestPacketByServerId<QFReqGuildUpdateBattleGuildOffence>(
        QFServerManager::ConvertServerTypeToClientType(match.server_id_offence));
}

// Not under the hand of a player who has asked for nothing.
void CloseAllPopups(const ServerError& error) {
    if (error.deed > 0) Game::ClearSubGameState(false);
}

void AddAnyRequest(RuleList& rules) {
    rules.On(FAILURE_VANE_CHECK_GUEST_BIND_CHECK, DialogThen("msg_failVaneCheckGuestBindCheck", CancelTitleLogin));
    rules.On(FAILURE_VANE_GUEST_TO_FORMAL_TRANSITION, DialogThen("msg_failToAmbrelTransfer", CancelTitleLogin));
    // While the popup is open, further errors with this code do not ask for the account
    // information again.
    rules.On(FAILURE_ACCOUNT_BLOCKED, Unless(IsOpen(BLOCK_ACCOUNT_INFO_POPUP_STATE), Send<QFReqBlockAccountInfo>()));
    rules.On({FAILURE_CHAT_SERVER_CONNECT_FAILED, FAILURE_CHAT_SERVER_SERVER_INFO_FAILED}, TellInChat);
    rules.On(FAILURE_BATTLE_IS_NOT_STARTED, Nothing);

    // A new day or week has begun, and the server waits to be asked for it.
    rules.On({FAILURE_ACHIEVE_MUST_UPDATE_DAY, FAILURE_ACHIEVE_MUST_UPDATE_WEEK}, Send<QFReqAchievementState>());
    // The stored missions are dropped before the new ones are requested, so that those of the past
    // period are not kept in the meantime.
    rules.On(FAILURE_GUILD_MISSION_MUST_UPDATE_MISSION_GUILD, ForgetGuildMissions,
             Send<QFReqGuildUpdateMissionGuild>());
    rules.On(FAILURE_GUILD_MISSION_MUST_UPDATE_MISSION_MEMBER, ForgetGuildMissions,
             Send<QFReqGuildUpdateMissionMember>());
    // ForgetGuildBattle is not part of this rule: UpdateAttackedGuild still has to read the
    // opponent's id and server from guildBattleInfo, which that step initialises anew.
    rules.On({FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_GUILD_DAY_OFFENCE,
              FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_GUILD_WEEK_OFFENCE},
             Sending(UpdateAttackedGuild));
    rules.On({FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_GUILD_DAY, FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_GUILD_WEEK},
             ForgetGuildBattle, Send<QFReqGuildUpdateBattleGuild>());
    rules.On({FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_MEMBER_DAY, FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_MEMBER_WEEK},
             ForgetGuildBattle, Send<QFReqGuildUpdateBattleMember>());
    // Only the closing of the popups depends on the deed; the toast and the request follow in
    // either case.
    rules.On(FAILURE_CHINA_HAVE_TO_UPDATE, CloseAllPopups, Toast("SearchFriendTabPanel_RetryOneMoment"),
             Send<QFReqChinaLimitState>());
}

// --- Codes that show a cache to be out of date

void AddStaleCaches(RuleList& rules) {
    const Step closeCardMaker =
        Close(CARD_MAKER_NOTICE_POPUP_STATE, CARD_MAKER_DETAIL_POPUP_STATE, CARD_MAKER_POPUP_STATE);
    // Other players ask and answer, end friendships and take back invitations at any time, and letters have their end.
    rules.On({FAILURE_NOT_EXIST_FRIEND, FAILURE_FRIEND_ALREADY_FRIEND}, Send<QFReqFriendList>());
    rules.On({FAILURE_NOT_EXIST_FRIEND_REQUEST_RECV, FAILURE_FRIEND_ALREADY_EXIST_REQUEST_RECV},
             Send<QFReqFriendRequestRecvList>());
    rules.On({FAILURE_NOT_EXIST_FRIEND_REQUEST_SEND, FAILURE_FRIEND_ALREADY_EXIST_REQUEST_SEND},
             Send<QFReqFriendRequestSendList>());
    rules.On(FAILURE_NOT_EXIST_GUILD_REQUEST_USER_RECV, Send<QFReqGuildRequestUserRecvList>());
    rules.On(FAILURE_MESSAGE_RECEIVE_NOT_EXIST, Send<QFReqMessageList>());
    // A missing pet may concern the hatching as well as the list, so both are fetched.
    rules.On({FAILURE_NOT_EXIST_PET, FAILURE_NOT_EXIST_PET_LIST}, Send<QFReqPetList>(), Send<QFReqPetHatchingState>());
    rules.On({FAILURE_NOT_EXIST_PET_BOSS, FAILURE_NOT_EXIST_PET_BOSS_LIST, FAILURE_PET_NOT_YOURS},
             Send<QFReqPetList>());
    rules.On({FAILURE_COSTUME_ALREADY_BUY, FAILURE_COSTUME_NOT_SATISFIED_OPEN, FAILURE_COSTUME_INVALID_UNIT,
              FAILURE_COSTUME_ALREADY_WEAR, FAILURE_COSTUME_INVALID_PURCHASE},
             Send<QFReqCostumeList>());
    // The heroes are requested only after the card list has arrived, because cards are mounted on
    // them. The closing of the popup does not wait for either reply.
    rules.On({FAILURE_CARD_ALREADY_MOUNT_STATE, FAILURE_CARD_ALREADY_UNMOUNT_STATE, FAILURE_CARD_UNMOUNT_STATE,
              FAILURE_CARD_MISSING_LOCK, FAILURE_CARD_IS_MOUNTED, FAILURE_CARD_WORKING_TIME_REMAIN,
              FAILURE_CARD_EXTRACTION_NOT_FOUND_UNIT, FAILURE_CARD_REPAIR_MAX_REPAIR_KIT,
              FAILURE_CARD_REPAIR_MAX_FRAGMENT, FAILURE_CARD_MOUNT_ALREADY_USED_CARD},
             Send<QFReqCardList>().OnSuccess(Send<QFReqUnitList>()), Close(HERO_PUB_UI_POPUP_STATE));
    // Running out of this kind closes the card maker too, whereas the cores and repair kits below
    // only have their amounts fetched again.
    rules.On(FAILURE_NOT_ENOUGH_CARD_INSTANT, Send<QFReqGoodsState>(), closeCardMaker);
    rules.On({FAILURE_NOT_ENOUGH_CARD_CORE, FAILURE_NOT_ENOUGH_CARD_REPAIR}, Send<QFReqGoodsState>());
    rules.On({FAILURE_NOT_ENOUGH_CARD_MATERIAL_OPTIONS, FAILURE_CARD_MAKER_INVALID_STATE, FAILURE_NOT_EXIST_CARD_MAKER,
              FAILURE_NOT_EXIST_CARD_MAKER_LIST},
             Send<QFReqCardMakerState>(), closeCardMaker);
    // With the storehouse closed this does nothing at all, not even the request for the tickets.
    rules.On(
        {FAILURE_NOT_EXIST_TICKET_TARGET, FAILURE_TICKET_TARGET_IS_NOT_UPDATE, FAILURE_TICKET_TARGET_IS_ALREADY_EXIST},
        If(IsOpen(STORE_HOUSE_POPUP_STATE), Do(Close(STORE_HOUSE_POPUP_STATE), Send<QFReqTicketList>())));
}

// --- Requests without rules of their own

Step OfferShop(std::string_view question, void (*openShop)()) {
    // The step keeps only a view of the question, so the text must outlive the rule; the callers
    // pass string literals. The shop function is copied as a plain pointer.
    return [=](const ServerError& error) {
        const auto confirm = [openShop] {
            // The lock on the shop button is released before the shop is opened, and only if the
            // player says yes.
            GameUI::TopShopButtonLock = false;
            openShop();
        };
        // The inner function captures by reference and is valid only while this step runs. What
        // the popup keeps for later is confirm, which holds its own copy of the shop function.
        TellOnce(error, Nothing, [&](auto) {
            NetworkErrorAlertPopupState::OpenPopup(QFNetErrorCode::PopupTitle(error.code), LocalizedText::Get(question),
                                                   LocalizedText::Get("Common_Yes"), confirm,
                                                   LocalizedText::Get("Common_No"));
        });
    };
}

void AddOtherRequests(RuleList& rules) {
    rules.On(FAILURE_NOT_ENOUGH_CRYSTAL, OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button));
    rules.On(FAILURE_NOT_ENOUGH_GOLD, OfferShop("Common_GuideNeedGold", GameUI::OpenShop_GoldTap_Button));
    rules.On(FAILURE_NOT_ENOUGH_ACTION_POINT, OfferShop("Common_GuideNeedEnergy", GameUI::OpenShop_EnergyTap_Button));
    rules.On(FAILURE_NOT_EXIST_USER_BASE, Toast("Common_DoseNotExistUser"));
    // The last resort within this list: a code that none of the lines above names still reaches
    // the player as a dialog.
    rules.Otherwise(ErrorDialog);
}

}  // namespace

// Each helper fills a list of its own, so the order of these calls does not affect the result. A
// new rule belongs in the list whose steps suit its code, whichever request failed.
void AddGeneralRules(ErrorPolicy& policy) {
    AddSessionEnds(policy.sessionEnds);
    AddSecondTries(policy.secondTries);
    AddAnyRequest(policy.anyRequest);
    AddStaleCaches(policy.staleCaches);
    AddOtherRequests(policy.otherRequests);
}

}  // namespace gh::ServerErrors
