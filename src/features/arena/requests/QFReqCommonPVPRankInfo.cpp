#include "features/arena/requests/QFReqCommonPVPRankInfo.h"

#include "features/arena/RankData.h"
#include "features/guild/GuildDataManager.h"
#include "features/social/UserDB.h"
#include "net/replies/Rankers.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {

void QFReqCommonPVPRankInfo::MakePacket(JSONObject& json, const std::vector<std::pair<int32_t, int64_t>>& players) {
    auto list = JSONObject::Array();
    for (const auto& [server, user] : players) list.Add(JSONObject::Object({{"server_id", server}, {"user_id", user}}));
    json.AddField("request_list", list);
    json.AddField("my_server_id", UserDB::MyServerId());
}

void QFReqCommonPVPRankInfo::ReceivePacket(JSONRef json, QFNetResult&) {
    RankData& arena = RankData::Instance();
    const int32_t home = UserDB::MyServerId();
    for (const JSONRef entry : CommonPacket::Elements(json["pvp_rank_info"])) {
        const int32_t server = entry["server_id"].Int32();
        const int64_t user = entry["user_id"].Int64();
        RankerInfo& mine = arena.arenaMyInfo->rankerInfo;
        if (server == home && user == UserStat::MyStat().Userid)
            mine.raid_winner = entry["raid_winner"].Int32Or(mine.raid_winner);
        for (const auto& record : arena.GetRankerInfo(server, user, RankData::kDefenceLog))
            CommonPacket::ParserSub__ranker_rank_info(entry, *record);
        if (server != home) continue;
        for (const auto& member : GuildDataManager::GetGuildMemberFromAll(server, user))
            CommonPacket::ParserSub__ranker_rank_info(entry, *member);
    }
    arena.SetExist(RankData::SubDB::RankInfo);
    arena.NotifyViewObserver(RankData::SubDB::RankInfo);
}

}  // namespace gh
