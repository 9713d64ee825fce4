#include "features/items/screens/FragmentUIItem.h"

#include "features/heroes/UnitIcon.h"
#include "features/items/StoreHouseItem.h"
#include "features/items/screens/StoreHouseUIItem.h"
#include "player/UserStat.h"

namespace gh {

void FragmentUIItem::Show(const StoreHouseItem* item) {
    const UnitFragment* fragment = item->UNIT_FRAGMENT_RSC;
    SetActive("Icon", fragment != nullptr);
    SetActive("Text", fragment != nullptr);
    if (!fragment) return;
    const int32_t owned = UserStat::MyStat().GetFragment(QFGoodsType::Type::UNIT_FRAGMENT, item->RSC_ID);
    SetText("Text", Format("{0} / {1}", owned, fragment->quantity));
    SetActive("Icon", StoreHouseUIItem::ShowFragment(Get<UnitIcon>("Icon/sprite"), fragment->img_id));
}

}  // namespace gh
