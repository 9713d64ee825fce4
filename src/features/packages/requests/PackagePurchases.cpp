#include "features/packages/requests/PackagePurchases.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/ShopRows.h"
#include "features/guides/NoticeGuideManager.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/requests/PackageStates.h"
#include "features/packages/screens/PackageInfoPopupState.h"
#include "features/shop/Offers.h"
#include "features/shop/PurchaseReply.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "features/social/requests/QFReqMessageList.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageSideIconManager.h"
#include "net/QFNetwork.h"
#include "net/replies/GoodsState.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

constexpr std::string_view kBought = "Common_GuidePackaageGoodsBuy_ForToast", kRestored = "InAppManager_RestoredItem";

struct Bought {
    int32_t packageId;
    const Shop* offer;  // None when this client does not know it.
};

// --- What tells the player, once the package's new state is there

bool ShowInPackagePopup(const Bought& bought, std::string_view toast = kBought) {
    if (!PackageInfoPopupState::IsOpen(bought.packageId)) return false;
    PackageInfoPopupState::OnUpdatePopup(bought.packageId);
    GameUI::ToastPopupMessegeWithTextID(toast);
    return true;
}

// A package that the village offers: it may be gone now. What is bought by its popup is told there.
void ShowInVillage(const Bought& bought, std::string_view toastInShop, std::string_view toastElsewhere = {}) {
    if (ShowInPackagePopup(bought)) return;
    VillageSideIconManager::MarkPackageCollection();
    const std::string_view toast = Game::IsStackedSubGameState(ShopUIPopupState::kId) ? toastInShop : toastElsewhere;
    if (!toast.empty()) GameUI::ToastPopupMessegeWithTextID(toast);
}

void AfterAdventure(const Bought& bought) {
    ShowInVillage(bought, {}, kRestored);
    PurchaseReply::RefreshShop(Game::Popup<ShopUIPopupState>().topTapState ==
                               ShopUIPopupState::TOP_MENU_TAP_STATE::PACKAGE);
}

void AfterLevel(const Bought& bought) {
    ShowInVillage(bought, kBought);
    PurchaseReply::RefreshShop(/*isDataUpdated=*/false);
    NoticeGuideManager::ForcedEnqueueNoticeGuideOnLevelupPackage(bought.packageId);
}

void AfterSupply(const Bought& bought) {
    ShowInVillage(bought, kBought);
}

void AfterThrifty(const Bought& bought) {
    ShowInVillage(bought, kBought, kRestored);
}

void AfterFreeSummon(const Bought&) {
    if (UserStat::MyStat().packageDic.Count() == 0) return;
    VillageNotificationMarkCenter::Instance().SetMarkByType(VillageNotificationMarkCenter::NotificationType::Shop,
                                                            PackageInstance::CountReadyFreeGoods());
    PurchaseReply::RefreshShop(/*isDataUpdated=*/false);
}

void AfterMailedGoods(const Bought&) {
    GameUI::ToastPopupMessegeWithTextID(kBought);
    PurchaseReply::RefreshShop(/*isDataUpdated=*/false);
}

// An offer that can be bought once leaves the shop.
void AfterLastOne(const Bought&) {
    PurchaseReply::RefreshShop(/*isDataUpdated=*/true);
}

void AfterSpecial(const Bought& bought) {
    const bool isTold = PackageInfoPopupState::HasPopup(bought.packageId);
    if (isTold) {
        ShowInPackagePopup(bought);
    } else if (bought.offer && Game::IsStackedSubGameState(ShopUIPopupState::kId)) {
        PurchaseReply::ToastBought(*bought.offer);
    }
    PurchaseReply::RefreshShop(/*isDataUpdated=*/false);
}

void AfterEvent(const Bought& bought) {
    constexpr std::string_view kCostumeBought = "Common_GuideCostumeBuy";
    const bool isInHall = Game::IsStackedSubGameState(HeroPubUIPopupState::kId);
    if (bought.packageId == PackageInfoPopupState::COSTUME_PACKAGE) {
        PurchaseReply::RefreshCostumeTab();
        ShowInPackagePopup(bought, kCostumeBought);
    } else if (bought.packageId == PackageInfoPopupState::COSTUME_EVENT) {
        if (isInHall) GameUI::ToastPopupMessegeWithTextID(kCostumeBought);
        PurchaseReply::RefreshCostumeTab();
    } else if (!PackageInfoPopupState::HasPopup(bought.packageId)) {
        if (Game::IsStackedSubGameState(ShopUIPopupState::kId)) GameUI::ToastPopupMessegeWithTextID(kBought);
    } else {
        ShowInPackagePopup(bought);
    }
}

// --- How the kinds differ

enum class Arrival {
    ByMail,
    Shown,        // Heroes and gear one after another.
    HeroesShown,  // That only when the offer is a hero.
    AtOnce,       // Boosters still come by mail.
};

struct KindRule {
    PackageKind kind;
    Arrival arrival;
    QFNetResultPtr (*askState)();
    void (*tell)(const Bought& bought);
};

constexpr KindRule kRules[] = {
    {PackageKind::Adventure, Arrival::AtOnce, QFNetwork::RequestPacket<QFReqShopPackageAdventureState>, AfterAdventure},
    {PackageKind::CooltimeFree, Arrival::Shown, QFNetwork::RequestPacket<QFReqShopPackageCooltimeFreeState>,
     AfterFreeSummon},
    {PackageKind::CooltimePaid, Arrival::ByMail, QFNetwork::RequestPacket<QFReqShopPackageCooltimePaidState>,
     AfterMailedGoods},
    {PackageKind::Diamond, Arrival::ByMail, QFNetwork::RequestPacket<QFReqShopPackageDiamondState>, AfterMailedGoods},
    {PackageKind::Event, Arrival::AtOnce, QFNetwork::RequestPacket<QFReqShopPackageEventState>, AfterEvent},
    {PackageKind::Level, Arrival::AtOnce, QFNetwork::RequestPacket<QFReqShopPackageLevelState>, AfterLevel},
    {PackageKind::LevelStepUp, Arrival::AtOnce, QFNetwork::RequestPacket<QFReqShopPackageLevelStepUpState>,
     AfterSupply},
    {PackageKind::Limited, Arrival::Shown, QFNetwork::RequestPacket<QFReqShopPackageLimitedState>, AfterLastOne},
    {PackageKind::Pet, Arrival::ByMail, QFNetwork::RequestPacket<QFReqShopPackagePetState>, AfterLastOne},
    {PackageKind::Retention, Arrival::AtOnce, QFNetwork::RequestPacket<QFReqShopPackageRetentionState>, AfterSupply},
    {PackageKind::Special, Arrival::HeroesShown, QFNetwork::RequestPacket<QFReqShopPackageSpecialState>, AfterSpecial},
    {PackageKind::Thrifty, Arrival::AtOnce, QFNetwork::RequestPacket<QFReqShopPackageThriftyState>, AfterThrifty},
};

bool IsShown(Arrival arrival, const Shop* offer) {
    return arrival == Arrival::Shown ||
           (arrival == Arrival::HeroesShown && offer && offer->Type() == QFGoodsType::Type::UNIT_APPOINT);
}

template <class Request>
void Send(const PackageItem& item) {
    QFNetwork::RequestPacket<Request>(item.id, item.currency_id, item.index);
}

}  // namespace

void BuyPackageItem(const Package& package, const PackageItem& item) {
    using enum Package::PackageType;
    switch (package.Type()) {
        case Starter: return Send<QFReqShopPackageAdventureBuy>(item);
        case Limited: return Send<QFReqShopPackageLimitedBuy>(item);
        case Bonus: return Send<QFReqShopPackageThriftyBuy>(item);
        case Event:
        case StepUp: return Send<QFReqShopPackageEventBuy>(item);
        case SupplyDivided: return Send<QFReqShopPackageRetentionBuy>(item);
        case Special: return Send<QFReqShopPackageSpecialBuy>(item);
        case LevelUp: return Send<QFReqShopPackageLevelBuy>(item);
        case LevelStepUp: return Send<QFReqShopPackageLevelStepUpBuy>(item);
        default: break;
    }
}

void FinishPackagePurchase(PackageKind kind, JSONRef json, QFNetResult& netResult) {
    const KindRule& rule = *std::ranges::find(kRules, kind, &KindRule::kind);
    const Bought bought{json["package_id"].Int32(), PurchaseReply::OfferOf(json)};
    const int32_t pointsBefore = UserStat::MyStat().Gacha_Unit_Advance();

    const auto gains = PurchaseReply::ReadGains(json, /*isSummonMission=*/kind == PackageKind::CooltimeFree);
    if (rule.arrival == Arrival::ByMail)
        QFReqMessageList::Fetch();
    else
        PurchaseReply::FetchMailedBoosters(gains);
    if (IsShown(rule.arrival, bought.offer)) PurchaseReply::Present(gains, bought.offer, pointsBefore);
    CommonPacket::ReadGoodsState(json);
    PurchaseReply::ReadEvents(json, netResult);
    if (rule.arrival == Arrival::Shown) PurchaseReply::MarkMissions();
    if (kind == PackageKind::CooltimeFree && bought.offer && Offers::GroupOf(*bought.offer) == Offers::Group::Summon)
        PurchaseReply::ToastTickets(*bought.offer);

    rule.askState()->onAnswer = [&rule, bought] { rule.tell(bought); };
}

}  // namespace gh
