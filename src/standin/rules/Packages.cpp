// The packages: when they are on sale, what the player has bought of them, and the next purchase.

#include <algorithm>

#include "features/packages/PackageKind.h"
#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Periods.h"
#include "standin/rules/Shop.h"

namespace gh::StandIn {
namespace {

// --- Which packages are of a kind

bool IsOf(PackageKind kind, Package::PackageType type) {
    using enum Package::PackageType;
    switch (kind) {
        case PackageKind::Adventure: return type == Starter || type == Expert || type == Legendary;
        case PackageKind::CooltimeFree: return type == FreeCoolTime;
        case PackageKind::CooltimePaid: return type == PaidCoolTime;
        case PackageKind::Diamond: return type == Diamond;
        case PackageKind::Event: return type == Event || type == StepUp;
        case PackageKind::Level: return type == LevelUp;
        case PackageKind::LevelStepUp: return type == LevelStepUp;
        case PackageKind::Limited: return type == Limited;
        case PackageKind::Pet: return type == Pet;
        case PackageKind::Retention: return type == SupplyDivided;
        case PackageKind::Special: return type == Special;
        case PackageKind::Thrifty: return type == Bonus;
    }
    return false;
}

// --- What the player has bought of them

int32_t CountIn(const Period& period, const Purchases::Bought& bought) {
    return bought.last >= period.open ? bought.count : 0;
}

int32_t CountIn(const Period& period, Player& player, const Package& package) {
    int32_t count = 0;
    for (const PackageItem& item : package.itemList)
        count += CountIn(period, player.Of<Purchases>().of[item.currency_id]);
    return count;
}

JSONObject ItemBlock(const Period& period, const Purchases::Bought& bought, const PackageItem& item) {
    auto block = JSONObject::Object({{"currency_id", item.currency_id},
                                     {"package_index", item.index},
                                     {"count", CountIn(period, bought)},
                                     {"state", 0}});
    if (bought.last > 0) block.AddField("update_time", DateText(bought.last + item.cooldown));
    return block;
}

JSONObject PackageBlock(const Period& period, Player& player, const Package& package) {
    auto items = JSONObject::Array();
    for (const PackageItem& item : package.itemList)
        items.Add(ItemBlock(period, player.Of<Purchases>().of[item.currency_id], item));
    return JSONObject::Object({{"package_id", package.id},
                               {"time_open", DateText(period.open)},
                               {"time_close", DateText(period.close)},
                               {"bought_item_count", CountIn(period, player, package)},
                               {"bought_item_list", items}});
}

// --- The rules

template <PackageKind kind>
void ListPackages(StandInExchange& exchange) {
    auto packages = JSONObject::Array();
    for (const Package& package : exchange.tables.shop_package->list) {
        const Period period = PeriodOf(package.Period(), exchange.player.now);
        if (IsOf(kind, package.Type()) && period.IsNow(exchange.player.now))
            packages.Add(PackageBlock(period, exchange.player, package));
    }
    exchange.Answer(StateListKey(kind), packages);
}

void NotePurchase(Player& player, const Package& package, const PackageItem& item) {
    const Period period = PeriodOf(package.Period(), player.now);
    Purchases::Bought& bought = player.Of<Purchases>().of[item.currency_id];
    Require(period.IsNow(player.now), Code::FAILURE_SHOP_PACKAGE_WRONG_PACKAGE_ID);
    Require(package.purchase_limit == 0 || CountIn(period, player, package) < package.purchase_limit,
            Code::FAILURE_SHOP_PACKAGE_ALREADY_BOUGHT_MAX_COUNT_PACKAGE);
    Require((item.purchase_limit == 0 || CountIn(period, bought) < item.purchase_limit) &&
                (bought.last == 0 || bought.last + item.cooldown <= player.now),
            Code::FAILURE_SHOP_PACKAGE_ALREADY_BOUGHT_MAX_COUNT_CURRENCY);
    bought = {CountIn(period, bought) + 1, player.now};
}

template <PackageKind kind>
void SellPackage(StandInExchange& exchange) {
    Player& player = exchange.player;
    const auto& packages = exchange.tables.shop_package->list;
    const auto package = std::ranges::find(packages, exchange.Id("package_id"), &Package::id);
    Require(package != packages.end() && IsOf(kind, package->Type()), Code::FAILURE_SHOP_PACKAGE_WRONG_PACKAGE_ID);
    const auto item = std::ranges::find(package->itemList, exchange.Id("currency_id"), &PackageItem::currency_id);
    Require(item != package->itemList.end(), Code::FAILURE_SHOP_PACKAGE_WRONG_CURRENCY_ID);

    NotePurchase(player, *package, *item);
    const Shop& offer = OfferOf(exchange.tables, item->currency_id);
    Pay(player, offer);
    const bool isMailed = kind == PackageKind::CooltimePaid || kind == PackageKind::Diamond || kind == PackageKind::Pet;
    isMailed ? DeliverByMail(player, offer) : Deliver(player, offer);
    exchange.Answer("package_id", package->id).Answer("currency_id", offer.id);
    exchange.AnswerGains("goods_take_info").AnswerGoods();
}

template <PackageKind kind>
struct PackageRules {
    PackageRules(std::string_view list, std::string_view buy)
        : list(list, ListPackages<kind>), buy(buy, SellPackage<kind>) {}

    const StandInReply list, buy;
};

const PackageRules<PackageKind::Adventure> adventure("QFReqShopPackageAdventureState", "QFReqShopPackageAdventureBuy");
const PackageRules<PackageKind::CooltimeFree> free("QFReqShopPackageCooltimeFreeState",
                                                   "QFReqShopPackageCooltimeFreeBuy");
const PackageRules<PackageKind::CooltimePaid> waiting("QFReqShopPackageCooltimePaidState",
                                                      "QFReqShopPackageCooltimePaidBuy");
const PackageRules<PackageKind::Diamond> diamond("QFReqShopPackageDiamondState", "QFReqShopPackageDiamondBuy");
const PackageRules<PackageKind::Event> event("QFReqShopPackageEventState", "QFReqShopPackageEventBuy");
const PackageRules<PackageKind::Level> level("QFReqShopPackageLevelState", "QFReqShopPackageLevelBuy");
const PackageRules<PackageKind::LevelStepUp> stepUp("QFReqShopPackageLevelStepUpState",
                                                    "QFReqShopPackageLevelStepUpBuy");
const PackageRules<PackageKind::Limited> limited("QFReqShopPackageLimitedState", "QFReqShopPackageLimitedBuy");
const PackageRules<PackageKind::Pet> pet("QFReqShopPackagePetState", "QFReqShopPackagePetBuy");
const PackageRules<PackageKind::Retention> retention("QFReqShopPackageRetentionState", "QFReqShopPackageRetentionBuy");
const PackageRules<PackageKind::Special> special("QFReqShopPackageSpecialState", "QFReqShopPackageSpecialBuy");
const PackageRules<PackageKind::Thrifty> thrifty("QFReqShopPackageThriftyState", "QFReqShopPackageThriftyBuy");

}  // namespace
}  // namespace gh::StandIn
