/*
 * Fills one row of a market's list from its item. A row shows goods with a price or a sold mark,
 * an extra slot that is still closed, or nothing at all. Show switches the parts for these cases,
 * then leaves the picture to ShowPicture and the closed slot to ShowSlot.
 */
#include "features/shop/screens/MarketItemRow.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/shop/MarketItem.h"
#include "player/UserStat.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {

void MarketItemRow::Show(const std::shared_ptr<MarketItem>& item) {
    // An extra slot that holds goods is no longer closed: it keeps its frame but otherwise looks
    // like any other offer.
    const bool isEmpty = item->TYPE == QFGoodsType::Type::NONE, isClosedSlot = isEmpty && item->IsExtraSlot;
    SetActive("Frame_Lv90", item->IsExtraSlot);
    SetActive("Icon/Icon_Lock", isClosedSlot);
    SetActive("Sold", item->BUY);
    SetActive("Cost", !item->BUY && !isEmpty);
    if (isClosedSlot) return ShowSlot();
    if (isEmpty) {
        SetText("Text_Title", "");
        // Without this, a row used before would keep its former picture.
        GoodsPicture::On(Get("Icon")).Clear();
        return;
    }
    SetText("Text_Title", item->Name());
    Get<CurrencyText>("Cost").SetCost(item->ASSET_TYPE, item->PRICE);
    ShowPicture(*item);
}

// The picture of its kind, with the very thing that is offered.
void MarketItemRow::ShowPicture(const MarketItem& item) const {
    constexpr float kIconSize = 100;
    GoodsPicture& holder = GoodsPicture::On(Get("Icon"));
    holder.Clear();  // The one before may show another thing of that kind.
    const GameObject* icon = holder.Show(item.TYPE, item.RSC_ID, kIconSize);
    if (!icon) return;
    // Heroes, equipment and jewels are drawn from the offered instance. Other goods keep the
    // picture chosen by type and id.
    if (const auto hero = std::dynamic_pointer_cast<QFUnitInstance>(item.thing)) {
        auto& portrait = icon->Get<UnitIcon>("");
        portrait.SetUnit(hero);
        portrait.SetSize(kIconSize, kIconSize);
        portrait.MarkUnitLv(false);
        portrait.MarkCard(false);
    } else if (std::dynamic_pointer_cast<QFEquipmentInstance>(item.thing) ||
               std::dynamic_pointer_cast<QFJewelInstance>(item.thing)) {
        auto& picture = icon->Get<ItemIcon>("");
        picture.SetItem(item.thing);
        picture.SetSize(kIconSize, kIconSize);
    }
}

void MarketItemRow::ShowSlot() const {
    const GeneralProtocol& general = *Game::RSC().general;
    const bool canOpen = UserStat::MyStat().Level() >= general.blackmarket_extra1_open_level;
    GoodsPicture::On(Get("Icon")).Clear();
    // Show has just hidden the cost, as the slot is empty. It comes back once the player's level
    // allows opening, and until then the title names the level needed.
    SetActive("Cost", canOpen);
    if (canOpen)
        SetTextById("Text_Title", "BlackMarketUIItem_BuySlot");
    else
        SetTextById("Text_Title", "BlackMarketUIItem_UnlockByLevel", general.blackmarket_extra1_open_level);
    Get<CurrencyText>("Cost").SetCost(QFGoodsType::Type::CRYSTAL, general.blackmarket_extra1_open_cost);
}

}  // namespace gh
