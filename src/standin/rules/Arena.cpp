// The arena: the league, its opponents and what it pays. ArenaPeople.cpp tells of the other players.

#include "standin/rules/Arena.h"

#include <algorithm>
#include <array>

#include "data/schema/ArenaRows.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/HeroRows.h"
#include "features/arena/ArenaInfo.h"
#include "standin/StandInReply.h"
#include "standin/people/Ladder.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Battles.h"
#include "standin/rules/Leagues.h"

namespace gh::StandIn {

namespace {

constexpr int32_t kWinsForHonour = 7, kWinsForBattlePoints = 10;

// Whoever has fought is paid for the place. The points stay, as those of the others do.
void Settle(const Player& player, Arena& arena) {
    arena.last = StandingWith(player.tables, arena.score);
    if (std::exchange(arena.has_fought, false)) arena.rewards.push_back(arena.last);
    arena.matches.clear();
}

// --- The rule of the moment

const ArenaRuleEvent* CurrentRule(const Arena& arena, int64_t now) {
    const auto event = std::ranges::find_if(
        arena.events, [now](const ArenaRuleEvent& one) { return one.start <= now && now <= one.finish; });
    return event == arena.events.end() ? nullptr : &*event;
}

bool IsBarred(const Player& owner, const ArenaRuleEvent& rule, int64_t heroId) {
    const OwnedHero* hero = owner.heroes.Find(heroId);
    if (!hero) return false;
    using enum ArenaInfo::RuleEventType;
    switch (ArenaInfo::RuleEventType{rule.type}) {
        case BanUnit: return std::ranges::count(rule.barred, hero->rsc_id) > 0;
        case QualityLimit:
            return std::ranges::count(rule.barred, owner.tables.unit->dic.At(hero->rsc_id).event_rarity) > 0;
        default: return false;
    }
}

bool IsMyth(const Player& owner, int64_t heroId) {
    const OwnedHero* hero = owner.heroes.Find(heroId);
    return hero && owner.tables.unit->dic.At(hero->rsc_id).Purpose() == Unit::PurposeType::HERO_GOD;
}

bool IsAllowed(const Player& owner, int32_t partyId, const ArenaRuleEvent* rule) {
    const auto party = owner.parties.find(partyId);
    if (!rule || party == owner.parties.end()) return true;
    const auto& members = party->second.members;
    if (ArenaInfo::RuleEventType{rule->type} == ArenaInfo::RuleEventType::GodUnitLimit)
        return std::ranges::count_if(members, [&](int64_t hero) { return IsMyth(owner, hero); }) <= rule->value;
    return std::ranges::none_of(members, [&](int64_t hero) { return IsBarred(owner, *rule, hero); });
}

// The codes for a party that breaks a rule: one for each rule, as the client counts them.
using RuleRefusals = std::array<int32_t, 3>;
constexpr RuleRefusals kAttackers = {Code::FAILURE_UNIT_PARTY_MYTHOLOGY_COUNT_OVER,
                                     Code::FAILURE_BATTLE_PVP_EVENT_UNIT_BAN_INVALID,
                                     Code::FAILURE_BATTLE_PVP_EVENT_RARITY_BAN_INVALID},
                       kOpponents = {Code::FAILURE_BATTLE_PVP_EVENT_MYTHOLOGY_INVALID_ENEMY,
                                     Code::FAILURE_BATTLE_PVP_EVENT_UNIT_BAN_INVALID_ENEMY,
                                     Code::FAILURE_BATTLE_PVP_EVENT_RARITY_BAN_INVALID_ENEMY};

void RequireAllowed(const Player& owner, int32_t partyId, const ArenaRuleEvent* rule, const RuleRefusals& refusals) {
    if (!IsAllowed(owner, partyId, rule)) throw Refusal(refusals.at(rule->type - 1));
}

JSONObject EventsBlock(const Arena& arena) {
    auto list = JSONObject::Array();
    for (const ArenaRuleEvent& event : arena.events) {
        const bool isLimit = ArenaInfo::RuleEventType{event.type} == ArenaInfo::RuleEventType::GodUnitLimit;
        list.Add(JSONObject::Object({{"event_id", event.id},
                                     {"event_type", event.type},
                                     {"event_value", isLimit ? event.value : std::ssize(event.barred)},
                                     {"event_info", ToJSON(event.barred)},
                                     {"date_start", DateText(event.start)},
                                     {"date_finish", DateText(event.finish)}}));
    }
    return list;
}

const StandInReply tellRules("QFReqCommonInfoNoti", [](StandInExchange& exchange) {
    exchange.Answer("server_pvp_event", EventsBlock(ArenaOf(exchange.player)));
});

// --- The opponents

int32_t CountOf(const Arena& arena, ArenaOutcome outcome) {
    return static_cast<int32_t>(std::ranges::count(arena.matches, outcome, &ArenaMatch::outcome));
}

// Nobody fights this battle: the stronger side wins it, where luck adds up to half of its strength to each.
bool HoldsAgainst(Player& player, const Player& attacker) {
    constexpr int32_t kPercent = 100, kLuck = 50;
    const int64_t own = StrengthOf(player, {kArenaDefence}) * (kPercent + player.Roll(kLuck));
    return own > StrengthOf(attacker, {kArenaDefence}) * (kPercent + player.Roll(kLuck));
}

// One of those whom the player has beaten strikes back meanwhile.
void StrikeBack(StandInExchange& exchange, Arena& arena, int64_t time) {
    constexpr size_t kRemembered = 30;
    Player& player = exchange.player;
    const int32_t beaten = CountOf(arena, WON);
    if (beaten == 0) return;
    int32_t chosen = player.Roll(beaten);
    for (const ArenaMatch& match : arena.matches) {
        if (match.outcome != WON || chosen-- > 0) continue;
        arena.attacks.push_front({.id = player.NewId(),
                                  .attacker = match.id,
                                  .outcome = HoldsAgainst(player, exchange.people.At(match.id).player) ? WON : LOST,
                                  .time = time});
        if (arena.attacks.size() > kRemembered) arena.attacks.pop_back();
        return;
    }
}

// Ten of about the player's strength, whom the rule of the moment leaves as they are. Those of the last list make room
// for others as long as enough are left.
void DrawOpponents(StandInExchange& exchange, Arena& arena) {
    constexpr size_t kOpponents = 10, kAround = 16;
    Player& player = exchange.player;
    StrikeBack(exchange, arena, player.now);
    const auto last = std::exchange(arena.matches, {});
    arena.drawn = player.now;

    std::vector<const Person*> rivals = exchange.people.All();
    const ArenaRuleEvent* rule = CurrentRule(arena, player.now);
    std::erase_if(rivals, [&](const Person* person) { return !IsAllowed(person->player, kArenaDefence, rule); });
    std::ranges::sort(
        rivals, {}, [&](const Person* person) { return std::abs(Ladder::ScoreAt(person->arena_place) - arena.score); });
    if (rivals.size() > kAround) rivals.resize(kAround);
    for (const ArenaMatch& match : last) {
        if (rivals.size() > kOpponents)
            std::erase_if(rivals, [&](const Person* person) { return person->player.user_id == match.id; });
    }
    while (arena.matches.size() < kOpponents && !rivals.empty()) {
        const auto drawn = rivals.begin() + player.Roll(static_cast<int32_t>(rivals.size()));
        arena.matches.push_back({.id = (*drawn)->player.user_id});
        rivals.erase(drawn);
    }
}

JSONObject MatchBlock(StandInExchange& exchange, const ArenaMatch& match) {
    return JSONObject::Object({{"server_id", exchange.ServerOf(exchange.people.At(match.id))},
                               {"user_id", match.id},
                               {"state", match.outcome},
                               {"date_start", match.fought == 0 ? "" : DateText(match.fought)}});
}

// New ones come when all have been fought. Before that, they cost crystals until some minutes have passed.
const StandInReply listOpponents("QFReqPVPMatchUserList", [](StandInExchange& exchange) {
    Arena& arena = ArenaOf(exchange.player);
    const GeneralProtocol& general = *exchange.tables.general;
    const bool wantsNew = exchange.Flag("refresh_type");
    Require(!wantsNew || League::At(exchange.player.now).IsRunning(exchange.player.now),
            Code::FAILURE_NOT_LEAGUE_SEASON);
    if (wantsNew && exchange.player.now < arena.drawn + general.arena_refresh_term_pvp_list)
        exchange.player.Spend({CRYSTAL, general.arena_refresh_cost_pvp_list});
    if (wantsNew || CountOf(arena, NOT_PLAYED) == 0) DrawOpponents(exchange, arena);

    auto list = JSONObject::Array();
    for (const ArenaMatch& match : arena.matches) list.Add(MatchBlock(exchange, match));
    exchange.Answer("match_user_list", list).Answer("refresh_time", DateText(arena.drawn)).AnswerGoods();
});

JSONObject AttackBlock(StandInExchange& exchange, const ArenaAttack& attack) {
    const Person& attacker = exchange.people.At(attack.attacker);
    return JSONObject::Object({{"enemy_server_id", exchange.ServerOf(attacker)},
                               {"enemy_user_id", attack.attacker},
                               {"log_index", attack.id},
                               {"winner_battle", attack.outcome},
                               {"winner_revenge", attack.revenge},
                               {"log_time", DateText(attack.time)},
                               {"enemy_unit_info", DefendersBlock(attacker.player)},
                               {"enemy_pet_info", Block(attacker.player, attacker.player.pets.front())}});
}

// One also comes at midnight.
const StandInReply listAttacks("QFReqPVPMatchLogList", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    Arena& arena = ArenaOf(player);
    const int64_t last = std::max(arena.drawn, arena.attacks.empty() ? 0 : arena.attacks.front().time);
    if (DayOf(last) < DayOf(player.now))
        StrikeBack(exchange, arena, UtcOf(dayZone, TimeIn(dayZone, player.now).Date()));
    auto list = JSONObject::Array();
    for (const ArenaAttack& attack : arena.attacks) list.Add(AttackBlock(exchange, attack));
    exchange.Answer("pvp_log_list", list);
});

// --- The player's standing

void AnswerTimes(StandInExchange& exchange) {
    const int64_t now = exchange.player.now;
    const League league = League::At(now);
    exchange.Answer("refresh_remain_time", league.end - now)
        .Answer("refresh_block_time", league.end)
        .Answer("league_start_time", league.start)
        .Answer("account_finish_time", league.counted)
        .Answer("week_id", static_cast<int32_t>(TimeIn(dayZone, now).Weekday()));
}

void AnswerReward(StandInExchange& exchange, const Arena& arena) {
    exchange.Answer("rank_reward_rsc_id", arena.rewards.empty() ? 0 : arena.rewards.front().grade);
}

void AnswerWinBonus(StandInExchange& exchange, int32_t wins) {
    const GeneralProtocol& general = *exchange.tables.general;
    if (wins == 0) return;
    const Goods bonus = wins == kWinsForHonour ? Goods{HONORS_POINT, general.arena_win_count_reward_honor_point}
                                               : Goods{BATTLE_POINT, general.arena_win_count_reward_battle_point};
    exchange.Answer("win_streak_reward",
                    JSONObject::Object({{"reward_type", bonus.type}, {"reward_quantity", bonus.amount}}));
}

const StandInReply tellState("QFReqPVPUserState", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    Require(std::ranges::any_of(player.parties[kArenaDefence].members, [](int64_t id) { return id != 0; }),
            Code::FAILURE_BATTLE_PVP_EMPTY_PVP_DEF_PARTY);
    Arena& arena = ArenaOf(player);
    // Barred heroes may stay until the player has read of it.
    const ArenaRuleEvent* rule = CurrentRule(arena, player.now);
    Require(!rule || ArenaInfo::RuleEventType{rule->type} != ArenaInfo::RuleEventType::GodUnitLimit ||
                IsAllowed(player, kArenaDefence, rule),
            Code::FAILURE_BATTLE_PVP_EVENT_MYTHOLOGY_INVALID);
    AnswerTimes(exchange);
    JSONObject standing = StandingBlock(StandingWith(player.tables, arena.score));
    standing.AddField("past_group", arena.last.grade);
    exchange.Answer("rank_user_info", standing);
    AnswerReward(exchange, arena);
    AnswerWinBonus(exchange, std::exchange(arena.bonus_for_wins, 0));
    exchange.Answer("server_pvp_event", EventsBlock(arena)).AnswerGoods();
});

const StandInReply tellReward("QFReqPVPUserRewardState",
                              [](StandInExchange& exchange) { AnswerReward(exchange, ArenaOf(exchange.player)); });

const StandInReply payReward("QFReqRankRewardPVP", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    Arena& arena = ArenaOf(player);
    Require(!arena.rewards.empty(), Code::FAILURE_PVP_REWARD_NOT_EXIST_PAST_REWARD);
    const ArenaStanding paid = arena.rewards.front();
    arena.rewards.erase(arena.rewards.begin());
    const auto& rows = exchange.tables.reward_rank_arena->list;
    const auto row = std::ranges::find(rows, paid.grade, &RewardRankArena::rsc_id);
    Require(row != rows.end(), Code::FAILURE_PVP_REWARD_NOT_EXIST_PAST_RECORD);
    player.Grant({GoodsType{row->reward_type}, row->reward_qty});
    player.TakeGains();  // The box holds what comes now.
    player.Grant({GoodsType{row->bonus_type_2}, row->reward_bonus_qty_2, row->bonus_rsc_id_2});
    if (row->bonus_type != 0) player.Grant({GoodsType{row->bonus_type}, row->reward_bonus_qty, row->bonus_rsc_id});
    exchange.AnswerGains("rank_reward_bonus").Answer("rank_group", paid.grade).Answer("rank", paid.place);
    exchange.AnswerGoods();
});

// --- The battle

// The opponent is on the list, or has attacked the player and is still to be repaid.
void RequireOpponent(const Arena& arena, int64_t opponent, int64_t revenge) {
    if (revenge == 0)
        return Require(arena.matches.At(opponent).outcome == NOT_PLAYED, Code::FAILURE_BATTLE_PVP_ALREADY_FINISHED);
    const ArenaAttack& attack = arena.attacks.At(revenge);
    Require(attack.attacker == opponent, Code::FAILURE_BATTLE_PVP_INCORRECT_REVENGE_USER);
    Require(attack.revenge == NOT_PLAYED, Code::FAILURE_BATTLE_PVP_ALREADY_REVENGED);
}

const StandInReply startMatch("QFReqBattleStartPVP", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    Arena& arena = ArenaOf(player);
    const Stage& stage = StageOf(exchange.tables, exchange.Id("stage_id"));
    Require(stage.DungeonCategory() == DUNGEON_CATEGORY::PVP, Code::FAILURE_BATTLE_START_WRONG_BATTLE_TYPE);
    const ArenaRuleEvent* rule = CurrentRule(arena, player.now);
    RequireAllowed(player, kArenaAttack, rule, kAttackers);
    arena.opponent = exchange.Id("pvp_user_id");
    arena.revenge = exchange.Id("pvp_revenge_index");
    RequireOpponent(arena, arena.opponent, arena.revenge);
    RequireAllowed(exchange.people.At(arena.opponent).player, kArenaDefence, rule, kOpponents);

    player.Spend({BATTLE_POINT, stage.cost});
    exchange.AnswerAll(OpponentBlock(exchange.people.At(arena.opponent).player, {kArenaDefence}));
    exchange.Answer("week_id", static_cast<int32_t>(TimeIn(dayZone, player.now).Weekday()));
    OpenBattleOf(exchange, {.stage_id = stage.stage_id});
});

// A win against somebody stronger brings more.
int32_t PointsFor(ArenaOutcome outcome, int32_t lead) {
    constexpr int32_t kWin = 20, kMostForStrength = 10, kLeadForOne = 50, kLoss = -5;
    if (outcome == WON) return kWin + std::clamp(lead / kLeadForOne, -kMostForStrength, kMostForStrength);
    return outcome == LOST ? kLoss : 0;
}

// The seventh win over the present opponents brings honour and points, the tenth battle points.
void PayWinBonus(Player& player, Arena& arena) {
    const GeneralProtocol& general = *player.tables.general;
    const int32_t wins = CountOf(arena, WON);
    if (wins == kWinsForHonour) {
        player.Grant({HONORS_POINT, general.arena_win_count_reward_honor_point});
        arena.score += general.arena_win_count_reward_win_point;
    } else if (wins == kWinsForBattlePoints) {
        player.Grant({BATTLE_POINT, general.arena_win_count_reward_battle_point});
    } else {
        return;
    }
    arena.bonus_for_wins = wins;
}

// The match on the list, if it was one of those.
ArenaMatch* EndMatch(Player& player, Arena& arena, ArenaOutcome outcome, int32_t points) {
    arena.score += points;
    arena.has_fought = true;
    if (ArenaAttack* attack = arena.attacks.Find(arena.revenge)) attack->revenge = outcome;
    ArenaMatch* match = arena.revenge == 0 ? arena.matches.Find(arena.opponent) : nullptr;
    if (match) match->outcome = outcome, match->fought = player.now;
    return match;
}

const StandInReply finishMatch("QFReqBattleFinishPVP", [](StandInExchange& exchange) {
    constexpr int32_t kHonourForWin = 15, kHonourForLess = 5;
    Player& player = exchange.player;
    Arena& arena = ArenaOf(player);
    CloseBattle(exchange);
    const auto outcome = ArenaOutcome{exchange.retdata["winner"].Int32()};
    const Person& opponent = exchange.people.At(arena.opponent);

    const int32_t points = PointsFor(outcome, Ladder::ScoreAt(opponent.arena_place) - arena.score);
    const int32_t honour = outcome == WON ? kHonourForWin : kHonourForLess;
    exchange.Answer("add_pvp_score", points).Answer("add_honor_point", honour);
    if (const ArenaMatch* match = EndMatch(player, arena, outcome, points)) {
        exchange.Answer("match_user_list", JSONObject::Array({MatchBlock(exchange, *match)}));
        if (outcome == WON) PayWinBonus(player, arena);
    }
    player.Grant({HONORS_POINT, honour});
    exchange.addedByClient = {{HONORS_POINT, honour}};
    exchange.AnswerGoods();
});

}  // namespace

void LoseLeftMatch(Player& player) {
    if (!IsFighting(player, DUNGEON_CATEGORY::PVP)) return;
    EndMatch(player, ArenaOf(player), LOST, PointsFor(LOST, 0));
    player.Of<Battles>().open.reset();
}

Arena& ArenaOf(Player& player) {
    auto& arena = player.Of<Arena>();
    const int64_t league = League::At(player.now).start;
    if (arena.score == 0) arena.score = player.tables.general->arena_default_initial_point;
    if (arena.league != 0 && arena.league != league) {
        if (IsFoughtOver(player, League::At(arena.league).end, DUNGEON_CATEGORY::PVP)) return arena;
        Settle(player, arena);
    }
    arena.league = league;
    return arena;
}

}  // namespace gh::StandIn
