#pragma once

#include <cstdint>

#include "engine/base/Pending.h"

namespace gh {

class BattleSquad;

// What the missions of a raid count during its battle.
class WorldRaidMissionInfoDB {
public:
    int32_t useTurn = 0;  // Of the heroes.
    int32_t dieCount = 0;
    int32_t rebirthCount = 0;

    void AddDamage(int64_t unitId) { Pending("WorldRaidMissionInfoDB::AddDamage", unitId); }
    void BattleInit() { Pending("WorldRaidMissionInfoDB::BattleInit"); }
    void WaveInit(const BattleSquad& heroSquad, const BattleSquad& enemySquad) {
        Pending("WorldRaidMissionInfoDB::WaveInit", heroSquad, enemySquad);
    }
    void ClearCheck(int32_t waveId) { Pending("WorldRaidMissionInfoDB::ClearCheck", waveId); }
};

}  // namespace gh
