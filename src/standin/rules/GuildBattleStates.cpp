// What the client is told of the guild battle, and how a guild prepares for the next day.

#include <algorithm>
#include <iterator>
#include <ranges>

#include "data/schema/GuildBattleRows.h"
#include "standin/rules/Arena.h"
#include "standin/rules/Guild.h"
#include "standin/rules/WorldRaid.h"

namespace gh::StandIn {
namespace {

// --- People

// With the standing in the arena's last league.
JSONObject FighterBlock(StandInExchange& exchange, int64_t id) {
    const Player& fighter = FighterOf(exchange, id);
    // Null stands for the player, who is not kept among the people.
    const Person* person = id == exchange.player.user_id ? nullptr : &exchange.people.At(id);
    // Worked out even for others, because their standing depends on the player's score.
    const ArenaStanding own = StandingWith(exchange.tables, ArenaOf(exchange.player).score);
    const ArenaStanding standing = person ? StandingOf(*person, own.score) : own;
    const int64_t platformId = person ? person->PlatformId() : 0;
    return JSONObject::Object({{"user_id", id},
                               {"platform_id", platformId},
                               {"platform_uid", platformId},
                               {"nickname", fighter.nickname},
                               {"level", fighter.Level()},
                               {"past_group", standing.grade},
                               {"past_score", standing.score},
                               {"raid_winner", person ? person->RaidsWon() : RaidOf(exchange).won}});
}

// The mates do not include the player, so he is added, as the last.
std::vector<int64_t> MembersOf(const Player& player, const KnownGuild& guild) {
    std::vector<int64_t> members;
    for (const GuildMate& mate : guild.mates) members.push_back(mate.id);
    members.push_back(player.user_id);
    return members;
}

// --- The match

// As the guild's own server tells it.
JSONObject MatchBlock(const KnownGuild& guild, int32_t rivalId, GS_SEVER_TYPE rivalsServer, int32_t flags) {
    // A rival of 0 means that there is no match: the state is then 2, the lists of enemies are
    // empty and the entry is 0. One rival fills both the offence and the defence fields, as the
    // two guilds fight each other.
    constexpr int32_t kNormal = 0, kNoMatch = 2;  // QFGuild::GUILD_BATTLE_ENEMY_STATE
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

// The result of the search is used without a test, so kGuildOpponent has to stay a guild that
// FindGuild knows.
GS_SEVER_TYPE OpponentsServer(const StandInExchange& exchange) {
    return exchange.ServerOf(*People::FindGuild(kGuildOpponent));
}

JSONObject OwnMatchBlock(const StandInExchange& exchange, const KnownGuild& guild) {
    // The present day comes first, and the list must not be empty here.
    const GuildBattleDay& today = guild.battles.days.front();
    // Begins as a day without a match and is replaced as a whole if there is one. The next
    // defenders are therefore added only afterwards.
    JSONObject match = MatchBlock(guild, 0, {}, 0);
    if (today.IsFought()) {
        // The flags that the player's guild has won on the opponent's map.
        const int32_t flags = AttackMap(exchange.player, today).Flags();
        match = MatchBlock(guild, kGuildOpponent, OpponentsServer(exchange), flags);
    }
    match.AddField("next_defence_members", ToJSON(guild.battles.next_defenders));
    return match;
}

// --- Attacks

// The victory is the guild's, whoever attacks. Nobody remembers the parties of others who have lost at once.
JSONObject AttackBlock(StandInExchange& exchange, const GuildAttack& attack, bool isRaid) {
    constexpr int32_t kWon = 1, kLost = 2;
    // A raid is an attack on the player's guild, so its result is turned round: a raid that is won
    // gives kLost, and one that is beaten off gives kWon. For the guild's own attacks, a won one
    // gives kWon.
    auto block = JSONObject::Object({{"contribution", attack.points},
                                     {"opened_wave", attack.won},
                                     {"battle_result", attack.IsWon() != isRaid ? kWon : kLost},
                                     {"date_add_time", DateText(attack.time)}});
    // Each field of a fighter goes in twice under a prefix, such as "offence_nickname" for the
    // attacker and "defence_nickname" for the defender.
    for (const auto& [side, id] : {std::pair("offence_", attack.attacker), std::pair("defence_", attack.defender)}) {
        const JSONObject fighter = FighterBlock(exchange, id);
        for (const auto [key, value] : fighter.Members()) block.AddField(side + key, *value);
    }
    // The player's parties come from the attack itself. Those of others are not kept and are
    // rebuilt from what they have set now; if they won no round, the field is left out.
    if (attack.attacker == exchange.player.user_id)
        block.AddField("offence_party", attack.parties);
    else if (attack.won > 0)
        block.AddField("offence_party", AttackPartiesBlock(FighterOf(exchange, attack.attacker), kGuildSet));
    return block;
}

// By base.
JSONObject AttacksBlock(StandInExchange& exchange, const std::vector<GuildAttack>& attacks, bool isRaid) {
    auto block = JSONObject::Object();
    for (const GuildAttack& attack : attacks) {
        const std::string base = std::to_string(attack.base);
        // The first attack on a base creates its list, and later ones join it, so the attacks keep
        // their order within each base.
        JSONObject* list = block.GetField(base);
        (list ? *list : block.AddField(base, JSONObject::Array())).Add(AttackBlock(exchange, attack, isRaid));
    }
    return block;
}

// Attacks on the guild's own bases are raids, so isOwn is passed on as isRaid and decides from
// which side the results are told.
void AnswerMap(StandInExchange& exchange, const GuildMap& map, bool isOwn) {
    auto defenders = JSONObject::Object();
    for (const GuildBase& base : map.bases) {
        // A base that nobody defends still appears among the bases, but has no fighter to
        // describe.
        if (base.defender == 0) continue;
        defenders.AddField(std::to_string(base.index), FighterBlock(exchange, base.defender))
            .AddField("guild_battle_party_ok", HasGuildDefence(exchange, base.defender) ? 1 : 0);
    }
    exchange.Answer("guild_battle_defence", ToJSON(map.bases))
        .Answer("guild_battle_defence_user_info", defenders)
        .Answer("guild_battle_defence_log_info", AttacksBlock(exchange, map.attacks, isOwn));
}

// --- The two guilds

const StandInReply tellOwnGuild("QFReqGuildBattleDefenceState", [](StandInExchange& exchange) {
    const KnownGuild& guild = RequireGuild(exchange);
    exchange.Answer("guild_battle_guild", OwnMatchBlock(exchange, guild));
    AnswerGuildBattleMember(exchange);
    AnswerMap(exchange, DefenceMap(exchange.player, guild.battles.days.front()), /*isOwn=*/true);
    // Says 1 when no season's reward is waiting, so also when there never was one.
    exchange.Answer("guild_battle_rank_rewarded", guild.battles.owed.empty() ? 1 : 0);
});

// Who attacks just now.
JSONObject NoticesBlock(const GuildMap& map) {
    // The time kept is that of the last round, not of the start, so the start is told as this much
    // earlier.
    constexpr int64_t kLasts = 600;
    auto notices = JSONObject::Array();
    for (const GuildAttack& attack : map.running) {
        const auto told =
            JSONObject::Object({{"user_id", attack.attacker}, {"date_start_time", DateText(attack.time - kLasts)}});
        notices.Add(JSONObject::Object(
            {{"battle_index", attack.base}, {"count", 1}, {"noti_list", JSONObject::Array({told})}}));
    }
    return notices;
}

const StandInReply tellOpponent("QFReqGuildBattleOffenceState", [](StandInExchange& exchange) {
    const GuildBattleDay& today = GuildDayOf(exchange);
    // Past this check there is a match today and the guild asked for is the opponent, on which all
    // that follows relies.
    Require(today.IsFought() && exchange.Id("defence_guild_id") == kGuildOpponent, Code::FAILURE_NOT_EXIST_GUILD_INFO);
    const KnownGuild& guild = GuildAt(exchange, kGuildOpponent);
    const GuildMap map = AttackMap(exchange.player, today);
    // The same match seen from the other side: the flags that count for the opponent are those of
    // the player's bases that have fallen, while the map shown is that of the opponent's own
    // bases. The rival named is accordingly the player's guild, on the player's server.
    const int32_t flags = DefenceMap(exchange.player, today).Flags();
    exchange.Answer("guild_battle_guild", MatchBlock(guild, exchange.player.Of<OwnGuild>().id, exchange.server, flags))
        .Answer("guild_guild_info", GuildBlock(guild))
        .Answer("guild_battle_noti_list", NoticesBlock(map));
    AnswerMap(exchange, map, /*isOwn=*/false);
});

// --- The parties

JSONObject DeckBlock(const Player& owner, std::initializer_list<int32_t> partyIds) {
    auto deck = JSONObject::Object();
    // Each party is keyed by its number written as text, as are the pets below, so the client can
    // join the two.
    for (const int32_t id : partyIds) deck.AddField(std::to_string(id), PartyLooksBlock(owner, id));
    return deck;
}

// Covers three parties in a row, so 14 gives 14, 15 and 16. Each gets an entry: a party without a
// pet holds false instead of being left out.
JSONObject DeckPetsBlock(const Player& owner, int32_t firstParty) {
    auto pets = JSONObject::Object();
    for (int32_t id = firstParty; id < firstParty + kGuildWaves; ++id) {
        const OwnedPet* pet = owner.pets.Find(SavedPartyOf(owner, id).pet);
        pets.AddField(std::to_string(id), pet ? Block(owner, *pet) : JSONObject(false));
    }
    return pets;
}

const StandInReply tellParties("QFReqOpenGuildBattleStateParty", [](StandInExchange& exchange) {
    // Only chooses the server that is named and is sent back; the defenders are found by their own
    // ids.
    const int64_t guild = exchange.Id("guild_id");
    auto decks = JSONObject::Object();
    for (const JSONRef asked : exchange.reqdata["defence_user_list"]) {
        const Player& defender = FighterOf(exchange, asked["user_id"].Int64());
        // The key is the base number that the client sent with the defender. The reference leads
        // into the answer being built, so the pets added below land beside the parties.
        JSONObject& deck = decks.AddField(std::to_string(asked["battle_index"].Int32()),
                                          DeckBlock(defender, {kGuildDefence, kGuildDefence + 1, kGuildDefence + 2}));
        deck.AddField("party_pet_info", DeckPetsBlock(defender, kGuildDefence));
    }
    exchange.Answer("party_server_id", guild == kGuildOpponent ? OpponentsServer(exchange) : exchange.server)
        .Answer("guild_id", guild)
        .Answer("guild_battle_party", decks);
});

// --- The next day

const StandInReply listDefenders("QFReqGuildBattleDefenceMemberTarget", [](StandInExchange& exchange) {
    const KnownGuild& guild = RequireGuild(exchange);
    auto list = JSONObject::Array();
    for (const int64_t id : MembersOf(exchange.player, guild)) {
        // Those who have not set all their heroes cannot be chosen, so they are not offered.
        if (!HasGuildDefence(exchange, id)) continue;
        const Player& member = FighterOf(exchange, id);
        JSONObject& entry = list.Add(FighterBlock(exchange, id));
        // Tomorrow's defence is shown, parties 17 to 19, with the lent party 22. The pets are told
        // for the first three only.
        entry.AddField("party", DeckBlock(member, {kGuildSet, kGuildSet + 1, kGuildSet + 2, kGuildLent}));
        entry.AddField("party_pet_info", DeckPetsBlock(member, kGuildSet));
    }
    exchange.Answer("guild_battle_guild", OwnMatchBlock(exchange, guild))
        .Answer("guild_battle_targets_user_info", list);
});

const StandInReply chooseDefenders("QFReqGuildBattleDefenceMemberSelect", [](StandInExchange& exchange) {
    KnownGuild& guild = RequireGuild(exchange);
    // Only the leader may choose; being a senior is not enough.
    Require(exchange.player.Of<OwnGuild>().rank == GuildRank::LEADER, Code::FAILURE_GUILD_NOT_GUILD_LEADER);
    const std::vector<int64_t> members = MembersOf(exchange.player, guild), chosen = exchange.Ids("user_id_list");
    // No more defenders than the guild has bases. Fewer are accepted, even none.
    Require(chosen.size() <= DefenceMap(exchange.player, guild.battles.days.front()).bases.size());
    for (const int64_t id : chosen) {
        // The list is compared with itself, so an id that stands in it twice is refused at its
        // first appearance.
        Require(std::ranges::count(chosen, id) == 1);
        Require(std::ranges::count(members, id) > 0, Code::FAILURE_GUILD_BATTLE_NOT_MY_GUILD_MEMBER);
        Require(HasGuildDefence(exchange, id), Code::FAILURE_GUILD_BATTLE_DEFENCE_PARTY_NOT_SET_MEMBER);
    }
    // Stored only after every id has passed, so a refused request leaves the former choice in
    // place. The answer below already shows the new one.
    guild.battles.next_defenders = chosen;
    exchange.Answer("guild_battle_guild", OwnMatchBlock(exchange, guild));
});

// --- The history

// Both sides of the days that are over.
JSONObject DaysBlock(StandInExchange& exchange, const KnownGuild& guild) {
    constexpr int32_t kAttack = 1, kDefence = 2, kWon = 1, kLost = 2;
    // Day 20,005 of the calendar is shown as 5.
    constexpr int64_t kFirstDay = 20'000;  // Players see the count.
    const KnownGuild& rival = GuildAt(exchange, kGuildOpponent);
    auto list = JSONObject::Array();
    // The first day is the present one, whose battle is not over yet.
    for (const GuildBattleDay& day : guild.battles.days | std::views::drop(1)) {
        for (const int32_t side : {kAttack, kDefence}) {
            if (!day.IsFought()) continue;
            // Both maps have the same signature, so the side merely picks which is called: the
            // flags the guild has taken, or those it has lost.
            const int32_t flags = (side == kAttack ? AttackMap : DefenceMap)(exchange.player, day).Flags();
            // The goal is that of the league in which the guild was on that day, not of its
            // present one. Reaching it means victory on the attacking side but defeat on the
            // defending one; a defence that stays below it gives kWon.
            const bool isReached = flags >= FlagsToWin(exchange.tables, day.league);
            list.Add(JSONObject::Object({{"guild_id", guild.id},
                                         {"daily_id", day.day - kFirstDay},
                                         {"log_type", side},
                                         {"flag_count", flags},
                                         {"battle_result", isReached == (side == kAttack) ? kWon : kLost},
                                         {"enemy_server_id", OpponentsServer(exchange)},
                                         {"enemy_guild_id", rival.id},
                                         {"enemy_guild_name", rival.name},
                                         {"enemy_guild_mark", rival.mark},
                                         {"league", day.league}}));
        }
    }
    return list;
}

// The map is passed as a function and drawn once for each day of the week. Only attacks that are
// over are gathered, so a running one brings no points to the weekly sum yet.
std::vector<GuildAttack> AttacksThisWeek(const Player& player, const KnownGuild& guild, MapOfDay map) {
    std::vector<GuildAttack> attacks;
    for (const GuildBattleDay& day : ThisWeek(guild.battles))
        std::ranges::copy(map(player, day).attacks, std::back_inserter(attacks));
    return attacks;
}

const StandInReply tellHistory("QFReqGuildBattleLogList", [](StandInExchange& exchange) {
    const KnownGuild& guild = RequireGuild(exchange);
    const Player& player = exchange.player;
    const GuildBattleDay& today = guild.battles.days.front();
    // Drawn once for the whole answer: the attacks serve both the sums of the members and the log.
    const auto attacks = AttacksThisWeek(player, guild, AttackMap), raids = AttacksThisWeek(player, guild, DefenceMap);
    auto members = JSONObject::Object();
    for (const int64_t id : MembersOf(player, guild)) {
        int32_t points = 0;
        // Adds up what this member took from bases in the week. Attacks of 3 and 5 points by him
        // and one of 4 by a mate make 8.
        for (const GuildAttack& attack : attacks) points += attack.attacker == id ? attack.points : 0;
        JSONObject& member = members.AddField(std::to_string(id), FighterBlock(exchange, id));
        member.AddField("offence_count", AttacksLeft(player, today, id));
        member.AddField("date_update_offence_count", DateText(player.now));
        member.AddField("battle_join_check", HasGuildDefence(exchange, id) ? 1 : 0);
        // A count serves as the flag: 0 for a member who does not defend today, 1 for one who
        // holds a base.
        member.AddField("battle_join_entry", std::ranges::count(today.defenders, id));
        member.AddField("contribution_week", points);
    }
    exchange.Answer("guild_battle_member_offence_count", members);
    // Without a match today the answer ends with the members, and the days already fought are left
    // out too.
    if (!today.IsFought()) return;
    JSONObject rival = GuildBlock(GuildAt(exchange, kGuildOpponent));
    rival.AddField("server_id", OpponentsServer(exchange));
    exchange.Answer("guild_battle_log_daily_list", DaysBlock(exchange, guild))
        .Answer("guild_battle_guild_defence", rival)
        .Answer("guild_battle_guild_offence", rival)
        .Answer("guild_battle_defence_log_info", AttacksBlock(exchange, raids, /*isRaid=*/true))
        .Answer("guild_battle_offence_log_info", AttacksBlock(exchange, attacks, /*isRaid=*/false));
});

}  // namespace

void AnswerGuildBattleMember(StandInExchange& exchange) {
    const Player& player = exchange.player;
    // GuildDayOf refuses without a guild, so this returns first and adds nothing. Callers need not
    // check for themselves.
    if (exchange.player.Of<OwnGuild>().id == 0) return;
    const GuildBattleDay& today = GuildDayOf(exchange);
    std::vector<int32_t> attacked;
    // Lists every base attacked today, in order of attack, whether won, lost or still being
    // fought.
    for (const GuildAttack& attack : today.attacks) attacked.push_back(attack.base);
    exchange.Answer("guild_battle_member",
                    JSONObject::Object({{"offence_count", AttacksLeft(player, today, player.user_id)},
                                        {"offence_index_list", ToJSON(attacked)},
                                        {"battle_join_check", HasGuildDefence(exchange, player.user_id) ? 1 : 0},
                                        {"battle_join_entry", std::ranges::count(today.defenders, player.user_id)}}));
}

}  // namespace gh::StandIn
