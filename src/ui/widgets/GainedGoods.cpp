#include "ui/widgets/GainedGoods.h"

#include "core/UtilEffect.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

const TemplateComponent<GainedGoods> registered("GainedGoods");

}  // namespace

void GainedGoods::Show(const QFGoodsTypeInstance& goods) {
    using Goods = QFGoodsTypeInstance;
    GoodsPicture::On(Get("Icon")).Show(goods.GoodsType, goods.GoodsRSCID);
    SetText("Text_Product", Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::NAME_MUL_AMOUNT, goods.GoodsQty,
                                                         goods.GoodsType, goods.GoodsRSCID));
    Util::PlayChildrenParticle(Get("Shine"));
}

void GainedGoods::ShowAll(const GameObject& row, std::span<const QFGoodsTypeInstance> goods) {
    for (size_t index = 0; GameObject* place = row.FindOptional(std::to_string(index)); ++index) {
        place->SetActive(index < goods.size());
        if (index < goods.size()) place->Get<GainedGoods>("").Show(goods[index]);
    }
}

}  // namespace gh
