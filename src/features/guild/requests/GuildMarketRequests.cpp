/*
 * Fetches the offers of the guild's shop and buys one; the lists go to GuildDataManager, and a
 * purchase updates the player's goods from the reply.
 */
#include "features/guild/requests/GuildMarketRequests.h"

#include <vector>

#include "features/guild/GuildDataManager.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/GoodsState.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

void QFReqMarketGuildMarketList::ReceivePacket(JSONRef json, QFNetResult&) {
    GuildDataManager::guildMarketInfoList().SetMarketInfo(json);
}

void QFReqMarketGuildMarketBuy::MakePacket(JSONObject& json, const GuildMarketItem& item) {
    // The field names differ from the item's: its period_type goes out as buy_type, its goods_id
    // as select_id.
    json.AddField("buy_type", item.period_type);
    json.AddField("select_id", item.goods_id);
}

void QFReqMarketGuildMarketBuy::ReceivePacket(JSONRef json, QFNetResult&) {
    std::vector<QFGoodsTypeInstance> gains;
    CommonPacket::ParserSub__goods_itemlist(gains, json["goods_bought"], /*isSummonMission=*/false);
    CommonPacket::ReadGoodsState(json);
}

}  // namespace gh
