#include "player/requests/QFReqGoodsState.h"

#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {

void QFReqGoodsState::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    UserStat::MyStat().UpdateFarmingPUI();
}

}  // namespace gh
