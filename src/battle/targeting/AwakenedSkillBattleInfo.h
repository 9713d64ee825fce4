#pragma once

#include <cstdint>
#include <vector>

namespace gh {

struct ActiveSkill;

// What a unit's awakened skills count and remember during a battle.
class AwakenedSkillBattleInfo {
public:
    static constexpr int NONE_SLOT = -1;

    void Init();      // All but what works only once.
    void InitWave();  // Whom it has met.
    void Reset();     // What lasts for one action.

    // --- Counts that run across the waves, until a condition uses them up

    int32_t ATTACK_COUNT = 0, ATTACKED_COUNT = 0;
    int32_t ACTIVE_SKILL_COUNT = 0, ACTIVE_SKILL_COUNT_FOR_CARD = 0;

    // --- Counts for the rules of hits and cool times

    int32_t NEXT_ATTACK_CRITICAL_COUNT = 0;   // Above 0, its next hit is critical.
    int32_t SAVE_TURNCOUNT_FOR_CRITICAL = 0;  // Normal attacks since its last critical hit.
    int32_t MAKE_ACTIVE_SKILL_COUNT = 0;      // Skills that this action has fired at once.
    int32_t SAVE_TURNCOUNT_BY_NORMAL_ATTACK() const { return saveTurnCountByNormalHit; }  // Since its last revival.
    void SetSAVE_TURNCOUNT_BY_NORMAL_ATTACK(int32_t turns);                               // Kept within 0 to 5.

    // --- Whom it has met, by their places on the grid

    std::vector<int> PREV_ATTACK_TARGET_SLOT;        // The targets of the skill before this one.
    std::vector<int> HITED_PREV_ATTACK_TARGET_SLOT;  // Those of them that this one has hit again.
    void AddPrevAttackTarget(int boardIndex) { PREV_ATTACK_TARGET_SLOT.push_back(boardIndex); }
    void ClearPrevAttackTargetList() { PREV_ATTACK_TARGET_SLOT.clear(); }
    void ClearHitedPrevAttackTargetList() { HITED_PREV_ATTACK_TARGET_SLOT.clear(); }

    int PREV_ATTACKED_TARGET_SLOT = NONE_SLOT;  // Who has hit it last.
    void SetAttackedTarget(int boardIndex) { PREV_ATTACKED_TARGET_SLOT = boardIndex; }
    bool CheckAttackedTarget(int boardIndex) const { return PREV_ATTACKED_TARGET_SLOT == boardIndex; }

    // --- Once in a battle

    bool CheckResurrect() const { return bUseResurrect; }
    void SetResurrect() { bUseResurrect = true; }
    void InitResurrect() { bUseResurrect = false; }

    bool CheckResurrectResistance() const { return bUseResurrenctResistance; }  // Nothing may revive it.
    void SetResurrectResistance() { bUseResurrenctResistance = true; }
    void InitResurrectResistance() { bUseResurrenctResistance = false; }

    bool CheckSummon() const { return bUseSummon; }
    void SetSummon() { bUseSummon = true; }
    void InitSummon() { bUseSummon = false; }

    bool CheckImmediateAttack() const { return bImmediateAttack; }  // It casts first.
    void SetImmediateAttack() { bImmediateAttack = true; }
    void InitImmediateAttack() { bImmediateAttack = false; }

    // --- Once in a wave

    void InitWaveAwakendContidion();

    bool CheckResurrectStatic() const { return bUseResurrectStatic; }
    void SetResurrectStatic() { bUseResurrectStatic = true; }

    bool CheckUseSPI_Wave(int32_t pattern) const;
    void AddUseSPI_Wave(int32_t pattern) { tWaveUsePatternList.push_back(pattern); }

    // --- Within one action

    const ActiveSkill* GetUsedActiveSkill() const { return prevUsedActiveSkill; }
    void SetUsedActiveSkill(const ActiveSkill* skill) { prevUsedActiveSkill = skill; }
    void ClearUsedActiveSkill() { prevUsedActiveSkill = nullptr; }

    bool CheckBuffApply() const { return bBuffApplied; }  // It has answered a buff of its own.
    void SetBuffApply() { bBuffApplied = true; }
    void ClearBuffApply() { bBuffApplied = false; }

    // The turns that its skills take off the debuff which it is receiving.
    int32_t GetDebuffDuration() const { return debuffReciveDuration; }
    void SetDebuffDuration(int32_t turns) { debuffReciveDuration = turns; }
    void ClearDebuffDuration() { debuffReciveDuration = 0; }
    int32_t GetDebuffGroggyDuration() const { return debuffReciveGroggyDuration; }
    void SetDebuffGroggyDuration(int32_t turns) { debuffReciveGroggyDuration = turns; }
    void ClearDebuffGroggyDuration() { debuffReciveGroggyDuration = 0; }

private:
    bool bUseResurrect = false, bUseResurrenctResistance = false, bUseResurrectStatic = false;
    bool bUseSummon = false, bImmediateAttack = false, bBuffApplied = false;
    int32_t debuffReciveDuration = 0, debuffReciveGroggyDuration = 0;
    int32_t saveTurnCountByNormalHit = 0;
    std::vector<int32_t> tWaveUsePatternList;
    const ActiveSkill* prevUsedActiveSkill = nullptr;
};

}  // namespace gh
