// The guild battle: its days, and the people who play besides. GuildBattleStates.cpp tells the client of it,
// GuildBattleFights.cpp has the player's attacks, and GuildSeasons.cpp ranks the guilds.

#include "standin/rules/GuildBattle.h"

#include <algorithm>
#include <numeric>
#include <span>

#include "data/schema/DungeonRows.h"
#include "data/schema/GuildBattleRows.h"
#include "features/guildbattle/GuildUtil.h"
#include "standin/rules/Battles.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

constexpr std::string_view kNeverDefends = "Linnet";
constexpr int32_t kFirstGate = 4;

int64_t ServerDayOf(int64_t utc) {
    return TimeIn(kServerZone, utc).Stamp() / kDay;
}

// --- What the others do in a day

// They take two bases, and the first gate almost; the last attack goes on when the player comes. The guild's own bases
// fare a little better.
struct Deed {
    int32_t base, won;
};
constexpr Deed kAttacks[] = {{2, 3}, {3, 3}, {4, 1}, {4, 1}, {4, 1}, {4, 1}, {1, 2}};
constexpr Deed kRaids[] = {{2, 3}, {3, 2}, {3, 0}, {4, 1}, {1, 3}};

// From the beginning of the day until the player comes.
std::vector<GuildAttack> AttacksOf(const GuildBattleDay& day, const std::vector<int64_t>& attackers,
                                   std::span<const Deed> deeds) {
    std::vector<GuildAttack> attacks;
    if (attackers.empty()) return attacks;
    const int64_t start = StartOfGuildDay(day.day);
    for (int64_t number = 0; const Deed& deed : deeds) {
        // Each day it is another's turn among the bases before the gate. A clock may stand before day 0.
        const int64_t base = deed.base < kFirstGate ? std::abs(deed.base + day.day) % (kFirstGate - 1) + 1 : deed.base;
        const int64_t attacker = attackers[(number++ + day.day) % attackers.size()];
        attacks.push_back({.base = static_cast<int32_t>(base),
                           .won = deed.won,
                           .opened = std::min(deed.won + 1, kGuildWaves),
                           .time = start + (day.seen - start) * number / (std::ssize(deeds) + 1),
                           .attacker = attacker});
    }
    return attacks;
}

void Strike(GuildMap& map, GuildAttack attack) {
    GuildBase& base = map.bases.at(attack.base - 1);
    if (base.defender == 0) return;
    const int32_t scores[] = {base.row.wave1_score, base.row.wave2_score, base.row.wave3_score};
    const int32_t left = std::max(base.row.defence_count - base.taken, 0);
    attack.defender = base.defender;
    attack.points = std::min(std::accumulate(scores, scores + attack.won, 0), left);
    attack.took_base = attack.points > 0 && attack.points == left;
    base.taken += attack.points;
    base.opened = std::max(base.opened, attack.opened);
    map.attacks.push_back(attack);
}

// Whoever was first that day falls upon the base behind a gate as soon as it is open.
void FollowThroughGate(GuildMap& map, const GuildAttack& opening) {
    constexpr size_t kFollowers = 3;
    for (size_t i = 0; i < kFollowers; ++i) {
        const int64_t follower = map.attacks[i % map.attacks.size()].attacker;
        Strike(map, {.base = opening.base + 1, .won = 1, .opened = 2, .time = opening.time, .attacker = follower});
    }
}

GuildMap MapAfter(const Player& player, const GuildBattleDay& day, const std::vector<int64_t>& defenders,
                  std::vector<GuildAttack> attacks) {
    GuildMap map;
    for (const GuildBattleUniStageInfo& row : player.tables.guild_battle_uni_stage_info->dic.At(day.league)) {
        const size_t place = map.bases.size();
        map.bases.push_back({row, row.position_index, place < defenders.size() ? defenders[place] : 0});
    }
    const auto isGate = [&](int32_t index) {
        return std::ranges::any_of(map.bases, [=](const GuildBase& base) { return base.row.open_condition == index; });
    };
    std::ranges::stable_sort(attacks, {}, &GuildAttack::time);
    const int64_t now = std::min(player.now, StartOfGuildDay(day.day + 1));
    for (const GuildAttack& attack : attacks) {
        if (attack.time > now && attack.attacker != player.user_id) {
            map.running.push_back(attack);
            continue;
        }
        Strike(map, attack);
        if (isGate(attack.base) && map.attacks.back().took_base) FollowThroughGate(map, attack);
    }
    return map;
}

// --- A new day

// The weakest stand in front.
std::vector<int64_t> InOrder(StandInExchange& exchange, std::vector<int64_t> defenders) {
    std::ranges::stable_sort(defenders, {}, [&](int64_t id) {
        return StrengthOf(FighterOf(exchange, id), {kGuildSet, kGuildSet + 1, kGuildSet + 2});
    });
    return defenders;
}

// A day may have passed in the guild while the player had left it.
bool IsPlayerThere(Player& player, int64_t day) {
    return player.Of<OwnGuild>().joined < StartOfGuildDay(day + 1);
}

// A guild that is too small when the day begins has nobody to fight. The leader's choice defends it, and if those are
// too few, the player and whoever else may.
GuildBattleDay NewDay(StandInExchange& exchange, const KnownGuild& guild, int64_t day) {
    Player& player = exchange.player;
    GuildBattleDay begun{
        .day = day, .seen = std::min(player.now, StartOfGuildDay(day + 1)), .league = std::max(guild.league, 1)};
    const size_t bases = exchange.tables.guild_battle_uni_stage_info->dic.At(begun.league).size();
    const auto mates = std::ranges::count_if(
        guild.mates, [start = StartOfGuildDay(day)](const GuildMate& mate) { return mate.joined <= start; });
    if (static_cast<size_t>(mates) + 1 < bases) return begun;

    std::vector<int64_t> able;
    if (IsPlayerThere(player, day)) able.push_back(player.user_id);
    for (const GuildMate& mate : guild.mates) able.push_back(mate.id);
    std::erase_if(able, [&](int64_t id) { return !HasGuildDefence(exchange, id); });
    std::ranges::stable_partition(able,
                                  [&](int64_t id) { return std::ranges::count(guild.battles.next_defenders, id) > 0; });
    able.resize(std::min(able.size(), bases));
    begun.defenders = InOrder(exchange, able);

    for (const GuildMate& mate : GuildAt(exchange, kGuildOpponent).mates) begun.opponents.push_back(mate.id);
    begun.opponents = InOrder(exchange, begun.opponents);
    begun.opponents.resize(std::min(begun.opponents.size(), bases));
    return begun;
}

// A defender fights with the parties that were set when the day began.
void PostPlayer(Player& player, const GuildBattleDay& day) {
    const bool defends = std::ranges::count(day.defenders, player.user_id) > 0;
    for (int32_t wave = 0; wave < kGuildWaves; ++wave)
        player.parties[kGuildDefence + wave] = defends ? player.parties[kGuildSet + wave] : SavedParty();
}

// --- The end of a day

// The mate who attacks first borrows the heroes that the player lends.
void PayForLentHeroes(StandInExchange& exchange, const GuildMap& map) {
    Player& player = exchange.player;
    const auto& lent = SavedPartyOf(player, kGuildLent).members;
    const auto attack =
        std::ranges::find_if(map.attacks, [&](const GuildAttack& one) { return one.attacker != player.user_id; });
    if (std::ranges::count(lent, 0) == std::ssize(lent) || attack == map.attacks.end()) return;
    player.Mail({.goods = {GUILD_POINT, exchange.tables.guild_battle_info->guild_battle_dispatch_reward},
                 .kind = PostMessage::GuildBattleWithGuildMember,
                 .sender_name = exchange.people.At(attack->attacker).player.nickname,
                 .sender_userid = attack->attacker});
}

// Both sides of the day pay every member, the less if they were lost. Who has held a base or attacked gets more.
void PayForDay(StandInExchange& exchange, const GuildBattleDay& day) {
    if (!day.IsFought()) return;
    Player& player = exchange.player;
    const GuildMap attack = AttackMap(player, day), defence = DefenceMap(player, day);
    const int32_t goal = FlagsToWin(exchange.tables, day.league);
    const auto pay = [&](PostMessage::MessageType kind, Goods goods) { player.Mail({.goods = goods, .kind = kind}); };
    PayForLentHeroes(exchange, attack);
    attack.Flags() >= goal ? pay(PostMessage::GuildBattleDailyOffenceWin, {CORE_QUAD, 20})
                           : pay(PostMessage::GuildBattleDailyOffenceLose, {POWERUP_STONE, 10});
    defence.Flags() < goal ? pay(PostMessage::GuildBattleDailyDefenceWin, {CORE_HEXA, 5})
                           : pay(PostMessage::GuildBattleDailyDefenceLose, {BLESSED_POWERUP_STONE, 2});
    const bool holds = std::ranges::any_of(
        defence.bases, [&](const GuildBase& base) { return base.defender == player.user_id && !base.IsTaken(); });
    if (holds) pay(PostMessage::GuildBattleDefenceWin, {HONORS_POINT, 50});
    if (!day.attacks.empty()) pay(PostMessage::GuildBattleOffence, {CORE_QUAD, 10});
}

}  // namespace

// The others also fight while the player is away, of which the last days are remembered. A guild has a past already
// when the player first hears of its battles.
void FollowBattles(StandInExchange& exchange, KnownGuild& guild) {
    constexpr int64_t kRemembered = 8, kPast = 4;
    Player& player = exchange.player;
    auto& days = guild.battles.days;
    const int64_t today = ServerDayOf(player.now);
    std::erase_if(days, [today](const GuildBattleDay& day) { return day.day > today; });  // The clock was set back.
    const bool isFirst = days.empty();
    if (!isFirst && IsFoughtOver(player, StartOfGuildDay(days.front().day + 1), DUNGEON_CATEGORY::GUILD)) return;
    const int64_t next = isFirst ? today - kPast : std::max(days.front().day + 1, today - kRemembered + 1);
    for (int64_t day = next; day <= today; ++day) {
        if (!isFirst) {
            const bool isPaid = IsPlayerThere(player, days.front().day);
            if (isPaid) PayForDay(exchange, days.front());
            if (GuildWeekOf(days.front().day) != GuildWeekOf(day)) EndGuildSeason(exchange, guild, isPaid);
        }
        days.insert(days.begin(), NewDay(exchange, guild, day));
        if (std::ssize(days) > kRemembered) days.pop_back();
        PostPlayer(player, days.front());
    }
}

GuildBattleDay& GuildDayOf(StandInExchange& exchange) {
    return RequireGuild(exchange).battles.days.front();
}

std::span<const GuildBattleDay> ThisWeek(const GuildBattles& battles) {
    const auto& days = battles.days;
    const auto isOver = [&](const GuildBattleDay& day) {
        return GuildWeekOf(day.day) != GuildWeekOf(days.front().day);
    };
    return {days.begin(), std::ranges::find_if(days, isOver)};
}

// --- The calendar

int64_t StartOfGuildDay(int64_t day) {
    return UtcOf(kServerZone, DateTime::FromStamp(day * kDay));
}

// It begins on a Monday, and 1970 began on a Thursday.
int64_t GuildWeekOf(int64_t day) {
    return (day + 3) / 7;
}

// --- The maps

GuildMap AttackMap(const Player& player, const GuildBattleDay& day) {
    constexpr int64_t kLasts = 500;
    std::vector<int64_t> mates = day.defenders;  // Only who defends may attack.
    std::erase(mates, player.user_id);
    std::vector<GuildAttack> attacks = AttacksOf(day, mates, kAttacks);
    if (!attacks.empty()) attacks.back().time = day.seen + kLasts;
    for (const GuildAttack& attack : day.attacks) attacks.emplace_back(attack).attacker = player.user_id;
    return MapAfter(player, day, day.opponents, std::move(attacks));
}

GuildMap DefenceMap(const Player& player, const GuildBattleDay& day) {
    return MapAfter(player, day, day.defenders, AttacksOf(day, day.opponents, kRaids));
}

bool GuildBase::IsTaken() const {
    return defender == 0 || taken >= row.defence_count;
}

const GuildBase& GuildMap::At(int64_t index) const {
    const auto base = std::ranges::find(bases, index, &GuildBase::index);
    Require(base != bases.end());
    return *base;
}

int32_t GuildMap::Flags() const {
    int32_t flags = 0;
    for (const GuildBase& base : bases) flags += base.IsTaken() ? base.row.flag_count : 0;
    return flags;
}

int32_t AttacksLeft(const Player& player, const GuildBattleDay& day, int64_t member) {
    const auto fought = std::ranges::count(AttackMap(player, day).attacks, member, &GuildAttack::attacker);
    const int32_t allowed = player.tables.guild_battle_info->guild_battle_initial_attack_point;
    return day.IsFought() ? allowed - static_cast<int32_t>(fought) : 0;
}

int32_t FlagsToWin(const GhRSC& tables, int32_t league) {
    const GuildBattleInfoProtocol& info = *tables.guild_battle_info;
    switch (GuildUtil::GetGuildBattleLeagueGrade(league)) {
        case QFGuild::LEGUE_GRADE::PLATINUM: return info.guild_battle_platium_league_winning_flag;
        case QFGuild::LEGUE_GRADE::GOLD: return info.guild_battle_gold_league_winning_flag;
        case QFGuild::LEGUE_GRADE::SILVER: return info.guild_battle_silver_league_winning_flag;
        default: return info.guild_battle_bronze_league_winning_flag;
    }
}

// --- The fighters

const Player& FighterOf(StandInExchange& exchange, int64_t id) {
    return id == exchange.player.user_id ? exchange.player : exchange.people.At(id).player;
}

bool HasGuildDefence(StandInExchange& exchange, int64_t id) {
    constexpr int32_t kFewest = 3;  // Each wave has one hero more.
    const Player& defender = FighterOf(exchange, id);
    if (defender.nickname == kNeverDefends) return false;
    for (int32_t wave = 0; wave < kGuildWaves; ++wave) {
        const auto& members = SavedPartyOf(defender, kGuildSet + wave).members;
        if (std::ssize(members) - std::ranges::count(members, 0) < kFewest + wave) return false;
    }
    return true;
}

const SavedParty& SavedPartyOf(const Player& owner, int32_t id) {
    static const SavedParty kNobody;
    const auto party = owner.parties.find(id);
    return party == owner.parties.end() ? kNobody : party->second;
}

JSONObject AttackPartiesBlock(const Player& attacker, int32_t firstParty) {
    auto block = JSONObject::Object();
    for (int32_t wave = 0; wave < kGuildWaves; ++wave) {
        const SavedParty& party = SavedPartyOf(attacker, firstParty + wave);
        auto kinds = JSONObject::Array();
        for (const int64_t id : party.members) {
            if (const OwnedHero* hero = attacker.heroes.Find(id)) kinds.Add(hero->rsc_id);
        }
        const OwnedPet* pet = attacker.pets.Find(party.pet);
        block.AddField(std::to_string(kGuildAttack + wave),
                       JSONObject::Object({{"unit_rsc_id", kinds}, {"pet_rsc_id", pet ? pet->rsc_id : 0}}));
    }
    return block;
}

}  // namespace gh::StandIn
