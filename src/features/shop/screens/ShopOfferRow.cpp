/*
 * Draws one offer of the shop list and keeps it current. Show fills what stays fixed for an offer,
 * then calls UpdateTimer, which is also the periodic update and renews the notice, the lock and,
 * when the deal has changed, the price. The deal may be another Shop record than the offer itself,
 * so price and button follow the deal while texts, bonus and limit follow the offer.
 */
#include "features/shop/screens/ShopOfferRow.h"

#include "data/schema/ShopRows.h"
#include "engine/text/Format.h"
#include "features/shop/Offers.h"
#include "features/shop/ShopOffer.h"
#include "features/summons/SummonLimit.h"
#include "net/QFServerManager.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/LanguageCode.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

using Goods = QFGoodsTypeInstance;

constexpr float kIconSize = 104, kFontSize = 28;

// True guarantees a second item, on which ShowBonus relies when it reads itemList[1].
bool HasBonus(const Shop& offer) {
    return Offers::GroupOf(offer) == Offers::Group::Currency && offer.itemList.size() > 1;
}

// What the ribbon over the picture says, if there is one. In one region a word stands in place of the bonus's sign.
std::string_view RibbonOf(const Shop& offer) {
    // The first match wins: a limited offer that can be bought once is labelled as once, and a
    // bonus is named only when neither applies.
    if (ShopOffer(offer).IsOnce()) return "Common_LimitedOnce";
    if (Offers::GroupOf(offer) == Offers::Group::Limited) return "Common_Event_ForVorad";
    return HasBonus(offer) && QFServerManager::IsChinaServerAndLanguage() ? "Common_Bonus_ForVorad" : "";
}

}  // namespace

void ShopOfferRow::Show(const Shop* offer) {
    goods = offer;
    // Forgets the last deal, so that UpdateTimer draws the price anew even if this offer has the
    // same one.
    shownDeal_ = nullptr;
    ShowTexts();
    ShowBonus();
    ShowBlessing();
    ZORIconCreater::SetForcedZORIconPath(ZORIconCreater::SHOP_ICON, RootObj(), "Icon/Picture", offer->img_id, kIconSize,
                                         kIconSize);

    const ShopOffer state(*offer);
    const std::string_view ribbon = RibbonOf(*offer);
    SetActive("Event", !ribbon.empty());
    if (!ribbon.empty()) SetTextById("Event/Text", ribbon);
    SetActive("HelpButton", state.HasHelp());
    // The handler keeps the pointer, so the offer must outlive its use by the row.
    BindClick("HelpButton", [offer] { ShopOffer(*offer).ShowHelp(); });
    SummonLimit::Show(*this, "Text_Limit_vorad", SummonLimit::Action::SUMMON_AT_STORE, offer->id);
    UpdateTimer();
}

void ShopOfferRow::UpdateTimer() {
    const ShopOffer state(*goods);
    SetText("Text_Time", state.Notice());
    CloseFor("Buy_Button", state.Lock());
    // Null stands both for a price not yet drawn and for no deal, so a row without a deal goes
    // through ShowPrice at each update, which just hides the button.
    if (!shownDeal_ || shownDeal_ != state.Deal()) ShowPrice(state.Deal());
}

void ShopOfferRow::ShowTexts() const {
    // The offer with id 0 takes fixed texts instead of its own fields.
    if (goods->id == 0) {
        SetTextById("Text_title", "ShopListItemContainer_Shop_list_0");
        return SetTextById("Text_info", "ShopListItemContainer_GetFree");
    }
    SetText("Text_title", goods->field_name);
    SetText("Text_info", goods->field_detail);
}

void ShopOfferRow::ShowBonus() const {
    SetActive("Bonus", HasBonus(*goods));
    if (!HasBonus(*goods)) return;
    SetActive("Bonus/BonusIcon", !QFServerManager::IsChinaServerAndLanguage());
    using enum Goods::AMOUNT_DISPLAY_TYPE;
    const ShopItem& other = goods->itemList[1];
    const int32_t more = goods->QTY_BONUS();
    // A bonus of 20 is shown as an added amount; at 0 or less the second item is shown instead, by
    // name and amount.
    SetText("Bonus/Text_Bonus", more > 0 ? Goods::GetGoodsAmountDisplay(PLUS_AMOUNT, more)
                                         : Goods::GetGoodsAmountDisplay(NAME_MUL_AMOUNT, other.product_amount,
                                                                        QFGoodsType::Type{other.product_type}));
}

void ShopOfferRow::ShowBlessing() const {
    const ShopGoodsEtcInfo* row = FindGoodsRow(&GhRSC::shop_goods_etc_info, goods->id);
    SetActive("Blessed", row != nullptr);
    if (row) SetText("Blessed/Text_Bless", Format("{0} {1}%", LocalizedText::Get("Common_Blessed"), row->bless_rate));
}

void ShopOfferRow::ShowPrice(const Shop* deal) {
    shownDeal_ = deal;
    SetActive("Buy_Button", deal != nullptr);
    if (!deal) return;
    auto& price = Get<CurrencyText>("Buy_Button/Cost");
    if (Offers::GroupOf(*deal) == Offers::Group::PackageInShop)  // It has several prices.
        return price.SetPriceText(LocalizedText::Get("ShopListItemContainer_ShowPackage"));
    // Tested after packages and before cash: a package with amount 0 still says that it opens a
    // package, and a cash offer with amount 0 reads as free.
    if (deal->currency_amount == 0) return price.SetPriceText(LocalizedText::Get("Common_Free"));
    if (deal->Currency() == Shop::CurrencyType::Cash)
        return price.SetPriceText(LanguageCode::GetCurrencyValueByShopItem(*deal));
    const auto currency = static_cast<QFGoodsType::Type>(deal->currency_type);
    const auto amount = static_cast<int32_t>(deal->currency_amount);
    // The two calls take the font size and the resource id in opposite order.
    deal->Currency() == Shop::CurrencyType::GachaPoint
        ? price.SetOwnedOf(currency, amount, kFontSize, deal->currency_rsc_id)
        : price.SetCost(currency, amount, deal->currency_rsc_id, kFontSize);
}

}  // namespace gh
