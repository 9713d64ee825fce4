/*
 * Updates the player's shared UserStat from a reply, setting the stat values before the resources.
 */
#include "net/replies/GoodsState.h"

#include "player/UserStat.h"

namespace gh::CommonPacket {

void ReadGoodsState(JSONRef reply) {
    UserStat& stat = UserStat::MyStat();
    stat.SetStatByJSON(reply["user_goods_state"]);
    stat.SetStateResourceByJson(reply["user_goods_resource_state"]);
}

}  // namespace gh::CommonPacket
