#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "ui/ScreenPart.h"

namespace gh {

class QFGoodsTypeInstance;

// Goods that are given, asked for or offered: their picture, name and amount on the children "Icon", "Name" and
// "Amount", which the style `.goods` brings. The icon takes the size of a sprite there.
//
//     Reward1   .goods           Get<GoodsLine>("Reward1").Show(GOLD, 5000);
class GoodsLine : public ScreenComponent<> {
public:
    void Show(QFGoodsType::Type type, int64_t amount, int32_t rscId = 0);
    void Show(const QFGoodsTypeInstance& goods);
};

}  // namespace gh
