#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "battle/setup/BattleEnemyUnitInfo.h"
#include "data/InstancesByOwner.h"

namespace gh {

class BattleSquadSlot;
class QFUnitInstance;
struct ActiveSkillPatternInfo;

// One wave of enemies. Its heroes and placements come from pools that all waves share, and stand for this wave until
// the next enemies are read.
class BattleEnemy {
public:
    static constexpr int32_t MaxEnemyCount = 9;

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
    BattleEnemyUnitInfo& AddBattleEnemyUnitInfo(int64_t unitId);  // The caller gives it its place.

    // --- Summons. Add them after all who are listed: their ids count down from -30 past those that are taken.
    int32_t GetLastSummonPos() const;  // The id for the next.
    void AddBattleEnemyUnitSummonedInfo(int32_t rscId);
    void AddBattleEnemyUnitBuffSummonedInfo(int32_t rscId);
    // One of that kind whom nobody has brought in yet, or none.
    QFUnitInstance* GetUnitSummon(int32_t rscId, const BattleSquadSlot& summoner) const;
    bool IsHaveActiveSkillPattern(int32_t pattern) const { return SearchSPIByPattern(pattern) != nullptr; }
    const ActiveSkillPatternInfo* SearchSPIByPattern(int32_t pattern) const;

    // --- Those who are there from the start
    std::vector<const QFUnitInstance*> ListedUnits() const;
    int32_t GetImgIDOfBattleNotSummonUnit_ByRscID(int32_t rscId) const;  // Of the first of that kind; 0 for none.
    int32_t GetQuantityOfBattleNotSummonUnit_ByRscID(int32_t rscId) const;
    bool GetIsDoppelgangerOfBattleNotSummonUnit_ByRscID(int32_t rscId) const;

    int32_t BattleParticipatedMemberCount() const;
    int32_t BattleParticipatedMemberCountNotSummon() const;
    int32_t BonusMobCount() const;
    BattleSquadSlot* BonusMobSlot() const;
    BattleEnemyUnitInfo* SearchBattleEnemyUnit_ByUnitID(int64_t unitId) const;  // A summoned one comes first.

private:
    static constexpr int32_t kFirstSummonId = -30;

    BattleEnemyUnitInfo& NewPlacement(int64_t unitId);
    const QFUnitInstance* FirstListed(int32_t rscId) const;

    int32_t lastSummonId_ = kFirstSummonId;  // Those above it are taken.
};

}  // namespace gh
