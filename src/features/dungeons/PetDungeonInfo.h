#pragma once

#include <cstdint>

namespace gh {

// What the village knows of the pet dungeon.
struct PetDungeonInfo {
    int32_t RemainTryCount = 0;  // Entries left today.
};

}  // namespace gh
