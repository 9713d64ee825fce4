#include "ui/widgets/GoodsLine.h"

#include <utility>

#include "engine/controls/Sprite.h"
#include "features/items/ItemIcon.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupPlacement.h"

namespace gh {
namespace {

const TemplateComponent<GoodsLine> registered("GoodsLine");

constexpr float kShareOfSlot = 0.8f;

}  // namespace

void GoodsLine::Show(QFGoodsType::Type type, int64_t amount, int32_t rscId) {
    using Goods = QFGoodsTypeInstance;
    Clear();
    SetText("Name", Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::NAME, 0, type, rscId));
    SetText("Amount",
            Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, static_cast<double>(amount)));

    const auto& slot = Get<Sprite>("Icon");
    const float size = slot.height * kShareOfSlot;
    icon_ = Goods::CreateGoodsIconSprite(type, Goods::ITEM_UISIZE_TYPE_SMALL, rscId, size, size);
    if (!icon_) return;
    if (auto* item = icon_->GetComponent<ItemIcon>()) item->MarkSummonScrollQuality(false);  // Too small to read.
    icon_->SetParentKeepLocal(&slot.Object());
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
