#pragma once

#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

struct MarketItem;

// An offer on a market's list: what it is and costs, or that it is sold. An extra slot tells how it is opened.
class MarketItemRow : public ScreenComponent<> {
public:
    void Show(const std::shared_ptr<MarketItem>& item);

private:
    void ShowPicture(const MarketItem& item) const;
    void ShowSlot() const;
};

}  // namespace gh
