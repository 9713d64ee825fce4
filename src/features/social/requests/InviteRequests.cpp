#include "features/social/requests/InviteRequests.h"

#include "features/social/FBRewardInfo.h"
#include "features/social/QFSocial.h"
#include "player/PlayerInfo.h"

namespace gh {

void QFReqInteractiveInviteFacebookRewardInfo::MakePacket(JSONObject& json) {
    json.AddField("fb_appscope_id", PlayerInfo::socialInfo.fb_appScopeID);
}

void QFReqInteractiveInviteFacebookRewardInfo::ReceivePacket(JSONRef json, QFNetResult&) {
    const auto reward = std::make_shared<FBRewardInfo>();
    reward->fbRewardCount = json["interactive_invite_fb_reward_state"]["reward_count"].Int32();
    reward->isFBRewardSent = json["is_fb_rewarded"].Bool();
    PlayerInfo::fbRewardInfo = reward;
    QFSocial::Instance().FBReward_Process({});
}

void QFReqInteractiveInviteFacebookRewardSend::MakePacket(JSONObject& json) {
    json.AddField("fb_appscope_id", PlayerInfo::socialInfo.fb_appScopeID);
    const auto& reward = PlayerInfo::fbRewardInfo;
    json.AddField("last_invite_fb_appscope_id", reward ? reward->lastest_invited_appscope_id : 0);
}

void QFReqInteractiveInviteFacebookRewardSend::ReceivePacket(JSONRef, QFNetResult&) {
    if (PlayerInfo::fbRewardInfo) PlayerInfo::fbRewardInfo->isFBRewardSent = true;
    QFSocial::Instance().FBReward_Process({});
}

}  // namespace gh
