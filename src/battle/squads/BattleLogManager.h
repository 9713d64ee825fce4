#pragma once

#include "engine/base/Pending.h"

namespace gh {

// Plays the actions of a battle step by step. Clips raise the flags that its steps wait for.
class BattleLogManager {
public:
    void SetJumpSatrt(bool start) { Pending("BattleLogManager::SetJumpSatrt", start); }
    void SetASERowSatrt(bool start) { Pending("BattleLogManager::SetASERowSatrt", start); }
    void SetASEColSatrt(bool start) { Pending("BattleLogManager::SetASEColSatrt", start); }
    void SetASEFrontSatrt(bool start) { Pending("BattleLogManager::SetASEFrontSatrt", start); }
    void SetASEHeroCenterSatrt(bool start) { Pending("BattleLogManager::SetASEHeroCenterSatrt", start); }
    void SetASEHeroSatrt(bool start) { Pending("BattleLogManager::SetASEHeroSatrt", start); }
    void SetASEEnemyCenterSatrt(bool start) { Pending("BattleLogManager::SetASEEnemyCenterSatrt", start); }
};

}  // namespace gh
