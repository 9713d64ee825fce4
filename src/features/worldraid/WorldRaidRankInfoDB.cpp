#include "features/worldraid/WorldRaidRankInfoDB.h"

#include <algorithm>

#include "features/social/AmbrelUserDB.h"
#include "net/replies/Reading.h"

namespace gh {

const SocialInfo* WorldRaidRankData::GetSocialInfo() const {
    return groupPlatformUid == 0 ? nullptr : &AmbrelUserDB::Instance().GetUserInfo(groupPlatformUid);
}

void WorldRaidRankInfoDB::SetJsonToData(JSONRef list) {
    RankList.clear();
    for (const JSONRef json : CommonPacket::Elements(list))
        ReadJSON(json, *RankList.emplace_back(std::make_shared<WorldRaidRankData>()));
}

std::shared_ptr<WorldRaidRankData> WorldRaidRankInfoDB::Find(int64_t groupId) const {
    const auto group = std::ranges::find(RankList, groupId, &WorldRaidRankData::groupId);
    return group == RankList.end() ? nullptr : *group;
}

}  // namespace gh
