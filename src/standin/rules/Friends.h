#pragma once

#include <cstdint>
#include <string_view>

#include "standin/player/Player.h"

namespace gh {
struct StandInExchange;
}

namespace gh::StandIn {

struct Friend {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_FRIEND;

    int64_t id = 0;      // The person's.
    int64_t lent = 0;    // When this one's hero was last borrowed.
    int64_t gifted = 0;  // When the player has last sent a gift.

    void Fields(auto&& f) { f("id", id), f("lent", lent), f("gifted", gifted); }
};

// Somebody who has asked the player, or whom the player has asked.
template <int32_t missing>
struct Asked {
    static constexpr int32_t kMissing = missing;

    int64_t id = 0;
    int64_t sent = 0;

    void Fields(auto&& f) { f("id", id), f("sent", sent); }
};

struct Friends {
    static constexpr std::string_view kName = "friends";

    Belongings<Friend> list;
    Belongings<Asked<Code::FAILURE_NOT_EXIST_FRIEND_REQUEST_RECV>> received;
    Belongings<Asked<Code::FAILURE_NOT_EXIST_FRIEND_REQUEST_SEND>> sent;
    bool accepts_matches = true;
    int64_t graduated = 0;  // When the player has stopped being a beginner.
    int64_t noticed = 0;    // When the last person has thought of asking the player.

    void Fields(auto&& f) {
        f("list", list), f("received", received), f("sent", sent), f("accepts_matches", accepts_matches);
        f("graduated", graduated), f("noticed", noticed);
    }
};

// Then whoever is asked says yes at once: a quest needs a friend whose hero does not rest, and others wait behind it.
bool HasFewHelpers(Player& player);

// "unit", and in lists of their own all that this hero of another player wears.
void AnswerHeroOf(StandInExchange& exchange, const Player& owner, int64_t heroId);

}  // namespace gh::StandIn
