/*
 * Hands two blocks of a reply, the goods and the resource state, to the player's shared UserStat.
 */
#include "net/replies/PlayerGoods.h"

#include "player/UserStat.h"

namespace gh::CommonPacket {

void ReadPlayerGoods(JSONRef reply) {
    UserStat& stat = UserStat::MyStat();
    stat.SetStatByJSON(reply["user_goods_state"]);
    stat.SetStateResourceByJson(reply["user_goods_resource_state"]);
}

}  // namespace gh::CommonPacket
