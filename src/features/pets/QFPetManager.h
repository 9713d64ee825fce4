#pragma once

#include "engine/base/Pending.h"
#include "features/pets/QFPetCombineDB.h"
#include "features/pets/QFPetDB.h"
#include "features/pets/QFPetFileInfo.h"

namespace gh {

// The root of the player's pet data.
class QFPetManager {
public:
    QFPetFileInfo MyPetFileData;
    QFPetDB MyPetDB;
    QFPetDB EnemyPetDB;  // Of a visited friend, or of the enemies in a battle.
    QFPetCombineDB CombineDB;

    void Init() { Clear(); }
    void Clear() {
        MyPetDB.Clear();
        MyPetFileData.Clear();
        EnemyPetDB.Clear();
        CombineDB.Clear();
    }
    void Update() { Pending("QFPetManager::Update"); }
    void SetMarkPet() { Pending("QFPetManager::SetMarkPet"); }
};

}  // namespace gh
