#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "battle/setup/BattleEnemyUnitInfo.h"
#include "data/InstancesByOwner.h"

namespace gh {

class QFUnitInstance;

// One wave of enemies. Its heroes and placements come from pools that all waves share, and stand for this wave until
// the next enemies are read.
class BattleEnemy {
public:
    int32_t waveid = 0;
    int64_t pet_id = 0;
    InstanceDic<QFUnitInstance> unitDic;  // Those that are there from the start, and those that skills can summon.
    std::vector<BattleEnemyUnitInfo*> battleEnemyUnitInfoList;
    std::vector<BattleEnemyUnitInfo*> battleEnemyUnitSummonedInfoList;
    std::vector<std::shared_ptr<QFUnitInstance>> battleEnemyUnitBuffSummonedInfoList;  // Only their kinds.

    static void ResetPools();
    static std::shared_ptr<QFUnitInstance> CreateUnit();
    static BattleEnemyUnitInfo& CreateBattleEnemyUnitInfo();

    void Clear();  // The wave's id and its pet stay.
    void AddUnit(const std::shared_ptr<QFUnitInstance>& unit);
    std::shared_ptr<QFUnitInstance> GetUnit(int64_t unitId) const { return unitDic[unitId]; }
    int32_t GetLastSummonPos() const;  // The id for the next summoned enemy.
};

}  // namespace gh
