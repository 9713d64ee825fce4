#include "ui/widgets/GoodsLine.h"

#include "player/QFGoodsTypeInstance.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

const TemplateComponent<GoodsLine> registered("GoodsLine");

}  // namespace

void GoodsLine::Show(QFGoodsType::Type type, int64_t amount, int32_t rscId) {
    using Goods = QFGoodsTypeInstance;
    SetText("Name", Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::NAME, 0, type, rscId));
    SetText("Amount",
            Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, static_cast<double>(amount)));
    GoodsPicture::On(Get("Icon")).ShowPlain(type, rscId);
}

void GoodsLine::Show(const QFGoodsTypeInstance& goods) {
    Show(goods.GoodsType, goods.GoodsQty, goods.GoodsRSCID);
}

}  // namespace gh
