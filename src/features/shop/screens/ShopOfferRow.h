#pragma once

#include "ui/ScreenPart.h"

namespace gh {

struct Shop;

// An offer on a list of the shop: what it brings, at what price, and how often.
class ShopOfferRow : public ScreenComponent<> {
public:
    void Show(const Shop* offer);
    void UpdateTimer();  // Every second, while it is in view.

private:
    void ShowTexts() const;
    void ShowBonus() const;
    void ShowBlessing() const;
    void ShowPrice(const Shop* deal);

    const Shop* goods = nullptr;
    const Shop* shownDeal_ = nullptr;
};

}  // namespace gh
