#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "standin/StandInReply.h"

namespace gh {
struct GuildBattleUniStageInfo;
}

namespace gh::StandIn {

// The parties of three, four and five heroes with which a player attacks, defends today, and is to defend, by the first
// of them; and that of those whom the player lends.
inline constexpr int32_t kGuildAttack = 11, kGuildDefence = 14, kGuildSet = 17, kGuildLent = 22;
inline constexpr int32_t kGuildWaves = 3;

// Also of those that are lent, today's and the next. While there is no guild, such a party binds nobody.
constexpr bool DefendsGuild(int32_t party) {
    return (party >= kGuildDefence && party < kGuildSet + kGuildWaves) || party == kGuildLent ||
           party == kGuildLent - 1;
}

// One attack on a base. Only the player's are kept, without what follows from the day.
struct GuildAttack {
    int32_t base = 0;
    int32_t won = 0, opened = 0;  // Of the defender's three parties.
    int64_t time = 0;             // Of the last round.
    int64_t guild_points = 0;     // That it has brought the player.
    JSONObject parties;           // The player's, as the client shows them.

    int64_t attacker = 0, defender = 0;
    int32_t points = 0;      // That it has taken from the base.
    bool took_base = false;  // By the last of its points.

    bool IsWon() const { return won == kGuildWaves || took_base; }
    void Fields(auto&& f) {
        f("base", base), f("won", won), f("opened", opened), f("time", time), f("guild_points", guild_points);
        f("parties", parties);
    }
};

// What the others do in a day follows from this.
struct GuildBattleDay {
    int64_t day = 0;   // Of the server's calendar.
    int64_t seen = 0;  // When the player came, or when it ended.
    int32_t league = 1;
    std::vector<int64_t> defenders, opponents;  // Of both guilds, by base. None if there is nobody to fight.
    std::vector<GuildAttack> attacks;           // The player's.

    bool IsFought() const { return !defenders.empty(); }
    void Fields(auto&& f) {
        f("day", day), f("seen", seen), f("league", league), f("defenders", defenders), f("opponents", opponents);
        f("attacks", attacks);
    }
};

// A league's season, which is a week: the best rise, and the last fall, into the next league.
struct GuildSeason {
    static constexpr int32_t kLastToRise = 3, kFirstToFall = 9;

    int32_t league = 0, rank = 0;

    void Fields(auto&& f) { f("league", league), f("rank", rank); }
};

// The battles of a guild.
struct GuildBattles {
    std::vector<GuildBattleDay> days;     // Of the last week. The present one comes first.
    std::vector<int64_t> next_defenders;  // Chosen for tomorrow; they may be few.
    std::vector<GuildSeason> owed;        // Their rewards wait.

    void Fields(auto&& f) { f("days", days), f("next_defenders", next_defenders), f("owed", owed); }
};

struct KnownGuild;

void FollowBattles(StandInExchange& exchange, KnownGuild& guild);                // Up to now.
void EndGuildSeason(StandInExchange& exchange, KnownGuild& guild, bool isPaid);  // It may rise.

GuildBattleDay& GuildDayOf(StandInExchange& exchange);  // The present one. Refuses without a guild.
std::span<const GuildBattleDay> ThisWeek(const GuildBattles& battles);
int32_t AttacksLeft(const Player& player, const GuildBattleDay& day, int64_t member);
int32_t FlagsToWin(const GhRSC& tables, int32_t league);

// Days and weeks of the server's calendar.
int64_t StartOfGuildDay(int64_t day);
int64_t GuildWeekOf(int64_t day);

inline constexpr int32_t kGuildOpponent = 502;  // It attacks and is attacked.
bool IsRival(const Guild& guild);               // In the league of the player's guild.

// --- The two maps of a day, as its attacks have left them

struct GuildBase {
    const GuildBattleUniStageInfo& row;
    int32_t index = 0;     // From 1.
    int64_t defender = 0;  // 0 for none.
    int32_t taken = 0;     // Points.
    int32_t opened = 0;    // How many of the defender's parties have been seen.

    bool IsTaken() const;
    void Fields(auto&& f) {  // As the client is told.
        f("battle_index", index), f("defence_user_id", defender), f("occupy_state", opened), f("occupy_count", taken);
    }
};

struct GuildMap {
    std::vector<GuildBase> bases;
    std::vector<GuildAttack> attacks, running;  // Those that are over, and those that go on.

    const GuildBase& At(int64_t index) const;  // Refuses when there is none.
    int32_t Flags() const;                     // Of the bases that are taken.
};

using MapOfDay = GuildMap(const Player& player, const GuildBattleDay& day);
MapOfDay AttackMap, DefenceMap;  // The opponent's bases; the guild's own.

// --- The fighters

const Player& FighterOf(StandInExchange& exchange, int64_t id);   // The player, or somebody else.
bool HasGuildDefence(StandInExchange& exchange, int64_t id);      // All heroes are set.
const SavedParty& SavedPartyOf(const Player& owner, int32_t id);  // An empty one for one that was never set.
JSONObject AttackPartiesBlock(const Player& attacker, int32_t firstParty);

void AnswerGuildBattleMember(StandInExchange& exchange);  // "guild_battle_member", for a member of a guild.

}  // namespace gh::StandIn
