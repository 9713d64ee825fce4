// The scroll exchange and the summon market.

#include <map>

#include "data/schema/GeneralRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/TicketRows.h"
#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/SummonMissions.h"

namespace gh::StandIn {
namespace {

// --- The scroll exchange

struct ScrollPool {
    static constexpr std::string_view kName = "scroll pool";

    std::map<int32_t, int32_t> taken;  // By the place in the pool.
    int64_t renewed = 0;

    void Fields(auto&& f) { f("taken", taken), f("renewed", renewed); }
};

void AnswerPool(StandInExchange& exchange) {
    ScrollPool& pool = exchange.player.Of<ScrollPool>();
    auto list = JSONObject::Object();
    for (const auto& [index, _] : exchange.tables.shop_ticket_unit_change->tDic)
        list.AddField(std::to_string(index), JSONObject::Object({{"count", pool.taken[index]}}));
    exchange.Answer("ticket_unit_change",
                    JSONObject::Object({{"date_update", DateText(pool.renewed)}, {"ticket_list", list}}));
}

// Every scroll that is left is as likely as any other.
void DrawScroll(Player& player) {
    ScrollPool& pool = player.Of<ScrollPool>();
    std::vector<const ShopTicketUnitChange*> left;
    for (const auto& [index, row] : player.tables.shop_ticket_unit_change->tDic)
        left.insert(left.end(), std::max(0, row.all_amount - pool.taken[index]), &row);
    Require(!left.empty(), Code::FAILURE_TICKET_UNIT_CHANGE_NOT_ENOUGH_REMAINS);
    const ShopTicketUnitChange& drawn = *left.at(player.Roll(std::ssize(left)));
    ++pool.taken[drawn.index];
    player.Grant({GoodsType{drawn.type}, drawn.amount, drawn.rsc_id});
}

const StandInReply exchangePoints("QFReqTicketUnitChange", [](StandInExchange& exchange) {
    constexpr int32_t kHeroPoints = 101, kMost = 5;
    const int32_t count = exchange.Number("change_count", 1, kMost);
    exchange.player.Spend({GACHA_POINT, count * exchange.tables.general->shop_unit_summon_change_count, kHeroPoints});
    for (int32_t i = 0; i < count; ++i) DrawScroll(exchange.player);
    exchange.AnswerGains("goods_take_info").AnswerGoods();
    AnswerPool(exchange);
});

const StandInReply tellPool("QFReqTicketUnitChangeState", [](StandInExchange& exchange) {
    ScrollPool& pool = exchange.player.Of<ScrollPool>();
    if (exchange.reqdata["is_reset"].Int32() != 0) {
        Require(exchange.player.now - pool.renewed >= kDay, Code::FAILURE_TICKET_UNIT_CHANGE_CANNOT_RESET_NOT_YET);
        pool = {.renewed = exchange.player.now};
    }
    AnswerPool(exchange);
});

// --- The summon market: what each kind of fragments makes. An offer has its fragments' id; those of tickets come after
// all heroes.

constexpr int32_t kTicketOffers = 1000000;
constexpr int32_t kHeroPrice = 50, kTicketPrice = 10;

JSONObject OfferBlock(int32_t id, const Goods& fragments) {
    return JSONObject::Object({{"id", id},
                               {"cost_type", fragments.type},
                               {"cost_rsc_id", fragments.rsc_id},
                               {"cost_quantity", fragments.amount}});
}

const StandInReply listMarket("QFReqMarketSummonMarketList", [](StandInExchange& exchange) {
    auto offers = JSONObject::Array();
    for (const auto& [id, _] : exchange.tables.unit_fragment->dic)
        offers.Add(OfferBlock(id, {UNIT_FRAGMENT, kHeroPrice, id}));
    for (const auto& [id, _] : exchange.tables.unit_ticket_fragment->dic)
        offers.Add(OfferBlock(kTicketOffers + id, {UNIT_TICKET_FRAGMENT, kTicketPrice, id}));
    exchange.Answer("unit_info_list", offers);
});

const StandInReply buyAtMarket("QFReqMarketSummonMarketBuy", [](StandInExchange& exchange) {
    constexpr int32_t kMost = 100;
    Player& player = exchange.player;
    const auto offer = static_cast<int32_t>(exchange.Id("select_id"));
    const int32_t count = exchange.Number("count", 1, kMost);
    const bool isTicket = offer > kTicketOffers;
    const int32_t fragments = isTicket ? offer - kTicketOffers : offer;
    auto made = JSONObject::Array();
    if (isTicket) {
        const int32_t ticket = exchange.tables.unit_ticket_fragment->dic.At(fragments).img_id;
        player.Spend({UNIT_TICKET_FRAGMENT, count * kTicketPrice, fragments});
        for (int32_t i = 0; i < count; ++i)
            made.Add(Block(player, player.tickets.At(player.Grant({UNIT_TICKET, 1, ticket}))));
    } else {
        const int32_t hero = exchange.tables.unit_fragment->dic.At(fragments).img_id;
        player.Spend({UNIT_FRAGMENT, count * kHeroPrice, fragments});
        for (int32_t i = 0; i < count; ++i) {
            const OwnedHero& summoned = player.heroes.At(player.Grant({UNIT_APPOINT, 1, hero}));
            NoteSummon(player, summoned);
            made.Add(Block(player, summoned));
        }
        Require(std::ssize(player.heroes) <= player.slots.heroes, Code::FAILURE_UNIT_SLOT_ALREADY_FULL);
    }
    exchange.Answer("summon_type", isTicket ? UNIT_TICKET : UNIT_APPOINT);
    exchange.Answer(isTicket ? "summon_ticket_list" : "summon_unit_list", made);
    AnswerSummonMissions(exchange);
});

}  // namespace
}  // namespace gh::StandIn
