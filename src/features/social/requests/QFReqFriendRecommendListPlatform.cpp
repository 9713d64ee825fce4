#include "features/social/requests/QFReqFriendRecommendListPlatform.h"

#include <algorithm>
#include <utility>

#include "features/social/QFSocial.h"
#include "features/social/requests/PlayerBlocks.h"
#include "net/replies/Reading.h"
#include "player/PlayerInfo.h"

namespace gh {

void QFReqFriendRecommendListPlatform::MakePacket(JSONObject& json) {
    auto ids = JSONObject::Array();
    for (const auto& candidate : UserDB::Instance().m_friend_RecommendListByPlatform_Uid) {
        if (candidate->GetSocialInfo()) ids.Add(candidate->platform_uid);
    }
    json.AddField("frd_platform_uid_list", std::move(ids));
}

void QFReqFriendRecommendListPlatform::ReceivePacket(JSONRef json, QFNetResult&) {
    if (const JSONRef list = json["friend_recommend_list_platform"]; !list.IsNull()) {
        const auto candidates = std::exchange(UserDB::Instance().m_friend_RecommendListByPlatform_Uid, {});
        QFSocial::RecommendList().Clear();
        for (const JSONRef entry : CommonPacket::Elements(list)) {
            const auto isCandidate = [&](const auto& user) {
                return user->platform_uid == entry["platform_uid"].Int64();
            };
            if (std::ranges::none_of(candidates, isCandidate)) continue;
            const auto user = PlayerBlocks::Read(entry);
            if (user->username == PlayerInfo::username || !user->GetUnit()) continue;
            PlayerBlocks::AskForRank(*user);
            QFSocial::RecommendList().Add(user);
        }
    }
    QFSocial::Instance().networkCallback(true);
    UserDB::Instance().NotifyViewObserver(UserDB::SubDB::RecommendList);
}

}  // namespace gh
