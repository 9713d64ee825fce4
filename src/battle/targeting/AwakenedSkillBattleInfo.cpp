/*
 * Resets a unit's skill counters and memories in nested steps: Init() includes InitWave() and
 * Reset(), and both of these forget the skill used last. The marks that hold for one wave are
 * cleared apart from them, by InitWaveAwakendContidion().
 */
#include "battle/targeting/AwakenedSkillBattleInfo.h"

#include <algorithm>

namespace gh {

void AwakenedSkillBattleInfo::Init() {
    ATTACK_COUNT = ATTACKED_COUNT = ACTIVE_SKILL_COUNT = ACTIVE_SKILL_COUNT_FOR_CARD = 0;
    NEXT_ATTACK_CRITICAL_COUNT = SAVE_TURNCOUNT_FOR_CRITICAL = MAKE_ACTIVE_SKILL_COUNT = saveTurnCountByNormalHit = 0;
    // The marks for revival, its resistance and summoning are left standing, as each has its own
    // Init method.
    InitImmediateAttack();
    InitWave();
    Reset();
}

void AwakenedSkillBattleInfo::InitWave() {
    ClearUsedActiveSkill();
    SetAttackedTarget(NONE_SLOT);
    ClearPrevAttackTargetList();
    ClearHitedPrevAttackTargetList();
}

void AwakenedSkillBattleInfo::Reset() {
    ClearUsedActiveSkill();
    ClearBuffApply();
    ClearDebuffDuration();
    ClearDebuffGroggyDuration();
}

void AwakenedSkillBattleInfo::SetSAVE_TURNCOUNT_BY_NORMAL_ATTACK(int32_t turns) {
    // A value of 7 is stored as 5, and -1 as 0.
    saveTurnCountByNormalHit = std::clamp(turns, 0, 5);
}

void AwakenedSkillBattleInfo::InitWaveAwakendContidion() {
    bUseResurrectStatic = false;
    tWaveUsePatternList.clear();
}

bool AwakenedSkillBattleInfo::CheckUseSPI_Wave(int32_t pattern) const {
    return std::ranges::count(tWaveUsePatternList, pattern) > 0;
}

}  // namespace gh
