// What the guild sells to its members.

#include <algorithm>
#include <map>
#include <string>
#include <utility>

#include "data/schema/GeneralRows.h"
#include "data/schema/GuildRows.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Guild.h"
#include "standin/rules/Markets.h"
#include "standin/rules/Periods.h"

namespace gh::StandIn {
namespace {

struct GuildShopPurchases {
    static constexpr std::string_view kName = "guild shop";

    struct Bought {
        int32_t count = 0;  // In the period of the last purchase.
        int64_t last = 0;

        void Fields(auto&& f) { f("count", count), f("last", last); }
    };
    std::map<int32_t, Bought> of;  // By the offer's id.

    void Fields(auto&& f) { f("of", of); }
};

struct GuildShelf {
    int32_t period_type;
    std::string_view name;  // In the keys of the list.
    Package::PeriodType rhythm;
};

constexpr GuildShelf kGuildShelves[] = {{1, "daily", Package::PeriodType::Daily},
                                        {2, "weekly", Package::PeriodType::FromMondayToSunday},
                                        {3, "monthly", Package::PeriodType::Monthly},
                                        {5, "once", Package::PeriodType::Always}};

int32_t BoughtNow(Player& player, const GuildShelf& shelf, int32_t offerId) {
    const auto& bought = player.Of<GuildShopPurchases>().of[offerId];
    return PeriodOf(shelf.rhythm, player.now).IsNow(bought.last) ? bought.count : 0;
}

const StandInReply listGuildShop("QFReqMarketGuildMarketList", [](StandInExchange& exchange) {
    RequireGuild(exchange);
    for (const GuildShelf& shelf : kGuildShelves) {
        const std::string stem = std::string(shelf.name) + "_goods_";
        auto list = JSONObject::Array(), bought = JSONObject::Array();
        for (const auto& [id, row] : exchange.tables.guild_point_shop->dic) {
            if (row.period_type != shelf.period_type) continue;
            list.Add(JSONObject::Object({{"id", id},
                                         {"open_guild_level", row.open_guild_level},
                                         {"cost_type", row.cost_type},
                                         {"cost_amount", row.cost_amount},
                                         {"goods_type", row.goods_type},
                                         {"goods_rsc_id", row.goods_rsc_id},
                                         {"goods_amount", row.goods_amount},
                                         {"purchase_limit", row.purchase_limit},
                                         {"period_type", row.period_type},
                                         {"img_id", row.img_id},
                                         {"list_index", row.list_index}}));
            bought.Add(BoughtNow(exchange.player, shelf, id));
        }
        exchange.Answer(stem + "update_time", DateText(PeriodOf(shelf.rhythm, exchange.player.now).close));
        exchange.Answer(stem + "list", list).Answer(stem + "bought_list", bought);
    }
});

const StandInReply buyInGuildShop("QFReqMarketGuildMarketBuy", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    RequireGuild(exchange);
    const auto shelf = std::ranges::find(kGuildShelves, exchange.Id("buy_type"), &GuildShelf::period_type);
    const GuildShop* offer = exchange.tables.guild_point_shop->dic.Find(exchange.Number("select_id", 1, INT32_MAX));
    Require(shelf != std::end(kGuildShelves) && offer && offer->period_type == shelf->period_type,
            Code::FAILURE_GUILDMARKET_WRONG_BUY_TYPE);
    Require(LevelOf(exchange.tables, GuildAt(exchange, player.Of<OwnGuild>().id)) >= offer->open_guild_level,
            Code::FAILURE_GUILDMARKET_NOT_OPEN_LEVEL);
    const int32_t bought = BoughtNow(player, *shelf, offer->id);
    Require(bought < offer->purchase_limit, Code::FAILURE_GUILDMARKET_BUY_ALREADY_MAX);
    player.Spend({GoodsType{offer->cost_type}, offer->cost_amount});
    player.Of<GuildShopPurchases>().of[offer->id] = {.count = bought + 1, .last = player.now};
    HandOver(exchange, {GoodsType{offer->goods_type}, offer->goods_amount, offer->goods_rsc_id},
             PostMessage::GuildShopItem);
});

}  // namespace
}  // namespace gh::StandIn
