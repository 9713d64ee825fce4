#pragma once

#include <span>

#include "ui/ScreenPart.h"

namespace gh {

class QFGoodsTypeInstance;

// Goods that have just been gained, in front of a shine: their picture, and below it their name and amount. The style
// `.gained-goods` brings its parts.
//
//     Reward   .gained-goods             Get<GainedGoods>("Reward").Show(goods);
class GainedGoods : public ScreenComponent<> {
public:
    void Show(const QFGoodsTypeInstance& goods);
    // On the children "0", "1" ... of a row, of which the spare ones are hidden.
    static void ShowAll(const GameObject& row, std::span<const QFGoodsTypeInstance> goods);
};

}  // namespace gh
