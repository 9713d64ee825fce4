#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "standin/player/Player.h"

namespace gh::StandIn {

// A made-up player who lends a hero.
struct Friend {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_FRIEND;

    int64_t id = 0;
    std::string nickname;
    int32_t level = 1;
    OwnedHero hero;
    // When the hero was last lent, in seconds since the player's account was made: a starting point knows no dates.
    std::optional<int64_t> lent_at_age;

    void NoteLoan(const Player& player) { lent_at_age = player.now - player.created; }
    void Fields(auto&& f) {
        f("id", id), f("nickname", nickname), f("level", level), f("hero", hero), f("lent_at_age", lent_at_age);
    }
};

struct Friends {
    static constexpr std::string_view kName = "friends";

    Belongings<Friend> list;
    bool accepts_matches = true;

    void Fields(auto&& f) { f("list", list), f("accepts_matches", accepts_matches); }
};

JSONObject LentHeroBlock(const Player& player, const Friend& other);
JSONObject FriendBlock(const Player& player, const Friend& other);

}  // namespace gh::StandIn
