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

const PopupClass<SlotExpandPopupState> registered;

}  // namespace

void SlotExpandPopupState::OpenPopup(ExpandType kind, std::function<void()> onBought) {
    auto& popup = Game::Popup<SlotExpandPopupState>();
    popup.expandType = kind;
    popup.m_yesCallback = std::move(onBought);
    Game::PushSubGameState(kId);
}

void SlotExpandPopupState::SetUIText() {
    const Inventory& inventory = Inventory::Of(expandType);
    SetTextById("Popup867x428/Text_Title", inventory.titleKey);
    SetTextById("Popup867x428/Text_Really", "SlotExpandPopupState_AskAddSlot");
    SetText("Popup867x428/Text_SlotBefore", std::to_string(inventory.Slots()));
    SetText("Popup867x428/Text_SlotAfter", std::to_string(inventory.SlotsAfterStep()));
    Get<CurrencyText>("Popup867x428/Text_Money").SetCost(QFGoodsType::Type::CRYSTAL, inventory.Cost());
    Get<CurrencyText>("Popup867x428/Purse/Amount").SetOwned(QFGoodsType::Type::CRYSTAL);
    SetTextById("Popup867x428/BT01_NO/Text_NO", "Common_Cancel");
    SetTextById("Popup867x428/BT02_UP/Text_YES", "Common_Buy");
}

void SlotExpandPopupState::Start() {
    PopupState::Start();
    BindTap("Popup867x428/BT01_NO", &SlotExpandPopupState::OnNoButton);
    BindTap("Popup867x428/BT02_UP", &SlotExpandPopupState::OnUpButton);
}

void SlotExpandPopupState::OnUpButton() {
    const Inventory& inventory = Inventory::Of(expandType);
    Close();
    if (UserStat::MyStat().Crystal() < inventory.Cost()) {
        return GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
    }
    inventory.RequestStep()->delSuccessCallback = [onBought = m_yesCallback](QFNetResult& result) {
        if (result.isSucces && onBought) onBought();
    };
}

}  // namespace gh
