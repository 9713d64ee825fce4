#include "features/items/screens/FragmentUIItem.h"

#include <memory>

#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/StoreHouseItem.h"
#include "player/UserStat.h"

namespace gh {

void FragmentUIItem::Show(const StoreHouseItem* item) {
    const UnitFragment* fragment = item->UNIT_FRAGMENT_RSC;
    SetActive("Icon", fragment != nullptr);
    SetActive("Text", fragment != nullptr);
    if (!fragment) return;
    const int32_t owned = UserStat::MyStat().GetFragment(QFGoodsType::Type::UNIT_FRAGMENT, item->RSC_ID);
    SetText("Text", Format("{0} / {1}", owned, fragment->quantity));
    ShowHero(fragment->img_id);
}

void FragmentUIItem::ShowHero(int32_t heroRscId) const {
    const auto hero = std::make_shared<QFUnitInstance>();
    hero->SetRSC_ID(heroRscId);
    SetActive("Icon", hero->RSC() != nullptr);
    if (!hero->RSC()) return;
    hero->lv = 1;
    hero->quality_now = hero->quality_init();

    auto& icon = Get<UnitIcon>("Icon/sprite");
    icon.SetUnit(hero);
    icon.MarkFragment(true);
    icon.MarkPowerupLv(false);
    icon.MarkUnitLv(false);
    icon.MarkCard(false);
}

}  // namespace gh
