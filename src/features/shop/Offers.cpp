#include "features/shop/Offers.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/ShopRows.h"

namespace gh {

const Shop* FindOffer(int32_t id) {
    const auto& rows = Game::RSC().shop->list;
    const auto row = std::ranges::find(rows, id, &Shop::id);
    return row == rows.end() ? nullptr : &*row;
}

Offers::Group Offers::GroupOf(const Shop& offer) {
    return static_cast<Group>(offer.group);
}

bool Offers::IsBooster(QFGoodsType::Type type) {
    using enum QFGoodsType::Type;
    return type == BOOSTER_EXPERIENCE || type == BOOSTER_GOLD || type == BOOSTER_EFARMING || type == BOOSTER_JFARMING;
}

}  // namespace gh
