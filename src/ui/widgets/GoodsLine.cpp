#include "ui/widgets/GoodsLine.h"

#include <utility>

#include "features/items/ItemIcon.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupPlacement.h"

namespace gh {
namespace {

const TemplateComponent<GoodsLine> registered("GoodsLine");

constexpr float kIconSize = 60;

}  // namespace

void GoodsLine::Show(QFGoodsType::Type type, int64_t amount, int32_t rscId) {
    using Goods = QFGoodsTypeInstance;
    Clear();
    SetText("Name", Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::NAME, 0, type, rscId));
    SetText("Amount",
            Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, static_cast<double>(amount)));

    GameObject& holder = Get("Icon");
    icon_ = Goods::CreateGoodsIconSprite(type, Goods::ITEM_UISIZE_TYPE_SMALL, rscId, kIconSize, kIconSize);
    if (!icon_) return;
    icon_->SetParentKeepLocal(&holder);
    icon_->localPosition = {0, 0, -1};
    PopupPlacement::JoinPopupLayers(*icon_);
}

void GoodsLine::Show(const QFGoodsTypeInstance& goods) {
    Show(goods.GoodsType, goods.GoodsQty, goods.GoodsRSCID);
}

void GoodsLine::Clear() {
    GameObject* icon = std::exchange(icon_, nullptr);
    if (!icon) return;
    if (auto* pooled = icon->GetComponent<ElementIcon>()) pooled->ReleaseObject();
    icon->Destroy();
}

}  // namespace gh
