#include "features/shop/MarketItem.h"

#include <algorithm>

#include "features/equipment/QFEquipmentInstance.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

std::string MarketItem::Name() const {
    using Goods = QFGoodsTypeInstance;
    using enum Goods::AMOUNT_DISPLAY_TYPE;
    if (const auto* piece = dynamic_cast<const QFEquipmentInstance*>(thing.get())) return piece->GetName();
    return Goods::GetGoodsAmountDisplay(COUNT > 1 ? NAME_MUL_AMOUNT : NAME, COUNT, TYPE, RSC_ID);
}

bool MarketInfoList::IsSoldOut() const {
    return !itemList.empty() && std::ranges::all_of(itemList, [](const auto& item) { return item->BUY; });
}

}  // namespace gh
