#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "features/guild/GuildState.h"
#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/GuildBattle.h"

namespace gh::StandIn {

using GuildRank = GuildState::GUILD_JOIN_STATE;
using GuildDates = std::map<int64_t, int64_t>;  // Of something, by the id of the person or the guild that it is about.

// A member of a guild, besides the player.
struct GuildMate {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_GUILD_USER;

    int64_t id = 0;  // The person's.
    GuildRank rank = GuildRank::JUNIOR;
    int64_t joined = 0;

    void Fields(auto&& f) { f("id", id), f("rank", rank), f("joined", joined); }
};

struct GuildPost {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_BOARD_GUILD_ITEM;

    int64_t id = 0;
    int64_t writer = 0;   // A mate's user id, or 0 for the player.
    int64_t written = 0;  // Or last changed.
    std::string text;

    void Fields(auto&& f) { f("id", id), f("writer", writer), f("written", written), f("text", text); }
};

struct GuildMission {
    int32_t id = 0;    // Its row.
    int32_t done = 0;  // By so many mates on the first day. The others follow through the week.
    bool hidden = false;
    int64_t completed = 0;  // When the player has; 0 for not yet.
    bool rewarded = false;

    // --- What follows from that by now, and is not kept

    int32_t goal = 0;
    GuildDates members;  // When each has completed it.

    void Fields(auto&& f) {
        f("id", id), f("done", done), f("hidden", hidden), f("completed", completed), f("rewarded", rewarded);
    }
};

// The missions of a guild, which change every week.
struct GuildMissions {
    static constexpr int64_t kWeek = 7 * kDay;

    int64_t begun = 0;
    std::vector<GuildMission> board;      // Of five by five.
    std::vector<int32_t> rewarded_lines;  // From 0.
    bool took_part = false;               // The player has taken the reward for that,
    bool finished = false;                // and the one for the bingo.
    int64_t last_finished = 0;            // When there was one in the week before; 0 for never.

    int64_t Ends() const { return begun + kWeek; }

    void Fields(auto&& f) {
        f("begun", begun), f("board", board), f("rewarded_lines", rewarded_lines), f("took_part", took_part);
        f("finished", finished), f("last_finished", last_finished);
    }
};

// What everybody is told of a guild.
struct GuildProfile {
    int32_t id = 0;
    std::string name, introduction, notice;
    int32_t experience = 0, mark = 0, league = 0;
    GuildState::GUILD_JOIN_TYPE join_type{};

    void Fields(auto&& f) {
        f("guild_id", id), f("guild_name", name), f("guild_introduce", introduction), f("guild_notice", notice);
        f("guild_experience", experience), f("guild_mark", mark), f("user_join_type", join_type), f("league", league);
    }
};

// A guild as this player knows it: that of the other players (people/People.cpp) with what has changed since the player
// first heard of it, or one that the player has founded.
struct KnownGuild : GuildProfile {
    Belongings<GuildMate> mates;

    // --- What only members see. It goes on while the player is elsewhere.

    int64_t seen = 0;  // The hour up to which it is told; 0 before the player's first look.
    GuildDates applicants;
    GuildDates invited, expelled;  // By the player: when they come, and when they were.
    Belongings<GuildPost> posts;
    GuildMissions missions;
    GuildBattles battles;

    void Fields(auto&& f) {
        GuildProfile::Fields(f), f("mates", mates), f("seen", seen), f("applicants", applicants), f("invited", invited);
        f("expelled", expelled), f("posts", posts), f("missions", missions), f("battles", battles);
    }
};

// The player's place in the guilds. Nobody else notices what the player does there.
struct OwnGuild {
    static constexpr std::string_view kName = "guild";

    int32_t id = 0;  // 0 for none.
    GuildRank rank = GuildRank::NONE;
    int64_t joined = 0;
    bool is_news = false;  // It has granted the player's request, and the chat will tell.
    GuildDates left;       // When the player has left a guild,
    GuildDates asked;      // when one that the player has asked will answer,
    GuildDates invitations;
    std::map<int32_t, KnownGuild> known;

    void Fields(auto&& f) {
        f("id", id), f("rank", rank), f("joined", joined), f("is_news", is_news), f("left", left), f("asked", asked);
        f("invitations", invitations), f("known", known);
    }
};

// Time passes in the player's guild by this alone, and all rules that tell of it begin so: whoever was asked to join
// somebody has answered, missions end, and battles are fought.
void FollowGuild(StandInExchange& exchange);
KnownGuild& RequireGuild(StandInExchange& exchange);  // The player's, as it is now. Refuses without one.

KnownGuild& GuildAt(StandInExchange& exchange, int32_t id);  // Refuses when there is none.
// The guild on the player's server with the shortest name that has this text in it, in small letters or capitals. Null
// if there is none.
const KnownGuild* FindGuild(StandInExchange& exchange, std::string_view name);
// Somebody's guild: that of the beginning, or the one in which the player meets them. Its id is 0 for none.
KnownGuild GuildOf(const Person& person);
KnownGuild GuildOf(Player& player, const Person& person);

int32_t LevelOf(const GhRSC& tables, const KnownGuild& guild);
JSONObject GuildBlock(const GuildProfile& guild);
JSONObject PersonBlock(Player& player, const Person& person);  // With the guild and the grade that this player knows.
int64_t LastSeen(Player& player, const Person& person);        // In the game, as far as this player can tell.
JSONObject MembersBlock(StandInExchange& exchange, const KnownGuild& guild);
void AnswerOwnGuild(StandInExchange& exchange);  // All that a member, or somebody without a guild, is told.

// --- Who joins (GuildMembership.cpp)

void AwaitAnswers(Player& player);  // Of the guilds that the player has asked. The first to agree takes them in.
bool HearOfGuild(Player& player);   // One has taken the player in, which they hear of only once.
void AdmitMates(StandInExchange& exchange, KnownGuild& guild);  // Those who have decided to come.

// --- Missions (GuildMissions.cpp)

void FollowMissions(StandInExchange& exchange, KnownGuild& guild);
// The blocks that tell a member of the missions and of the player's own part in them.
void AnswerGuildMissions(StandInExchange& exchange);
JSONObject MissionsDoneBy(const KnownGuild& guild, int64_t userId);  // {"3": {...}}, by their places on the board.

}  // namespace gh::StandIn
