// The attacks on the bases of another guild, and the practice against a mate.

#include <algorithm>

#include "data/schema/DungeonRows.h"
#include "data/schema/GuildBattleRows.h"
#include "standin/player/ArtifactEffects.h"
#include "standin/rules/Battles.h"
#include "standin/rules/Guild.h"
#include "standin/rules/GuildBattle.h"

namespace gh::StandIn {
namespace {

constexpr int32_t kPointsForWave = 10;

int64_t GrantGuildPoints(Player& player, int64_t points) {
    points += ArtifactShare(player, Artifact::ArtifactType::GuildPointUp_Battle, points);
    player.Grant({GUILD_POINT, points});
    return points;
}

const GuildBase& BaseAt(std::span<const GuildBase> bases, int64_t index) {
    const auto base = std::ranges::find(bases, index, [](const GuildBase& one) { return one.row.position_index; });
    Require(base != bases.end());
    return *base;
}

// A fallen base may be attacked all the same, for nothing but the points of its waves.
void RequireOpen(std::span<const GuildBase> bases, const GuildBase& base) {
    const int32_t gate = base.row.open_condition;
    Require(gate == 0 || BaseAt(bases, gate).IsTaken(), Code::FAILURE_GUILD_BATTLE_OPEN_CONDITION_INCOMPLETE);
    Require(base.defender != 0, Code::FAILURE_GUILD_BATTLE_NOT_EXIST_DEFENCE_USER);
}

// The mate at the guild's own base of the same number lends heroes. Whoever takes some brings them with their gear.
void AnswerLoan(StandInExchange& exchange, const GuildBase& ownBase) {
    const int64_t lenderId = exchange.Id("dispatch_user_id");
    const JSONRef places = exchange.reqdata["dispatch_info"];
    if (lenderId == 0 || places.Count() == 0) return;
    Require(lenderId == ownBase.defender && lenderId != exchange.player.user_id,
            Code::FAILURE_GUILD_BATTLE_DISPATCH_USER_NOT_GUILD_MEMBER);
    const Player& lender = exchange.people.At(lenderId).player;
    const auto& lent = SavedPartyOf(lender, kGuildLent).members;
    std::vector<int64_t> heroes;
    for (const JSONRef place : places) {
        heroes.push_back(place["unit_id"].Int64());
        Require(std::ranges::count(lent, heroes.back()) > 0 && heroes.back() != 0,
                Code::FAILURE_GUILD_BATTLE_INVALID_DISPATCH_INFO);
    }
    exchange.Answer("guild_battle_dispatch", JSONObject::Object({{"dispatch_user_id", lenderId},
                                                                 {"dispatch_info", *places},
                                                                 {"dispatch_unit_info", HeroesBlock(lender, heroes)}}));
}

const StandInReply startAttack("QFReqBattleStartGuild", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    GuildBattles& battles = GuildBattlesOf(exchange);
    const auto bases = OpponentsBases(exchange), ownBases = OwnBases(exchange);
    const GuildBase& base = BaseAt(bases, exchange.Id("battle_index"));
    Require(exchange.Id("defence_guild_id") == OpponentOf(exchange).guild,
            Code::FAILURE_GUILD_BATTLE_DEFENCE_GUILD_ID_MISMATCH);
    Require(exchange.Id("defence_user_id") == base.defender, Code::FAILURE_GUILD_BATTLE_DEFENCE_USER_ID_MISMATCH);
    Require(HasGuildDefence(exchange, player.user_id), Code::FAILURE_GUILD_BATTLE_NOT_JOIN_STATE_GUILD_BATTLE_USER);
    Require(battles.attacks_left > 0, Code::FAILURE_GUILD_BATTLE_NOT_ENOUGH_OFFENCE_COUNT);
    Require(std::ranges::count(battles.attacked, base.row.position_index) == 0,
            Code::FAILURE_GUILD_BATTLE_CANNOT_ATTACK_SAME_BATTLE_INDEX);
    RequireOpen(bases, base);
    const Stage& stage = StageOf(exchange.tables, exchange.Id("stage_id"));
    Require(stage.stage_id == base.row.stage_id, Code::FAILURE_BATTLE_START_WRONG_BATTLE_TYPE);

    --battles.attacks_left;
    battles.attacked.push_back(base.row.position_index);
    battles.running = GuildAttack{.day = battles.day,
                                  .base = base.row.position_index,
                                  .attacker = player.user_id,
                                  .defender = base.defender,
                                  .opened = 0,
                                  .parties = AttackPartiesBlock(player, kGuildAttack)};
    exchange.AnswerAll(
        OpponentBlock(exchange.people.At(base.defender).player, {kGuildDefence, kGuildDefence + 1, kGuildDefence + 2}));
    AnswerLoan(exchange, BaseAt(ownBases, base.row.position_index));
    AnswerGuildBattleMember(exchange);
    exchange.Answer("guild_battle_defence", BasesBlock(bases));
    OpenBattleOf(exchange, {.stage_id = stage.stage_id});
});

void ForgetRounds(GuildBattles& battles) {
    std::erase_if(battles.attacks, [&attack = *battles.running](const GuildAttack& one) {
        return one.day == attack.day && one.base == attack.base && one.attacker == attack.attacker;
    });
}

// Each counts as soon as it is won, for the player may never come back to the attack.
void CountRounds(StandInExchange& exchange, GuildBattles& battles, int32_t won) {
    GuildAttack& attack = *battles.running;
    ForgetRounds(battles);
    const int32_t paid = attack.won;
    attack.Strike(BaseAt(OpponentsBases(exchange), attack.base), std::max(won, paid));
    attack.time = exchange.player.now;
    attack.guild_points += GrantGuildPoints(exchange.player, (attack.won - paid) * kPointsForWave);
    battles.attacks.push_back(attack);
}

// The rounds before it are won. Whoever is the first to see a party earns points.
const StandInReply openWave("QFReqBattleGuildWaveOpen", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    auto& battles = player.Of<OwnGuild>().Life().battles;
    int64_t points = 0;
    if (auto& running = battles.running) {
        const auto bases = OpponentsBases(exchange);
        const int32_t seen = std::max(running->opened, BaseAt(bases, running->base).opened);
        running->opened = exchange.Number("opened_wave", 1, kGuildWaves);
        if (running->opened > seen)
            points = GrantGuildPoints(player, exchange.tables.guild_battle_info->guild_battle_reward_share_info);
        running->guild_points += points;
        CountRounds(exchange, battles, running->opened - 1);
    }
    exchange.Answer("add_guild_point", points).AnswerGoods();
});

// The result names all guild points that the attack has brought.
const StandInReply finishAttack("QFReqBattleFinishGuild", [](StandInExchange& exchange) {
    GuildBattles& battles = GuildBattlesOf(exchange);
    CloseBattle(exchange);
    Require(battles.running.has_value(), Code::FAILURE_BATTLE_IS_NOT_STARTED);  // Its day is over.
    ForgetRounds(battles);
    const auto before = OpponentsBases(exchange);
    CountRounds(exchange, battles, exchange.Number("wave", 0, kGuildWaves));
    const GuildAttack attack = *std::exchange(battles.running, {});

    const bool isGate =
        std::ranges::count(before, attack.base, [](const GuildBase& base) { return base.row.open_condition; }) > 0;
    if (isGate && BaseAt(OpponentsBases(exchange), attack.base).IsTaken()) FollowThroughGate(exchange, attack.base);
    const auto after = OpponentsBases(exchange);
    const int32_t flags = FlagsOf(after), gained = flags - FlagsOf(before), goal = FlagsToWin(exchange);
    exchange.Answer("add_guild_point", attack.guild_points)
        .Answer("add_flag_count", gained)
        .Answer("add_occupy_count", attack.points)
        .Answer("win_noti", flags >= goal && flags - gained < goal ? 1 : 0)
        .Answer("guild_battle_defence", BasesBlock(after));
    AnswerGuildBattleMember(exchange);
    exchange.AnswerGoods();
});

const StandInReply lendHeroes("QFReqGuildBattleDispatchInfo", [](StandInExchange& exchange) {
    const int64_t lenderId = exchange.Id("defence_user_id");
    const Player& lender = FighterOf(exchange, lenderId);
    std::vector<int64_t> heroes = SavedPartyOf(lender, kGuildLent).members;
    std::erase(heroes, 0);
    exchange.AnswerAll(HeroesBlock(lender, heroes)).Answer("dispatch_user_id", lenderId);
});

// --- Practice

const Player& MateAskedFor(StandInExchange& exchange) {
    const int64_t id = exchange.Id("defence_user_id");
    RequireGuild(exchange);
    GuildAt(exchange, exchange.player.Of<OwnGuild>().id).mates.At(id);
    Require(HasGuildDefence(exchange, id), Code::FAILURE_GUILD_BATTLE_DEFENCE_PARTY_NOT_SET_MEMBER);
    return exchange.people.At(id).player;
}

const StandInReply showMate("QFReqBattleVirtualGuildState", [](StandInExchange& exchange) {
    exchange.AnswerAll(OpponentBlock(MateAskedFor(exchange), {kGuildSet, kGuildSet + 1, kGuildSet + 2}));
});

const StandInReply fightMate("QFReqBattleStartVirtualGuild", [](StandInExchange& exchange) {
    exchange.AnswerAll(OpponentBlock(MateAskedFor(exchange), {kGuildSet, kGuildSet + 1, kGuildSet + 2}));
    OpenBattleOf(exchange, {.stage_id = StageOf(exchange.tables, exchange.Id("stage_id")).stage_id});
});

}  // namespace
}  // namespace gh::StandIn
