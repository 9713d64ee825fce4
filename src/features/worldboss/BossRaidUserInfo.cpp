/*
 * Copies a record's standing into the player; the rank goes where Rank() reads it, in rankerInfo.
 */
#include "features/worldboss/BossRaidUserInfo.h"

#include "engine/text/JSONObject.h"

namespace gh {

void BossRaidUserInfo::SetStanding(JSONRef json) {
    rankerInfo.rank = json["rank"].Int32();
    rate = json["rate"].Int32();
    score = json["score"].Int32();
    group = json["group"].Int32();
}

}  // namespace gh
