#include "net/replies/GoodsState.h"

#include "player/UserStat.h"

namespace gh::CommonPacket {

void ReadGoodsState(JSONRef reply) {
    UserStat& stat = UserStat::MyStat();
    stat.SetStatByJSON(reply["user_goods_state"]);
    stat.SetStateResourceByJson(reply["user_goods_resource_state"]);
}

void ReadGoodsIfTold(JSONRef reply) {
    UserStat& stat = UserStat::MyStat();
    if (const JSONRef goods = reply["user_goods_state"]) stat.SetStatByJSON(goods);
    stat.SetStateResourceByJson(reply["user_goods_resource_state"]);
}

}  // namespace gh::CommonPacket
