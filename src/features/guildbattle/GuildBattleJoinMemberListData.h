#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "features/arena/RankerInfo.h"
#include "features/guildbattle/GuildBattleDefenceDeckInfoData.h"
#include "features/guildbattle/GuildBattleSimpleData.h"

namespace gh {

// A member of the player's guild who may defend a base.
struct GuildBattleJoinMemberData {
    int64_t platform_id = 0, user_id = 0;
    std::string nickname;
    int32_t level = 0;
    int32_t past_score = 0;  // In the arena's last league, as is the next.
    RankerInfo::ArenaGrade past_group = RankerInfo::ArenaGrade::None;
    int32_t raid_winner = 0;
    GuildBattleDefenceDeckInfoData deck_info;

    void Fields(auto&& f) {
        f("platform_uid", platform_id), f("user_id", user_id), f("nickname", nickname), f("level", level);
        f("past_score", past_score), f("past_group", past_group), f("raid_winner", raid_winner);
    }
};

// All of them, the strongest first.
class GuildBattleJoinMemberListData : public GuildBattleSimpleData {
public:
    std::vector<GuildBattleJoinMemberData> joinMemberDataList;

    void Init(SERVER_TYPE server = SERVER_TYPE::DEFAULT_SERVER) override;

protected:
    std::shared_ptr<QFNetResult> Ask(SERVER_TYPE server, bool isLocked) override;
    void SetJsonToData(JSONRef json) override;
    void SetUI() override;
};

}  // namespace gh
