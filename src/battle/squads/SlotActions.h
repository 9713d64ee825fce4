#pragma once

#include <memory>

#include "battle/squads/BattleLog.h"

namespace gh {

class BattleSquadSlot;

// Starts the actions of a slot: each starter fills a record and hands it to the action player.
class SlotActions {
public:
    explicit SlotActions(BattleSquadSlot& slot) : slot_(slot) {}

    // --- The unit's own turn. Only these two move the battle's turn counters.

    void HitNormal();
    void SealedNormal();  // Spends the turn without an action.

    // --- All other actions

    void HitSkill(int skillIndex);
    void HitSkillPreview();
    void HitCounter(BattleSquadSlot& target, bool isNormalAttacked);
    void HitRepeat(const BattleTargetSet& targets, bool bOtherTarget);
    void HitAddtionRepeat(const BattleTargetSet& targets, bool bOtherTarget, bool bAwakend);
    void HitAddtion(int skillIndex);  // -1 for a normal attack.
    void HitConBuffs();
    void HitSingleAwakenedSkills();

    // --- For the action player, at the beginning and the end of an action

    void InitPrevAttackList(const ActiveSkill* skill);
    void DeletePrevAttackList(const ActiveSkill* skill);
    void NormalAttackEnd();
    void ActiveSkillEnd();

private:
    std::unique_ptr<BattleLog> BeginRepeat(BattleLog::ATTACK_TYPE type);
    void PlayEffect_Repeat();
    void CountTurn();

    BattleSquadSlot& slot_;
};

}  // namespace gh
