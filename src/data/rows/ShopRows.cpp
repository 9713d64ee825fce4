/*
 * Answers questions about shop offers, currency formats and purchase limits. An offer's first item
 * is its main goods, and the items behind it may be bonuses.
 */
#include "data/schema/ShopRows.h"

#include <algorithm>

#include "data/rows/FirstRow.h"

namespace gh {

QFGoodsType::Type Shop::Type() const {
    return itemList.empty() ? QFGoodsType::Type::NONE : static_cast<QFGoodsType::Type>(itemList.front().product_type);
}

int32_t Shop::QTY() const {
    return itemList.empty() ? 0 : itemList.front().product_amount;
}

int32_t Shop::QTY_BONUS() const {
    // A negative product_count is raised to 0 first, as the cast would turn it into a huge number.
    const size_t count = std::min(itemList.size(), static_cast<size_t>(std::max(product_count, 0)));
    int32_t bonus = 0;
    // Item 0 is the goods themselves. With product_count 3 and amounts 100, 10, 5 and 7, all of
    // one type and the last three bonuses, the result is 15.
    for (size_t i = 1; i < count; ++i) {
        const ShopItem& item = itemList[i];
        if (item.Bonus() == ShopItem::BonusType::BonusGoods && item.product_type == itemList.front().product_type) {
            bonus += item.product_amount;
        }
    }
    return bonus;
}

std::string CurrencyCodeProtocol::GetFormatedStringByCode(std::string_view code) const {
    if (code.empty()) return {};
    const CurrencyCode* currency = FirstRow(list, [&](const CurrencyCode& row) { return row.code == code; });
    // An unknown code "XYZ" gives "XYZ {0}"; a known one without a format gives an empty string.
    return currency ? currency->format_str.value_or("") : std::string(code) + " {0}";
}

VoradSummonLimit* VoradSummonLimitProtocol::GetLimitInfo(VoradSummonLimit::ACTION_TYPE type, int32_t rsc_id) {
    using enum VoradSummonLimit::ACTION_TYPE;
    // These actions share one limit, so their rsc_id is ignored.
    const bool forAllGoods = type == BLACKMARKET_REFRESH || type == EQUIPMENT_POWERUP || type == RUNE_POWERUP;
    if (!forAllGoods && rsc_id <= 0) return nullptr;
    return FirstRow(list, [&](const VoradSummonLimit& row) {
        return row.action_id == static_cast<int32_t>(type) && (forAllGoods || row.rsc_id == rsc_id);
    });
}

}  // namespace gh
