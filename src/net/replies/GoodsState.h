#pragma once

#include "engine/text/JSONObject.h"

namespace gh::CommonPacket {

// Gives the player the two blocks that end most replies: "user_goods_state", then "user_goods_resource_state".
// One that is missing changes nothing: the next reply brings the totals.
void ReadGoodsState(JSONRef reply);

}  // namespace gh::CommonPacket
