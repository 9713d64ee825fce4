#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "battle/loop/BattleMember.h"
#include "battle/squads/SquadTypes.h"
#include "data/schema/BuffRows.h"

namespace gh {

class BattleSquad;
class BattleSquadSlot;
class QFUnitInstance;
class UnitActor;

// What the squads, the skills and the pools ask of the battle as a whole. Each walk takes the heroes first.
class BattleQueries : public BattleMember {
public:
    using BattleMember::BattleMember;

    // --- Units and their slots. The player's side has ids above 0.
    QFUnitInstance* GetBattleUnit(int64_t unitId);  // The battle keeps it until a squad is filled again.
    void ClearCachingUnitList() { cachingUnitList.clear(); }
    static BattleSquadSlot* SearchSlotOnBattlefield(int64_t unitId);  // None outside a battle.
    BattleSquadSlot* GetSlotOfUnit(const QFUnitInstance* unit) const;
    BattleSquadSlot* GetSlotOfUnitActor(const UnitActor* actor) const;

    SlotList Occupied() const;
    SlotList Living() const;
    static bool IsGone(const BattleSquad& squad);  // It is empty, or its last unit has fallen.

    // --- The most that can be on the field at once
    int32_t HeroMaxBattleParticipatedUnitCount() const;
    int32_t EnemyMaxBattleParticipatedUnitCount() const;
    int32_t EnemyMaxBattleParticipatedUnitCountNotSummon() const;
    int32_t BonusMobMaxCountEachWave() const;  // From this wave on.

    // --- Heroes that are there to gain experience and use no skills
    void ListUnitsWithoutSkillAI();
    bool IsDisableSkillAI(int64_t unitId) const;

    // --- Bosses
    int32_t SetBossraidStartScore() const;  // What the skipped waves are worth. It sets nothing.
    static int32_t ClearBonus(int32_t turnsLeft, int32_t wave);
    int32_t GetRuneBossRemainTurn() const;  // Below 0 when the time is up.
    static int32_t GetRuneBossTotalTurn();

    // --- What the next action waits for
    bool IsFinishUpdateBuffs() const;
    bool IsStartedBattleDamage() const;  // In spite of its name: whether no damage number is playing.
    bool IsPlayingAnimation();           // Also makes the fallen fall who have not yet.

    // --- Steps for everybody
    void RemoveBuff();  // Those that have run out.
    void ReduceDurationAks();
    void ResetAwakenedBattleInfo();
    void ClearBattleDamageForDiedUnit();
    void SetEnableBattleDamage();
    void FlushEffectFont(SkillInvocationProtocal::Timing timing);
    void FlushEffectFontAll();

private:
    std::vector<std::shared_ptr<QFUnitInstance>> cachingUnitList;
    std::vector<int64_t> disableSkillAIUnitsList;
};

}  // namespace gh
