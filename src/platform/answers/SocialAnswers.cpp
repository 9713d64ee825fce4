/*
 * Passes the contents of the platform's social answers on to the player databases, the guild popup
 * and the friends screen. Each class reads its answer in OnSuccess, and what has to follow sits in
 * destroy, such as unlocking the input. The Facebook reward runs over several answers: one stores
 * the player's own id, another the inviter's, and each then has QFSocial go on or finish.
 */
#include "platform/answers/SocialAnswers.h"

#include <memory>
#include <string>
#include <vector>

#include "app/Game.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/MyGuildInfo.h"
#include "features/guild/screens/GuildInfoPanel.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/FBRewardInfo.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "features/social/requests/QFReqFriendRecommendListPlatform.h"
#include "features/social/requests/QFReqWriteInviteLog.h"
#include "net/QFNetwork.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// The URL is stored for the guild even when its info tab is not to be updated; only the redraw
// depends on the tab and on the type of the current panel.
void ShowPhotoInGuild(int64_t uid, const std::string& picture) {
    if (!Game::IsStackedSubGameState(GuildPopupState::kId)) return;
    GuildDataManager::myGuildInfo().SetAmbrelUrl(uid, picture);
    if (!GuildPopupState::IsUpdateUI(GuildPopupState::GUILD_TAB::GUILD_INFO)) return;
    if (auto* panel = dynamic_cast<GuildInfoPanel*>(Game::Popup<GuildPopupState>().GetCurrentPanel()))
        panel->UpdateGuildInfoAmbrelImg(uid);
}

void ShowPhotoOfFriend(int64_t uid, const std::string& picture) {
    const QFSocial& social = QFSocial::Instance();
    // The flag holds for a whole answer: VaneUsers::destroy lowers it, not this function, so that
    // each entry of the list gets its turn.
    if (!social.bNeedRefreshFriendsThumbnail) return;
    if (const auto user = social.getByPlatformUID(uid); user && user->GetSocialInfo())
        user->GetSocialInfo()->avatar_url = picture;
}

}  // namespace

void VaneUsers::OnSuccess() {
    AmbrelUserDB& profiles = AmbrelUserDB::Instance();
    for (const auto& entry : Field("user_list").list()) {
        const int64_t uid = IdIn(entry["uid"]);
        const std::string picture = entry["picture"].str();
        profiles.GetUserInfo(uid).CompliteWaitAvatar_Url(picture);
        ShowPhotoInGuild(uid, picture);
        ShowPhotoOfFriend(uid, picture);
    }
    profiles.NotifyViewObserver(AmbrelUserDB::SubDB::Base);
}

void VaneUsers::destroy() {
    QFSocial::Instance().bNeedRefreshFriendsThumbnail = false;
    AbstractVaneCallback::destroy();
}

void AwaitedVaneCallback::destroy() {
    // A derived class with its own destroy must call this one, as VaneFBUserMe does, or this
    // unlock is skipped.
    GameUI::UnlockInput();
    AbstractVaneCallback::destroy();
}

void VaneFriends::OnSuccess() {
    auto& candidates = UserDB::Instance().m_friend_RecommendListByPlatform_Uid;
    QFSocial::RecommendList().Clear();
    candidates.clear();
    for (const auto& entry : Field("friend_list").list()) {
        const auto user = std::make_shared<User>();
        user->platform_uid = IdIn(entry["uid"]);
        if (const auto profile = user->GetSocialInfo()) {
            profile->id = entry["id"].str();
            profile->username = entry["name"].str();
            profile->fid = entry["fbid"].str();
            profile->avatar_url = entry["picture"].str();
            profile->country_code = entry["country"].str();
        }
        candidates.push_back(user);
    }
    // Without candidates there is nothing to ask the game server, so the result is reported at
    // once; otherwise the request goes out instead.
    if (candidates.empty())
        QFSocial::Instance().networkCallback(true);
    else
        QFNetwork::RequestPacket<QFReqFriendRecommendListPlatform>();
}

void VaneFBInvitation::OnSuccess() {
    std::vector<std::string> receivers;
    for (const auto& receiver : Field("receivers").list()) receivers.push_back(receiver.str());
    // A success without receivers writes no log, but is still reported as true.
    if (!receivers.empty()) QFNetwork::RequestPacket<QFReqWriteInviteLog>(receivers);
    QFSocial::Instance().networkCallback(true);
}

void VaneFBInvitation::OnError() {
    // Only a cancelled dialog is reported; other errors bring no networkCallback from here.
    if (errorCode == ErrorCode::SOCIAL_USER_CANCELLED) QFSocial::Instance().networkCallback(false);
}

void VaneFBReceivedInvite::OnSuccess() {
    // Without an inviter the reward flow would only ask for the invitations again.
    const int64_t inviter = IdIn(Field("data")[0]["from"]["id"]);
    if (inviter == 0 || !PlayerInfo::fbRewardInfo) return QFSocial::Instance().FinishFBReward();
    // Stored before the flow goes on, since FBReward_Process is handed nothing of the inviter.
    PlayerInfo::fbRewardInfo->lastest_invited_appscope_id = inviter;
    QFSocial::Instance().FBReward_Process({});
}

void VaneFBUserMe::OnSuccess() {
    PlayerInfo::socialInfo.fb_appScopeID = IdIn(Field("uid"));
}

void VaneFBUserMe::destroy() {
    AwaitedVaneCallback::destroy();
    if (!IsSearchingFriends()) return;
    // The id is read from PlayerInfo, not from this answer, so one stored earlier carries the
    // reward on as well; with 0 the flow finishes.
    if (PlayerInfo::socialInfo.fb_appScopeID != 0)
        QFSocial::Instance().FBReward_Process({});
    else
        QFSocial::Instance().FinishFBReward();
}

}  // namespace gh
