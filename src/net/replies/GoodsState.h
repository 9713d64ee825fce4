#pragma once

#include "engine/text/JSONObject.h"

namespace gh::CommonPacket {

// Gives the player the two blocks that end most replies: "user_goods_state", then "user_goods_resource_state".
void ReadGoodsState(JSONRef reply);
void ReadGoodsIfTold(JSONRef reply);  // Some replies tell one of them, or none.

}  // namespace gh::CommonPacket
