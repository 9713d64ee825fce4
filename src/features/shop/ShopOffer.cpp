/*
 * Works out how a shop row can be bought right now and carries out a tap on it. KindOf matches the
 * row's group and place against kKinds, which yields a supply rule, a buy function and perhaps a
 * help page. The constructor combines that rule with the player's package data to choose the deal
 * and to set the limit, the count and the wait. Notice, Lock and Buy read these values but compare
 * the level and the period's end afresh. The stored values do not change after construction, so
 * newer package data needs a new ShopOffer.
 */
#include "features/shop/ShopOffer.h"

#include <algorithm>

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/ShopRows.h"
#include "features/growth/screens/AdvancesFarmingPointSalePopupState.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/UnitManager.h"
#include "features/items/SlotExpandType.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/requests/PackageStates.h"
#include "features/packages/screens/PackageInfoPopupState.h"
#include "features/runes/ArtifactInfo.h"
#include "features/shop/Offers.h"
#include "features/shop/PurchaseReply.h"
#include "features/shop/screens/ShopPopupState.h"
#include "features/summons/GameUISummons.h"
#include "features/summons/ScrollExchange.h"
#include "features/summons/SummonLimit.h"
#include "lobby/FollowUps.h"
#include "net/QFNetwork.h"
#include "platform/OfferwallManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

// How often an offer can be had.
enum class Supply {
    // Bound to no package: the constructor takes the row itself as the deal and looks nothing up.
    Endless,
    InPackage,     // By its package, which may count it.
    AfterWait,     // Once, and again after a while.
    FreeAtTimes,   // At its price, and now and then for nothing.
    CheaperFirst,  // The first of the day costs less.
    AsPackage,     // It stands for a whole package, which its own popup sells.
    Nowhere,       // This client does not know how it is sold, and shows nothing at its place.
};

// One rule for a run of places in a group. Both ends are inclusive, and KindOf takes the first row
// that matches, so runs of the same group must not overlap.
struct OfferKind {
    Offers::Group group;
    int32_t first, last;  // Places on the list.
    Supply supply;
    // Null in KindOf's fallback alone. That kind never gets a deal, so Buy returns before it would
    // call this.
    void (*buy)(const Shop& deal);
    HelpMenu help = HelpMenu::None;
};

namespace {

using enum QFGoodsType::Type;
using BuyType = ShopPopupState::SHOP_BUY_TYPE;
using Group = Offers::Group;
using Help = HelpMenu;

// Upper end for groups without a fixed number of places. An offer at place 100 would match no row
// and not be sold.
constexpr int32_t kLastPlace = 99;

// --- The last step of a purchase

template <BuyType type>
void Confirm(const Shop& deal) {
    // The popup type is a template argument, so that each type gives a plain function that fits
    // OfferKind::buy.
    if (Offers::CanPay(deal)) ShopPopupState::OpenPopup(&deal, type);
}

void BuyCurrency(const Shop& deal) {
    // Id 0 is no purchase: it opens the offerwall, without the CanPay check.
    deal.id == 0 ? OfferwallManager::OnShow() : Confirm<BuyType::NORMAL_ITEM>(deal);
}

// Nobody can hoard repeated battles.
void BuyOther(const Shop& deal) {
    // Has a popup of its own and must leave before the limit on repeated battles is looked at.
    if (deal.Type() == ADVANCES_FARMING) return AdvancesFarmingPointSalePopupState::OnOpen(&deal);
    const UserStat& player = UserStat::MyStat();
    // The limit grows with the player's artifact. With 100 from the general data and an effect of
    // 20, most is 120.
    const int32_t most = Game::RSC().general->auto_start_market_limit +
                         Game::artifact().GetCurrentEffect(Artifact::ArtifactType::RepeatBattleUp);
    // Compares what the player holds already, without what the deal would add. At a limit of 120,
    // holding 120 still leads to the confirmation; 121 leads to the message below.
    if (deal.Type() != AUTO_PLAY || player.AutoPlayP() <= most) return Confirm<BuyType::NORMAL_ITEM>(deal);
    // Asked before the message, so that a player who cannot pay is not told about the limit.
    if (!Offers::CanPay(deal)) return;
    GameUI::OpenMessagePopup(LocalizedText::Get("Common_Notice"),
                             LocalizedText::Get("ETCShopListItemcontainer_AutoPlay_Limit", most, player.AutoPlayP(),
                                                player.AutoPlayPDefaultLimit));
}

void SummonHero(const Shop& deal) {
    deal.Currency() == Shop::CurrencyType::FriendPoint ? GameUI::FriendshipGachaButton(&deal)
                                                       : GameUI::RareGachaButton(&deal);
}

void SummonFeastHero(const Shop& deal) {
    // The hero slots are checked before the popup opens. Without room the player is offered the
    // way to more slots instead, and CanPay is not asked.
    if (UnitManager::IsSummonable()) return Confirm<BuyType::EVENT_LEGEND_UNIT_GACHA>(deal);
    GameUI::OpenInventoryFullMessagePopupWithTextID(SlotExpandType::UnitSlot, "Common_Notice",
                                                    "Common_CannotSummonHero", "Common_No", "Common_Yes",
                                                    FollowUps::OpenHeroHallAfterSummon);
}

void ExchangePoints(const Shop&) {
    Game::PushSubGameState(Game::UNIT_TICKET_CHANGE_POPUP_STATE);
}

bool IsForPoints(const Shop& deal) {
    return deal.Currency() == Shop::CurrencyType::GachaPoint;
}

void SummonEquipment(const Shop& deal) {
    IsForPoints(deal) ? GameUI::EquipGacha_6_6_Button(&deal) : GameUI::EquipGachaButton(&deal);
}

void SummonJewels(const Shop& deal) {
    if (!IsForPoints(deal)) return GameUI::JewelGachaButton(&deal);
    // Both jewel summons for points share this function and differ by their contents: a single
    // entry means the legend jewel summon, any other number the 6_6 one.
    deal.itemList.size() == 1 ? GameUI::LegendJewelGachaButton(&deal) : GameUI::JewelGacha_6_6_Button(&deal);
}

void ShowPackage(const Shop& deal) {
    // The package is looked up by the offer's own id and must exist. The constructor gives such an
    // offer a deal only after it has found the package by the same id.
    PackageInfoPopupState::OpenPopup(PackageInstance::GetPackageInstance(deal.id)->id);
}

// --- The kinds

constexpr OfferKind kKinds[] = {
    {Group::Currency, 0, kLastPlace, Supply::Endless, BuyCurrency},
    {Group::Etc, 0, kLastPlace, Supply::Endless, BuyOther},

    {Group::Limited, 0, 3, Supply::AfterWait, Confirm<BuyType::BOOSTER_PAID>},
    {Group::Limited, 4, 5, Supply::InPackage, Confirm<BuyType::JEWEL_TICKET_PAID>},
    {Group::Limited, 6, 6, Supply::AfterWait, Confirm<BuyType::DARK_DEVIL_UNIT_PAID>, Help::SpecialHero_Evolution},
    {Group::Limited, 7, 7, Supply::AfterWait, Confirm<BuyType::DARK_DEVIL5_UNIT_PAID>, Help::SpecialHero_Evolution},
    {Group::Limited, 8, 8, Supply::InPackage, Confirm<BuyType::SKILL_POWERUP_UNIT_PAID>, Help::Skill_Awaken},
    {Group::Limited, 9, 9, Supply::InPackage, Confirm<BuyType::TRANSMATER_UNIT_PAID>, Help::SpecialHero_Transcend},
    {Group::Limited, 10, 10, Supply::InPackage, Confirm<BuyType::LEGENDARY_TRANSMATER_UNIT_PAID>,
     Help::SpecialHero_Transcend},
    {Group::Limited, 11, 11, Supply::InPackage, Confirm<BuyType::SKILL_ENHANCE_UNIT_PAID>, Help::SpecialHero_Enhance},
    {Group::Limited, 12, 13, Supply::AfterWait, Confirm<BuyType::LIGHT_DARK_GACHA_PAID>},
    {Group::Limited, 14, 14, Supply::InPackage, Confirm<BuyType::PRMIUM_LIGHT_DARK_DIAMOND_PAID>},
    {Group::Limited, 15, 16, Supply::InPackage, Confirm<BuyType::LEGENDARY_HERO_DIAMOND_PAID>},
    {Group::Limited, 17, 17, Supply::InPackage, Confirm<BuyType::GOD_UNIT_TICKET_FRAGMENT>},

    {Group::Summon, 0, 0, Supply::InPackage, SummonFeastHero},
    {Group::Summon, 1, 1, Supply::Endless, ExchangePoints},
    {Group::Summon, 2, 3, Supply::FreeAtTimes, SummonHero},
    {Group::Summon, 4, 4, Supply::Endless, SummonHero},
    {Group::Summon, 5, 5, Supply::InPackage, Confirm<BuyType::RARE_GACHA_CASH>},
    {Group::Summon, 6, 8, Supply::Endless, SummonEquipment},
    {Group::Summon, 9, 12, Supply::Endless, SummonJewels},
    {Group::Summon, 13, 13, Supply::InPackage, Confirm<BuyType::EVENT_LEGEND_PET>},
    {Group::Summon, 14, 15, Supply::InPackage, Confirm<BuyType::PET_RARE_PET_POINT>},
    {Group::Summon, 16, 16, Supply::CheaperFirst, Confirm<BuyType::PET_RARE_CRYSTAL>},
    {Group::Summon, 17, 18, Supply::InPackage, Confirm<BuyType::PET_RARE_CRYSTAL>},
    {Group::Summon, 19, 19, Supply::InPackage, Confirm<BuyType::PET_LEGEND_GACHA_POINT>},
    {Group::Summon, 20, kLastPlace, Supply::InPackage, Confirm<BuyType::PET_RARE_PET_POINT>},

    {Group::PackageInShop, 0, kLastPlace, Supply::AsPackage, ShowPackage},
};

// --- Packages, by their place

constexpr int32_t kOnceForAll = 0, kFirstLevelUp = 1, kSecondLevelUp = 2, kStarter = 3, kLegend = 4, kGod = 5;

// The level a package asks for, by its place; 0 asks for none. The second level-up package takes
// it from its first item, so an empty item list means no demand.
int32_t LevelFor(const Shop& offer) {
    switch (offer.list_index) {
        case kSecondLevelUp: return offer.itemList.empty() ? 0 : offer.itemList.front().reference_value;
        case kStarter: return 3;
        case kLegend: return 20;
        case kGod: return 40;
        default: return 0;
    }
}

bool IsLevelUp(const Shop& offer) {
    return offer.list_index == kFirstLevelUp || offer.list_index == kSecondLevelUp;
}

// What is counted starts anew with its package's next period. The others open whatever the time.
bool IsRenewed(const Shop& offer, Supply supply) {
    switch (supply) {
        case Supply::InPackage:
        case Supply::CheaperFirst: return true;
        // Places 0 to 5 are the one-off packages named above. From place 6 on, a package is
        // counted by period.
        case Supply::AsPackage: return offer.list_index > kGod;
        // Kinds with a wait go by their item's update_time, so the end of the package's period
        // must not reset them.
        default: return false;
    }
}

const OfferKind& KindOf(const Shop& offer) {
    // Static because a reference to it is returned and kept in kind_ for the life of the
    // ShopOffer.
    static constexpr OfferKind kNone{Group::Nowhere, 0, 0, Supply::Nowhere, nullptr};
    const auto kind = std::ranges::find_if(kKinds, [&](const OfferKind& one) {
        // Place 18 of the Limited group, for example, lies in no run and ends up as kNone.
        return one.group == Offers::GroupOf(offer) && one.first <= offer.list_index && offer.list_index <= one.last;
    });
    return kind == std::end(kKinds) ? kNone : *kind;
}

// --- Times

int64_t SecondsTo(int64_t time) {
    // Negative once the time has passed. Measured by the estimated server time, not the device's
    // clock.
    return time - QFNetwork::EstimatedCurrentServerTime();
}

std::string RoughTime(int64_t seconds) {
    return Util::TimeStampToTimeString(seconds);
}

std::string Clock(int64_t seconds) {
    return Util::TimeStampToTimeString(seconds, /*isFullyIn24Hour=*/true, 600, "[#f00000]");
}

QFNetResultPtr AskForState(Package::PackageType type) {
    using enum Package::PackageType;
    switch (type) {
        case Diamond: return QFNetwork::RequestPacket<QFReqShopPackageDiamondState>();
        case PaidCoolTime: return QFNetwork::RequestPacket<QFReqShopPackageCooltimePaidState>();
        case Special: return QFNetwork::RequestPacket<QFReqShopPackageSpecialState>();
        case Limited: return QFNetwork::RequestPacket<QFReqShopPackageLimitedState>();
        // Any type not named above is asked for as a pet package.
        default: return QFNetwork::RequestPacket<QFReqShopPackagePetState>();
    }
}

// Finds the row whose package entry decides about this offer: the free or cheaper twin for the two
// kinds that have one, otherwise the offer itself. The caller must allow for null.
const Shop* TwinOf(const Shop& offer, Supply supply) {
    if (supply == Supply::FreeAtTimes) return FindOffer(PackageInstance::GetFreeCoolTimeShopID(offer));
    if (supply == Supply::CheaperFirst) return FindOffer(PackageInstance::GetDiscountCoolTimeShopID(offer));
    return &offer;
}

}  // namespace

// --- Its state

ShopOffer::ShopOffer(const Shop& row) : row_(row), kind_(KindOf(row)) {
    // A free-at-times offer gets its own price as the deal in advance, so it can still be bought
    // if the lookup of its free twin fails below.
    if (kind_.supply == Supply::Endless || kind_.supply == Supply::FreeAtTimes) deal_ = &row;
    if (kind_.supply == Supply::Endless || kind_.supply == Supply::Nowhere) return;
    const Shop* packaged = TwinOf(row, kind_.supply);
    package_ = packaged ? PackageInstance::GetPackageInstance(packaged->id) : nullptr;
    const PackageInstance::SubPackageInfo item =
        package_ ? package_->GetItemInfo(packaged->id) : PackageInstance::SubPackageInfo();
    // Without the item's static row there is no limit or wait to judge by. A free-at-times offer
    // keeps the deal set above; the other kinds that get here have none, so Buy does nothing.
    if (!item.RSC()) return;

    if (kind_.supply == Supply::AsPackage) {
        // A whole package is counted by its own limit and purchases, not by those of one item in
        // it.
        limit_ = package_->RSC() ? package_->RSC()->purchase_limit : 0;
        // Once the period is over the stored count is out of date. Taking it as 0 keeps the offer
        // from looking bought out until the next state arrives.
        bought_ = IsPeriodOver() ? 0 : package_->purchase_count;
        deal_ = &row;
        return;
    }
    const bool isWaitedFor = kind_.supply == Supply::AfterWait || kind_.supply == Supply::FreeAtTimes;
    // With an update_time of 1000, the wait is 100 at time 900 and 0 at time 1100. The clamp lets
    // the other methods simply test for above 0 or equal to 0.
    if (isWaitedFor) wait_ = std::max<int64_t>(SecondsTo(item.update_time), 0);
    if (!isWaitedFor) limit_ = item.RSC()->purchase_limit;
    bought_ = IsPeriodOver() ? 0 : item.count;

    // The twin is the deal while it can be had. With a limit of 1 on the cheaper twin, a count of
    // 0 sells the twin and a count of 1 sells the row at its normal price.
    const bool isTwinOver =
        (kind_.supply == Supply::FreeAtTimes && wait_ > 0) || (kind_.supply == Supply::CheaperFirst && IsBoughtOut());
    deal_ = isTwinOver ? &row : packaged;
}

bool ShopOffer::IsOnce() const {
    return IsForPoints(row_) && package_ && limit_ == 1;
}

bool ShopOffer::HasHelp() const {
    // The exchange of points has no help page but a toast instead. It is recognised by its buy
    // function, since its supply is shared with other kinds.
    return kind_.help != HelpMenu::None || kind_.buy == ExchangePoints;
}

// Call it only if HasHelp is true: for a kind without a page it shows the text about the ticket
// exchange.
void ShopOffer::ShowHelp() const {
    kind_.help != HelpMenu::None
        ? HelpPopupState::OnOpen(kind_.help)
        : GameUI::ToastPopupMessegeWithTextID("SummonHeroShopListItemContainer_DetailForUnitTicketExchange");
}

bool ShopOffer::IsPeriodOver() const {
    constexpr int64_t kNoEnd = -1;
    // The end of -1 must be ruled out first, because as a time it would lie far in the past and
    // the period would seem over for good. At the very second of the end, the period still runs.
    return package_ && IsRenewed(row_, kind_.supply) && package_->endTime != kNoEnd && SecondsTo(package_->endTime) < 0;
}

bool ShopOffer::IsSold() const {
    return kind_.supply != Supply::Nowhere;
}

int32_t ShopOffer::LackingLevel() const {
    int32_t level = 0;
    if (kind_.supply == Supply::AsPackage)
        level = LevelFor(row_);
    else if (row_.Type() == PET_TICKET)
        level = Game::RSC().general->limit_pet_use_lv;
    // A player at exactly the wanted level lacks nothing.
    return UserStat::MyStat().Level() < level ? level : 0;
}

std::string ShopOffer::Notice() const {
    if (!deal_) return {};
    // The order of the cases is a ranking: a missing level hides the notices below, as they would
    // not help yet.
    if (const int32_t level = LackingLevel(); level > 0)
        return LocalizedText::Get("ShopListItemContainer_PurchasableAtLevel", level);
    if (IsOnce()) return {};
    if (kind_.buy == ExchangePoints) {
        const int32_t scrolls = ScrollExchange::AffordableCount();
        return LocalizedText::Get(scrolls > 0 ? "SummonHeroShopListItemContainer_SummonableCount"
                                              : "SummonHeroShopListItemContainer_NotSummonableCount",
                                  scrolls);
    }
    if (kind_.supply == Supply::FreeAtTimes)
        return wait_ > 0 ? LocalizedText::Get("Common_PreLeftFree", Clock(wait_)) : std::string();
    if (kind_.supply == Supply::CheaperFirst)
        return IsBoughtOut() ? "" : LocalizedText::Get("ShopListItemContainer_PurchasableOnDiscounted");
    if (kind_.supply == Supply::AsPackage) return PackageNotice();
    if (wait_ > 0) return LocalizedText::Get("Common_PreLeftPurchasable", RoughTime(wait_));
    // Covers endless offers, and waited-for ones that are ready. Past this line the limit is above
    // 0, which the constructor sets only with a package, so package_ can be used.
    if (limit_ == 0) return {};
    return IsBoughtOut() ? LocalizedText::Get("Common_PreLeftPurchasable", RoughTime(SecondsTo(package_->endTime)))
                         : LocalizedText::Get("ShopListItemContainer_BoughtCount", bought_, limit_);
}

std::string ShopOffer::PackageNotice() const {
    // Packages counted by period show when they come back. The one-off ones below say that they
    // were bought, or that their rewards have all been handed out.
    if (IsBoughtOut() && row_.list_index > kGod)
        return LocalizedText::Get("ShopListItemContainer_ResetTimeForPurchase", Clock(SecondsTo(package_->endTime)));
    if (IsBoughtOut())
        return LocalizedText::Get(package_->LevelupPackageAllRewarded() ? "ShopListItemContainer_RewardedItem"
                                                                        : "ShopListItemContainer_PurchasedItem");
    // The starter, legend and god packages are one-off too, but show their count, such as 0 of 1.
    return row_.list_index == kOnceForAll || IsLevelUp(row_)
               ? LocalizedText::Get("ShopListItemContainer_OneChanceByAccount")
               : LocalizedText::Get("ShopListItemContainer_BoughtCount", bought_, limit_);
}

std::string ShopOffer::Lock() const {
    if (const int32_t level = LackingLevel(); level > 0)
        return LocalizedText::Get("ShopListItemContainer_NoticePurchasableAtLevel", level);
    if (IsPeriodOver()) return {};  // A tap asks for the next one.
    if (kind_.supply == Supply::AfterWait && wait_ > 0)
        return LocalizedText::Get("ShopListItemContainer_CannotBuyInCooltime", RoughTime(wait_));
    // A bought level-up package may still have rewards to give. It stays unlocked until all are
    // handed out, so that a tap can open its popup.
    const bool mayOweMore = IsLevelUp(row_) && package_ && !package_->LevelupPackageAllRewarded();
    // A cheaper-first offer is left out: when its twin is used up, the row's normal price takes
    // over and must stay open to buying.
    const bool isCounted = kind_.supply == Supply::InPackage || (kind_.supply == Supply::AsPackage && !mayOweMore);
    return isCounted && IsBoughtOut() ? LocalizedText::Get("ShopListItemContainer_CannotBuyOverLimitCount") : "";
}

// --- Buying

void ShopOffer::AskForNextPeriod() const {
    // The callback captures nothing, so this ShopOffer may be gone by the time the answer comes.
    AskForState(package_->RSC()->Type())->onAnswer = [] { PurchaseReply::RefreshShop(/*isDataUpdated=*/false); };
}

void ShopOffer::Buy() const {
    if (!deal_) return;
    // A lock ends the purchase with its reason as a toast, so the summon limit and the request
    // below concern only offers that are open.
    if (const std::string lock = Lock(); !lock.empty()) return GameUI::ToastPopupMessege(lock);
    // What is free does not count. At its price, such a summon is judged with the hero slots.
    if (kind_.group == Group::Summon && kind_.supply != Supply::FreeAtTimes &&
        SummonLimit::IsReached(SummonLimit::Action::SUMMON_AT_STORE, row_.id))
        return GameUI::ToastPopupMessegeWithTextID("Common_BuyLimited_ForVorad");
    const bool isPeriodOver = IsPeriodOver();
    // A waited-for offer whose wait has run out asks for fresh state and still goes on to its
    // confirmation. After the end of a period the tap does nothing but ask, because the deal was
    // chosen from old counts.
    if (isPeriodOver || (kind_.supply == Supply::AfterWait && wait_ == 0)) AskForNextPeriod();
    if (isPeriodOver) return;
    kind_.buy(*deal_);
}

}  // namespace gh
