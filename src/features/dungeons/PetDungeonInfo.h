#pragma once

#include <cstdint>

namespace gh {

// What the village knows of the pet dungeon.
struct PetDungeonInfo {
    int32_t RemainTryCount = 0;  // Entries left today.

    static bool IsPetDungeonOpen();  // Whether the player's level has unlocked it.
};

}  // namespace gh
