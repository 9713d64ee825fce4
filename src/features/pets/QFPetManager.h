#pragma once

#include "engine/base/Pending.h"
#include "features/pets/QFPetFileInfo.h"

namespace gh {

// The root of the player's pet data.
class QFPetManager {
public:
    QFPetFileInfo MyPetFileData;

    void Init() { Pending("QFPetManager::Init"); }
    void Clear() { Pending("QFPetManager::Clear"); }
    void Update() { Pending("QFPetManager::Update"); }
};

}  // namespace gh
