#include "features/shop/Offers.h"

#include <algorithm>
#include <array>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/ShopRows.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/screens/PackageInfoPopupState.h"
#include "features/shop/GameUIShop.h"
#include "features/shop/ShopOffer.h"
#include "features/summons/GameUISummons.h"
#include "lobby/FollowUps.h"
#include "net/QFServerManager.h"
#include "platform/OfferwallManager.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;
using Currency = Shop::CurrencyType;

// What becomes of a place when the search for its offer comes to this one.
enum class Fate { Listed, PassedOver, SoldOut };

bool IsSoldOut(const PackageInstance* package) {
    if (!package || !package->RSC()) return false;
    if (package->id == PackageInfoPopupState::LEVELUP1 || package->id == PackageInfoPopupState::LEVELUP2)
        return package->LevelupPackageAllRewarded();
    return package->purchase_count >= package->RSC()->purchase_limit;
}

Fate FateOfPackage(const Shop& offer) {
    using enum PackageInfoPopupState::PACKAGE_UI_TYPE;
    constexpr std::array kFirstPlaces{RETENTION_15DAY_CRYSTAL, LEVELUP1, LEVELUP2, STARTER_ONCE, LEGEND_ONCE, GOD_ONCE};
    if (offer.list_index >= std::ssize(kFirstPlaces)) return Fate::Listed;
    const auto package = UserStat::MyStat().packageDic[kFirstPlaces[offer.list_index]];
    return IsSoldOut(package.get()) ? Fate::SoldOut : Fate::Listed;
}

Fate FateOfCurrency(const Shop& offer) {
    if (offer.itemList.empty()) return Fate::PassedOver;
    const bool isGoldForCrystals = offer.Type() == GOLD && offer.Currency() == Currency::Crystal;
    return isGoldForCrystals && QFServerManager::IsJapanServerAndUser() ? Fate::SoldOut : Fate::Listed;
}

// Summons are sold as what they bring, or in one region as tickets.
bool IsForOtherRegion(const Shop& offer) {
    const bool inTickets = QFServerManager::IsChinaServer();
    const bool isForMoney = offer.Currency() == Currency::Cash, isForCrystals = offer.Currency() == Currency::Crystal;
    const QFGoodsType::Type type = offer.Type();
    if (type == (inTickets ? UNIT_APPOINT : UNIT_TICKET)) return isForMoney || isForCrystals;
    return isForCrystals && (type == (inTickets ? EQUIPMENT_APPOINT : EQUIPMENT_TICKET) ||
                             type == (inTickets ? JEWEL_APPOINT : JEWEL_TICKET));
}

// The free summons and the day's first egg are sold in the name of their dearer twins.
bool IsTwin(const Shop& offer, const PackageInstance* package) {
    if (offer.Type() == UNIT_APPOINT || offer.Type() == UNIT_TICKET) return offer.currency_amount == 0;
    return offer.Type() == PET_TICKET && offer.Currency() == Currency::Crystal && package && package->RSC() &&
           package->RSC()->Period() == Package::PeriodType::DailyAfterUnlimited &&
           PackageInstance::GetDiscountCoolTimeShopID(offer) == 0;
}

Fate FateOfSummon(const Shop& offer) {
    const auto package = PackageInstance::GetPackageInstance(offer.id);
    const bool isOfFeast = offer.Currency() == Currency::GachaPoint &&
                           (offer.currency_rsc_id == UserStat::SUMMON_UNIT_3_6_POINT_EVENT ||
                            offer.currency_rsc_id == UserStat::SUMMON_PET_TICKET_LEGEND_MYTH_POINT_EVENT);
    if (isOfFeast && IsSoldOut(package.get())) return Fate::SoldOut;
    if (!offer.itemList.empty() && (IsForOtherRegion(offer) || IsTwin(offer, package.get()))) return Fate::PassedOver;
    return Fate::Listed;
}

Fate FateOf(const Shop& offer) {
    switch (Offers::GroupOf(offer)) {
        case Offers::Group::Currency: return FateOfCurrency(offer);
        case Offers::Group::Summon: return FateOfSummon(offer);
        case Offers::Group::PackageInShop: return FateOfPackage(offer);
        default: return Fate::Listed;
    }
}

// The publisher's wall of offers, which is in no table.
const Shop& Offerwall() {
    constexpr int32_t kPicture = 1;
    static const Shop offer(0, static_cast<int32_t>(Offers::Group::Currency), 0, static_cast<int32_t>(Currency::Cash),
                            0, 0, kPicture, 0, "", 0);
    return offer;
}

}  // namespace

const Shop* FindOffer(int32_t id) {
    const auto& rows = Game::RSC().shop->list;
    const auto row = std::ranges::find(rows, id, &Shop::id);
    return row == rows.end() ? nullptr : &*row;
}

Offers::Group Offers::GroupOf(const Shop& offer) {
    return static_cast<Group>(offer.group);
}

std::vector<const Shop*> Offers::ListOf(Group tab, int32_t firstPlace, int32_t lastPlace) {
    std::vector<const Shop*> listed;
    if (tab == Group::Currency && OfferwallManager::IsActivated()) listed.push_back(&Offerwall());
    for (int32_t place = firstPlace; place <= lastPlace; ++place) {
        Fate fate = Fate::PassedOver;
        for (const Shop& offer : Game::RSC().shop->list) {
            if (GroupOf(offer) != tab || offer.list_index != place) continue;
            fate = ShopOffer(offer).IsSold() ? FateOf(offer) : Fate::SoldOut;
            if (fate == Fate::Listed) listed.push_back(&offer);
            if (fate != Fate::PassedOver) break;
        }
        if (fate == Fate::PassedOver) break;
    }
    return listed;
}

bool Offers::CanPay(const Shop& offer) {
    const auto currency = static_cast<QFGoodsType::Type>(offer.currency_type);
    const auto owned = QFGoodsTypeInstance::OwnedAmount(currency, offer.currency_rsc_id);
    if (!owned || *owned >= static_cast<int32_t>(offer.currency_amount)) return true;
    switch (offer.Currency()) {
        case Currency::Crystal:
            GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
            break;
        case Currency::PetPoint: GameUI::OfferShop("Common_GuideNeedPetPoint", FollowUps::OpenPetDungeon); break;
        case Currency::FriendPoint: GameUI::ToastPopupMessegeWithTextID("Common_GuideNeedFP"); break;
        case Currency::Diamond: GameUI::ToastPopupMessegeWithTextID("Common_NeedMoreDiamond"); break;
        default: GameUI::TellGoodsAreMissing(currency, offer.currency_rsc_id);
    }
    return false;
}

}  // namespace gh
