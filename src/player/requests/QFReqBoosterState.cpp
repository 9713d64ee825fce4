/*
 * Copies the ratio and finish time of each bought booster in the reply into UserStat; a null block
 * changes nothing.
 */
#include "player/requests/QFReqBoosterState.h"

#include "core/UtilTime.h"
#include "player/UserStat.h"

namespace gh {

void QFReqBoosterState::ReqBoosterState(JSONRef json, QFNetResult&) {
    const JSONRef boosters = json["booster_state"];
    if (boosters.IsNull()) return;
    UserStat& stat = UserStat::MyStat();
    for (const JSONRef booster : boosters) {
        const QFGoodsType::Type type{booster["booster_type"].Int32()};
        // Otherwise the setters would add an entry for goods that have no booster.
        if (!UserStat::IsBooster(type)) continue;
        stat.SetBoosterRatio(type, booster["booster_size"].Int32());
        stat.SetBoosterFinishTime(type, Util::StringToTimeStamp(booster["booster_finish_time"].Str()));
    }
}

}  // namespace gh
