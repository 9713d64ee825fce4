#include "features/items/screens/FragmentUIItem.h"

#include <memory>
#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/StoreHouseItem.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const TemplateComponent<FragmentUIItem> registered("FragmentUIItem");

}  // namespace

void FragmentUIItem::SetItemInfo(const StoreHouseItem* item) {
    UnsetItemInfo();
    const UnitFragment* fragment = item ? item->UNIT_FRAGMENT_RSC : nullptr;
    if (!fragment) return;
    Init();
    const int32_t owned = UserStat::MyStat().GetFragment(QFGoodsType::Type::UNIT_FRAGMENT, item->RSC_ID);
    SetText("Text", Format("{0} / {1}", owned, fragment->quantity));

    m_ItemSpriteObject = CreateSpriteForUI(item->TYPE, fragment->img_id);
    if (!m_ItemSpriteObject) return;
    m_ItemSpriteObject->Object().SetParentKeepLocal(&Get("Icon"));
    m_ItemSpriteObject->Object().localPosition = {0, 0, -1};
}

UnitIcon* FragmentUIItem::CreateSpriteForUI(QFGoodsType::Type type, int32_t heroRscId) {
    if (type != QFGoodsType::Type::UNIT_FRAGMENT || heroRscId == 0) return nullptr;
    const auto hero = std::make_shared<QFUnitInstance>();
    hero->SetRSC_ID(heroRscId);
    if (!hero->RSC()) return nullptr;
    hero->lv = 1;
    hero->quality_now = hero->quality_init();

    UnitIcon& icon = UnitIcon::Create(hero);
    icon.Object().name = "sprite";
    icon.MarkFragment(true);
    icon.MarkPowerupLv(false);
    icon.MarkUnitLv(false);
    icon.MarkCard(false);
    icon.SetSize(ItemIconSize, ItemIconSize);
    icon.SetLayer(Game::modelessLayer);
    return &icon;
}

void FragmentUIItem::Init() const {
    SetActive("Icon", true);
    SetActive("Text", true);
}

void FragmentUIItem::UnsetItemInfo() {
    Destroy();
    SetActive("Icon", false);
    SetActive("Text", false);
}

void FragmentUIItem::Destroy() {
    UnitIcon* icon = std::exchange(m_ItemSpriteObject, nullptr);
    if (!icon) return;
    icon->ReleaseObject();
    icon->Object().DestroyImmediate();
}

}  // namespace gh
