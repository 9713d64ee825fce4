/*
 * Sells one step of slots for crystals. OpenPopup turns away an inventory that cannot grow,
 * SetUIText shows the slots before and after the step with its cost, and OnUpButton closes the
 * popup before it either offers the shop or sends the request.
 */
#include "features/items/screens/SlotExpandPopupState.h"

#include <string>
#include <utility>

#include "app/Game.h"
#include "features/items/Inventory.h"
#include "features/shop/GameUIShop.h"
#include "net/QFNetResult.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

const PopupClass<SlotExpandPopupState> registered("Popup_SlotAdd");

}  // namespace

void SlotExpandPopupState::OpenPopup(ExpandType kind, std::function<void()> onBought) {
    if (!Inventory::Of(kind).CanGrow()) return GameUI::ToastPopupMessegeWithTextID("Common_SlotIsMax");
    Game::Push<SlotExpandPopupState>({kind, std::move(onBought)});
}

void SlotExpandPopupState::SetUIText() {
    const Inventory& inventory = Inventory::Of(given.expandType);
    SetTextById("Popup867x428/Text_Title", inventory.titleKey);
    SetText("Popup867x428/Text_SlotBefore", std::to_string(inventory.Slots()));
    SetText("Popup867x428/Text_SlotAfter", std::to_string(inventory.SlotsAfterStep()));
    Get<CurrencyText>("Popup867x428/Text_Money").SetCost(QFGoodsType::Type::CRYSTAL, inventory.Cost());
    Get<CurrencyText>("Popup867x428/Purse/Amount").SetOwned(QFGoodsType::Type::CRYSTAL);
}

void SlotExpandPopupState::Start() {
    BindTap("Popup867x428/BT01_NO", &SlotExpandPopupState::OnNoButton);
    BindTap("Popup867x428/BT02_UP", &SlotExpandPopupState::OnUpButton);
}

void SlotExpandPopupState::OnUpButton() {
    const Inventory& inventory = Inventory::Of(given.expandType);
    // Copied before Close(), because the reply arrives later and must not reach into given.
    const std::function<void()> onBought = given.m_yesCallback;
    Close();
    // Owning exactly the cost is enough: with a cost of 50, 50 crystals send the request and 49
    // lead to the shop.
    if (UserStat::MyStat().Crystal() < inventory.Cost()) {
        return GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
    }
    inventory.RequestStep()->delSuccessCallback = [onBought](QFNetResult& result) {
        // onBought is empty by default, and calling an empty std::function throws, hence the
        // second test.
        if (result.isSucces && onBought) onBought();
    };
}

}  // namespace gh
