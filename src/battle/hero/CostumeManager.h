#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The costumes of the player and of other players.
class CostumeManager {
public:
    void Init() { Pending("CostumeManager::Init"); }
    void Clear() { Pending("CostumeManager::Clear"); }
};

}  // namespace gh
