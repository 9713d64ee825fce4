#pragma once

#include "engine/text/JSONObject.h"

namespace gh {

class Party;

namespace CommonPacket {

// The parties of the player, or of the visited friend. A party's position in the list selects it, not its id.
void ParserSub__party_array(JSONRef list, bool isFriend);
// The hero id of each slot. A null keeps its slot; members beyond the party's slots are left out.
void ParserSub__member_list(JSONRef list, Party& party);
void ParsetSub__Pet(JSONRef json, Party& party);

}  // namespace CommonPacket

}  // namespace gh
