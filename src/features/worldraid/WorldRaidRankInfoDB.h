#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/text/JSONRecord.h"
#include "features/worldraid/WorldRaidGroupInfoDB.h"

namespace gh {

struct SocialInfo;

// A group in the ranking of all servers.
struct WorldRaidRankData {
    int64_t groupId = 0;
    int32_t rank = 0, groupScore = 0;
    std::string groupName;               // Its best member's.
    int64_t groupPlatformUid = 0;        // The same one's, whose photo stands for the group.
    WorldRaidGroupMembers groupMembers;  // Empty until somebody asks for them.

    const SocialInfo* GetSocialInfo() const;  // Or none.
    bool IsSameAs(const WorldRaidRankData& other) const { return groupId == other.groupId; }

    void Fields(auto&& f) {
        f("group_id", groupId), f("rank", rank), f("score", groupScore), f("boss_nickname", groupName);
        f("boss_platform_id", groupPlatformUid);
    }
};

// The best groups, in the server's order.
struct WorldRaidRankInfoDB {
    std::vector<std::shared_ptr<WorldRaidRankData>> RankList;

    void SetJsonToData(JSONRef list);
    std::shared_ptr<WorldRaidRankData> Find(int64_t groupId) const;  // Or none.
};

}  // namespace gh
