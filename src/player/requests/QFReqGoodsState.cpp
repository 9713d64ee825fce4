#include "player/requests/QFReqGoodsState.h"

#include "app/Game.h"
#include "app/startup/NetInitHelper.h"
#include "net/RequestKind.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {

void QFReqGoodsState::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    UserStat::MyStat().UpdateFarmingPUI();
    Game::netInitHelper().AddComputeField(RequestName<QFReqGoodsState>());
}

}  // namespace gh
