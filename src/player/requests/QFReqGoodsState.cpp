#include "player/requests/QFReqGoodsState.h"

#include "player/UserStat.h"

namespace gh {

void QFReqGoodsState::ReceivePacket(JSONRef json, QFNetResult&) {
    UserStat& stat = UserStat::MyStat();
    stat.SetStatByJSON(json["user_goods_state"]);
    stat.SetStateResourceByJson(json["user_goods_resource_state"]);
    stat.UpdateFarmingPUI();
}

}  // namespace gh
