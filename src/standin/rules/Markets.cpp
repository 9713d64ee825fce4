// The black market and the point market: what they offer, and its sale.

#include "standin/rules/Markets.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <string>
#include <utility>

#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GrowthRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/ShopRows.h"
#include "data/schema/TicketRows.h"
#include "standin/StandInReply.h"
#include "standin/player/Draws.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Gear.h"
#include "standin/rules/Periods.h"
#include "standin/rules/UsageLimits.h"

namespace gh::StandIn {
namespace {

// --- The goods. They lie with a made-up player, the merchant.

struct Stock {
    GoodsType type;
    int64_t amount;
    // In gold at the black market, in honor points at the point market.
    int32_t price;
    int32_t rsc_id = 0;  // None is drawn.
};

// The goods on offer are not stored but drawn again for every request. The same buyer and seed
// give the same start of chance, so listing and buying see the same goods, as long as the draws
// are made in the same order.
Player MerchantFor(const Player& buyer, int64_t seed) {
    constexpr int64_t kFirstId = 900'000'000;  // So that the client takes nothing for the player's.
    PlayerRecord record;
    record.next_id = kFirstId;
    record.chance = static_cast<uint32_t>(buyer.user_id + seed) * 2654435761u;
    return {std::move(record), buyer.tables, buyer.now};
}

int32_t RscIdOf(Player& merchant, const Stock& stock) {
    const GhRSC& tables = merchant.tables;
    const auto any = [](const auto&) { return true; };
    // A fixed kind needs no draw. Souls and fragments may be of any kind in their tables, boosters
    // only of those with the right type, and all other goods have no kind.
    if (stock.rsc_id != 0) return stock.rsc_id;
    if (stock.type == ADVANCES_SOUL) return DrawRow(merchant, tables.advances_soul->dic, any);
    if (stock.type == UNIT_FRAGMENT) return DrawRow(merchant, tables.unit_fragment->dic, any);
    if (!IsBooster(stock.type)) return 0;
    return DrawRow(merchant, tables.boost->tDic,
                   [&](const BoostItem& row) { return GoodsType{row.boost_type} == stock.type; });
}

// --- The black market

// The first three are always there, and cost more with each star.
constexpr Stock kRarities[] = {
    {UNIT_APPOINT, 1, 3000},          {EQUIPMENT_APPOINT, 1, 1500},
    {JEWEL_APPOINT, 1, 2000},         {UNIT_TICKET, 1, 15000, 1},
    {UNIT_TICKET, 1, 60000, 2},       {EQUIPMENT_TICKET, 1, 10000, 1},
    {EQUIPMENT_TICKET, 1, 150000, 2}, {JEWEL_TICKET, 1, 10000, 1},
    {JEWEL_TICKET, 1, 80000, 2},      {PET_TICKET, 1, 60000, 1},
    {PET_TICKET, 1, 100000, 2001},    {ADVANCES_SOUL_TICKET, 1, 90000, 1},
    {ADVANCES_SOUL, 2, 50000},        {UNIT_TICKET_FRAGMENT, 5, 25000, 70110},
    {HATCHING_STONE, 5, 25000},
};

struct Rarity {
    Goods goods;  // Things have their ids among the merchant's.
    int32_t price = 0;
};

// Goods without stars count as one, which leaves their price as it is.
int32_t StarsOf(const Player& merchant, const Goods& goods) {
    switch (goods.type) {
        case UNIT_APPOINT: return merchant.heroes.At(goods.id).quality;
        case EQUIPMENT_APPOINT:
            return merchant.tables.equipment->dic.At(merchant.equipment.At(goods.id).rsc_id).equipment_quality;
        case JEWEL_APPOINT: return merchant.jewels.At(goods.id).level;
        default: return 1;
    }
}

Rarity Fetch(Player& merchant, const Stock& stock) {
    constexpr int32_t kDearerByStar = 3;
    Rarity rarity{{stock.type, stock.amount}, stock.price};
    Goods& goods = rarity.goods;
    switch (stock.type) {
        case UNIT_APPOINT: goods.id = DrawHero(merchant, 2, 5); break;
        case EQUIPMENT_APPOINT: goods.id = DrawEquipment(merchant, 3, 6); break;
        case JEWEL_APPOINT: goods.id = DrawJewel(merchant, 2, 5); break;
        default: goods.rsc_id = RscIdOf(merchant, stock);
    }
    // The merchant must own the ticket, because DetailBlock looks it up by its id among the
    // owner's tickets.
    if (IsTicket(stock.type)) goods.id = merchant.Grant(goods);
    // Each star above the first triples the price: a hero of four stars costs 3000 * 3 * 3 * 3 =
    // 81000.
    for (int32_t stars = StarsOf(merchant, goods); stars > 1; --stars) rarity.price *= kDearerByStar;
    return rarity;
}

struct Cart {
    Player merchant;
    std::vector<Rarity> places;  // The extra slot comes last.
};

int32_t PlainPlaces(const Player& player) {
    return player.tables.general->blackmarket_fixed_slot_count;
}

Cart CartFor(Player& player) {
    // The number of the delivery is the seed, so the cart stays the same until Deliver raises it.
    Cart cart{MerchantFor(player, player.Of<BlackMarket>().delivery), {}};
    std::vector<Stock> stock(std::begin(kRarities), std::end(kRarities));
    constexpr int kAlwaysThere = 3;
    // Shuffles all but the first three: each place swaps with itself or a later one. With 15
    // entries, place 3 gets one of those at 3 to 14.
    for (auto i = kAlwaysThere; i < std::ssize(stock); ++i)
        std::swap(stock[i], stock[i + cart.merchant.Roll(static_cast<int32_t>(std::ssize(stock) - i))]);
    // The plain and the extra places together must not exceed the entries of the table, or empty
    // ones would be added at the end.
    stock.resize(PlainPlaces(player) + player.tables.general->blackmarket_extra_slot_count);
    for (const Stock& one : stock) cart.places.push_back(Fetch(cart.merchant, one));
    return cart;
}

// The owner must be the one among whose things the id lies: the merchant for an offer, the player
// for what has been bought. Whatever has no case of its own is taken for a ticket, so a new type
// in the table may need one here.
JSONObject DetailBlock(const Player& owner, const Goods& goods) {
    switch (goods.type) {
        case UNIT_APPOINT: return Block(owner, owner.heroes.At(goods.id));
        case EQUIPMENT_APPOINT: return Block(owner, owner.equipment.At(goods.id));
        case JEWEL_APPOINT: return Block(owner, owner.jewels.At(goods.id));
        case UNIT_TICKET_FRAGMENT:
            return JSONObject::Object(
                {{"unit_ticket_fragment_quantity", goods.amount}, {"unit_ticket_fragment_rsc_id", goods.rsc_id}});
        case ADVANCES_SOUL:
            return JSONObject::Object(
                {{"unit_advances_soul_count", goods.amount}, {"unit_advances_soul_rsc_id", goods.rsc_id}});
        case HATCHING_STONE: return JSONObject::Object({{"quantity", goods.amount}});
        default: return Block(owner, owner.tickets.At(goods.id));
    }
}

JSONObject PlaceBlock(Player& player, const Cart& cart, int32_t place) {
    const BlackMarket& market = player.Of<BlackMarket>();
    const auto& [goods, price] = cart.places.at(place);
    // Holds both delivery and place: place 2 of delivery 7 is 702. This needs places below 100.
    return JSONObject::Object({{"goods_id", 100 * market.delivery + place},
                               {"goods_price", price},
                               {"goods_type", goods.type},
                               {"goods_bought", std::ranges::count(market.bought, place)},
                               {"goods_detail", DetailBlock(cart.merchant, goods)}});
}

// The two steps belong together: a new number brings new goods, and the places bought refer to the
// old ones. An opened extra slot stays open.
void Deliver(BlackMarket& market) {
    ++market.delivery;
    market.bought.clear();
}

void AnswerBlackMarket(StandInExchange& exchange) {
    Player& player = exchange.player;
    BlackMarket& market = player.Of<BlackMarket>();
    const Cart cart = CartFor(player);
    const int32_t plain = PlainPlaces(player);
    auto fixed = JSONObject::Array(), extra = JSONObject::Array();
    for (int32_t place = 0; place < std::ssize(cart.places); ++place) {
        if (place < plain) fixed.Add(PlaceBlock(player, cart, place));
        // Goods for the extra slot are drawn in any case, but shown only once it is open. So
        // opening it does not change the others.
        if (place >= plain && market.has_extra_slot) extra.Add(PlaceBlock(player, cart, place));
    }
    exchange.Answer("refresh_time", DateText(market.renewal)).Answer("fixed_goods_count", plain);
    exchange.Answer("fixed_goods_list", fixed).Answer("extra_goods_list", extra).AnswerGoods();
}

const StandInReply listBlackMarket("QFReqMarketBlackMarketList", [](StandInExchange& exchange) {
    constexpr int64_t kRhythm = 4 * 60 * 60;
    Player& player = exchange.player;
    BlackMarket& market = player.Of<BlackMarket>();
    if (player.now >= market.renewal) {
        // The next full step of four hours, not four hours from now: at 50000 seconds the renewal
        // is set to 57600. However many steps were missed, there is one delivery.
        market.renewal = player.now - player.now % kRhythm + kRhythm;
        Deliver(market);
    }
    // A paid refresh brings new goods but leaves the time of the next renewal alone.
    if (exchange.reqdata["refresh_type"].Int32() == 1) {
        CountUse(exchange, VoradSummonLimit::ACTION_TYPE::BLACKMARKET_REFRESH);
        player.Spend({CRYSTAL, exchange.tables.general->refresh_cost_blackmarket_goods});
        Deliver(market);
    }
    AnswerBlackMarket(exchange);
});

const StandInReply openSlot("QFReqMarketBlackMarketExtraSlotOpen", [](StandInExchange& exchange) {
    bool& isOpen = exchange.player.Of<BlackMarket>().has_extra_slot;
    // The slot opens once, and from a certain level on.
    Require(!isOpen && exchange.player.Level() >= exchange.tables.general->blackmarket_extra1_open_level);
    exchange.player.Spend({CRYSTAL, exchange.tables.general->blackmarket_extra1_open_cost});
    isOpen = true;
    AnswerBlackMarket(exchange);
});

// Takes the thing by value and gives it a new id from the player, as the merchant's ids are of a
// range of their own. Returns the new id.
template <class Thing>
int64_t Take(Player& player, Belongings<Thing>& things, Thing thing) {
    thing.id = player.NewId();
    things.push_back(std::move(thing));
    return things.back().id;
}

// The very thing that was offered.
Goods HandOver(Player& player, const Player& merchant, Goods goods) {
    switch (goods.type) {
        case UNIT_APPOINT: goods.id = Take(player, player.heroes, merchant.heroes.At(goods.id)); break;
        case EQUIPMENT_APPOINT: goods.id = Take(player, player.equipment, merchant.equipment.At(goods.id)); break;
        case JEWEL_APPOINT: goods.id = Take(player, player.jewels, merchant.jewels.At(goods.id)); break;
        // Tickets and countable goods are granted afresh from their type, amount and kind, which
        // were settled by the merchant's draw.
        default: goods.id = player.Grant(goods);
    }
    RequireRoomFor(player, goods.type);
    return goods;
}

const StandInReply buyAtBlackMarket("QFReqMarketBlackMarketBuy", [](StandInExchange& exchange) {
    constexpr int32_t kMostPlaces = 100;
    Player& player = exchange.player;
    BlackMarket& market = player.Of<BlackMarket>();
    // Draws the cart again instead of trusting the request for goods or price.
    const Cart cart = CartFor(player);
    const bool isExtra = exchange.Flag("slot_type");
    // The client counts the extra places from 0. With six plain places, index 0 of the extra ones
    // is place 6.
    const int32_t place = exchange.Number("select_index", 0, kMostPlaces) + (isExtra ? PlainPlaces(player) : 0);
    Require(place < std::ssize(cart.places) && (place < PlainPlaces(player) || market.has_extra_slot),
            Code::FAILURE_BLACKMARKET_BUY_WRONG_SELECT_INDEX);
    // The id changes with each delivery. A client that still shows 702 after a refresh to delivery
    // 8 is refused, since that place is now 802.
    Require(exchange.Id("goods_id") == 100 * market.delivery + place, Code::FAILURE_BLACKMARKET_BUY_WRONG_GOODS_ID);
    Require(std::ranges::count(market.bought, place) == 0, Code::FAILURE_BLACKMARKET_BUY_ALREADY_BOUGHT);

    const auto& [goods, price] = cart.places[place];
    player.Spend({GOLD, price});
    market.bought.push_back(place);
    exchange.Answer("goods_type", goods.type);
    // HandOver returns the goods with their new id, so the details are read from the player and no
    // longer from the merchant.
    exchange.Answer("goods_detail", DetailBlock(player, HandOver(player, cart.merchant, goods))).AnswerGoods();
});

// --- The point market

struct Shelf {
    // Also the number by which a purchase names the shelf. It goes into the places and the seed as
    // well, so it has to be unique.
    int32_t group;
    std::string_view name;  // In the keys of the list.
    Package::PeriodType rhythm;
    std::array<Stock, 5> stock;
};

constexpr Shelf kShelves[] = {
    {1,
     "daily",
     Package::PeriodType::Daily,
     {{{FARMING_POINT, 5, 50},
       {CORE_QUAD, 10, 60},
       {UNIT_TICKET, 1, 100, 2},
       {UNIT_FRAGMENT, 10, 120},
       {BOOSTER_GOLD, 1, 150}}}},
    {2,
     "weekly",
     Package::PeriodType::FromMondayToSunday,
     {{{CORE_PENTA, 10, 200},
       {EQUIPMENT_TICKET, 1, 300, 2},
       {JEWEL_TICKET, 1, 200, 2},
       {BOOSTER_EXPERIENCE, 1, 150},
       {EQUIPMENT_APPOINT_FIXED, 1, 400, 3}}}},
    {3,
     "monthly",
     Package::PeriodType::Monthly,
     {{{CORE_HEXA, 10, 700},
       {UNIT_TICKET, 3, 250, 2},
       {JEWEL_APPOINT_FIXED, 1, 800, 2},
       {EQUIPMENT_APPOINT_FIXED, 1, 900, 4},
       {UNIT_APPOINT_FIXED, 1, 3000, 11}}}},
};

// Its id tells the period too: who has been asked about the goods of yesterday does not buy those of today.
struct PointOffer {
    // Made of the first day of the period and the place: the third good of group 2 has place 202,
    // and in a period that starts on day 20000 its id is 20000202.
    int32_t id, place;
    Goods goods;
    int32_t price;
    bool isBought;
};

std::vector<PointOffer> OffersOn(const Shelf& shelf, Player& player) {
    const Period period = PeriodOf(shelf.rhythm, player.now);
    const auto firstDay = static_cast<int32_t>(DayOf(period.open));
    // The start of the period is in the seed, so the goods stay the same until it closes. The
    // group keeps shelves that open at the same moment from sharing their draws.
    Player merchant = MerchantFor(player, period.open + shelf.group);
    std::vector<PointOffer> offers;
    // Every entry is drawn in the order of the table, even if a single one is to be bought, since
    // each draw depends on those before it.
    for (const Stock& stock : shelf.stock) {
        const int32_t place = 100 * shelf.group + static_cast<int32_t>(offers.size());
        // What is stored is the time of the last purchase. It counts only if it is not before the
        // start of this period, so nothing has to be cleared when a new one begins.
        offers.push_back({1000 * firstDay + place,
                          place,
                          {stock.type, stock.amount, RscIdOf(merchant, stock)},
                          stock.price,
                          player.Of<PointMarket>().bought[place] >= period.open});
    }
    return offers;
}

const StandInReply listPointMarket("QFReqMarketPointMarketList", [](StandInExchange& exchange) {
    for (const Shelf& shelf : kShelves) {
        const std::string stem = std::string(shelf.name) + "_goods_";
        auto list = JSONObject::Array(), bought = JSONObject::Array();
        for (const PointOffer& offer : OffersOn(shelf, exchange.player)) {
            list.Add(JSONObject::Object({{"id", offer.id},
                                         {"group", shelf.group},
                                         {"price", offer.price},
                                         {"point_type", HONORS_POINT},
                                         {"goods_type", offer.goods.type},
                                         {"goods_quantity", offer.goods.amount},
                                         {"goods_rsc_id", offer.goods.rsc_id}}));
            // Goes in step with the list: the flag at an index belongs to the offer at the same
            // index.
            bought.Add(offer.isBought ? 1 : 0);
        }
        exchange.Answer(stem + "update_time", DateText(PeriodOf(shelf.rhythm, exchange.player.now).close));
        exchange.Answer(stem + "list", list).Answer(stem + "bought_list", bought);
    }
});

const StandInReply buyAtPointMarket("QFReqMarketPointMarketBuy", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const auto shelf = std::ranges::find(kShelves, exchange.Id("buy_type"), &Shelf::group);
    Require(shelf != std::end(kShelves), Code::FAILURE_POINTMARKET_WRONG_BUY_TYPE);
    const auto offers = OffersOn(*shelf, player);
    // The offers are those of the present moment, so an id from a period that has closed is not
    // found, and the purchase is refused.
    const auto offer = std::ranges::find(offers, exchange.Id("select_id"), &PointOffer::id);
    Require(offer != offers.end(), Code::FAILURE_POINTMARKET_WRONG_BUY_TYPE);
    Require(!offer->isBought, Code::FAILURE_POINTMARKET_BUY_ALREADY_BOUGHT);

    player.Spend({HONORS_POINT, offer->price});
    // The time and not just a flag, as OffersOn compares it with the start of the period.
    player.Of<PointMarket>().bought[offer->place] = player.now;
    HandOver(exchange, offer->goods, PostMessage::PointMarket);
});

}  // namespace

void HandOver(StandInExchange& exchange, const Goods& goods, PostMessage::MessageType kind) {
    Player& player = exchange.player;
    // Boosters go to the mailbox, to be taken when the player wants them; everything else is
    // granted at once.
    const bool isMailed = IsBooster(goods.type);
    if (isMailed)
        player.Mail({.goods = goods, .kind = kind});
    else
        player.Grant(goods);
    RequireRoomFor(player, goods.type);
    exchange.AnswerGains("goods_bought").AnswerGoods();
    // Only for mailed goods, which the player does not hold yet.
    if (isMailed) exchange.TellOfMail("goods_bought");
}

}  // namespace gh::StandIn
