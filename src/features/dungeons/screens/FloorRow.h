#pragma once

#include <cstdint>

#include "ui/ScreenPart.h"

namespace gh {

struct Stage;

// A floor in the list of its dungeon.
struct DungeonFloor {
    enum class State { Cleared, Ready, Locked };

    Stage* stage = nullptr;
    int32_t floor = 0;  // From 1.
    State state = State::Locked;

    bool operator==(const DungeonFloor&) const = default;
};

// Shows one with its boss.
//     Floors   .floors
struct FloorRow : ScreenComponent<> {
    void Show(const DungeonFloor& floor);
};

}  // namespace gh
