#include "standin/rules/SummonMissions.h"

#include <algorithm>

#include "data/schema/CollectionRows.h"
#include "data/schema/HeroRows.h"
#include "features/collection/CollectionInfoInstance.h"
#include "features/collection/screens/CollectionRewards.h"
#include "features/events/RestartPrice.h"
#include "standin/StandInReply.h"
#include "standin/player/Draws.h"
#include "standin/player/ServerClock.h"

namespace gh::StandIn {
namespace {

using Wish = SummonMissions::Wish;
using Mission = SummonMissions::Mission;
using WishType = CollectionInfoInstance::CollectionType;
using MissionType = CollectionInfoInstance::MissionType;
using BlessType = CollectionInfoInstance::BlessType;

constexpr int64_t kMissionPeriod = 30 * 24 * 60 * 60;

// --- New missions

int32_t HeroFor(const GhRSC& tables, int32_t quality, int32_t turn) {
    std::vector<int32_t> heroes;
    for (const auto& [id, row] : tables.unit->dic) {
        if (IsHero(row) && row.quality == quality) heroes.push_back(id);
    }
    return heroes.at(turn % heroes.size());
}

Wish NewWish(const Player& player, const SummonMissions& round, const SummonCollectionGroup& group, int32_t place) {
    constexpr int32_t kElements = 5;
    const int32_t turn = round.rounds * group.count + place;
    Wish wish{.type = group.type, .quality = group.quality, .bless = group.bless};
    if (WishType{group.type} == WishType::TOTAL_REWARD)
        wish.mission = std::next(round.missions.begin(), place)->id;
    else if (WishType{group.type} == WishType::ATTRIBUTE)
        wish.attribute = turn % kElements + 1;
    else
        wish.hero = HeroFor(player.tables, group.quality, turn);
    return wish;
}

void BeginMissions(Player& player) {
    SummonMissions& round = player.Of<SummonMissions>();
    round = {.begun = player.now, .rounds = round.rounds + 1};
    for (const auto& [id, groups] : player.tables.summon_collection_group->dic) {
        Mission mission{.id = id};
        for (const SummonCollectionGroup& group : groups) {
            for (int32_t place = 0; place < group.count; ++place)
                mission.wishes.push_back(NewWish(player, round, group, place));
        }
        round.missions.push_back(std::move(mission));
    }
}

SummonMissions& MissionsOf(Player& player) {
    if (player.Of<SummonMissions>().missions.empty()) BeginMissions(player);
    return player.Of<SummonMissions>();
}

// --- How far they are

bool IsTotalMission(const Mission& mission) {
    return mission.wishes.front().mission != 0;
}

int64_t CountMet(const SummonMissions& round, const Mission& mission) {
    return std::ranges::count_if(mission.wishes, [&](const Wish& wish) {
        return wish.mission == 0 ? wish.met != 0 : round.missions.At(wish.mission).rewarded != 0;
    });
}

bool IsMeant(const Wish& wish, const OwnedHero& hero, const Unit& row) {
    const bool isKind =
        WishType{wish.type} == WishType::ATTRIBUTE ? row.attribute == wish.attribute : hero.rsc_id == wish.hero;
    const auto blessing = hero.bless > 0 ? BlessType::BLESS : BlessType::NORMAL;
    return wish.met == 0 && isKind && hero.quality == wish.quality &&
           (BlessType{wish.bless} == BlessType::ALL || BlessType{wish.bless} == blessing);
}

JSONObject WishBlock(const Wish& wish) {
    auto block = JSONObject::Object({{"type", wish.type},
                                     {"quality", wish.quality},
                                     {"unit_rsc_id", wish.hero},
                                     {"bless", wish.bless},
                                     {"attribute", wish.attribute},
                                     {"mission_id", wish.mission},
                                     {"collect_rsc_id", wish.met_by}});
    if (wish.met != 0 && wish.met_by == 0) block.AddField("instant", 1);
    return block;
}

std::string DateOrNone(int64_t time) {
    return time == 0 ? "" : DateText(time);
}

JSONObject MissionBlock(const SummonMissions& round, const Mission& mission) {
    auto block = JSONObject::Object(
        {{"mission_id", mission.id},
         {"mission_type", IsTotalMission(mission) ? MissionType::TOTAL_REWARD : MissionType::UNIT_CHECK},
         {"count_done", CountMet(round, mission)},
         {"count_goal", mission.wishes.size()},
         {"date_rewarded", DateOrNone(mission.rewarded)},
         {"date_next_init", DateText(round.begun + kMissionPeriod)}});
    for (int place = 1; const Wish& wish : mission.wishes) {
        block.AddField("date_collect" + std::to_string(place), DateOrNone(wish.met));
        block.AddField("collect" + std::to_string(place) + "_info", WishBlock(wish));
        ++place;
    }
    return block;
}

// --- Their rewards

Goods DrawPrize(Player& player, int32_t provision, int32_t prize) {
    constexpr int32_t kSteps = 4;
    const auto& goods = player.tables.summon_collection_reward_detail->dic.At(prize);
    const bool isBox = provision == static_cast<int32_t>(UnitSummonMissionReward::REWARDTYPE::RANDOMBOX);
    const SummonCollectionRewardDetail& drawn = isBox ? goods.at(player.Roll(std::ssize(goods))) : goods.back();
    const int32_t amount = isBox ? std::max(drawn.maximum * (1 + player.Roll(kSteps)) / kSteps, 1) : 1;
    return {GoodsType{drawn.type}, amount, drawn.rsc_id};
}

std::vector<Goods> MailPrizes(Player& player, Mission& mission) {
    mission.rewarded = player.now;
    const SummonCollectionReward& row = player.tables.summon_collection_reward->dic.At(mission.id);
    std::vector<Goods> prizes;
    for (const auto& [provision, prize] :
         {std::pair(row.provision_type_1, row.reward_id_1), std::pair(row.provision_type_2, row.reward_id_2)}) {
        if (prize == 0) continue;
        prizes.push_back(DrawPrize(player, provision, prize));
        player.Mail({.goods = prizes.back(), .kind = PostMessage::SummonMissionReward});
    }
    return prizes;
}

bool IsClaimable(const SummonMissions& round, const Mission& mission) {
    return mission.rewarded == 0 && CountMet(round, mission) == std::ssize(mission.wishes);
}

int64_t SecondsLeft(const Player& player, const SummonMissions& round) {
    return round.begun + kMissionPeriod - player.now;
}

// What the player has earned and not claimed comes by mail. The mission that stands for all others is the last.
void BeginNextMissions(Player& player) {
    SummonMissions& round = MissionsOf(player);
    for (Mission& mission : round.missions) {
        if (IsClaimable(round, mission)) MailPrizes(player, mission);
    }
    BeginMissions(player);
}

// --- The rules

// They begin anew by themselves once their time is over. Before that the player can pay for it.
const StandInReply tellMissions("QFReqEventSummonMissionState", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const SummonMissions& round = MissionsOf(player);
    const int64_t left = SecondsLeft(player, round);
    const auto currency = static_cast<GoodsType>(exchange.reqdata["forced_open"].Int32());
    if (currency != NONE && left > 0) {
        Require(currency == CRYSTAL || currency == DIAMOND);
        Require(round.missions.back().rewarded != 0);
        const auto price = RestartPrice::For(left);
        player.Spend({currency, currency == CRYSTAL ? price.crystals : price.diamonds});
        exchange.AnswerGoods();
    }
    if (currency != NONE || left <= 0) BeginNextMissions(player);
    AnswerSummonMissions(exchange);
});

const StandInReply completeWish("QFReqEventSummonMissionInstantCollect", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    SummonMissions& round = MissionsOf(player);
    // The next look at them brings new ones.
    Require(SecondsLeft(player, round) > 0, Code::FAILURE_SERVER_EVENT_SCHEDULE_INACTIVE);
    Mission& mission = round.missions.At(exchange.Id("mission_id"));
    Wish& wish = mission.wishes.at(exchange.Number("index", 1, INT32_MAX) - 1);
    Require(wish.met == 0 && wish.mission == 0);
    const int32_t element = wish.hero == 0 ? wish.attribute : player.tables.unit->dic.At(wish.hero).attribute;
    const auto& prices = player.tables.summon_mission_completion_cost->list;
    const auto price = std::ranges::find_if(prices, [&](const SummonMissionCompletionCost& row) {
        return row.type == wish.type && row.quality == wish.quality && row.bless == wish.bless &&
               row.attribute == element;
    });
    Require(price != prices.end());
    player.Spend({GACHA_POINT_ADVANCES, price->cost});
    wish.met = player.now;
    exchange.AnswerGoods();
    AnswerSummonMissions(exchange);
});

const StandInReply payMission("QFReqEventSummonMissionReward", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    SummonMissions& round = MissionsOf(player);
    Mission& mission = round.missions.At(exchange.Id("mission_id"));
    Require(IsClaimable(round, mission));
    auto prizes = JSONObject::Array();
    for (const Goods& goods : MailPrizes(player, mission)) {
        prizes.Add(JSONObject::Object(
            {{"goods_type", goods.type}, {"goods_rsc_id", goods.rsc_id}, {"goods_quantity", goods.amount}}));
    }
    exchange.Answer("internal_event_summon_mission_reward", JSONObject::Object({{"random_box", prizes}}));
    AnswerSummonMissions(exchange);
});

}  // namespace

void NoteSummon(Player& player, const OwnedHero& hero) {
    if (SecondsLeft(player, MissionsOf(player)) <= 0) BeginNextMissions(player);
    const Unit& row = player.tables.unit->dic.At(hero.rsc_id);
    for (Mission& mission : MissionsOf(player).missions) {
        for (Wish& wish : mission.wishes) {
            if (wish.mission == 0 && IsMeant(wish, hero, row)) wish.met = player.now, wish.met_by = hero.rsc_id;
        }
    }
}

void AnswerSummonMissions(StandInExchange& exchange) {
    const SummonMissions& round = MissionsOf(exchange.player);
    auto missions = JSONObject::Array();
    for (const Mission& mission : round.missions) missions.Add(MissionBlock(round, mission));
    exchange.Answer("internal_event_summon_mission_user_info", missions);
}

}  // namespace gh::StandIn
