#pragma once

#include "ui/ScreenPart.h"

namespace gh {

class QFGoodsTypeInstance;

// Goods that have just been gained, in front of a shine: their picture, and below it their name and amount. The style
// `.gained-goods` brings its parts.
//
//     Reward   .gained-goods             Get<GainedGoods>("Reward").Show(goods);
//     Rewards  .gained-list              Records<GainedGoods>("Rewards").Show(allGoods);
class GainedGoods : public ScreenComponent<> {
public:
    void Show(const QFGoodsTypeInstance& goods);
};

}  // namespace gh
