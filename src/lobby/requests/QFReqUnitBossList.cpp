#include "lobby/requests/QFReqUnitBossList.h"

#include "lobby/VillageUnitManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {

void QFReqUnitBossList::ReqUnitBossList(JSONRef json, QFNetResult&) {
    PlayerInfo::villageUnit.SetJsonToData(json, UserStat::MyStat().Userid);
}

}  // namespace gh
