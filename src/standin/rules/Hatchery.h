#pragma once

#include <cstdint>
#include <map>
#include <string_view>
#include <vector>

#include "features/pets/QFPetHatch.h"
#include "standin/player/Player.h"

namespace gh::StandIn {

// The player's eggs on their way to become pets.
struct Hatchery {
    static constexpr std::string_view kName = "hatchery";

    struct Slot {
        QFPetHatch::HATCH_STATE state = QFPetHatch::HATCH_STATE::STATE_LOCK;
        int32_t egg = 0;
        int64_t begin = 0, end = 0;

        void Fields(auto&& f) { f("state", state), f("egg", egg), f("begin", begin), f("end", end); }
    };

    std::vector<Slot> slots;

    void Fields(auto&& f) { f("slots", slots); }
};

// Puts an egg into the first empty slot, and answers that slot as replies tell it.
JSONObject PlaceEgg(Player& player, int32_t egg);

}  // namespace gh::StandIn
