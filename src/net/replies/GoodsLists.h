#pragma once

#include <vector>

#include "engine/text/JSONObject.h"

namespace gh {

class QFGoodsTypeInstance;

// What the player has just received. Things, fragments and souls go into the player's stores; currencies and points
// are only listed. Gear that somebody owns already ends the reading, without an error.
namespace CommonPacket {

// Appends one entry for each item. With isSummonMission its heroes also count for the summon missions.
void ParserSub__goods_itemlist(std::vector<QFGoodsTypeInstance>& goodsList, JSONRef block, bool isSummonMission);
// One entry for each kind, for a screen that tells the sums.
std::vector<QFGoodsTypeInstance> AddUpGoods(std::vector<QFGoodsTypeInstance> goods);
// Into one entry: the last kind decides its type, and amounts add up.
void ParserSub__Achievement_Reward_item(JSONRef block, QFGoodsTypeInstance& goods);

}  // namespace CommonPacket

}  // namespace gh
