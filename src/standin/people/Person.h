#pragma once

#include <algorithm>
#include <cstdint>
#include <string_view>

#include "features/guild/GuildState.h"
#include "net/ServerType.h"
#include "standin/player/Player.h"

namespace gh::StandIn {

struct Guild {
    int32_t id = 0;
    std::string_view name, introduction;
    std::string_view leader;
    int32_t experience = 0, mark = 0;
    int32_t league = 0;  // 0 for that of the player's guild.
    GuildState::GUILD_JOIN_TYPE join_type{};
    GS_SEVER_TYPE server = GS_SEVER_TYPE::_NONE;  // None for the player's own.
    std::string_view notice = {};                 // For its members.

    bool IsAbroad() const { return server != GS_SEVER_TYPE::_NONE; }
};

// Somebody else who plays the game: a friend, a guild mate, an opponent or a stranger. Nobody steers these players.
// What they are and own follows from their name and the static data alone, so every client meets the same ones; what
// happens between them and the player is kept in the player's own record.
struct Person {
    // Has a name, a level, heroes with all that they wear, pets, and the parties 8, 14 to 19 and 22.
    Player player;
    const Guild* guild = nullptr;
    bool isAway = false;  // Has not played for more than a week.

    bool IsAbroad() const { return guild && guild->IsAbroad(); }
    int64_t PlatformId() const { return kFirstPlatformId + player.user_id; }
    int32_t ChatChannel() const { return isAway ? 0 : std::max(Figure("chat channel", -2, 3), 0); }  // 0 for none.
    int64_t LastLogin(int64_t now, bool isInGuild) const;  // Whoever is in the chat is in the game.
    int32_t RaidsWon() const { return std::max(Figure("won raids", -8, 1), 0); }  // Few have won one.
    int32_t arena_place = 0;  // Among the others, in every league (Ladder.h).

    // Anything else that a feature wants to know of this person, such as a score or a rank: always the same number for
    // the same question.
    int32_t Figure(std::string_view question, int32_t least, int32_t most) const {
        return FigureOf(player.nickname, question, least, most);
    }
    static int32_t FigureOf(std::string_view name, std::string_view question, int32_t least, int32_t most);

private:
    static constexpr int64_t kFirstPlatformId = 8'000'000;
};

// "user_id", "nickname" and what else the client's User reads of another player.
JSONObject PersonBlock(const Person& person, int64_t now);
JSONObject PlayerBlock(const Player& player, int64_t platformId, int64_t lastLogin);  // Also of the player.
JSONObject GuildBlock(const Guild& guild);

}  // namespace gh::StandIn
