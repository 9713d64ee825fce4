#pragma once

#include "engine/text/JSONObject.h"

namespace gh::CommonPacket {

// The player's currencies and resources, which stand in every reply that has cost or brought some.
void ReadPlayerGoods(JSONRef reply);

}  // namespace gh::CommonPacket
