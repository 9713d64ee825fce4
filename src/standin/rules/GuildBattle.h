#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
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

struct GuildBase;

// One attack on a base. The fighters are the player or other people.
struct GuildAttack {
    int64_t day = 0;  // Of the server's calendar.
    int32_t base = 0;
    int64_t attacker = 0, defender = 0;
    int32_t won = 0, opened = 1;  // Of the defender's three parties.
    int32_t points = 0;           // That it has taken from the base.
    bool tookBase = false;        // By the last of its points.
    int64_t time = 0;
    int64_t guild_points = 0;  // That it has brought the player.
    JSONObject parties;        // The attacker's, as the client shows them; none in some old records.

    void Strike(const GuildBase& target, int32_t waves);  // By so many won waves.
    bool IsWon() const { return won == kGuildWaves || tookBase; }
    void Fields(auto&& f) {
        f("day", day), f("base", base), f("attacker", attacker), f("defender", defender), f("won", won);
        f("opened", opened), f("points", points), f("tookBase", tookBase), f("time", time), f("parties", parties);
        f("guild_points", guild_points);
    }
};

// The flags of a day that is over.
struct GuildBattleDay {
    static constexpr size_t kRemembered = 7;

    int64_t day = 0;
    int32_t league = 1, won = 0, lost = 0;

    void Fields(auto&& f) { f("day", day), f("league", league), f("won", won), f("lost", lost); }
};

// A league's season, which is a week: the best rise, and the last fall, into the next league.
struct GuildSeason {
    static constexpr int32_t kLastToRise = 3, kFirstToFall = 9;

    int32_t league = 0, rank = 0;

    void Fields(auto&& f) { f("league", league), f("rank", rank); }
};

// The battles of the player's guild. Every day begins with what the others have done by then.
struct GuildBattles {
    static constexpr std::string_view kName = "guild battle";

    int32_t guild = 0;
    int64_t day = 0;
    int32_t attacks_left = 0;
    std::vector<int32_t> attacked;                   // The bases that the player has attacked today.
    std::vector<int64_t> defenders, next_defenders;  // Of the guild's own bases, in their order; tomorrow's may be few.
    std::vector<GuildAttack> attacks, raids;         // Of this week: by the guild, and on it.
    std::vector<GuildBattleDay> days;                // The last comes first.
    std::vector<GuildSeason> owed;                   // Their rewards wait.
    std::optional<GuildAttack> running;
    std::optional<GuildAttack> mates_attack;  // That goes on now.

    void Fields(auto&& f) {
        f("guild", guild), f("day", day), f("attacks_left", attacks_left), f("attacked", attacked);
        f("defenders", defenders), f("next_defenders", next_defenders), f("attacks", attacks), f("raids", raids);
        f("days", days), f("owed", owed), f("running", running), f("mates_attack", mates_attack);
    }
};

// A base as today's attacks have left it.
struct GuildBase {
    const GuildBattleUniStageInfo& row;
    int64_t defender = 0;  // 0 for none.
    int32_t taken = 0;     // Points.
    int32_t opened = 0;    // How many of the defender's parties have been seen.

    bool IsTaken() const;
};

GuildBattles& GuildBattlesOf(StandInExchange& exchange);
void FollowBattles(StandInExchange& exchange);
bool IsRival(const Guild& guild);  // Such are in the same league as the player's guild.

// Days and weeks of the server's calendar.
int64_t StartOfGuildDay(int64_t day);
int64_t GuildWeekOf(int64_t day);

void EndGuildSeason(StandInExchange& exchange, GuildBattles& battles);  // Its reward waits, and the guild may rise.

struct Opponent {
    int32_t guild = 0;
    GS_SEVER_TYPE server{};
    std::vector<int64_t> defenders;
};
Opponent OpponentOf(StandInExchange& exchange);  // The same guild attacks and is attacked. Without one, the id is 0.

std::vector<GuildBase> OwnBases(StandInExchange& exchange);
std::vector<GuildBase> OpponentsBases(StandInExchange& exchange);
int32_t FlagsOf(std::span<const GuildBase> bases);  // Of those that are taken.
int32_t FlagsToWin(StandInExchange& exchange);

const Player& FighterOf(StandInExchange& exchange, int64_t id);   // The player, or somebody else.
bool HasGuildDefence(StandInExchange& exchange, int64_t id);      // All heroes are set.
const SavedParty& SavedPartyOf(const Player& owner, int32_t id);  // An empty one for one that was never set.
JSONObject AttackPartiesBlock(const Player& attacker, int32_t firstParty);

void FollowThroughGate(StandInExchange& exchange, int32_t gate);  // The mates fall upon the first base behind it.

// --- What replies tell

void AnswerGuildBattleMember(StandInExchange& exchange);  // "guild_battle_member", for a member of a guild.
JSONObject BasesBlock(std::span<const GuildBase> bases);  // "guild_battle_defence"

}  // namespace gh::StandIn
