/*
 * Sends the chosen place of the black market and, from the reply, updates the player's goods
 * before it hands the bought goods to BlackMarketGoods.
 */
#include "features/shop/requests/QFReqMarketBlackMarketBuy.h"

#include "features/events/requests/QFReqEventFloraGiftState.h"
#include "features/shop/BlackMarketGoods.h"
#include "features/shop/MarketItem.h"
#include "net/replies/GoodsState.h"

namespace gh {

void QFReqMarketBlackMarketBuy::MakePacket(JSONObject& json, const MarketItem& item) {
    json.AddField("goods_id", item.ID);
    json.AddField("select_index", item.Index);
    // Tells extra slots (1) from ordinary ones (0).
    json.AddField("slot_type", item.IsExtraSlot ? 1 : 0);
}

void QFReqMarketBlackMarketBuy::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    CommonPacket::ReadGoodsState(json);
    // The event's block is optional, so it is read only if present.
    if (const JSONRef event = json["req_event_flora_gift"]; !event.IsNull())
        QFReqEventFloraGiftState::ReqEventFloraGiftState(event, netResult);
    BlackMarketGoods::Gain(json["goods_type"].Enum<QFGoodsType::Type>(), json["goods_detail"]);
}

}  // namespace gh
