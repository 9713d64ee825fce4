#include "app/Game.h"
#include "features/shop/BalckMarketInfoList.h"
#include "features/shop/PointMarketInfoList.h"
#include "net/QFNetwork.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

// What is sold out, until the goods are renewed. The client asks for the new ones when somebody looks.
void TellSold(JSONObject& told, const std::vector<std::shared_ptr<MarketItem>>& items, int64_t refreshTime) {
    if (refreshTime <= QFNetwork::EstimatedCurrentServerTime()) return;
    for (const auto& item : items) {
        if (item->BUY) AddThing(told, item->ID, item->RSC_ID);
    }
}

const ClientModel blackMarket("black market", [] {
    auto told = JSONObject::Object();
    const BalckMarketInfoList& goods = Game::balckMarketInfoList();
    TellSold(told, goods.itemList, goods.REFRESH_TIME);
    return told;
});

const ClientModel pointMarket("point market", [] {
    auto told = JSONObject::Object();
    PointMarketInfoList& goods = Game::pointMarketInfoList();
    for (const auto category : PointMarketInfoList::kCategories)
        TellSold(told, goods.ItemsOf(category), goods.REFRESH_TIME(category));
    return told;
});

}  // namespace
}  // namespace gh
