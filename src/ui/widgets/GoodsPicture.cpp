#include "ui/widgets/GoodsPicture.h"

#include <utility>

#include "engine/controls/Sprite.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/ItemIcon.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupPlacement.h"
#include "ui/icons/ElementIcon.h"

namespace gh {
namespace {

constexpr float kShareOfSlot = 0.8f;

}  // namespace

GoodsPicture& GoodsPicture::On(GameObject& holder) {
    return holder.GetOrAddComponent<GoodsPicture>();
}

GameObject* GoodsPicture::Show(QFGoodsType::Type type, int32_t rscId, float size) {
    Clear();
    if (size <= 0) size = Object().Get<Sprite>("").height * kShareOfSlot;
    icon_ = QFGoodsTypeInstance::CreateGoodsIconSprite(type, QFGoodsTypeInstance::ITEM_UISIZE_TYPE_SMALL, rscId, size,
                                                       size);
    if (!icon_) return nullptr;
    icon_->SetParentKeepLocal(&Object());
    icon_->localPosition = {0, 0, -1};
    PopupPlacement::JoinPopupLayers(*icon_);
    return icon_;
}

void GoodsPicture::ShowPlain(QFGoodsType::Type type, int32_t rscId) {
    const GameObject* icon = Show(type, rscId);
    if (auto* item = icon ? icon->GetComponent<ItemIcon>() : nullptr) {
        item->MarkSummonScrollQuality(false);
        item->MarkSummonScrollLv(false);
    }
    if (auto* hero = icon ? icon->GetComponent<UnitIcon>() : nullptr) {
        hero->MarkUnitLv(false);
        hero->UnSetMark(UnitIcon::MarkType::Mark_Quality);
    }
}

void GoodsPicture::Clear() {
    GameObject* icon = std::exchange(icon_, nullptr);
    if (!icon) return;
    if (auto* pooled = icon->GetComponent<ElementIcon>()) pooled->ReleaseObject();
    icon->Destroy();
}

}  // namespace gh
