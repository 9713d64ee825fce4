#include "platform/answers/GuestAnswers.h"

#include <string>

#include "app/Game.h"
#include "app/startup/QFReqVaneGuestExistCheck.h"
#include "app/startup/TitleState.h"
#include "engine/io/StoredPreferences.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/DeviceInfo.h"
#include "platform/LoginKeys.h"
#include "platform/NativeBridgeInterface.h"
#include "platform/QFReqVanePRZCheck.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

constexpr std::string_view kUserDenied = "You are denied user.";
constexpr std::string_view kJoiningFailed = "msg_failToAmbrelTransfer";

// A guest has no profile on the platform, so the game makes one up.
void BecomeGuest() {
    SocialInfo& profile = PlayerInfo::socialInfo;
    profile.uid = PlayerInfo::guest_uid;
    DeviceInfo::sessionkey = "guest";
    LoginKeys::StoreLastLogin();

    profile.id = "G" + std::to_string(PlayerInfo::guest_uid);
    profile.country_code = NativeBridgeInterface::getInstance().GetCountryCode();
    profile.username = profile.avatar_url = profile.fid = profile.comment = "";
    PlayerInfo::email = "dummy_email";
    PlayerInfo::birthday = PlayerInfo::gender = "";
    PlayerInfo::isGuestPlay = true;
}

// In China the way into the game leads through the platform's login.
void RestartPlatformLogin() {
    TitleState::CancelAmbrelLogin();
    TitleState::OnAmbrelLogin();
}

}  // namespace

bool VaneGuestCreate::IsComplete() const {
    return IdIn(Field("guest_uid")) != 0;
}

void VaneGuestCreate::OnSuccess() {
    PlayerInfo::guest_uid = IdIn(Field("guest_uid"));
    LoginKeys::StoreId(LoginKeys::kGuestUid, PlayerInfo::guest_uid);
    TakeDeviceId();
    BecomeGuest();

    if (TitleState::isAmbrelLogin && Game::GameState == Game::TITLE_STATE)
        QFNetwork::RequestPacket<QFReqVaneGuestExistCheck>(PlayerInfo::guest_uid);
    else if (QFServerManager::IsChinaUser())
        RestartPlatformLogin();
    else
        TitleState::UserLogin();
}

void VaneGuestCreate::OnError() {
    if (errorCode == ErrorCode::USER_DENIED) return TellDenied(kUserDenied, Game::GoToTitle);
    if (errorCode == ErrorCode::NETWORK_BAD_RESPONSE && QFServerManager::IsChinaUser()) return RestartPlatformLogin();
    GiveUp(kLoginFailed);
}

// Only a plain "false" may cost the guest the account.
bool VaneGuestAuth::IsComplete() const {
    return IsTruthValue(Field("is_auth"));
}

void VaneGuestAuth::OnSuccess() {
    if (!Field("is_auth").b()) {
        StoredPreferences::DeleteKey(LoginKeys::kGuestUid);
        return VaneManager::GuestCreate();
    }
    TakeDeviceId();
    BecomeGuest();
    TitleState::UserLogin();
}

void VaneGuestAuth::OnError() {
    switch (errorCode) {
        case ErrorCode::SYSTEM_ERROR: return TellUnreachable(Game::GoToTitle);
        case ErrorCode::USER_DENIED: return TellDenied(kUserDenied, Game::GoToTitle);
        default: return GiveUp(kLoginFailed);
    }
}

bool VaneGuestAcquireUID::IsComplete() const {
    return IdIn(Field("uid")) != 0;
}

void VaneGuestAcquireUID::OnSuccess() {
    if (QFServerManager::IsChinaUser() && Game::GameState == Game::PLAY_STATE)
        Game::PopSubGameState(Game::VANE_PRZ_ALERT_POPUP_STATE, true);
    PlayerInfo::candidate_uid = IdIn(Field("uid"));
    LoginKeys::StoreId(LoginKeys::kCandidateUid, PlayerInfo::candidate_uid);
    TakeDeviceId();
    QFNetwork::RequestPacket<QFReqVanePRZCheck>();
}

void VaneGuestAcquireUID::OnError() {
    if (errorCode == ErrorCode::SYSTEM_ERROR) return TellUnreachable(Game::GoToTitle);
    if (errorCode != ErrorCode::DIALOG_CLOSE) return GiveUp(kJoiningFailed);
    if (Game::GameState == Game::TITLE_STATE) TitleState::CancelAmbrelLogin();
}

bool VaneGuestBind::IsComplete() const {
    return IdIn(Field("uid")) != 0;
}

void VaneGuestBind::OnSuccess() {
    PlayerInfo::socialInfo.uid = IdIn(Field("uid"));
    DeviceInfo::sessionkey = Field("sessionkey").str();
    PlayerInfo::guest_uid = PlayerInfo::candidate_uid = 0;
    PlayerInfo::isGuestPlay = false;
    for (const auto key : {LoginKeys::kCandidateUid, LoginKeys::kGuestUid, LoginKeys::kPromotionState})
        StoredPreferences::DeleteKey(key);
    UserDataManager::DeleteUserDataByNickname(UserDataManager::GUESTPLAYERNAME);
    QFNetwork::BreakOffAndLogout(true, false);
}

void VaneGuestBind::OnError() {
    GiveUp(kJoiningFailed);
}

}  // namespace gh
