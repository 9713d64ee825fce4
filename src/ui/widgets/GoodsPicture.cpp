/*
 * Keeps one icon under its object and replaces it only when other goods or another size are asked
 * for. Show settles the size, and Draw compares, clears and creates. Clear ends the icon's life,
 * also when the holder is released or destroyed.
 */
#include "ui/widgets/GoodsPicture.h"

#include <utility>

#include "engine/controls/Sprite.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/ItemIcon.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/icons/ElementIcon.h"

namespace gh {
namespace {

constexpr float kShareOfSlot = 0.8f;
constexpr float kLeastForMarks = 85;  // On a smaller picture nobody can read the marks of a ticket or a hero.

}  // namespace

GoodsPicture& GoodsPicture::On(GameObject& holder) {
    return holder.GetOrAddComponent<GoodsPicture>();
}

GameObject* GoodsPicture::Show(QFGoodsType::Type type, int32_t rscId, float size) {
    // A slot 110 high gives an icon of 88, which keeps its marks; one 100 high gives 80, which is
    // under 85 and loses them.
    return Draw({type, rscId, size > 0 ? size : Object().Get<Sprite>("").height * kShareOfSlot});
}

GameObject* GoodsPicture::Draw(const Goods& goods) {
    // The size counts too, so a slot that has changed its height gets a new icon. Without an icon,
    // after Clear or for goods that have no picture, equal goods are tried again.
    if (icon_ && shown_ == goods) return icon_;
    Clear();
    shown_ = goods;
    icon_ = QFGoodsTypeInstance::CreateGoodsIconSprite(goods.type, QFGoodsTypeInstance::ITEM_UISIZE_TYPE_SMALL,
                                                       goods.rscId, goods.size, goods.size);
    if (!icon_) return nullptr;
    icon_->SetParentKeepLocal(&Object());
    // One unit off the slot's plane, so that icon and slot do not share a depth.
    icon_->localPosition = {0, 0, -1};
    if (goods.size >= kLeastForMarks) return icon_;

    if (auto* item = icon_->GetComponent<ItemIcon>()) {
        item->MarkSummonScrollQuality(false);
        item->MarkSummonScrollLv(false);
    }
    if (auto* hero = icon_->GetComponent<UnitIcon>()) {
        hero->MarkUnitLv(false);
        hero->UnSetMark(UnitIcon::MarkType::Mark_Quality);
    }
    return icon_;
}

void GoodsPicture::Clear() {
    // Emptied before the icon is released, so a second Clear, as when OnDestroy follows
    // ReleaseObject, finds nothing to do.
    GameObject* icon = std::exchange(icon_, nullptr);
    if (!icon) return;
    if (auto* pooled = icon->GetComponent<ElementIcon>()) pooled->ReleaseObject();
    icon->Destroy();
}

}  // namespace gh
