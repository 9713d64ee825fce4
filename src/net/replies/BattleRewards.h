#pragma once

#include "engine/text/JSONObject.h"

namespace gh {

class BattleResult;

// What the end of a battle brings. Things go into the player's stores and every reward into the result. Currencies and
// points are only noted there, since the reply's goods state carries their new totals.
namespace CommonPacket {

// The experience, gold and crystals of the block, and then its lists.
void ParserSub__battle_result_reward(JSONRef block, BattleResult& result);
// Only the lists. A block that is not a booster's also shows the result's gold, crystals and energy as boxes.
void ParserSub__battle_result_reward_item(JSONRef block, BattleResult& result, bool byBooster);
// The total experience by hero id, for the heroes of the running battle.
void ParserSub__battle_unit_experience(JSONRef json, BattleResult& result);

}  // namespace CommonPacket

}  // namespace gh
