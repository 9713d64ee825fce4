#include "features/growth/screens/AdvancesSoulExchangeAddPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/ShopRows.h"
#include "features/growth/screens/AdvancesSoulExchangeDisplayPopupState.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/shop/requests/QFReqShopGoodsBuyMulti.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/AmountStepper.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {
namespace soulboxes {

using enum QFGoodsType::Type;

const PopupClass<AdvancesSoulExchangeAddPopupState> registered("Advence/Popup_SoulBox_Exchange_Notice");

constexpr int32_t kSoulsInBox = 100;

// Packages may begin with the same soul, but cost money.
const Shop* OfferOf(int32_t soulRscId) {
    const auto& offers = Game::RSC().shop->list;
    const auto offer = std::ranges::find_if(offers, [&](const Shop& row) {
        return row.Type() == ADVANCES_SOUL && row.itemList.front().product_rsc_id == soulRscId &&
               row.Currency() != Shop::CurrencyType::Cash;
    });
    return offer == offers.end() ? nullptr : &*offer;
}

}  // namespace soulboxes
}  // namespace

void AdvancesSoulExchangeAddPopupState::Start() {
    const int32_t boxes =
        UserStat::MyStat().GetStateResourceCount(soulboxes::ADVANCES_SOUL_BOX, UserStat::ADVANCES_SOUL_BOX);
    Get<AmountStepper>("Popup/ValueChange").Choose(boxes, [this](int32_t count) { ShowAmount(count); });
    BindClick("Popup/BT02_No", &AdvancesSoulExchangeAddPopupState::OnOKButton);
}

void AdvancesSoulExchangeAddPopupState::ShowAmount(int32_t boxes) const {
    Get<GoodsLine>("Popup/Boxes").Show(soulboxes::ADVANCES_SOUL_BOX, boxes, UserStat::ADVANCES_SOUL_BOX);
    Get<GoodsLine>("Popup/Souls").Show(soulboxes::ADVANCES_SOUL, boxes * soulboxes::kSoulsInBox, given.rscId);
}

void AdvancesSoulExchangeAddPopupState::OnOKButton() {
    const Shop* offer = soulboxes::OfferOf(given.rscId);
    if (!offer) return GameUI::ToastPopupMessegeWithTextID("AdvancesSoulExchangeAddPopupState_NotSold");
    const int32_t boxes = Get<AmountStepper>("Popup/ValueChange").Amount();
    QFNetwork::RequestPacket<QFReqShopGoodsBuyMulti>(offer->id, boxes)->delSuccessCallback =
        [this, boxes, soul = given.rscId](QFNetResult& result) {
            if (!result.isSucces) return;
            Close();
            Game::Popup<StoreHousePopupState>().ClosePopup();
            AdvancesSoulExchangeDisplayPopupState::OnOpen(soul, boxes * soulboxes::kSoulsInBox);
        };
}

}  // namespace gh
