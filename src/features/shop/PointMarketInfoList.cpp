#include "features/shop/PointMarketInfoList.h"

#include <algorithm>
#include <iterator>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

const AtLogout registered([] { Game::pointMarketInfoList() = {}; });

}  // namespace

std::vector<std::shared_ptr<MarketItem>> PointMarketInfoList::ItemsOf(Category category) const {
    std::vector<std::shared_ptr<MarketItem>> items;
    std::ranges::copy_if(itemList, std::back_inserter(items),
                         [category](const auto& item) { return item->GROUP == category; });
    return items;
}

bool PointMarketInfoList::NEW() const {
    return std::ranges::min(refreshTimes) <= QFNetwork::EstimatedCurrentServerTime();
}

}  // namespace gh
