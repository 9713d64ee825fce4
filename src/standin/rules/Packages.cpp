// The packages: when they are on sale, what the player has bought of them, and the next purchase.

#include <algorithm>
#include <set>
#include <string>
#include <utility>

#include "features/packages/PackageKind.h"
#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Periods.h"
#include "standin/rules/Shop.h"
#include "standin/rules/SummonMissions.h"
#include "standin/rules/UsageLimits.h"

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

// --- Goods that come bit by bit: day by day, or as the player reaches a level

using Bought = Purchases::Bought;

bool ComesBitByBit(const Package& package) {
    return package.Type() == Package::PackageType::SupplyDivided || package.Type() == Package::PackageType::LevelUp;
}

int64_t EndOfSupply(const Bought& bought, const ShopItem& goods) {
    return bought.count > 0 ? bought.last + goods.retention_count * kDay : 0;
}

int64_t EndOfSupply(const Bought& bought, const Shop& offer) {
    int64_t end = 0;
    for (const ShopItem& goods : offer.itemList) end = std::max(end, EndOfSupply(bought, goods));
    return end;
}

int32_t BitsDue(const Player& player, const Bought& bought, const ShopItem& goods) {
    if (bought.count == 0 || player.Level() < goods.reference_value) return 0;
    const int64_t days = DayOf(player.now) - DayOf(bought.last) + 1;
    return static_cast<int32_t>(std::min<int64_t>(days, std::max(goods.retention_count, 1)));
}

// --- Goods for a range of levels, each of which can be bought anew

bool IsFor(const ShopItem& goods, int32_t level) {
    return goods.reference_value <= level && level <= goods.reference_value2;
}

bool IsSameStage(const Shop& offer, int32_t level, int32_t other) {
    return std::ranges::any_of(offer.itemList,
                               [=](const ShopItem& goods) { return IsFor(goods, level) && IsFor(goods, other); });
}

JSONObject StagesBlock(const Bought& bought, const Shop& offer) {
    auto stages = JSONObject::Object();
    std::set<std::pair<int32_t, int32_t>> told;
    for (const ShopItem& goods : offer.itemList) {
        if (!told.emplace(goods.reference_value, goods.reference_value2).second) continue;
        stages.AddField(std::to_string(told.size()),
                        JSONObject::Object({{"count", IsFor(goods, bought.level) ? bought.count : 0},
                                            {"level_min", goods.reference_value},
                                            {"level_max", goods.reference_value2}}));
    }
    return stages;
}

// --- What the player has bought of them

int32_t CountNow(Player& player, const Package& package, const PackageItem& item) {
    const Bought& bought = player.Of<Purchases>().of[item.currency_id];
    const Shop& offer = OfferOf(player.tables, item.currency_id);
    if (package.Type() == Package::PackageType::LevelStepUp)
        return IsSameStage(offer, bought.level, player.Level()) ? bought.count : 0;
    const bool isOld = bought.last < PeriodOf(package.Period(), player.now).open;
    return isOld && EndOfSupply(bought, offer) < player.now ? 0 : bought.count;
}

int32_t CountNow(Player& player, const Package& package) {
    int32_t count = 0;
    for (const PackageItem& item : package.itemList) count += CountNow(player, package, item);
    return count;
}

JSONObject BitsBlock(const Bought& bought, const Shop& offer) {
    auto bits = JSONObject::Array();
    for (const ShopItem& goods : offer.itemList) {
        const auto given = bought.given.find(goods.index);
        auto block = JSONObject::Object({{"currency_id", offer.id},
                                         {"currency_index", goods.index},
                                         {"count", given == bought.given.end() ? 0 : given->second},
                                         {"level", goods.reference_value}});
        if (goods.retention_count > 0 && bought.count > 0)
            block.AddField("retention_time_finish", DateText(EndOfSupply(bought, goods)));
        bits.Add(block);
    }
    return bits;
}

JSONObject ItemBlock(Player& player, const Package& package, const PackageItem& item) {
    const Bought& bought = player.Of<Purchases>().of[item.currency_id];
    const Shop& offer = OfferOf(player.tables, item.currency_id);
    auto block = JSONObject::Object({{"currency_id", item.currency_id},
                                     {"package_index", item.index},
                                     {"count", CountNow(player, package, item)},
                                     {"state", 0}});
    if (bought.last > 0) block.AddField("update_time", DateText(bought.last + item.cooldown));
    if (ComesBitByBit(package)) block.AddField("currency_goods_list", BitsBlock(bought, offer));
    if (package.Type() == Package::PackageType::LevelStepUp)
        block.AddField("currency_goods_list", StagesBlock(bought, offer));
    return block;
}

// One that gives something every day has an end only while it does.
int64_t EndOf(Player& player, const Package& package) {
    if (package.Type() != Package::PackageType::SupplyDivided) return PeriodOf(package.Period(), player.now).close;
    int64_t end = 0;
    for (const PackageItem& item : package.itemList)
        end = std::max(
            end, EndOfSupply(player.Of<Purchases>().of[item.currency_id], OfferOf(player.tables, item.currency_id)));
    return end > player.now ? end : 0;
}

JSONObject PackageBlock(Player& player, const Package& package) {
    auto items = JSONObject::Array();
    for (const PackageItem& item : package.itemList) items.Add(ItemBlock(player, package, item));
    auto block = JSONObject::Object({{"package_id", package.id},
                                     {"time_open", DateText(PeriodOf(package.Period(), player.now).open)},
                                     {"bought_item_count", CountNow(player, package)},
                                     {"bought_item_list", items}});
    if (const int64_t end = EndOf(player, package); end > 0) block.AddField("time_close", DateText(end));
    return block;
}

// --- The rules

template <PackageKind kind>
void ListPackages(StandInExchange& exchange) {
    MailDueGoods(exchange.player);
    auto packages = JSONObject::Array();
    for (const Package& package : exchange.tables.shop_package->list) {
        if (IsOf(kind, package.Type()) && PeriodOf(package.Period(), exchange.player.now).IsNow(exchange.player.now))
            packages.Add(PackageBlock(exchange.player, package));
    }
    exchange.Answer(StateListKey(kind), packages);
}

void NotePurchase(Player& player, const Package& package, const PackageItem& item) {
    Bought& bought = player.Of<Purchases>().of[item.currency_id];
    const int32_t count = CountNow(player, package, item);
    Require(PeriodOf(package.Period(), player.now).IsNow(player.now), Code::FAILURE_SHOP_PACKAGE_WRONG_PACKAGE_ID);
    Require(package.purchase_limit == 0 || CountNow(player, package) < package.purchase_limit,
            Code::FAILURE_SHOP_PACKAGE_ALREADY_BOUGHT_MAX_COUNT_PACKAGE);
    Require((item.purchase_limit == 0 || count < item.purchase_limit) &&
                (bought.last == 0 || bought.last + item.cooldown <= player.now),
            Code::FAILURE_SHOP_PACKAGE_ALREADY_BOUGHT_MAX_COUNT_CURRENCY);
    bought = {count + 1, player.now, player.Level()};
}

// What is due is given at once; the rest comes by mail, as do all gifts for levels.
void DeliverFirstGoods(Player& player, const Package& package, const Shop& offer) {
    Bought& bought = player.Of<Purchases>().of[offer.id];
    const bool hasStages = package.Type() == Package::PackageType::LevelStepUp;
    for (const ShopItem& goods : offer.itemList) {
        const bool isGift = package.Type() == Package::PackageType::LevelUp && &goods != &offer.itemList.front();
        if (isGift || (hasStages ? !IsFor(goods, player.Level()) : BitsDue(player, bought, goods) == 0)) continue;
        Deliver(player, offer, goods);
        if (ComesBitByBit(package)) bought.given[goods.index] = 1;
    }
}

template <PackageKind kind>
void SellPackage(StandInExchange& exchange) {
    Player& player = exchange.player;
    const auto& packages = exchange.tables.shop_package->list;
    const auto package = std::ranges::find(packages, exchange.Id("package_id"), &Package::id);
    Require(package != packages.end() && IsOf(kind, package->Type()), Code::FAILURE_SHOP_PACKAGE_WRONG_PACKAGE_ID);
    const auto item = std::ranges::find(package->itemList, exchange.Id("currency_id"), &PackageItem::currency_id);
    Require(item != package->itemList.end(), Code::FAILURE_SHOP_PACKAGE_WRONG_CURRENCY_ID);

    MailDueGoods(player);  // Of the former purchase.
    NotePurchase(player, *package, *item);
    const Shop& offer = OfferOf(exchange.tables, item->currency_id);
    CountUse(exchange, VoradSummonLimit::ACTION_TYPE::SUMMON_AT_STORE, offer.id);
    Pay(player, offer);
    const bool isMailed = kind == PackageKind::CooltimePaid || kind == PackageKind::Diamond;
    isMailed ? DeliverByMail(player, offer) : DeliverFirstGoods(player, *package, offer);
    const auto letters = player.Of<Mailbox>().letters.size();
    MailDueGoods(player);
    exchange.Answer("package_id", package->id).Answer("currency_id", offer.id);
    exchange.AnswerGains("goods_take_info").AnswerGoods();
    if (player.Of<Mailbox>().letters.size() > letters) exchange.TellOfMail("goods_take_info");
    AnswerSummonMissions(exchange);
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

void MailDue(Player& player, const Package& package, Bought& bought, const ShopItem& goods) {
    const bool isDaily = goods.retention_count > 1;
    const int32_t due = BitsDue(player, bought, goods);
    if (due == 0) return;
    for (int32_t& given = bought.given[goods.index]; given < due;) {
        ++given;
        player.Mail({.goods = GoodsOf(goods),
                     .kind = isDaily ? PostMessage::Retention : PostMessage::Package,
                     .retention_count = given,
                     .remain_count = goods.retention_count - given,
                     .package_id = package.id});
    }
}

}  // namespace

void MailDueGoods(Player& player) {
    for (const Package& package : player.tables.shop_package->list) {
        if (!ComesBitByBit(package)) continue;
        for (const PackageItem& item : package.itemList) {
            for (const ShopItem& goods : OfferOf(player.tables, item.currency_id).itemList)
                MailDue(player, package, player.Of<Purchases>().of[item.currency_id], goods);
        }
    }
}

}  // namespace gh::StandIn
