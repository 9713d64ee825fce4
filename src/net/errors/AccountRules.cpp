// The login, the account's settings and the player's friends.

#include <cstdint>

#include "app/startup/TitleState.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/social/requests/QFReqFriendList.h"
#include "net/QFNetErrorCode.h"
#include "net/QFServerManager.h"
#include "net/errors/ErrorPolicy.h"
#include "net/errors/Steps.h"
#include "player/PlayerInfo.h"
#include "player/requests/QFReqPushSettingInfo.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh::ServerErrors {
namespace {

void GiveUpLogin() {
    Game::IsAutoLogin = false;
    TitleState::CancelAmbrelLogin();
    if (QFServerManager::IsChinaUser() && PlayerInfo::isGuestPlay) PlayerInfo::guest_uid = 0;
}

void TellHoursBetweenResets(const ServerError& error) {
    constexpr int32_t kHour = 3600;
    ErrorDialogSaying(QFNetErrorCode::Get(error.code, Game::RSC().general->reset_account_refresh_term / kHour), error);
}

void TellDeviceHasRecommended(const ServerError& error) {
    ErrorDialogSaying(LocalizedText::Get("QFNetResult_CannotFriendRecommendAtSameDevice"), error);
}

void ToastMessage(const ServerError& error) {
    GameUI::ToastPopupMessege(MessageOf(error.code));
}

void AddAccount(RuleTable& requests, RuleTable& afterDialog) {
    requests.For({"QFReqCheckVersion", "QFReqCombineVersion"}).Always(ErrorDialog);
    requests.For({"QFReqVaneGuestExistCheck", "QFReqVanePRZRegist"}).Always(DialogThen(CancelTitleLogin));
    afterDialog.For("QFReqLogin").Always(GiveUpLogin);

    requests.For("QFReqInitializeUser")
        .On(FAILURE_RAMAIN_RESET_COOL_TIME, TellHoursBetweenResets)
        .On(FAILURE_INITIALIZE_ACCOUNT_GUILD_MEMBER, Toast("Common_NotResetUserJoinGuild"))
        .Otherwise(ErrorDialog);
    requests.For({"QFReqPushSetting", "QFReqPushSettingInfo"})
        .On(FAILURE_PUSH_PUSH_DO_NOT_DISTURB, Send<QFReqPushSettingInfo>())
        .Otherwise(ErrorDialog);
}

void AddFriends(RuleTable& requests) {
    const RuleList::Codes listIsFull = {FAILURE_FRIEND_SLOT_ALREADY_FULL,
                                        FAILURE_FRIEND_REQUEST_RECV_ALREADY_BEGINNER_MAX_COUNT};
    requests.For("QFReqFriendAccept").AlsoOn(listIsFull, Send<QFReqFriendList>()).Always(ErrorDialog);
    requests.For("QFReqFriendRequest").AlsoOn(listIsFull, Send<QFReqFriendList>()).Always(ToastMessage);
    requests.For("QFReqRecommendUserSetting")
        .On(FAILURE_RECOMMEND_ALREADY_DEVICE_ID, TellDeviceHasRecommended)
        .On(FAILURE_NOT_EXIST_USER_BASE, Toast("Common_DoseNotExistUser"))
        .Otherwise(ErrorDialog);
}

}  // namespace

void AddAccountRules(ErrorPolicy& policy) {
    AddAccount(policy.requests, policy.afterDialog);
    AddFriends(policy.requests);
}

}  // namespace gh::ServerErrors
