#include "battle/setup/BattleEnemy.h"

#include "battle/hero/QFUnitInstance.h"
#include "core/ObjectPool.h"
#include "engine/base/PerRun.h"

namespace gh {

namespace {

constexpr int32_t kFirstSummonId = -30;
constexpr int32_t kPoolCapacity = 90;  // Ten full waves.

struct EnemyPools {
    using UnitPtr = std::shared_ptr<QFUnitInstance>;

    MemoryManagement::ObjectPoolWithCollectiveReset<UnitPtr> unitInstancePool{
        kPoolCapacity, [](UnitPtr& unit) { unit->Clear(); },
        [](UnitPtr& unit) { unit = std::make_shared<QFUnitInstance>(); }};
    MemoryManagement::ObjectPoolWithCollectiveReset<BattleEnemyUnitInfo> battleEnemyUnitInfoPool{
        kPoolCapacity, &BattleEnemyUnitInfo::Clear};
};

}  // namespace

void BattleEnemy::ResetPools() {
    PerRun<EnemyPools>().unitInstancePool.ResetAll();
    PerRun<EnemyPools>().battleEnemyUnitInfoPool.ResetAll();
}

std::shared_ptr<QFUnitInstance> BattleEnemy::CreateUnit() {
    return PerRun<EnemyPools>().unitInstancePool.New();
}

BattleEnemyUnitInfo& BattleEnemy::CreateBattleEnemyUnitInfo() {
    return PerRun<EnemyPools>().battleEnemyUnitInfoPool.New();
}

void BattleEnemy::Clear() {
    unitDic.Clear();
    battleEnemyUnitInfoList.clear();
    battleEnemyUnitSummonedInfoList.clear();
    battleEnemyUnitBuffSummonedInfoList.clear();
}

void BattleEnemy::AddUnit(const std::shared_ptr<QFUnitInstance>& unit) {
    unitDic.Add(unit->id, unit);
}

int32_t BattleEnemy::GetLastSummonPos() const {
    int32_t id = kFirstSummonId;
    while (unitDic.ContainsKey(id)) --id;
    return id;
}

}  // namespace gh
