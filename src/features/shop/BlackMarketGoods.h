#pragma once

#include "data/schema/QFGoodsType.h"
#include "engine/text/JSONObject.h"

namespace gh {

struct MarketItem;

// The goods that the black market deals in.
namespace BlackMarketGoods {

void Read(JSONRef detail, MarketItem& item);        // As they are offered.
void Gain(QFGoodsType::Type type, JSONRef detail);  // Into the player's stores.

}  // namespace BlackMarketGoods

}  // namespace gh
