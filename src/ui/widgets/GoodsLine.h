#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "ui/ScreenPart.h"

namespace gh {

class QFGoodsTypeInstance;

// Goods that are given, asked for or offered: their picture on the child "Icon", in the size of the sprite there, and
// of the children "Name", "Amount" and "Text" (both in one) those that the style has. The styles are `.goods` and
// `.gain`.
//
//     Reward1   .goods           Get<GoodsLine>("Reward1").Show(GOLD, 5000);
class GoodsLine : public ScreenComponent<> {
public:
    void Show(QFGoodsType::Type type, int64_t amount, int32_t rscId = 0);
    void Show(const QFGoodsTypeInstance& goods);

    void Fields(FieldList& field) override;

private:
    bool explains_ = false;  // A tap on the picture tells what it is.
};

}  // namespace gh
