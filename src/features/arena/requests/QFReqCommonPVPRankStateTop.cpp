#include "features/arena/requests/QFReqCommonPVPRankStateTop.h"

#include "features/arena/CommonArenaServerManager.h"
#include "features/arena/RankData.h"
#include "features/social/UserDB.h"
#include "net/replies/Rankers.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

// Calls add with each ranked player, whose record get has found or made.
void ReadRankers(JSONRef list, RankData::Users& rankers, const auto& get) {
    if (list.IsNull()) return;
    rankers.clear();
    for (const JSONRef entry : CommonPacket::Elements(list)) {
        if (entry["server_id"].Int32() == 0) continue;
        const std::shared_ptr<User> user = get(entry["server_id"].Int32(), entry["user_id"].Int64());
        CommonPacket::ParserSub__ranker_user(entry, *user);
        CommonPacket::ParserSub__ranker_rank_info(entry, *user);
        CommonArenaServerManager::AddRequestUserInfoToLocalServer(*user);
        rankers.push_back(user);
    }
}

}  // namespace

void QFReqCommonPVPRankStateTop::MakePacket(JSONObject& json) {
    json.AddField("my_server_id", UserDB::MyServerId());
}

void QFReqCommonPVPRankStateTop::ReceivePacket(JSONRef json, QFNetResult&) {
    using enum RankData::SubDB;
    RankData& arena = RankData::Instance();
    UserDB& users = UserDB::Instance();
    arena.SetExist(RankTop);
    arena.SetExist(RankPrevTop);

    constexpr auto kListed = User::UserRequestType::PVP_Rank;
    if (const JSONRef top = json["pvp_rank_info_top"]; !top.IsNull()) {
        ReadRankers(top, arena.ArenaRankerList, [&](int32_t server, int64_t id) {
            const auto user = users.Get(server, id, /*create=*/true);
            user->AddRequestType(kListed);
            return user;
        });
        users.RemoveExcludeList(arena.ArenaRankerList, kListed);
    }
    ReadRankers(json["pvp_rank_info_top_prev"], arena.ArenaPrevRankerList,
                [](int32_t, int64_t) { return std::make_shared<User>(); });

    RankerInfo& mine = arena.arenaMyInfo->rankerInfo;
    if (const JSONRef me = json["pvp_rank_info_me"]; !me.IsNull()) {
        mine.rank = me["rank"].Int32();
        mine.grade = me["group"].Enum<RankerInfo::ArenaGrade>();
        mine.score = me["score"].Int32();
    }
    if (const JSONRef me = json["pvp_rank_info_me_prev"]; !me.IsNull()) {
        mine.prev_rank = me["rank"].Int32();
        mine.prev_grade = me["group"].Enum<RankerInfo::ArenaGrade>();
        mine.prev_score = me["score"].Int32();
    }
    for (const auto part : {RankInfo, RankTop, RankPrevTop}) arena.NotifyViewObserver(part);
}

}  // namespace gh
