// What the guild sells to its members.

#include <algorithm>
#include <map>
#include <string>
#include <utility>

#include "data/schema/GeneralRows.h"
#include "data/schema/GuildRows.h"
#include "standin/rules/Guild.h"
#include "standin/rules/Markets.h"
#include "standin/rules/Periods.h"

namespace gh::StandIn {
namespace {

// Only times are kept. How many are left to buy follows from counting them against the offer's
// limit.
struct GuildShopPurchases {
    static constexpr std::string_view kName = "guild shop";

    std::map<int32_t, std::vector<int64_t>> of;  // When each was made in the present period, by the offer's id.

    void Fields(auto&& f) { f("of", of); }
};

struct GuildShelf {
    int32_t period_type;
    std::string_view name;  // In the keys of the list.
    Package::PeriodType rhythm;
};

// The numbers are those of period_type in the offers' rows and of buy_type in requests. An offer
// with a number that isn't here is neither listed nor sold.
constexpr GuildShelf kGuildShelves[] = {{1, "daily", Package::PeriodType::Daily},
                                        {2, "weekly", Package::PeriodType::FromMondayToSunday},
                                        {3, "monthly", Package::PeriodType::Monthly},
                                        {5, "once", Package::PeriodType::Always}};

// Drops the purchases of earlier periods before it returns the rest, so the size is what counts
// against the limit. The result refers to the player's own record: what buyInGuildShop adds to it
// is kept. An offer that was never bought gets an empty entry.
std::vector<int64_t>& PurchasesNow(Player& player, const GuildShelf& shelf, int32_t offerId) {
    auto& purchases = player.Of<GuildShopPurchases>().of[offerId];
    const Period period = PeriodOf(shelf.rhythm, player.now);
    std::erase_if(purchases, [&](int64_t time) { return !period.IsNow(time); });
    return purchases;
}

// Takes a copy of the row and lets its Fields name each column, so a field added there shows up in
// the reply without a change here.
JSONObject OfferBlock(GuildShop offer) {
    auto block = JSONObject::Object();
    const auto add = [&](int, std::string_view name, auto value) { block.AddField(std::string(name), value); };
    offer.Fields(add);
    return block;
}

const StandInReply listGuildShop("QFReqMarketGuildMarketList", [](StandInExchange& exchange) {
    RequireGuild(exchange);
    for (const GuildShelf& shelf : kGuildShelves) {
        const std::string stem = std::string(shelf.name) + "_goods_";
        // The two lists run side by side: the count at a place in the second belongs to the offer
        // at the same place in the first. Both must be filled in the same turn.
        auto list = JSONObject::Array(), bought = JSONObject::Array();
        for (const auto& [id, row] : exchange.tables.guild_point_shop->dic) {
            if (row.period_type != shelf.period_type) continue;
            list.Add(OfferBlock(row));
            bought.Add(PurchasesNow(exchange.player, shelf, id).size());
        }
        exchange.Answer(stem + "update_time", DateText(PeriodOf(shelf.rhythm, exchange.player.now).close));
        exchange.Answer(stem + "list", list).Answer(stem + "bought_list", bought);
    }
});

const StandInReply buyInGuildShop("QFReqMarketGuildMarketBuy", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const KnownGuild& guild = RequireGuild(exchange);
    const auto shelf = std::ranges::find(kGuildShelves, exchange.Id("buy_type"), &GuildShelf::period_type);
    const GuildShop* offer = exchange.tables.guild_point_shop->dic.Find(exchange.Number("select_id", 1, INT32_MAX));
    // The shelf in the request must be the one that the offer stands on, as the shelf decides
    // which period the purchases are counted in.
    Require(shelf != std::end(kGuildShelves) && offer && offer->period_type == shelf->period_type,
            Code::FAILURE_GUILDMARKET_WRONG_BUY_TYPE);
    Require(LevelOf(exchange.tables, guild) >= offer->open_guild_level, Code::FAILURE_GUILDMARKET_NOT_OPEN_LEVEL);
    auto& purchases = PurchasesNow(player, *shelf, offer->id);
    // With a limit of 3, this passes at 0, 1 and 2 earlier purchases and refuses at 3.
    Require(std::ssize(purchases) < offer->purchase_limit, Code::FAILURE_GUILDMARKET_BUY_ALREADY_MAX);
    // Paying comes after all the checks above, so a purchase that they refuse costs nothing and
    // doesn't count against the limit.
    player.Spend({GoodsType{offer->cost_type}, offer->cost_amount});
    purchases.push_back(player.now);
    HandOver(exchange, {GoodsType{offer->goods_type}, offer->goods_amount, offer->goods_rsc_id},
             PostMessage::GuildShopItem);
});

}  // namespace
}  // namespace gh::StandIn
