#pragma once

#include <cstdint>
#include <string>

#include "data/schema/QFGoodsType.h"
#include "engine/words/Told.h"
#include "ui/ScreenPart.h"

namespace gh {

class QFGoodsTypeInstance;

// Goods that are given, asked for or offered: their picture on the child "Icon", in the size of the sprite there, and
// of the children "Name", "Amount" and "Text" (both in one) those that the style has. The styles are `.goods` and
// `.gain`.
//
//     Reward1   .goods           Get<GoodsLine>("Reward1").Show(GOLD, 5000);
class GoodsLine : public ScreenComponent<>, public Told {
public:
    void Show(QFGoodsType::Type type, int64_t amount, int32_t rscId = 0);
    void Show(const QFGoodsTypeInstance& goods);

    std::string InWords() const override;  // "Crystal x50", also where only the picture says so.
    void Fields(FieldList& field) override;

private:
    std::string words_;
    bool explains_ = false;  // A tap on the picture tells what it is.
};

}  // namespace gh
