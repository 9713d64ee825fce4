#pragma once

#include <cstdint>

#include "features/stages/DungeonDifficult.h"
#include "features/stages/DungeonSet.h"

namespace gh {

// Where a dungeon stands in the story. Its id is ten times its difficulty plus its number.
struct StoryPlace {
    static constexpr int kLastNumber = DungeonSet::kDungeonsPerDifficulty;

    DungeonDifficult difficulty = DungeonDifficult::Normal;
    int number = 1;

    static constexpr StoryPlace Of(int32_t dungeonId) {
        return {static_cast<DungeonDifficult>(dungeonId / 10), dungeonId % 10};
    }

    constexpr int32_t Id() const { return static_cast<int>(difficulty) * 10 + number; }
    constexpr int Index() const { return static_cast<int>(difficulty) * kLastNumber + number - 1; }  // In its category.
    constexpr bool IsValid() const {
        return difficulty >= DungeonDifficult::Normal && difficulty <= DungeonDifficult::Hell && number >= 1 &&
               number <= kLastNumber;
    }

    // The dungeon that opens this one: before a difficulty's first comes the last of the easier one.
    constexpr StoryPlace Previous() const { return Of(number > 1 ? Id() - 1 : Id() - 11 + kLastNumber); }

    Dungeon* Row() const;  // None when the static data lacks it.
};

}  // namespace gh
