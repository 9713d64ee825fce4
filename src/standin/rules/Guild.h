#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "features/guild/GuildState.h"
#include "standin/StandInReply.h"
#include "standin/rules/GuildBattle.h"
#include "standin/rules/GuildMissions.h"

namespace gh::StandIn {

using GuildRank = GuildState::GUILD_JOIN_STATE;

// A member of a guild, besides the player.
struct GuildMate {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_GUILD_USER;

    int64_t id = 0;  // The person's.
    GuildRank rank = GuildRank::JUNIOR;
    int64_t joined = 0;

    void Fields(auto&& f) { f("id", id), f("rank", rank), f("joined", joined); }
};

// A guild as this player knows it: that of the other players (people/People.cpp) with what has changed since the player
// first heard of it, or one that the player has founded.
struct KnownGuild {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_GUILD_INFO;

    int32_t id = 0;
    std::string name, introduction, notice;
    int32_t experience = 0, mark = 0, league = 0;
    GuildState::GUILD_JOIN_TYPE join_type{};
    Belongings<GuildMate> mates;

    void Fields(auto&& f) {
        f("id", id), f("name", name), f("introduction", introduction), f("notice", notice);
        f("experience", experience), f("mark", mark), f("league", league), f("join_type", join_type);
        f("mates", mates);
    }
};

struct GuildPost {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_BOARD_GUILD_ITEM;

    int64_t id = 0;
    int64_t writer = 0;   // A mate's user id, or 0 for the player.
    int64_t written = 0;  // Or last changed.
    std::string text;

    void Fields(auto&& f) { f("id", id), f("writer", writer), f("written", written), f("text", text); }
};

// When something was done, by the id of the person or the guild that it is about.
using GuildDates = std::map<int64_t, int64_t>;

// What only the members of a guild see. It goes on while the player is elsewhere.
struct GuildLife {
    int64_t seen =
        0;  // The hour up to which it is told; 0 before the player's first look. Others act on the full hour.
    GuildDates applicants;
    GuildDates invited, expelled;  // By the player.
    Belongings<GuildPost> posts;
    GuildMissions missions;
    GuildBattles battles;

    void Fields(auto&& f) {
        f("seen", seen), f("applicants", applicants), f("invited", invited), f("expelled", expelled);
        f("posts", posts), f("missions", missions), f("battles", battles);
    }
};

// The player's place in the guilds. Nobody else notices what the player does there.
struct OwnGuild {
    static constexpr std::string_view kName = "guild";
    using Rank = GuildRank;

    int32_t id = 0;  // 0 for none.
    Rank rank = Rank::NONE;
    int64_t joined = 0;
    bool is_news = false;    // It has granted the player's request, and the chat will tell.
    GuildDates left, asked;  // By the player.
    GuildDates invitations;
    Belongings<KnownGuild> known;
    std::map<int32_t, GuildLife> lives;  // Of the guilds to which the player has belonged.

    GuildLife& Life() { return lives[id]; }

    void Fields(auto&& f) {
        f("id", id), f("rank", rank), f("joined", joined), f("is_news", is_news), f("left", left), f("asked", asked);
        f("invitations", invitations), f("known", known), f("lives", lives);
    }
};

// Time passes in guilds by this alone, and all rules that tell of them begin with it: whoever was asked to join
// somebody has answered, missions end, and battles are fought.
void FollowGuild(StandInExchange& exchange);
GuildLife& RequireGuild(StandInExchange& exchange);  // The player's, as it is now. Refuses without one.

KnownGuild& GuildAt(StandInExchange& exchange, int32_t id);  // Refuses when there is none.

// The guild on the player's server with the shortest name that has this text in it, in small letters or capitals. Null
// if there is none.
KnownGuild* FindGuild(StandInExchange& exchange, std::string_view name);

// Somebody's guild: that of the beginning, or the one in which the player meets them. Its id is 0 for none.
KnownGuild GuildOf(const Person& person);
KnownGuild GuildOf(Player& player, const Person& person);

void AwaitAnswers(Player& player);  // Of the guilds that the player has asked. The first to agree takes them in.
void AdmitMates(StandInExchange& exchange);  // Others whom the player has invited, and whoever finds the guild.
bool HearOfGuild(Player& player);            // One has taken the player in, which they hear of only once.

int32_t LevelOf(const GhRSC& tables, const KnownGuild& guild);
JSONObject GuildBlock(const KnownGuild& guild);
JSONObject PersonBlock(Player& player, const Person& person);  // With the guild and the grade that this player knows.
int64_t LastSeen(Player& player, const Person& person);        // In the game, as far as this player can tell.
JSONObject MembersBlock(StandInExchange& exchange, int32_t guildId);
void AnswerOwnGuild(StandInExchange& exchange);  // All that a member, or somebody without a guild, is told.

}  // namespace gh::StandIn
