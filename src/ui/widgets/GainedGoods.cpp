/*
 * Shows one gain: GoodsPicture draws the icon for the type and id, ShowThing fills that icon with
 * the particular hero or item, and then come the text and the shine.
 */
#include "ui/widgets/GainedGoods.h"

#include "battle/hero/QFUnitInstance.h"
#include "core/UtilEffect.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/ItemIcon.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

const TemplateComponent<GainedGoods> registered("GainedGoods");

// The very hero or piece, with its own stars and levels.
void ShowThing(GameObject& picture, const std::shared_ptr<QFElementSO>& thing) {
    auto* icon = picture.GetComponent<ElementIcon>();
    if (!icon || !thing) return;
    // Noted before the icon is filled and set again afterwards, so that the picture ends in the
    // size that GoodsPicture chose.
    const Vector2 size = icon->iconSize;
    if (auto* hero = picture.GetComponent<UnitIcon>()) hero->SetUnit(std::dynamic_pointer_cast<QFUnitInstance>(thing));
    if (auto* item = picture.GetComponent<ItemIcon>()) item->SetItem(thing);
    icon->SetSize(size.x, size.y);
}

}  // namespace

void GainedGoods::Show(const QFGoodsTypeInstance& goods) {
    // Null for goods without a picture; their text and shine still appear. GoodsPicture may hand
    // back the icon it already had, so the thing is set at each call and not just on a new icon.
    if (GameObject* picture = GoodsPicture::On(Get("Icon")).Show(goods.GoodsType, goods.GoodsRSCID))
        ShowThing(*picture, goods.GoodsElement);
    SetText("Text_Product", QFGoodsTypeInstance::GetCountedName(goods.GoodsType, goods.GoodsQty, goods.GoodsRSCID));
    SetActive("Shine", true);
    Util::PlayChildrenParticle(Get("Shine"));
}

}  // namespace gh
