#include "features/items/screens/FragmentUIItemList.h"

#include <vector>

#include "app/Game.h"
#include "battle/hero/HeroOfKind.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/items/StoreHouseInfoList.h"
#include "features/items/screens/FragmentUIItem.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const TemplateComponent<FragmentUIItemList> registered("FragmentUIItemList");

void TellOfHero(const StoreHouseItem* fragment) {
    const Unit* row = fragment->UNIT_RSC;
    if (!row) return;
    const auto hero = HeroOfKind(row->unit_rsc_id);
    hero->max_lv = GeneralData::GetGeneralData().unit_basic_max_lv;
    UnitInfoPopupState::OpenPopupAwakenOpen(hero, PopupState::PopupPosition::RIGHT);
}

}  // namespace

void FragmentUIItemList::SetItemList() {
    std::vector<const StoreHouseItem*> fragments;
    for (const StoreHouseItem& item : Game::storeHouseInfoList().itemList) {
        if (item.TYPE == QFGoodsType::Type::UNIT_FRAGMENT) fragments.push_back(&item);
    }
    auto& list = Records<FragmentUIItem>("");
    list.OnTap("Button", [&list](const StoreHouseItem* fragment) {
        list.Select(fragment);
        TellOfHero(fragment);
    });
    list.Show(std::move(fragments));
}

void FragmentUIItemList::UnsetItemList() {
    Records<FragmentUIItem>("").End();
}

}  // namespace gh
