#include "features/pets/screens/PetEggBuyConfirmPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "features/packages/PackageInstance.h"
#include "features/pets/screens/CrystalOffer.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/shop/Offers.h"
#include "features/shop/screens/ShopPopupState.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "features/summons/SummonLimit.h"
#include "lobby/FollowUps.h"
#include "player/UserStat.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

const PopupClass<PetEggBuyConfirmPopupState> registered("Popup_PetEggBuy_confirm");

using Currency = Shop::CurrencyType;

// The day's first egg is cheaper, and there is only one.
bool IsEggOfTheDay(const Shop& goods) {
    const auto package = PackageInstance::GetPackageInstance(goods.id);
    return goods.Currency() == Currency::Crystal && package && package->RSC() &&
           package->RSC()->Period() == Package::PeriodType::DailyAfterUnlimited &&
           PackageInstance::GetDiscountCoolTimeShopID(goods) == 0;
}

const Shop* FindUsualEgg() {
    const auto& offers = Game::RSC().shop->list;
    const auto egg = std::ranges::find_if(offers, [](const Shop& offer) {
        return !offer.itemList.empty() && offer.Type() == QFGoodsType::Type::PET_TICKET &&
               offer.Currency() == Currency::Crystal && PackageInstance::GetDiscountCoolTimeShopID(offer) != 0;
    });
    return egg == offers.end() ? nullptr : &*egg;
}

bool IsBoughtOutToday(const Shop& goods) {
    const auto package = PackageInstance::GetPackageInstance(goods.id);
    if (goods.Currency() != Currency::PetPoint || !package) return false;
    const PackageInstance::SubPackageInfo entry = package->GetItemInfo(goods.id);
    const PackageItem* row = entry.RSC();
    return row && row->PurchasePattern() == PackageItem::PurchasePatternType::PurchaseAndPurchasableAfterMidnight &&
           entry.count >= row->purchase_limit;
}

std::string WhyNoMore(const Shop& egg) {
    return SummonLimit::IsReached(SummonLimit::Action::SUMMON_AT_STORE, egg.id)
               ? LocalizedText::Get("Common_BuyLimited_ForVorad")
           : IsBoughtOutToday(egg) ? LocalizedText::Get("ShopListItemContainer_CannotBuyOverLimitCount")
                                   : "";
}

}  // namespace

void PetEggBuyConfirmPopupState::OpenPopup(const Shop& goods, bool isNoMoreBuy) {
    const Shop* next = IsEggOfTheDay(goods) ? FindUsualEgg() : &goods;
    Game::Push<PetEggBuyConfirmPopupState>({next ? next : &goods, isNoMoreBuy || !next});
}

void PetEggBuyConfirmPopupState::Start() {
    const Shop& egg = *given.item;
    ZORIconCreater::SetForcedZORIconPath(ZORIconCreater::SHOP_ICON, RootObj(), "EggIcon", egg.img_id, 150, 150);
    SetTextById("TitleFrame/Text", "PetEggBuyConfirmPopupState_TitleConfrimBuyEgg", egg.field_name);
    SetTextById("Text_Advice", "PetEggBuyConfirmPopupState_DetailTextConfirmBuyEgg", egg.field_name);
    SetActive("01Btn", !given.isNoMorePurchasable);
    Get<CurrencyText>("01Btn/CurrencyText")
        .SetCost(static_cast<QFGoodsType::Type>(egg.currency_type), static_cast<int64_t>(egg.currency_amount),
                 egg.currency_rsc_id, 28);
    SummonLimit::Show(*this, "Text_Limit_vorad", SummonLimit::Action::SUMMON_AT_STORE, egg.id);
    BindClick("01Btn", &PetEggBuyConfirmPopupState::OnBuy);
    BindClick("02Btn", &PetEggBuyConfirmPopupState::OnGotoHatchery);
}

// How many have been bought is told a little later.
void PetEggBuyConfirmPopupState::GameLoop() {
    CloseFor("01Btn", WhyNoMore(*given.item));
}

void PetEggBuyConfirmPopupState::End() {
    if (auto& shop = Game::Popup<ShopUIPopupState>(); shop.IsOpen()) shop.UpdateGoods(false);
}

void PetEggBuyConfirmPopupState::OnBuy() {
    const Shop& egg = *given.item;
    if (egg.Currency() == Currency::Crystal && egg.currency_amount > static_cast<double>(UserStat::MyStat().Crystal()))
        return OfferCrystals<PetEggBuyConfirmPopupState>();
    if (!Offers::CanPay(egg)) return;
    ShopPopupState::RebuyPetTicket(egg);
    Close();
}

void PetEggBuyConfirmPopupState::OnGotoHatchery() {
    FollowUps::LeaveAllScreens();
    PetManagePopupState::OnOpen(PetManagePopupState::PET_MANAGE_POPUP_STATE::EGG_HATCH, 0);
}

}  // namespace gh
