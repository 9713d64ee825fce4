/*
 * Sends an offer's group and id to the point market and brings the player's goods up to date from
 * the reply.
 */
#include "features/shop/requests/QFReqMarketPointMarketBuy.h"

#include <vector>

#include "features/shop/MarketItem.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/GoodsState.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

void QFReqMarketPointMarketBuy::MakePacket(JSONObject& json, const MarketItem& item) {
    // The server gets the offer's group as buy_type, next to its id.
    json.AddField("buy_type", item.GROUP);
    json.AddField("select_id", item.ID);
}

void QFReqMarketPointMarketBuy::ReceivePacket(JSONRef json, QFNetResult&) {
    std::vector<QFGoodsTypeInstance> gains;
    CommonPacket::ParserSub__goods_itemlist(gains, json["goods_bought"], /*isSummonMission=*/false);
    CommonPacket::ReadGoodsState(json);
}

}  // namespace gh
