#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "data/schema/QFGoodsType.h"
#include "features/summons/SummonLimit.h"
#include "ui/PopupState.h"

namespace gh {

// What the player is asked to confirm.
struct Purchase {
    std::string title, text, buyLabel;
    QFGoodsType::Type currency = QFGoodsType::Type::NONE;
    int32_t price = 0;
    int32_t currencyRscId = 0;
    std::string priceText;  // In place of a price in goods: one in money, or that it is free.
    SummonLimit::Action limit{};
    int32_t limitedId = 0;      // 0 for what has no limit.
    std::function<void()> buy;  // Sends the request.
};

// Base of the questions before a purchase. Their templates use that of the shop's.
class PurchasePopup : public PopupWith<Purchase> {
public:
    void SetUIText() override;
    void Start() override;
};

}  // namespace gh
