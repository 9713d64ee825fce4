/*
 * Turns an offer, or a hero ticket or its fragments, into a Purchase and pushes the question that
 * PurchasePopup displays. For offers, the buy type selects a row of a table holding the question's
 * text and the function that sends the purchase, so the caller's choice of type decides which
 * request goes out. For tickets, the goods type decides the price, the limit and the summon
 * function. Both paths return without a popup when their data are missing, and RebuyPetTicket
 * skips the question altogether.
 */
#include "features/shop/screens/ShopPopupState.h"

#include <algorithm>
#include <string_view>

#include "app/Game.h"
#include "data/schema/HeroRows.h"
#include "features/packages/requests/PackagePurchases.h"
#include "features/shop/ShopPurchases.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/LanguageCode.h"

namespace gh {
namespace {

const PopupClass<ShopPopupState> registered("Popup_Shop");

using Goods = QFGoodsTypeInstance;
using GoodsType = QFGoodsType::Type;

// --- The offers of the shop

struct BuyType {
    using Buy = void (*)(const Shop& offer);

    ShopPopupState::SHOP_BUY_TYPE type;
    // A plain function pointer, so that the table can be constexpr; the offer is bound later, in
    // OpenPopup.
    Buy buy;
    std::string_view questionKey = "Common_AskPurchaseConfirm";  // It may tell the offer's name.
    // Changes the title, the button and the price text. The request is chosen by buy alone, so the
    // two must agree in a row.
    bool isFree = false;
};

// One template instance for each kind of package request; they share the signature of
// BuyType::Buy, so rows can mix them with the ShopPurchases functions.
constexpr BuyType::Buy OnBuyDiamonItem = ShopPurchases::BuyFromPackage<QFReqShopPackageDiamondBuy>,
                       OnBuyPackageCoolTimePaidBuy = ShopPurchases::BuyFromPackage<QFReqShopPackageCooltimePaidBuy>,
                       OnBuyPackageCooltimeFreeBuy = ShopPurchases::BuyFromPackage<QFReqShopPackageCooltimeFreeBuy>,
                       OnBuySpecialPackageItem = ShopPurchases::BuyFromPackage<QFReqShopPackageSpecialBuy>,
                       OnBuyEventLegendUnit = ShopPurchases::BuyFromPackage<QFReqShopPackageLimitedBuy>;

// Returns null for a type without a row, such as NONE. The pointer leads into a static table and
// stays valid after the call.
const BuyType* FindBuyType(ShopPopupState::SHOP_BUY_TYPE type) {
    using enum ShopPopupState::SHOP_BUY_TYPE;
    // A new SHOP_BUY_TYPE needs a row here, or OpenPopup does nothing for it. Rows are found by
    // type, so their order is free.
    static constexpr BuyType kBuyTypes[] = {
        {FRIEND_GACHA_FREE, OnBuyPackageCooltimeFreeBuy, "GameUI_ConfirmFriendPointGacha", /*isFree=*/true},
        {FRIEND_GACHA_PAID, ShopPurchases::OnBuyNormalItem, "GameUI_ConfirmFriendPointGacha"},
        {RARE_GACHA_FREE, OnBuyPackageCooltimeFreeBuy, "GameUI_ConfirmRareGacha", /*isFree=*/true},
        {RARE_GACHA_PAID, ShopPurchases::OnBuyNormalItem, "GameUI_ConfirmRareGacha"},
        {LIGHT_DARK_GACHA_PAID, OnBuyPackageCoolTimePaidBuy},
        {LEGENDARY_HERO_DIAMOND_PAID, OnBuyDiamonItem},
        {TRANSMATER_UNIT_PAID, OnBuyDiamonItem},
        {LEGENDARY_TRANSMATER_UNIT_PAID, OnBuyDiamonItem},
        {SKILL_POWERUP_UNIT_PAID, OnBuyDiamonItem},
        {DARK_DEVIL_UNIT_PAID, OnBuyPackageCoolTimePaidBuy},
        {EQUIP_GACHA_PAID, ShopPurchases::OnBuyNormalItem, "GameUI_ConfirmEquipmentGacha"},
        {RARE_GACHA_CASH, OnBuySpecialPackageItem},
        {JEWEL_TICKET_PAID, OnBuyDiamonItem},
        {NORMAL_ITEM, ShopPurchases::OnBuyNormalItem},
        {DARK_DEVIL5_UNIT_PAID, OnBuyPackageCoolTimePaidBuy},
        {PRMIUM_LIGHT_DARK_DIAMOND_PAID, OnBuyDiamonItem},
        {EQUIP_6_6_GACHA_PAID, ShopPurchases::OnBuyNormalItem, "GameUI_ConfirmEquipmentGacha_6_6"},
        {DAILY_GOODS, OnBuySpecialPackageItem},
        {JEWEL_GACHA_PAID, ShopPurchases::OnBuyNormalItem, "GameUI_ConfirmJewelGacha"},
        {JEWEL_6_GACHA_PAID, ShopPurchases::OnBuyNormalItem, "GameUI_ConfirmJewelGacha_6"},
        {LEGEND_JEWEL_GACHA_PAID, ShopPurchases::OnBuyNormalItem, "GameUI_ConfirmLegendJewelGacha"},
        {PET_NORMAL, ShopPurchases::OnBuyPetTicket},
        {PET_RARE_PET_POINT, ShopPurchases::OnBuyPetTicket},
        {PET_RARE_CRYSTAL, ShopPurchases::OnBuyPetTicket},
        {PET_LEGEND_GACHA_POINT, ShopPurchases::OnBuyPetTicket},
        {COSTUME_POINT, ShopPurchases::OnBuyNormalItem, "GameUI_ConfirmCostume"},
        {COSTUME_POINT_PACKAGE, ShopPurchases::OnBuyCostumePointPackage, "GameUI_ConfirmCostume"},
        {BOOSTER_PAID, OnBuyPackageCoolTimePaidBuy},
        {SKILL_ENHANCE_UNIT_PAID, OnBuyDiamonItem},
        {GOD_UNIT_TICKET_FRAGMENT, OnBuyDiamonItem},
        {EVENT_LEGEND_UNIT_GACHA, OnBuyEventLegendUnit},
        {EVENT_LEGEND_PET, ShopPurchases::OnBuyEventLegendPet},
    };
    const auto row = std::ranges::find(kBuyTypes, type, &BuyType::type);
    return row == std::end(kBuyTypes) ? nullptr : row;
}

// An empty result tells PurchasePopup to show the price in goods. Free is tested first: a free
// summon whose offer still carries an amount of 30 shows the free text in brackets, not 30.
std::string PriceText(const Shop& offer, bool isFree) {
    if (isFree) return "(" + LocalizedText::Get("Common_Free") + ")";
    return offer.Currency() == Shop::CurrencyType::Cash ? LanguageCode::GetCurrencyValueByShopItem(offer) : "";
}

}  // namespace

void ShopPopupState::OpenPopup(const Shop* goods, SHOP_BUY_TYPE buyType) {
    const BuyType* kind = FindBuyType(buyType);
    // The buy action below keeps the goods pointer and reads it when the player confirms, so the
    // Shop record must live at least as long as the popup.
    if (!goods || !kind) return;
    // What is free is not bought.
    Game::Push<ShopPopupState>({
        .title = LocalizedText::Get(kind->isFree ? "Common_Gacha" : "ShopPopupState_BuyTitle"),
        .text = LocalizedText::Get(kind->questionKey, goods->field_name),
        .buyLabel = LocalizedText::Get(kind->isFree ? "Common_Gacha" : "Common_DoingPurchase"),
        .currency = static_cast<QFGoodsType::Type>(goods->currency_type),
        .price = static_cast<int32_t>(goods->currency_amount),
        .currencyRscId = goods->currency_rsc_id,
        .priceText = PriceText(*goods, kind->isFree),
        .limit = SummonLimit::Action::SUMMON_AT_STORE,
        .limitedId = goods->id,
        .buy = [goods, buy = kind->buy] { buy(*goods); },
    });
}

// --- One more of what has brought the last hero

void ShopPopupState::OpenPopup(QFGoodsType::Type type, int32_t rscId) {
    // Stays null for a ticket and also for a fragment id without a row, so from here on a set
    // pointer means fragments.
    const UnitTicketFragment* fragments =
        type == GoodsType::UNIT_TICKET_FRAGMENT ? FindGoodsRow(&GhRSC::unit_ticket_fragment, rscId) : nullptr;
    // A ticket must be one that HasTicket accepts; anything else needs a fragment row, which also
    // turns away the other goods types.
    if (type == GoodsType::UNIT_TICKET ? !ShopPurchases::HasTicket(rscId) : !fragments) return;
    // A ticket costs 1 and is limited under its own rscId. Fragments cost the row's quantity: with
    // rscId 3, quantity 50 and img_id 7, the popup asks for 50 of fragment 3 and shows the limit
    // of ticket 7.
    Game::Push<ShopPopupState>({
        .title = LocalizedText::Get("Common_UseScrollTitle", Goods::GetGoodsName(type, rscId)),
        .text =
            LocalizedText::Get(fragments ? "Common_AskSummonScrollFragmentConfirm" : "Common_AskSummonScrollConfirm"),
        .buyLabel = LocalizedText::Get("Common_Gacha"),
        .currency = type,
        .price = fragments ? fragments->quantity : 1,
        .currencyRscId = rscId,
        .limit = SummonLimit::Action::SUMMON_TICKET_UNIT,
        .limitedId = fragments ? fragments->img_id : rscId,  // The limit is that of the ticket which they make.
        .buy = fragments ? ShopPurchases::OnSummonTicketFragmentButton : ShopPurchases::OnSummonTicketButton,
    });
}

void ShopPopupState::RebuyPetTicket(const Shop& goods) {
    ShopPurchases::OnBuyPetTicket(goods);
}

}  // namespace gh
