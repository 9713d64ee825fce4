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

    int64_t id = 0;    // The person's.
    int64_t lent = 0;  // When this one's hero was last borrowed.

    void Fields(auto&& f) { f("id", id), f("lent", lent); }
};

struct Friends {
    static constexpr std::string_view kName = "friends";

    Belongings<Friend> list;
    bool accepts_matches = true;

    void Fields(auto&& f) { f("list", list), f("accepts_matches", accepts_matches); }
};

// "unit", and in lists of their own all that this hero of another player wears.
void AnswerHeroOf(StandInExchange& exchange, const Player& owner, int64_t heroId);

}  // namespace gh::StandIn
