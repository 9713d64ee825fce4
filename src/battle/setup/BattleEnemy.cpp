#include "battle/setup/BattleEnemy.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/squads/BattleSquad.h"
#include "core/ObjectPool.h"
#include "engine/base/PerRun.h"

namespace gh {

namespace {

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

QFUnitInstance* BattleEnemyUnitInfo::Unit() const {
    return connected_be ? connected_be->GetUnit(unitid).get() : nullptr;
}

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
    lastSummonId_ = kFirstSummonId;
}

void BattleEnemy::AddUnit(const std::shared_ptr<QFUnitInstance>& unit) {
    unitDic.Add(unit->id, unit);
}

BattleEnemyUnitInfo& BattleEnemy::NewPlacement(int64_t unitId) {
    BattleEnemyUnitInfo& placement = CreateBattleEnemyUnitInfo();
    placement.Init(*this);
    placement.unitid = unitId;
    return placement;
}

BattleEnemyUnitInfo& BattleEnemy::AddBattleEnemyUnitInfo(int64_t unitId) {
    return *battleEnemyUnitInfoList.emplace_back(&NewPlacement(unitId));
}

// --- Summons

int32_t BattleEnemy::GetLastSummonPos() const {
    int32_t id = lastSummonId_;
    while (unitDic.ContainsKey(id)) --id;
    return id;
}

void BattleEnemy::AddBattleEnemyUnitSummonedInfo(int32_t rscId) {
    const auto unit = CreateUnit();
    unit->id = lastSummonId_ = GetLastSummonPos();
    unit->SetRSC_ID(rscId);
    AddUnit(unit);
    battleEnemyUnitSummonedInfoList.push_back(&NewPlacement(unit->id));
}

void BattleEnemy::AddBattleEnemyUnitBuffSummonedInfo(int32_t rscId) {
    battleEnemyUnitBuffSummonedInfoList.emplace_back(std::make_shared<QFUnitInstance>())->SetRSC_ID(rscId);
}

// By the records and not by the id: another player's hero may have one from -30 down as well. The wave's summoners
// share them, so one whom another has brought in is taken too.
QFUnitInstance* BattleEnemy::GetUnitSummon(int32_t rscId, const BattleSquadSlot& summoner) const {
    for (const BattleEnemyUnitInfo* record : battleEnemyUnitSummonedInfoList) {
        QFUnitInstance* unit = record->Unit();
        if (!unit || unit->rsc_id != rscId) continue;
        if (summoner.GetBattleSquad()->GetSlot(unit->id)) continue;  // Standing or fallen, it has its id there.
        if (std::ranges::count(summoner.summonedIDs, unit->id, &BattleSquadSlot::SummonData::nID) == 0) return unit;
    }
    return nullptr;
}

const ActiveSkillPatternInfo* BattleEnemy::SearchSPIByPattern(int32_t pattern) const {
    for (const auto& entry : unitDic) {
        if (const ActiveSkillPatternInfo* found = entry.Value->SearchSPIByPattern(pattern)) return found;
    }
    return nullptr;
}

// --- Those who are there from the start

std::vector<const QFUnitInstance*> BattleEnemy::ListedUnits() const {
    std::vector<const QFUnitInstance*> units;
    for (const BattleEnemyUnitInfo* record : battleEnemyUnitInfoList) {
        if (const QFUnitInstance* unit = record->Unit()) units.push_back(unit);
    }
    return units;
}

const QFUnitInstance* BattleEnemy::FirstListed(int32_t rscId) const {
    const auto units = ListedUnits();
    const auto first = std::ranges::find(units, rscId, &QFUnitInstance::rsc_id);
    return first == units.end() ? nullptr : *first;
}

int32_t BattleEnemy::GetImgIDOfBattleNotSummonUnit_ByRscID(int32_t rscId) const {
    const QFUnitInstance* unit = FirstListed(rscId);
    return unit ? unit->ImgId() : 0;
}

int32_t BattleEnemy::GetQuantityOfBattleNotSummonUnit_ByRscID(int32_t rscId) const {
    return static_cast<int32_t>(std::ranges::count(ListedUnits(), rscId, &QFUnitInstance::rsc_id));
}

bool BattleEnemy::GetIsDoppelgangerOfBattleNotSummonUnit_ByRscID(int32_t rscId) const {
    const QFUnitInstance* unit = FirstListed(rscId);
    return unit && unit->IsDoppelganger;
}

int32_t BattleEnemy::BattleParticipatedMemberCount() const {
    const size_t all = battleEnemyUnitInfoList.size() + battleEnemyUnitSummonedInfoList.size();
    return std::min(static_cast<int32_t>(all), MaxEnemyCount);
}

int32_t BattleEnemy::BattleParticipatedMemberCountNotSummon() const {
    return static_cast<int32_t>(battleEnemyUnitInfoList.size());
}

int32_t BattleEnemy::BonusMobCount() const {
    return static_cast<int32_t>(std::ranges::count_if(battleEnemyUnitInfoList, &BattleEnemyUnitInfo::IsBonusMob));
}

BattleSquadSlot* BattleEnemy::BonusMobSlot() const {
    const Battle* battle = Battle::Instance();
    for (const BattleEnemyUnitInfo* record : battleEnemyUnitInfoList) {
        if (battle && record->IsBonusMob() && record->pos >= 1 && record->pos <= MaxEnemyCount)
            return battle->enemySquad.squad[record->pos - 1];
    }
    return nullptr;
}

BattleEnemyUnitInfo* BattleEnemy::SearchBattleEnemyUnit_ByUnitID(int64_t unitId) const {
    for (const auto* records : {&battleEnemyUnitSummonedInfoList, &battleEnemyUnitInfoList}) {
        const auto found = std::ranges::find(*records, unitId, &BattleEnemyUnitInfo::unitid);
        if (found != records->end()) return *found;
    }
    return nullptr;
}

}  // namespace gh
