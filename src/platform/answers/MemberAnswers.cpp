#include "platform/answers/MemberAnswers.h"

#include <utility>

#include "app/Game.h"
#include "app/LogoutSequence.h"
#include "app/startup/NetInitHelper.h"
#include "app/startup/TitleState.h"
#include "engine/io/StoredPreferences.h"
#include "features/social/QFSocial.h"
#include "lobby/GameUIVillage.h"
#include "net/QFServerManager.h"
#include "platform/DeviceInfo.h"
#include "platform/LoginKeys.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "player/screens/OptionInfoPopupState.h"

namespace gh {
namespace {

void RestoreId(int64_t& id, std::string_view key) {
    if (StoredPreferences::HasKey(key)) id = LoginKeys::StoredId(key);
}

void AfterFacebookDialog() {
    if (PlayerInfo::socialInfo.fid.empty())
        QFSocial::Instance().FinishFBReward();
    else
        QFSocial::Instance().FBReward_Process({});
}

void AfterPictureDialog() {
    GameUI::SetUserInfoUI(true);
    if (Game::IsStackedSubGameState(OptionInfoPopupState::kId)) Game::Popup<OptionInfoPopupState>().OnAvataImgUpdate();
}

}  // namespace

bool VaneRegistered::IsComplete() const {
    return IsTruthValue(Field("is_registered"));
}

void VaneRegistered::OnSuccess() {
    VaneManager::isDeviceRegistered = true;
    PlayerInfo::isGuestPlay = !Field("is_registered").b();
    RestoreId(PlayerInfo::guest_uid, LoginKeys::kGuestUid);
    RestoreId(PlayerInfo::candidate_uid, LoginKeys::kCandidateUid);
    NetInitHelper::NetInitRSCStart();
}

void VaneRegistered::OnError() {
    switch (errorCode) {
        case ErrorCode::SYSTEM_ERROR: return TellUnreachable(VaneManager::DeviceRegistered);
        case ErrorCode::DEVICE_DENIED: return TellDenied("Your device is denied.", {});
        default: return VaneManager::OfferToStartAgain();
    }
}

bool VaneAuth::IsComplete() const {
    return IdIn(Field("uid")) != 0 && !Field("sessionkey").str().empty();
}

void VaneAuth::OnSuccess() {
    PlayerInfo::socialInfo.uid = IdIn(Field("uid"));
    DeviceInfo::sessionkey = Field("sessionkey").str();
    TakeDeviceId();
    LoginKeys::StoreLastLogin();
    PlayerInfo::isGuestPlay = false;
    Game::ResetFirstRunFlags();
    VaneManager::UserMe();
}

void VaneAuth::OnError() {
    if (errorCode == ErrorCode::SYSTEM_ERROR) return TellUnreachable(Game::GoToTitle);
    if (errorCode != ErrorCode::DIALOG_CLOSE) return GiveUp(kLoginFailed);

    Game::IsAutoLogin = false;
    if (Game::GameState != Game::TITLE_STATE) return;
    TitleState::CancelAmbrelLogin();
    if (QFServerManager::IsChinaUser() && PlayerInfo::isGuestPlay) PlayerInfo::guest_uid = 0;
}

bool VaneUserMe::IsComplete() const {
    return rootObject.IsExists("id");
}

void VaneUserMe::OnSuccess() {
    SocialInfo& profile = PlayerInfo::socialInfo;
    profile.username = Field("name").str();
    profile.id = Field("id").str();
    profile.avatar_url = Field("picture").str();
    profile.fid = Field("fbid").str();
    profile.country_code = Field("country").str();
    PlayerInfo::email = Field("email").str();
    PlayerInfo::birthday = Field("birthday").str();
    PlayerInfo::gender = Field("gender").str();
    if (Game::isFirstLoading) return TitleState::UserLogin();

    const std::string dialog = std::exchange(VaneManager::VANE_DIALOG_TYPE, {});
    if (dialog == VaneManager::TYPE_EDIT_FACEBOOK) AfterFacebookDialog();
    if (dialog == VaneManager::TYPE_EDIT_PROFILE_PICTURE) AfterPictureDialog();
}

void VaneEditProfilePicture::OnError() {
    if (errorCode == ErrorCode::DIALOG_CLOSE) VaneManager::UserMe();
}

void VaneLogout::destroy() {
    // An answer that comes after the logout has given up waiting must not end the next session.
    if (Game::Logout_Seq == Game::LOGOUT_SEQ_AMBREL) LogoutSequence::Finish();
    AbstractVaneCallback::destroy();
}

}  // namespace gh
