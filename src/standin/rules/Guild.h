#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "features/guild/GuildState.h"
#include "standin/StandInReply.h"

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

// A wish to join: a person's id where the player's guild is asked, a guild's where the player is invited.
template <int32_t missing>
struct GuildCall {
    static constexpr int32_t kMissing = missing;

    int64_t id = 0;
    int64_t sent = 0;

    void Fields(auto&& f) { f("id", id), f("sent", sent); }
};

// The player's place in the guilds. Nobody else notices what the player does there.
struct OwnGuild {
    static constexpr std::string_view kName = "guild";
    using Rank = GuildRank;

    int32_t id = 0;  // 0 for none.
    Rank rank = Rank::NONE;
    int64_t joined = 0;
    std::map<int32_t, int64_t> left;  // When the player has left a guild, by its id.
    Belongings<GuildCall<Code::FAILURE_NOT_EXIST_GUILD_REQUEST_USER_RECV>> invitations;
    Belongings<GuildCall<Code::FAILURE_NOT_EXIST_GUILD_REQUEST_USER_SEND>> asked;
    Belongings<GuildCall<Code::FAILURE_NOT_EXIST_GUILD_USER>> applicants;
    Belongings<GuildCall<Code::FAILURE_NOT_EXIST_GUILD_USER>> invited;  // Into the player's guild.
    int64_t expelled_on = 0;  // The day on which the player has last expelled members, and how many then.
    int32_t expelled = 0;
    std::map<int64_t, int64_t> put_out;  // Whom the player has expelled, and when.
    int64_t led = 0, sought = 0;         // When the player became its leader; when the last person has found it since.
    int32_t taken_by = 0, heard_of = 0;  // The guild that has granted the player's request; that of whom they know it.
    Belongings<KnownGuild> known;

    void Fields(auto&& f) {
        f("id", id), f("rank", rank), f("joined", joined), f("left", left), f("invitations", invitations);
        f("asked", asked), f("applicants", applicants), f("invited", invited), f("expelled_on", expelled_on);
        f("expelled", expelled), f("put_out", put_out), f("led", led), f("sought", sought), f("known", known);
        f("taken_by", taken_by), f("heard_of", heard_of);
    }
};

OwnGuild& RequireGuild(Player& player);                                          // Refuses without one.
KnownGuild& GuildAt(StandInExchange& exchange, int32_t id);                      // Refuses when there is none.
std::vector<const Person*> MatesIn(StandInExchange& exchange, int32_t guildId);  // Without the player.

// The guild on the player's server with the shortest name that has this text in it, in small letters or capitals. Null
// if there is none.
KnownGuild* FindGuild(StandInExchange& exchange, std::string_view name);

// Somebody's guild: that of the beginning, or the one in which the player meets them. Its id is 0 for none.
KnownGuild GuildOf(const Person& person);
KnownGuild GuildOf(Player& player, const Person& person);
void FollowGuildCalls(StandInExchange& exchange);  // Whoever was asked to join somebody has answered by now.
bool HearOfGuild(Player& player);  // A guild has granted the player's request, which they hear of only once.

int32_t LevelOf(const GhRSC& tables, const KnownGuild& guild);
int64_t LastSeen(Player& player, const Person& person);  // In the game, as far as this player can tell.
JSONObject GuildBlock(const KnownGuild& guild);
JSONObject PersonBlock(Player& player, const Person& person);  // With the guild and the grade that this player knows.
JSONObject MembersBlock(StandInExchange& exchange, int32_t guildId);
void AnswerOwnGuild(StandInExchange& exchange);  // All that a member, or somebody without a guild, is told.

}  // namespace gh::StandIn
