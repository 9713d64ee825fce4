// The secret dungeons of events, which everybody fights in turns. The others soon beat the boss, so another one
// begins while the player is there, a day or more after the last has closed.

#include <algorithm>

#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SecretDungeonRows.h"
#include "standin/StandInReply.h"
#include "standin/player/Draws.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/SecretDungeons.h"

namespace gh::StandIn {

namespace {

constexpr int64_t kTurnPeriod = 8 * kHour, kPause = kDay;
constexpr int32_t kTurns = 3, kBossStrength = 10;

// 0 before the first, and the last one after its end.
int32_t TurnAt(const SecretStage& event, int64_t time) {
    return time < event.opened
               ? 0
               : static_cast<int32_t>(std::min<int64_t>((time - event.opened) / kTurnPeriod + 1, kTurns));
}

int32_t AttacksInTurn(const Player& player, const SecretStage& event) {
    return static_cast<int32_t>(std::ranges::count_if(event.attacks, [&](const SecretStage::Attack& attack) {
        return TurnAt(event, attack.time) == TurnAt(event, player.now);
    }));
}

SecretFight FightOfAll(StandInExchange& exchange, const SecretStage& event) {
    std::vector<SecretBlow> blows;
    for (const Person* person : exchange.people.All()) {
        for (int32_t turn = 0; turn < kTurns; ++turn) {
            const std::string name = std::to_string(event.id) + "/" + std::to_string(turn);
            const int64_t begin = event.opened + turn * kTurnPeriod;
            blows.push_back({begin + person->Figure("time in event " + name, 0, kTurnPeriod / 2),
                             person->player.user_id, person->Figure("score in event " + name, 4000, 30000)});
        }
    }
    for (const SecretStage::Attack& attack : event.attacks)
        blows.push_back({attack.time, exchange.player.user_id, attack.damage});
    const int64_t hitPoints = int64_t{SecretBossRow(exchange.tables, event.boss).dungeon_hp} * kBossStrength;
    return {event, hitPoints, std::move(blows), exchange.player.now};
}

JSONObject EventBlock(const Player& player, const SecretStage& event, const SecretFight& fight) {
    JSONObject block = SecretStageBlock(player, event, fight);
    block.AddField("event_id", event.id);
    block.AddField("turn", TurnAt(event, player.now));
    block.AddField("turn_period", kTurnPeriod);
    block.AddField("date_start_time", DateText(event.opened));
    block.AddField("success", fight.IsWon() ? 1 : 0);
    return block;
}

JSONObject OwnEntry(const StandInExchange& exchange, const SecretStage& event, const SecretFight& fight) {
    const int32_t rank = fight.RankOf(exchange.player.user_id);
    JSONObject entry = SecretPartBlock(exchange.player, event, fight);
    entry.AddField("event_id", event.id);
    entry.AddField("server_id", exchange.server);
    entry.AddField("count_by_turn", AttacksInTurn(exchange.player, event));
    entry.AddField("rank", rank);
    entry.AddField("rate", rank * 100 / std::max<int64_t>(std::ssize(fight.damage), 1));
    return entry;
}

// --- The list

std::vector<int32_t> HeroesWho(const GhRSC& tables, const auto& fit) {
    std::vector<int32_t> heroes;
    for (const auto& [id, row] : tables.unit->dic) {
        if (IsHero(row) && fit(row)) heroes.push_back(id);
    }
    return heroes;
}

// Its day decides whom it brings.
SecretStage EventOf(const GhRSC& tables, int64_t opened) {
    const int64_t day = DayOf(opened);
    const auto bosses = HeroesWho(tables, [&](const Unit& row) {
        const int32_t firstTurn = (row.quality * 100 + row.purpose) * 100 + 1;
        return tables.secret_dungeon_event_turn->tDic.ContainsKey(firstTurn);
    });
    const auto heroes =
        HeroesWho(tables, [](const Unit& row) { return row.Purpose() == Unit::PurposeType::HERO_NORMAL; });
    return {.id = day,
            .boss = bosses.at(day % bosses.size()),
            .opened = opened,
            .closes = opened + kTurns * kTurnPeriod,
            .mission_heroes = {heroes.at(day % heroes.size()), heroes.at((day + heroes.size() / 2) % heroes.size())}};
}

void RenewEvents(StandInExchange& exchange) {
    Player& player = exchange.player;
    auto& events = player.Of<SecretDungeons>().events;
    const int64_t lastClose = events.empty() ? 0 : events.back().closes;
    std::erase_if(events, [&](const SecretStage& event) { return event.RewardLimit() <= player.now; });
    if (player.now < lastClose + kPause) return;
    events.push_back(EventOf(exchange.tables, player.now + kMinute));
}

const StandInReply listEvents("QFReqSecretStageEventList", [](StandInExchange& exchange) {
    RenewEvents(exchange);
    auto infos = JSONObject::Array(), parts = JSONObject::Array();
    for (const SecretStage& event : exchange.player.Of<SecretDungeons>().events) {
        const SecretFight fight = FightOfAll(exchange, event);
        infos.Add(EventBlock(exchange.player, event, fight));
        parts.Add(OwnEntry(exchange, event, fight));
    }
    exchange.Answer("secret_stage_event_info", infos).Answer("secret_stage_event_user_info_list", parts);
});

const StandInReply rankPlayers("QFReqCommonSecretStageEventDetail", [](StandInExchange& exchange) {
    constexpr size_t kShown = 50;
    const SecretStage& event = exchange.player.Of<SecretDungeons>().events.At(exchange.Id("event_id"));
    const SecretFight fight = FightOfAll(exchange, event);
    auto top = JSONObject::Array();
    for (const auto& [id, score] : fight.damage) {
        const int32_t rank = fight.RankOf(id);
        if (id == exchange.player.user_id || rank > static_cast<int32_t>(kShown)) continue;
        const Person& person = exchange.people.At(id);
        top.Add(JSONObject::Object({{"server_id", exchange.ServerOf(person)},
                                    {"user_id", id},
                                    {"platform_id", person.PlatformId()},
                                    {"nickname", person.player.nickname},
                                    {"score", score},
                                    {"rank", rank}}));
    }
    exchange.Answer("secret_stage", EventBlock(exchange.player, event, fight)).Answer("pvp_rank_info_top", top);
    exchange.Answer("pvp_rank_info_me", OwnEntry(exchange, event, fight));
});

// --- Boxes

void OpenBoxes(Player& player, int32_t box, int32_t count, int32_t boss) {
    const auto rows = player.tables.secret_dungeon_event_reward->GetRewardListByID(box);
    int32_t total = 0;
    for (const SecretDungeonEventReward* row : rows) total += row->reward_rate;
    Require(total > 0);
    std::map<const SecretDungeonEventReward*, int32_t> drawn;
    for (int32_t i = 0; i < count; ++i) {
        int32_t draw = player.Roll(total);
        const auto row = std::ranges::find_if(rows, [&](const auto* one) { return (draw -= one->reward_rate) < 0; });
        ++drawn[*row];
    }
    for (const SecretDungeonEventReward* row : rows) {
        const GoodsType type{row->reward_type};
        if (const int32_t times = drawn[row]; times > 0)
            player.Grant({type, int64_t{row->reward_amount} * times, type == UNIT_APPOINT ? boss : row->reward_rsc_id});
    }
}

const StandInReply attackInTurn("QFReqSecretStageEventRun", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    SecretStage& event = player.Of<SecretDungeons>().events.At(exchange.Id("event_id"));
    Require(event.opened <= player.now && player.now <= event.closes, Code::FAILURE_SECRET_STAGE_CLOSED);
    const SecretFight before = FightOfAll(exchange, event);
    Require(!before.IsWon(), Code::FAILURE_SECRET_STAGE_ALREADY_CLEAR);
    Require(AttacksInTurn(player, event) == 0, Code::FAILURE_SECRET_STAGE_COUNT_FULL);
    ChooseSecretParty(exchange, event, /*mustRest=*/false);

    const auto turn = [&](int32_t number) -> const SecretDungeonEventTurn& {
        const int32_t key = SecretBossRow(exchange.tables, event.boss).id;
        return exchange.tables.secret_dungeon_event_turn->tDic.At(key * 100 + number);
    };
    player.Spend({GoodsType{turn(1).goods_type}, turn(1).goods_amount, turn(1).rsc_id});
    AttackSecretBoss(exchange, event, before,
                     turn(static_cast<int32_t>(event.attacks.size()) + 1).secret_dungeon_weight);
    const SecretDungeonEventTurn& present = turn(TurnAt(event, player.now));
    OpenBoxes(player, present.turn_reward_id, present.reward_amount, event.boss);
    const SecretFight fight = FightOfAll(exchange, event);
    exchange.AnswerGains("turn_reward")
        .Answer("secret_stage_event", EventBlock(player, event, fight))
        .Answer("secret_stage_event_user", OwnEntry(exchange, event, fight))
        .AnswerGoods();
});

const SecretDungeonEventRank& BracketOf(const GhRSC& tables, const SecretStage& event, int32_t rank, int32_t rate) {
    constexpr int32_t kByRank = 1;
    const int32_t key = SecretBossRow(tables, event.boss).id;
    for (const auto& [id, row] : tables.secret_dungeon_event_rank->tDic) {
        const int32_t value = row.rank_condition == kByRank ? rank : rate;
        if (row.unit_list_id == key && row.rank_min <= value && value <= row.rank_max) return row;
    }
    throw Refusal(Code::FAILURE_SECRET_STAGE_USER_NO_DAMAGE);
}

const StandInReply payRank("QFReqSecretStageEventReward", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    SecretStage& event = player.Of<SecretDungeons>().events.At(exchange.Id("event_id"));
    const SecretFight fight = FightOfAll(exchange, event);
    RequireSecretReward(player, event, fight);
    const JSONObject standing = OwnEntry(exchange, event, fight);
    const SecretDungeonEventRank& bracket =
        BracketOf(exchange.tables, event, standing["rank"].Int32(), standing["rate"].Int32());
    fight.IsWon() ? OpenBoxes(player, bracket.clear_reward_rsc_id, bracket.clear_reward_amount, event.boss)
                  : OpenBoxes(player, bracket.fail_reward_rsc_id, bracket.fail_reward_amount, event.boss);
    event.rewarded = player.now;
    exchange.AnswerGains("goods_info")
        .Answer("secret_stage", EventBlock(player, event, fight))
        .Answer("secret_stage_user", OwnEntry(exchange, event, fight))
        .AnswerGoods();
});

}  // namespace

}  // namespace gh::StandIn
