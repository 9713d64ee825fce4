/*
 * Fills and binds the confirmation dialog shared by the purchase questions, working from the
 * Purchase it is given. SetUIText chooses between a price in goods and a ready text; Start ties
 * the two buttons to closing and to the purchase's own action.
 */
#include "features/shop/screens/PurchasePopup.h"

#include "features/items/QFTicketManager.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

// Unit tickets are counted by their own manager; for other goods a missing amount counts as 0.
int32_t Owned(QFGoodsType::Type type, int32_t rscId) {
    return type == QFGoodsType::Type::UNIT_TICKET ? QFTicketManager::GetTicketCount(type, rscId)
                                                  : QFGoodsTypeInstance::OwnedAmount(type, rscId).value_or(0);
}

}  // namespace

void PurchasePopup::SetUIText() {
    const ObjectPart popup(Get("Popup867x378"));
    popup.SetText("Text_Title", given.title);
    popup.SetText("Text_Product", given.text);
    popup.SetText("BT01_Yes/Text_YES", given.buyLabel);
    // An empty priceText means a price in goods, so whoever asks about a free offer must supply a
    // text.
    const bool isInGoods = given.priceText.empty();
    popup.SetActive("Owned", isInGoods);
    auto& price = popup.Get<CurrencyText>("Price/Amount");
    if (isInGoods) {
        constexpr float kFontSize = 28;
        const int32_t rscId = given.currencyRscId;
        price.SetCost(given.currency, given.price, rscId, kFontSize);
        popup.Get<CurrencyText>("Owned/Amount").SetOwned(given.currency, Owned(given.currency, rscId), rscId);
    } else {
        price.SetPriceText(given.priceText);
    }
    SummonLimit::Show(popup, "Text_Limit_vorad", given.limit, given.limitedId);
}

void PurchasePopup::Start() {
    BindTap("Popup867x378/BT01_No", [this] { Close(); });
    BindTap("Popup867x378/BT01_Yes", [this] { CloseAndRun(given.buy); });
}

}  // namespace gh
