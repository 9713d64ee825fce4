#include "features/shop/BalckMarketInfoList.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

const AtLogout registered([] { Game::balckMarketInfoList() = {}; });

}  // namespace

void BalckMarketInfoList::AddItem(const std::shared_ptr<MarketItem>& item) {
    const auto isOfItsKind = [&](const auto& other) { return other->IsExtraSlot == item->IsExtraSlot; };
    item->Index = static_cast<int32_t>(std::ranges::count_if(itemList, isOfItsKind));
    itemList.push_back(item);
}

bool BalckMarketInfoList::NEW() const {
    return REFRESH_TIME <= QFNetwork::EstimatedCurrentServerTime();
}

}  // namespace gh
