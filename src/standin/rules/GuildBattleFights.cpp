// The attacks on the bases of another guild, and the practice against a mate.

#include <algorithm>

#include "data/schema/DungeonRows.h"
#include "data/schema/GuildBattleRows.h"
#include "standin/player/ArtifactEffects.h"
#include "standin/rules/Battles.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

// Serves the player's attack on a base of the opposing guild from start to finish, the heroes lent
// for it, and practice fights. A start appends a GuildAttack to the present day. Opening a wave
// and finishing then reach that attack as the last of the list, through RunningAttack, and credit
// its rounds bit by bit. What an attack took from the base, and the flags, are not kept in it but
// worked out anew by AttackMap. Practice records no GuildAttack.
constexpr int32_t kPointsForWave = 10;

// Returns the points with the artifact's share included, so that callers add to the attack just
// what the player was given. If the share of 20 comes to 3, then 23 are granted and returned.
int64_t GrantGuildPoints(Player& player, int64_t points) {
    points += ArtifactShare(player, Artifact::ArtifactType::GuildPointUp_Battle, points);
    player.Grant({GUILD_POINT, points});
    return points;
}

// The mate at the guild's own base of the same number lends heroes. Whoever takes some brings them with their gear.
void AnswerLoan(StandInExchange& exchange, const GuildBase& ownBase, GuildAttack& attack) {
    const int64_t lenderId = exchange.Id("dispatch_user_id");
    const JSONRef places = exchange.reqdata["dispatch_info"];
    if (lenderId == 0 || places.Count() == 0) return;
    // A base without a defender matches no lender, since 0 has already returned above. The player
    // is ruled out because he is not looked up among the people.
    Require(lenderId == ownBase.defender && lenderId != exchange.player.user_id,
            Code::FAILURE_GUILD_BATTLE_DISPATCH_USER_NOT_GUILD_MEMBER);
    const Player& lender = exchange.people.At(lenderId).player;
    const auto& lent = SavedPartyOf(lender, kGuildLent).members;
    std::vector<int64_t> heroes;
    for (const JSONRef place : places) {
        // Pushed before it is checked: the checks below read it back as the last of the list.
        heroes.push_back(place["unit_id"].Int64());
        // The party is null when the attack has none of that number. The test for 0 is needed
        // because a lent party may hold 0 for an empty place, which the count alone would accept.
        JSONObject* party = attack.parties.GetField(std::to_string(place["party_type"].Int32()));
        Require(party && std::ranges::count(lent, heroes.back()) > 0 && heroes.back() != 0,
                Code::FAILURE_GUILD_BATTLE_INVALID_DISPATCH_INFO);
        // This changes the record kept in the day, so the borrowed hero later shows among the
        // parties of the attack.
        party->GetField("unit_rsc_id")->Add(lender.heroes.At(heroes.back()).rsc_id);
    }
    exchange.Answer("guild_battle_dispatch", JSONObject::Object({{"dispatch_user_id", lenderId},
                                                                 {"dispatch_info", *places},
                                                                 {"dispatch_unit_info", HeroesBlock(lender, heroes)}}));
}

// A fallen base may be attacked all the same, for nothing but the points of its waves.
const StandInReply startAttack("QFReqBattleStartGuild", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    GuildBattleDay& today = GuildDayOf(exchange);
    // Drawn before the new attack is added, and the base refers into it, so the map must outlive
    // all uses of the base. The bases answered below are those of this moment.
    const GuildMap map = AttackMap(player, today);
    const GuildBase& base = map.At(exchange.Id("battle_index"));
    // The number of another base that must have fallen first, or 0 if this one is open from the
    // start.
    const int32_t gate = base.row.open_condition;
    Require(exchange.Id("defence_guild_id") == kGuildOpponent, Code::FAILURE_GUILD_BATTLE_DEFENCE_GUILD_ID_MISMATCH);
    Require(exchange.Id("defence_user_id") == base.defender, Code::FAILURE_GUILD_BATTLE_DEFENCE_USER_ID_MISMATCH);
    Require(HasGuildDefence(exchange, player.user_id), Code::FAILURE_GUILD_BATTLE_NOT_JOIN_STATE_GUILD_BATTLE_USER);
    Require(AttacksLeft(player, today, player.user_id) > 0, Code::FAILURE_GUILD_BATTLE_NOT_ENOUGH_OFFENCE_COUNT);
    // One attack for each base and day. As the attack is listed from its start, one that was
    // broken off also bars the base.
    Require(std::ranges::count(today.attacks, base.index, &GuildAttack::base) == 0,
            Code::FAILURE_GUILD_BATTLE_CANNOT_ATTACK_SAME_BATTLE_INDEX);
    Require(gate == 0 || map.At(gate).IsTaken(), Code::FAILURE_GUILD_BATTLE_OPEN_CONDITION_INCOMPLETE);
    // An empty base would pass the check of the defender's id if the client sends 0 too. It has to
    // be refused here, before the defender is looked up among the people.
    Require(base.defender != 0, Code::FAILURE_GUILD_BATTLE_NOT_EXIST_DEFENCE_USER);
    const Stage& stage = StageOf(exchange.tables, exchange.Id("stage_id"));
    Require(stage.stage_id == base.row.stage_id, Code::FAILURE_BATTLE_START_WRONG_BATTLE_TYPE);

    // The parties are stored as they are at the start, so the history can show them after the
    // player has changed his heroes.
    today.attacks.push_back(
        {.base = base.index, .time = player.now, .parties = AttackPartiesBlock(player, kGuildAttack)});
    exchange.AnswerAll(
        OpponentBlock(exchange.people.At(base.defender).player, {kGuildDefence, kGuildDefence + 1, kGuildDefence + 2}));
    // Needs the attack to be in the list already, for the loan writes the borrowed heroes into it.
    AnswerLoan(exchange, DefenceMap(player, today).At(base.index), today.attacks.back());
    // Comes after the attack was added, so that the list of attacked bases includes this one.
    AnswerGuildBattleMember(exchange);
    exchange.Answer("guild_battle_defence", ToJSON(map.bases));
    OpenBattleOf(exchange, {.stage_id = stage.stage_id});
});

// None when its day has been settled.
GuildAttack* RunningAttack(StandInExchange& exchange) {
    // A start appends its attack and then opens the battle, so the last of the day is the one
    // being fought. The pointer leads into the day's vector and must not be kept once another
    // attack is added.
    if (!IsFighting(exchange.player, DUNGEON_CATEGORY::GUILD)) return nullptr;
    auto& attacks = GuildDayOf(exchange).attacks;
    return attacks.empty() ? nullptr : &attacks.back();
}

// Each counts as soon as it is won, for the player may never come back to the attack.
void CountRounds(Player& player, GuildAttack& attack, int32_t won) {
    // Only rounds beyond those already counted pay, so a repeated or lower report adds nothing.
    // With 1 counted and 3 reported, 2 more are won and 20 points granted before the artifact's
    // share.
    const int32_t more = std::max(won - attack.won, 0);
    attack.won += more;
    attack.time = player.now;
    attack.guild_points += GrantGuildPoints(player, more * kPointsForWave);
}

// The rounds before it are won. Whoever is the first to see a party earns points.
const StandInReply openWave("QFReqBattleGuildWaveOpen", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    int64_t points = 0;
    if (GuildAttack* attack = RunningAttack(exchange)) {
        // Read before the attack is changed below, because the map is worked out from the same
        // attacks and could otherwise count this opening as seen.
        const int32_t seen = AttackMap(player, GuildDayOf(exchange)).At(attack->base).opened;
        attack->opened = exchange.Number("opened_wave", 1, kGuildWaves);
        // If two parties have been seen, opening the second pays nothing and opening the third
        // pays once.
        if (attack->opened > seen)
            points = GrantGuildPoints(player, exchange.tables.guild_battle_info->guild_battle_reward_share_info);
        attack->guild_points += points;
        // Opening wave 3 means that 2 are won; opening wave 1 means none.
        CountRounds(player, *attack, attack->opened - 1);
    }
    exchange.Answer("add_guild_point", points).AnswerGoods();
});

// The result names all guild points that the attack has brought.
const StandInReply finishAttack("QFReqBattleFinishGuild", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const GuildBattleDay& today = GuildDayOf(exchange);  // It waits for the attack, and may end with it.
    // Asked before the battle is closed, since RunningAttack finds nothing unless a guild fight is
    // going on.
    GuildAttack* running = RunningAttack(exchange);
    CloseBattle(exchange);
    Require(running, Code::FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_ON_BATTLE);
    CountRounds(player, *running, exchange.Number("wave", 0, kGuildWaves));

    // Drawn after the last rounds are counted and the battle is closed. The attack is then sought
    // among those that are over, because only the map's copy knows its attacker, its points and
    // whether it took the base.
    const GuildMap map = AttackMap(player, today);
    const auto attack = std::ranges::find_if(map.attacks, [&](const GuildAttack& one) {
        return one.attacker == player.user_id && one.base == running->base;
    });
    Require(attack != map.attacks.end());
    const int32_t flags = map.Flags(), gained = attack->took_base ? map.At(attack->base).row.flag_count : 0;
    // The victory is announced only by the attack that crosses the goal. With a goal of 10, going
    // from 9 flags to 11 gives 1; a later attack that starts from 11 gives 0.
    const int32_t goal = FlagsToWin(exchange.tables, today.league);
    exchange.Answer("add_guild_point", attack->guild_points)
        .Answer("add_flag_count", gained)
        .Answer("add_occupy_count", attack->points)
        .Answer("win_noti", flags >= goal && flags - gained < goal ? 1 : 0)
        .Answer("guild_battle_defence", ToJSON(map.bases));
    AnswerGuildBattleMember(exchange);
    exchange.AnswerGoods();
});

const StandInReply lendHeroes("QFReqGuildBattleDispatchInfo", [](StandInExchange& exchange) {
    const int64_t lenderId = exchange.Id("defence_user_id");
    const Player& lender = FighterOf(exchange, lenderId);
    std::vector<int64_t> heroes = SavedPartyOf(lender, kGuildLent).members;
    // Empty places are dropped from a copy, so the lender's saved party stays as it is.
    std::erase(heroes, 0);
    exchange.AnswerAll(HeroesBlock(lender, heroes)).Answer("dispatch_user_id", lenderId);
});

// --- Practice, also against one's own defence

const Player& MateAskedFor(StandInExchange& exchange) {
    const int64_t id = exchange.Id("defence_user_id");
    const KnownGuild& guild = RequireGuild(exchange);
    // The lookup serves only to check that the id is a mate's. The player is not among the mates
    // and is let through.
    if (id != exchange.player.user_id) guild.mates.At(id);
    Require(HasGuildDefence(exchange, id), Code::FAILURE_GUILD_BATTLE_DEFENCE_PARTY_NOT_SET_MEMBER);
    return FighterOf(exchange, id);
}

// Shows the parties set for the coming days, 17 to 19, not those that defend today.
const StandInReply showMate("QFReqBattleVirtualGuildState", [](StandInExchange& exchange) {
    exchange.AnswerAll(OpponentBlock(MateAskedFor(exchange), {kGuildSet, kGuildSet + 1, kGuildSet + 2}));
});

// No attack is added to the day, so practice uses up no base and takes no points from one.
const StandInReply fightMate("QFReqBattleStartVirtualGuild", [](StandInExchange& exchange) {
    exchange.AnswerAll(OpponentBlock(MateAskedFor(exchange), {kGuildSet, kGuildSet + 1, kGuildSet + 2}));
    OpenBattleOf(exchange, {.stage_id = StageOf(exchange.tables, exchange.Id("stage_id")).stage_id});
});

}  // namespace
}  // namespace gh::StandIn
