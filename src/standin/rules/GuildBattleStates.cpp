// What the client is told of the guild battle, and how a guild prepares for the next day.

#include <algorithm>

#include "data/schema/GuildBattleRows.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Arena.h"
#include "standin/rules/Guild.h"
#include "standin/rules/GuildBattle.h"
#include "standin/rules/WorldRaid.h"

namespace gh::StandIn {
namespace {

constexpr int32_t kNormal = 0, kNoMatch = 2;  // QFGuild::GUILD_BATTLE_ENEMY_STATE

// --- People

// With the standing in the arena's last league.
struct Profile {
    const Player& player;
    int64_t platformId = 0;
    int32_t grade = 0, score = 0, raidWinner = 0;
};

Profile ProfileOf(StandInExchange& exchange, int64_t id) {
    const ArenaStanding own = StandingWith(exchange.tables, ArenaOf(exchange.player).score);
    if (id == exchange.player.user_id) return {exchange.player, 0, own.grade, own.score, RaidOf(exchange).won};
    const Person& person = exchange.people.At(id);
    const ArenaStanding standing = StandingOf(person, own.score);
    return {person.player, person.PlatformId(), standing.grade, standing.score, person.RaidsWon()};
}

JSONObject DefenderBlock(StandInExchange& exchange, int64_t id) {
    const Profile profile = ProfileOf(exchange, id);
    return JSONObject::Object({{"user_id", id},
                               {"platform_uid", profile.platformId},
                               {"nickname", profile.player.nickname},
                               {"level", profile.player.Level()},
                               {"past_group", profile.grade},
                               {"past_score", profile.score},
                               {"raid_winner", profile.raidWinner},
                               {"guild_battle_party_ok", HasGuildDefence(exchange, id) ? 1 : 0}});
}

// --- Guilds

// A guild's match, as that guild's server tells it.
JSONObject MatchBlock(const KnownGuild& guild, int32_t rivalId, GS_SEVER_TYPE rivalsServer, int32_t flags) {
    const auto state = rivalId == 0 ? kNoMatch : kNormal;
    auto rivals = JSONObject::Array();
    if (rivalId != 0) rivals.Add(rivalId);
    return JSONObject::Object({{"flag_count", flags},
                               {"guild_id_offence", rivalId},
                               {"guild_id_defence", rivalId},
                               {"server_id_offence", rivalsServer},
                               {"server_id_defence", rivalsServer},
                               {"state_offence", state},
                               {"state_defence", state},
                               {"battle_join_check", 1},
                               {"battle_join_entry", rivalId == 0 ? 0 : 1},
                               {"league", guild.league},
                               {"group_no", 1},
                               {"group_enemy_offence", rivals},
                               {"group_defence_count", rivals}});
}

JSONObject OwnMatchBlock(StandInExchange& exchange) {
    const GuildBattles& battles = GuildBattlesOf(exchange);
    const Opponent opponent = OpponentOf(exchange);
    const int32_t flags = opponent.guild == 0 ? 0 : FlagsOf(OpponentsBases(exchange));
    JSONObject match = MatchBlock(GuildAt(exchange, battles.guild), opponent.guild, opponent.server, flags);
    match.AddField("next_defence_members", ToJSON(battles.next_defenders));
    return match;
}

// --- Attacks

void AddFighter(JSONObject& block, StandInExchange& exchange, std::string_view side, int64_t id) {
    const Profile profile = ProfileOf(exchange, id);
    const auto add = [&](std::string_view key, JSONObject value) {
        block.AddField(std::string(side).append(key), std::move(value));
    };
    add("_user_id", id);
    add("_platform_id", profile.platformId);
    add("_nickname", profile.player.nickname);
    add("_level", profile.player.Level());
    add("_past_group", profile.grade);
    add("_raid_winner", profile.raidWinner);
}

// The victory is the guild's, whoever attacks.
JSONObject AttackBlock(StandInExchange& exchange, const GuildAttack& attack, bool isRaid) {
    constexpr int32_t kWon = 1, kLost = 2;
    auto block = JSONObject::Object({{"contribution", attack.points},
                                     {"opened_wave", attack.won},
                                     {"battle_result", attack.IsWon() != isRaid ? kWon : kLost},
                                     {"date_add_time", DateText(attack.time)}});
    AddFighter(block, exchange, "offence", attack.attacker);
    AddFighter(block, exchange, "defence", attack.defender);
    if (!attack.parties.IsNull()) block.AddField("offence_party", attack.parties);
    return block;
}

// Those by the guild, or on it, by base.
JSONObject AttacksBlock(StandInExchange& exchange, std::vector<GuildAttack> GuildBattles::* log, int64_t firstDay) {
    const std::vector<GuildAttack>& attacks = exchange.player.Of<OwnGuild>().Life().battles.*log;
    auto block = JSONObject::Object();
    for (const GuildAttack& attack : attacks) {
        if (attack.day < firstDay) continue;
        const std::string base = std::to_string(attack.base);
        JSONObject* list = block.GetField(base);
        (list ? *list : block.AddField(base, JSONObject::Array()))
            .Add(AttackBlock(exchange, attack, log == &GuildBattles::raids));
    }
    return block;
}

void AnswerBases(StandInExchange& exchange, std::span<const GuildBase> bases,
                 std::vector<GuildAttack> GuildBattles::* log) {
    auto defenders = JSONObject::Object();
    for (const GuildBase& base : bases) {
        if (base.defender != 0)
            defenders.AddField(std::to_string(base.row.position_index), DefenderBlock(exchange, base.defender));
    }
    exchange.Answer("guild_battle_defence", BasesBlock(bases))
        .Answer("guild_battle_defence_user_info", defenders)
        .Answer("guild_battle_defence_log_info",
                AttacksBlock(exchange, log, exchange.player.Of<OwnGuild>().Life().battles.day));
}

// --- The two guilds

const StandInReply tellOwnGuild("QFReqGuildBattleDefenceState", [](StandInExchange& exchange) {
    const GuildBattles& battles = GuildBattlesOf(exchange);
    exchange.Answer("guild_battle_guild", OwnMatchBlock(exchange));
    AnswerGuildBattleMember(exchange);
    AnswerBases(exchange, OwnBases(exchange), &GuildBattles::raids);
    exchange.Answer("guild_battle_rank_rewarded", battles.owed.empty() ? 1 : 0);
});

JSONObject NoticesBlock(const GuildBattles& battles) {
    if (!battles.mates_attack) return JSONObject::Array();
    const auto attack = JSONObject::Object(
        {{"user_id", battles.mates_attack->attacker}, {"date_start_time", DateText(battles.mates_attack->time)}});
    return JSONObject::Array({JSONObject::Object(
        {{"battle_index", battles.mates_attack->base}, {"count", 1}, {"noti_list", JSONObject::Array({attack})}})});
}

const StandInReply tellOpponent("QFReqGuildBattleOffenceState", [](StandInExchange& exchange) {
    const GuildBattles& battles = GuildBattlesOf(exchange);
    const Opponent opponent = OpponentOf(exchange);
    Require(opponent.guild != 0 && exchange.Id("defence_guild_id") == opponent.guild,
            Code::FAILURE_NOT_EXIST_GUILD_INFO);
    const KnownGuild& guild = GuildAt(exchange, opponent.guild);
    const int32_t flags = FlagsOf(OwnBases(exchange));
    const auto bases = OpponentsBases(exchange);
    exchange.Answer("guild_battle_guild", MatchBlock(guild, battles.guild, exchange.server, flags))
        .Answer("guild_guild_info", GuildBlock(guild))
        .Answer("guild_battle_noti_list", NoticesBlock(battles));
    AnswerBases(exchange, bases, &GuildBattles::attacks);
});

// --- The parties

JSONObject DeckBlock(const Player& owner, std::initializer_list<int32_t> partyIds) {
    auto deck = JSONObject::Object();
    for (const int32_t id : partyIds) deck.AddField(std::to_string(id), PartyLooksBlock(owner, id));
    return deck;
}

JSONObject DeckPetsBlock(const Player& owner, int32_t firstParty) {
    auto pets = JSONObject::Object();
    for (int32_t id = firstParty; id < firstParty + kGuildWaves; ++id) {
        const OwnedPet* pet = owner.pets.Find(SavedPartyOf(owner, id).pet);
        pets.AddField(std::to_string(id), pet ? Block(owner, *pet) : JSONObject(false));
    }
    return pets;
}

const StandInReply tellParties("QFReqOpenGuildBattleStateParty", [](StandInExchange& exchange) {
    const int64_t guild = exchange.Id("guild_id");
    const Opponent opponent = OpponentOf(exchange);
    auto decks = JSONObject::Object();
    for (const JSONRef asked : exchange.reqdata["defence_user_list"]) {
        const Player& defender = FighterOf(exchange, asked["user_id"].Int64());
        JSONObject& deck = decks.AddField(std::to_string(asked["battle_index"].Int32()),
                                          DeckBlock(defender, {kGuildDefence, kGuildDefence + 1, kGuildDefence + 2}));
        deck.AddField("party_pet_info", DeckPetsBlock(defender, kGuildDefence));
    }
    exchange.Answer("party_server_id", guild == opponent.guild ? opponent.server : exchange.server)
        .Answer("guild_id", guild)
        .Answer("guild_battle_party", decks);
});

// --- The next day

const StandInReply listDefenders("QFReqGuildBattleDefenceMemberTarget", [](StandInExchange& exchange) {
    const GuildBattles& battles = GuildBattlesOf(exchange);
    auto list = JSONObject::Array();
    const auto add = [&](int64_t id) {
        if (!HasGuildDefence(exchange, id)) return;
        const Player& member = FighterOf(exchange, id);
        JSONObject& entry = list.Add(DefenderBlock(exchange, id));
        entry.AddField("party", DeckBlock(member, {kGuildSet, kGuildSet + 1, kGuildSet + 2, kGuildLent}));
        entry.AddField("party_pet_info", DeckPetsBlock(member, kGuildSet));
    };
    for (const GuildMate& mate : GuildAt(exchange, battles.guild).mates) add(mate.id);
    add(exchange.player.user_id);
    exchange.Answer("guild_battle_guild", OwnMatchBlock(exchange)).Answer("guild_battle_targets_user_info", list);
});

const StandInReply chooseDefenders("QFReqGuildBattleDefenceMemberSelect", [](StandInExchange& exchange) {
    GuildBattles& battles = GuildBattlesOf(exchange);
    Require(exchange.player.Of<OwnGuild>().rank == GuildRank::LEADER, Code::FAILURE_GUILD_NOT_GUILD_LEADER);
    const std::vector<int64_t> chosen = exchange.Ids("user_id_list");
    Require(chosen.size() <= OwnBases(exchange).size());
    for (const int64_t id : chosen) {
        Require(std::ranges::count(chosen, id) == 1);
        Require(id == exchange.player.user_id || GuildAt(exchange, battles.guild).mates.Find(id),
                Code::FAILURE_GUILD_BATTLE_NOT_MY_GUILD_MEMBER);
        Require(HasGuildDefence(exchange, id), Code::FAILURE_GUILD_BATTLE_DEFENCE_PARTY_NOT_SET_MEMBER);
    }
    battles.next_defenders = chosen;
    exchange.Answer("guild_battle_guild", OwnMatchBlock(exchange));
});

// --- The history

JSONObject RivalBlock(const KnownGuild& guild, GS_SEVER_TYPE server) {
    return JSONObject::Object({{"server_id", server},
                               {"guild_id", guild.id},
                               {"guild_name", guild.name},
                               {"guild_mark", guild.mark},
                               {"league", guild.league}});
}

JSONObject DaysBlock(StandInExchange& exchange, const GuildBattles& battles, const Opponent& opponent) {
    constexpr int32_t kAttack = 1, kDefence = 2, kWon = 1, kLost = 2;
    constexpr int64_t kFirstDay = 20'000;  // Players see the count.
    const KnownGuild& rival = GuildAt(exchange, opponent.guild);
    const int32_t goal = FlagsToWin(exchange);
    auto list = JSONObject::Array();
    const auto add = [&](const GuildBattleDay& day, int32_t type, int32_t flags, bool isWon) {
        list.Add(JSONObject::Object({{"guild_id", battles.guild},
                                     {"daily_id", day.day - kFirstDay},
                                     {"log_type", type},
                                     {"flag_count", flags},
                                     {"battle_result", isWon ? kWon : kLost},
                                     {"enemy_server_id", opponent.server},
                                     {"enemy_guild_id", rival.id},
                                     {"enemy_guild_name", rival.name},
                                     {"enemy_guild_mark", rival.mark},
                                     {"league", day.league}}));
    };
    for (const GuildBattleDay& day : battles.days) {
        add(day, kAttack, day.won, day.won >= goal);
        add(day, kDefence, day.lost, day.lost < goal);
    }
    return list;
}

int32_t PointsOfWeek(const GuildBattles& battles, int64_t member) {
    int32_t points = 0;
    for (const GuildAttack& attack : battles.attacks) points += attack.attacker == member ? attack.points : 0;
    return points;
}

JSONObject MembersOfBattleBlock(StandInExchange& exchange, const GuildBattles& battles) {
    const int32_t allowance = exchange.tables.guild_battle_info->guild_battle_initial_attack_point;
    auto block = JSONObject::Object();
    const auto add = [&](int64_t id) {
        const auto fought = static_cast<int32_t>(std::ranges::count_if(battles.attacks, [&](const GuildAttack& attack) {
            return attack.day == battles.day && attack.attacker == id;
        }));
        const bool isPlayer = id == exchange.player.user_id;
        const Profile profile = ProfileOf(exchange, id);
        block.AddField(std::to_string(id),
                       JSONObject::Object({{"offence_count", isPlayer ? battles.attacks_left : allowance - fought},
                                           {"date_update_offence_count", DateText(exchange.player.now)},
                                           {"battle_join_check", HasGuildDefence(exchange, id) ? 1 : 0},
                                           {"battle_join_entry", std::ranges::count(battles.defenders, id)},
                                           {"past_group", profile.grade},
                                           {"contribution_week", PointsOfWeek(battles, id)},
                                           {"raid_winner", profile.raidWinner}}));
    };
    for (const GuildMate& mate : GuildAt(exchange, battles.guild).mates) add(mate.id);
    add(exchange.player.user_id);
    return block;
}

const StandInReply tellHistory("QFReqGuildBattleLogList", [](StandInExchange& exchange) {
    const GuildBattles& battles = GuildBattlesOf(exchange);
    exchange.Answer("guild_battle_member_offence_count", MembersOfBattleBlock(exchange, battles));
    const Opponent opponent = OpponentOf(exchange);
    if (opponent.guild == 0) return;
    const JSONObject rival = RivalBlock(GuildAt(exchange, opponent.guild), opponent.server);
    exchange.Answer("guild_battle_log_daily_list", DaysBlock(exchange, battles, opponent))
        .Answer("guild_battle_guild_defence", rival)
        .Answer("guild_battle_guild_offence", rival)
        .Answer("guild_battle_defence_log_info", AttacksBlock(exchange, &GuildBattles::raids, 0))
        .Answer("guild_battle_offence_log_info", AttacksBlock(exchange, &GuildBattles::attacks, 0));
});

}  // namespace

JSONObject BasesBlock(std::span<const GuildBase> bases) {
    auto list = JSONObject::Array();
    for (const GuildBase& base : bases)
        list.Add(JSONObject::Object({{"battle_index", base.row.position_index},
                                     {"defence_user_id", base.defender},
                                     {"occupy_state", base.opened},
                                     {"occupy_count", std::min(base.taken, base.row.defence_count)}}));
    return list;
}

void AnswerGuildBattleMember(StandInExchange& exchange) {
    if (exchange.player.Of<OwnGuild>().id == 0) return;
    const GuildBattles& battles = GuildBattlesOf(exchange);
    const int64_t id = exchange.player.user_id;
    exchange.Answer("guild_battle_member",
                    JSONObject::Object({{"offence_count", battles.attacks_left},
                                        {"offence_index_list", ToJSON(battles.attacked)},
                                        {"battle_join_check", HasGuildDefence(exchange, id) ? 1 : 0},
                                        {"battle_join_entry", std::ranges::count(battles.defenders, id)}}));
}

}  // namespace gh::StandIn
