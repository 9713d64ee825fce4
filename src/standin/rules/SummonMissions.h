#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "standin/player/Player.h"

namespace gh {
struct StandInExchange;
}

namespace gh::StandIn {

// The missions that ask for summoned heroes. The last one stands for all others.
struct SummonMissions {
    static constexpr std::string_view kName = "summon missions";

    // Whom a place asks for; the client's CollectInfo explains it.
    struct Wish {
        int32_t type = 0, quality = 0, hero = 0, bless = 0, attribute = 0;
        int32_t mission = 0;  // That it stands for.
        int64_t met = 0;      // When.
        int32_t met_by = 0;   // The kind of hero who came; none when the player has paid.

        void Fields(auto&& f) {
            f("type", type), f("quality", quality), f("hero", hero), f("bless", bless), f("attribute", attribute);
            f("mission", mission), f("met", met), f("met_by", met_by);
        }
    };
    struct Mission {
        static constexpr int32_t kMissing = kBadRequest;

        int32_t id = 0;
        std::vector<Wish> wishes;
        int64_t rewarded = 0;  // When.

        void Fields(auto&& f) { f("id", id), f("wishes", wishes), f("rewarded", rewarded); }
    };

    Belongings<Mission> missions;
    int64_t begun = 0;
    int32_t rounds = 0;  // Each asks for others.

    void Fields(auto&& f) { f("missions", missions), f("begun", begun), f("rounds", rounds); }
};

void NoteSummon(Player& player, const OwnedHero& hero);  // Every open place for which the hero is right is met.
void AnswerSummonMissions(StandInExchange& exchange);

}  // namespace gh::StandIn
