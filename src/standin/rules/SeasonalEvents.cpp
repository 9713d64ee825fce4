// The legend event and Flora's: play earns points, and points open prizes, which come by mail. Once all are claimed and
// the round's time is over, the next one begins; before that the player can pay for it.

#include "standin/rules/SeasonalEvents.h"

#include <algorithm>

#include "data/schema/ArenaRows.h"
#include "data/schema/EventRows.h"
#include "data/schema/GeneralRows.h"
#include "features/events/RestartPrice.h"
#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"

namespace gh::StandIn {
namespace {

using Round = SeasonalEvents::Round;

// --- What both events share

int64_t EndOf(const Player& player, const Round& round) {
    return round.begun + player.tables.general->monthly_event_time;
}

// Whoever plays on once a complete round's time is over plays for the next one.
bool BeginIfDue(const Player& player, Round& round, int64_t prizes) {
    const bool isDue = std::ssize(round.claims) == prizes && EndOf(player, round) <= player.now;
    if (isDue) round = {};
    return isDue;
}

void Earn(const Player& player, Round& round, int32_t points) {
    if (round.begun == 0) round.begun = player.now;
    round.points += points;
}

void Claim(Player& player, Round& round, int32_t prize, int32_t price, Letter letter) {
    Require(round.points >= price && round.claims.try_emplace(prize, player.now).second);
    player.Mail(std::move(letter));
}

// Whoever only asks for the state, as the login does, begins nothing.
bool BeginNextRound(StandInExchange& exchange, Round& round, int64_t prizes, int32_t highestPrice) {
    if (!exchange.reqdata["forced_open"]) return false;
    const auto currency = exchange.reqdata["forced_open"].Enum<GoodsType>();
    const bool isComplete = std::ssize(round.claims) == prizes;
    const int64_t left = EndOf(exchange.player, round) - exchange.player.now;
    if (currency != NONE) Require(isComplete);
    if (currency != NONE && left > 0) {
        Require(currency == CRYSTAL || currency == DIAMOND);
        const auto price = RestartPrice::For(left, highestPrice);
        exchange.player.Spend({currency, currency == CRYSTAL ? price.crystals : price.diamonds});
        exchange.AnswerGoods();
    } else if (!isComplete || left > 0) {
        return false;
    }
    round = {};
    return true;
}

// "can_reward" brings a banner, so only the deed that opens a prize says it.
JSONObject RoundBlock(const Player& player, const Round& round, bool hasPrize) {
    auto block = JSONObject::Object({{"point", round.points}, {"can_reward", hasPrize ? 1 : 0}});
    if (round.begun == 0) return block;
    block.AddField("date_start", DateText(round.begun));
    block.AddField("date_next_init", DateText(EndOf(player, round)));
    return block;
}

// --- The legend event

JSONObject LegendBlock(Player& player, int32_t earned = 0) {
    const Round& round = player.Of<SeasonalEvents>().legend;
    bool hasPrize = false;
    for (const auto& [prize, row] : player.tables.belegend_reward->dic)
        hasPrize |= row.need_point <= round.points && row.need_point > round.points - earned;
    JSONObject block = RoundBlock(player, round, hasPrize);
    for (const auto& [prize, time] : round.claims)
        block.AddField("date_reward_" + std::to_string(prize), DateText(time));
    return block;
}

const StandInReply tellLegendEvent("QFReqEventBeLegendState", [](StandInExchange& exchange) {
    Round& round = exchange.player.Of<SeasonalEvents>().legend;
    const bool isNew =
        BeginNextRound(exchange, round, exchange.tables.belegend_reward->dic.Count(), RestartPrice::kUsual);
    exchange.AnswerAll(LegendBlock(exchange.player)).Answer("initiated", isNew ? 1 : 0);
});

const StandInReply claimLegendPrize("QFReqEventBeLegendAction", [](StandInExchange& exchange) {
    const BeLegendReward& row = exchange.tables.belegend_reward->dic.At(static_cast<int32_t>(exchange.Id("reward_id")));
    const Goods prize{GoodsType{row.reward_type}, row.reward_amount, row.reward_rsc_id};
    Claim(exchange.player, exchange.player.Of<SeasonalEvents>().legend, row.id, row.need_point,
          {.goods = prize, .kind = PostMessage::BeLegendEvent});
    exchange.AnswerAll(LegendBlock(exchange.player));
});

// By the line of the help that tells it. A lost battle earns nothing.
template <int32_t way>
void EarnLegendPoints(StandInExchange& exchange) {
    constexpr int32_t kVictory = 1;
    Player& player = exchange.player;
    const int32_t points = player.tables.belegend_point->dic.At(way).point;
    const bool isEarned = exchange.reqdata["winner"].Int32Or(kVictory) == kVictory;
    Round& round = player.Of<SeasonalEvents>().legend;
    const bool isNew = isEarned && BeginIfDue(player, round, player.tables.belegend_reward->dic.Count());
    if (isEarned) Earn(player, round, points);
    JSONObject block = LegendBlock(player, isEarned ? points : 0);
    if (isNew) block.AddField("initiated", 1);
    exchange.Answer("event_be_legend", std::move(block));
}

const StandInReply earnLegendPoints[] = {
    {"QFReqBattleFinishNormal", EarnLegendPoints<1>},
    {"QFReqBattleFinishTower", EarnLegendPoints<2>},
    {"QFReqBattleFinishTowerHard", EarnLegendPoints<2>},
    {"QFReqBattleFinishTowerHell", EarnLegendPoints<2>},
    {"QFReqShopGoodsBuy", EarnLegendPoints<3>},
    {"QFReqShopGoodsBuyMulti", EarnLegendPoints<3>},
    {"QFReqShopPackageCooltimeFreeBuy", EarnLegendPoints<3>},
    {"QFReqShopPackageLimitedBuy", EarnLegendPoints<3>},
    {"QFReqShopPackagePetBuy", EarnLegendPoints<3>},
    {"QFReqShopPackageSpecialBuy", EarnLegendPoints<3>},
    {"QFReqTicketChange", EarnLegendPoints<4>},
    {"QFReqUnitEvolution", EarnLegendPoints<5>},
    {"QFReqUnitBreakout", EarnLegendPoints<6>},
    {"QFReqUnitAwaken", EarnLegendPoints<7>},
};

// --- Flora's event

JSONObject FloraBlock(Player& player, int32_t earned = 0) {
    const Round& round = player.Of<SeasonalEvents>().flora;
    bool hasPrize = false;
    for (const auto& [prize, row] : player.tables.monthly_event_reward->tDic)
        hasPrize |= row.exchange_amount <= round.points && row.exchange_amount > round.points - earned;
    JSONObject block = RoundBlock(player, round, hasPrize);
    auto claims = JSONObject::Object();
    for (const auto& [prize, time] : round.claims) claims.AddField(std::to_string(prize), DateText(time));
    block.AddField("date_reward_list", claims);
    for (const auto& [wish, count] : round.deeds) block.AddField("mission_count" + std::to_string(wish), count);
    return block;
}

const StandInReply tellFloraEvent("QFReqEventFloraGiftState", [](StandInExchange& exchange) {
    Round& round = exchange.player.Of<SeasonalEvents>().flora;
    const bool isNew = BeginNextRound(exchange, round, exchange.tables.monthly_event_reward->tDic.Count(),
                                      exchange.tables.general->monthly_event_reset_temp_cost);
    exchange.AnswerAll(FloraBlock(exchange.player)).Answer("initiated", isNew ? 1 : 0);
});

const StandInReply claimFloraGift("QFReqEventFloraGiftAction", [](StandInExchange& exchange) {
    const auto id = static_cast<int32_t>(exchange.Id("reward_id"));
    const MonthlyEventReward& row = exchange.tables.monthly_event_reward->tDic.At(id);
    const Goods gift{GoodsType{row.reward_type}, row.reward_amount, row.reward_rsc_id};
    Claim(exchange.player, exchange.player.Of<SeasonalEvents>().flora, id, row.exchange_amount,
          {.goods = gift, .kind = PostMessage::CustomMessage, .text = "With love from Flora."});
    exchange.AnswerAll(FloraBlock(exchange.player));
});

void TellFloraEvent(StandInExchange& exchange) {
    exchange.Answer("req_event_flora_gift", FloraBlock(exchange.player));
}

// A wish brings its points once in a round. Fights count from their start.
template <int32_t wish>
void FollowFloraWish(StandInExchange& exchange) {
    Player& player = exchange.player;
    const MonthlyEventList& row = player.tables.monthly_event_list->tDic.At(wish);
    Round& round = player.Of<SeasonalEvents>().flora;
    const bool isNew = BeginIfDue(player, round, player.tables.monthly_event_reward->tDic.Count());
    int32_t& count = round.deeds[wish];
    const int32_t earned = count < row.count && ++count == row.count ? row.reward_amount : 0;
    Earn(player, round, earned);
    JSONObject block = FloraBlock(player, earned);
    if (isNew) block.AddField("initiated", 1);
    exchange.Answer("req_event_flora_gift", std::move(block));
}

const StandInReply followFloraWishes[] = {
    {"QFReqBattleStartNormal", FollowFloraWish<1>},
    {"QFReqBattleStartEquipment", FollowFloraWish<2>},
    {"QFReqBattleStartMythologyEquipment", FollowFloraWish<2>},
    {"QFReqBattleStartJewel", FollowFloraWish<2>},
    {"QFReqBattleStartRune", FollowFloraWish<2>},
    {"QFReqBattleStartPet", FollowFloraWish<2>},
    {"QFReqBattleStartEvent", FollowFloraWish<2>},
    {"QFReqBattleStartAdvances", FollowFloraWish<2>},
    {"QFReqBattleStartTower", FollowFloraWish<3>},
    {"QFReqBattleStartTowerHard", FollowFloraWish<3>},
    {"QFReqBattleStartTowerHell", FollowFloraWish<3>},
    {"QFReqBattleStartBoss", FollowFloraWish<4>},
    {"QFReqBattleStartRaid", FollowFloraWish<4>},
    {"QFReqBattleStartPVP", FollowFloraWish<5>},
    {"QFReqBattleStartGuild", FollowFloraWish<5>},
    {"QFReqEquipmentPowerup", FollowFloraWish<6>},
    {"QFReqRunePowerup", FollowFloraWish<6>},
    {"QFReqMarketBlackMarketBuy", FollowFloraWish<7>},
    {"QFReqBattleStateInfo", TellFloraEvent},  // In place of a start's reply that was lost.
};

}  // namespace
}  // namespace gh::StandIn
