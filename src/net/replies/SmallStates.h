#pragma once

#include "engine/text/JSONObject.h"

namespace gh::CommonPacket {

// The state and the closing time of one exploration area, into its static row.
void ParserSub__explore_item(JSONRef json);
// How often the limited actions have been used, into their static rows. A null element ends the list.
void ParserSub__vorad_limit(JSONRef list);
// Whether the player, or the visited player, accepts friendly matches.
void ParserSub__virtual_battle(JSONRef json);
// Replaces the enemies' pets by those of a whole reply.
void ParserSub_BattleEnemeyPet(JSONRef reply);
// The ids of the heroes that have been used in the rune dungeon. A null element ends the list.
void ParserSub_UsedUnitIDList(JSONRef ids);
// Replaces the arena's rule events.
void ParserSub__arena_rule_event(JSONRef list);

}  // namespace gh::CommonPacket
