#pragma once

#include <cstdint>

#include "engine/text/JSONObject.h"

namespace gh::CommonPacket {

// Puts one element of a package state list last into the player's packages, in place of one with its id. Answers the
// id.
int32_t ParserSub__shop_package_info_state_array(JSONRef json);

}  // namespace gh::CommonPacket
