#pragma once

#include <cstdint>
#include <map>
#include <string_view>
#include <vector>

#include "features/social/PostMessage.h"
#include "standin/player/Goods.h"

namespace gh {
struct StandInExchange;
}

// What the markets remember of a player. Their goods are not among it: they are drawn from the same seed again whenever
// somebody asks. Times are UTC.
namespace gh::StandIn {

struct BlackMarket {
    static constexpr std::string_view kName = "black market";

    int32_t delivery = 0;  // Counts how often new goods have come.
    int64_t renewal = 0;
    bool has_extra_slot = false;
    std::vector<int32_t> bought;  // Places of this delivery.

    void Fields(auto&& f) {
        f("delivery", delivery), f("renewal", renewal), f("has_extra_slot", has_extra_slot), f("bought", bought);
    }
};

struct PointMarket {
    static constexpr std::string_view kName = "point market";

    std::map<int32_t, int64_t> bought;  // When, by the offer's place.

    void Fields(auto&& f) { f("bought", bought); }
};

// Gives the player what a market has sold, and answers with it. Boosters come by mail, with a letter of that kind.
void HandOver(StandInExchange& exchange, const Goods& goods, PostMessage::MessageType letterKind);

}  // namespace gh::StandIn
