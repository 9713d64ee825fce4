#include "features/arena/requests/QFReqOpenPVPUserInfo.h"

#include <utility>

#include "engine/text/Parse.h"
#include "features/arena/RankData.h"
#include "features/social/PlayerPhoto.h"
#include "features/social/UserDB.h"
#include "net/replies/Rankers.h"

namespace gh {
namespace {

// A logged attack keeps the party of its day.
RankData::Users RecordsOf(int32_t server, int64_t user, bool hasParty) {
    constexpr int32_t kEveryCopy = RankData::kDefenceLog | RankData::kPrevRankers;
    return RankData::Instance().GetRankerInfo(server, user, hasParty ? RankData::kUserRecord : kEveryCopy);
}

}  // namespace

void QFReqOpenPVPUserInfo::MakePacket(JSONObject& json, const std::vector<int64_t>& userIds, bool withParties) {
    json.AddField("user_id_list", ToJSON(userIds));
    JSONObject& blocks = json.AddField("request_list", JSONObject::Array());
    blocks.Add("user_info");
    if (withParties) {
        blocks.Add("party_info");
        blocks.Add("party_pet_info");
    }
    json.AddField("my_server_id", UserDB::MyServerId());
}

void QFReqOpenPVPUserInfo::ReceivePacket(JSONRef json, QFNetResult&) {
    const int32_t server = json["server_id"].Int32();
    std::vector<int64_t> updated, platformIds;
    for (const auto [id, entry] : json["pvp_user_info"].Members()) {
        if (!entry->IsObject()) continue;
        const JSONRef info = entry["user_info"], party = entry["party_info"], pet = entry["party_pet_info"];
        const bool hasParty = party.Count() > 0, hasPet = pet.Count() > 0;
        const auto records = RecordsOf(server, ParseNumber<int64_t>(id), hasParty);
        if (records.empty()) continue;
        updated.push_back(records.front()->userid);
        for (const auto& record : records) {
            CommonPacket::ParserSub__ranker_user_info(info, *record);
            if (hasParty) CommonPacket::ParserSub__ranker_party_info(party, *record);
            if (hasPet) CommonPacket::ParserSub_ranker_pet_party_info(pet, *record);
            platformIds.push_back(record->platform_uid);
        }
    }
    PlayerPhoto::AskFor(std::move(platformIds));

    RankData& arena = RankData::Instance();
    arena.SetExist(RankData::SubDB::UserInfo);
    arena.NotifyViewObserver(RankData::SubDB::UserInfo, {server, updated});
}

}  // namespace gh
