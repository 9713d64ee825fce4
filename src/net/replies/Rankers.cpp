/*
 * Fills a User from the blocks that describe a ranked player, one function for each block. They
 * write separate fields, so the caller may use them in any order or leave some out. A null block
 * leaves the User as it was, except for the pet, which is then removed.
 */
#include "net/replies/Rankers.h"

#include <memory>

#include "battle/hero/QFUnitInstance.h"
#include "core/UtilData.h"
#include "features/costumes/CostumeManager.h"
#include "features/pets/QFPetInstance.h"
#include "features/social/User.h"
#include "net/replies/Reading.h"

namespace gh::CommonPacket {

void ParserSub__ranker_user(JSONRef json, User& user) {
    if (json.IsNull()) return;
    user.server_id = json["server_id"].Int32();
    user.userid = json["user_id"].Int64();
}

void ParserSub__ranker_rank_info(JSONRef json, User& user) {
    if (json.IsNull()) return;
    RankerInfo& ranker = user.rankerInfo;
    ranker.rank = json["rank"].Int32();
    ranker.grade = json["group"].Enum<RankerInfo::ArenaGrade>();
    ranker.score = json["score"].Int32();
    // The current value is the fallback, so a reply without raid_winner does not reset it.
    ranker.raid_winner = json["raid_winner"].Int32Or(ranker.raid_winner);
}

void ParserSub__ranker_user_info(JSONRef json, User& user) {
    if (json.IsNull()) return;
    user.username = json["nickname"].Str();
    user.platform_uid = json["platform_uid"].Int64();
    // The reply carries total experience, from which the level is worked out here.
    user.user_level = Util::GetUserLevelByTotalExp(json["experience"].Int32());
}

void ParserSub__ranker_party_info(JSONRef list, User& user) {
    if (list.IsNull()) return;
    // Cleared after the null check: an absent list keeps the old party, an empty one empties it.
    // Null elements are skipped and leave no gap, so unit, null, unit gives two entries.
    user.rankerInfo.unitList.clear();
    for (const JSONRef json : Elements(list)) {
        const auto unit = std::make_shared<QFUnitInstance>();
        unit->SetRSC_ID(json["unit_rsc_id"].Int32());
        unit->quality_now = json["unit_quality"].Int32();
        unit->SetBless_Cnt(json["unit_bless"].Int32());
        unit->costume = CostumeManager::GetCostumeInstanceByRscId(json["costume_rsc_id"].Int32());
        user.rankerInfo.unitList.push_back(unit);
    }
}

void ParserSub_ranker_pet_party_info(JSONRef json, User& user) {
    auto& pet = user.rankerInfo.petInfo;
    // A filled block gets a new instance instead of overwriting the old one, which others may
    // still share.
    pet = json.Count() > 0 ? std::make_shared<QFPetInstance>() : nullptr;
    if (pet) pet->SetJsonData(json);
}

}  // namespace gh::CommonPacket
