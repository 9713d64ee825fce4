#pragma once

#include <cstdint>
#include <deque>
#include <memory>

#include "battle/squads/BattleTargetSet.h"

namespace gh {

class BattleSquadSlot;
struct ActiveSkill;
struct AwakenedSkill;

// An active skill that an awakened skill has made.
struct AwakenedActiveSkillInfo {
    BattleSquadSlot* slot = nullptr;
    BattleSquadSlot* target_slot = nullptr;
    std::shared_ptr<const ActiveSkill> skill;
    int32_t awakendSkillCreateType = 0;  // An AwakenedSkillInstance::CREATE_TYPE.
};

// The actions that arise while another one plays. They wait here, oldest first, until the action player is free.
class ActionQueues {
public:
    static constexpr int32_t kNormalAttack = -1;  // As a skill index.

    void AddCounter(BattleSquadSlot& slot, BattleSquadSlot& target, bool isNormalAttack);
    // These two keep a copy of the targets, one repeat further on.
    void AddRepeatSkill(BattleSquadSlot& slot, const BattleTargetSet& targets, bool bOtherTarget);
    void AddAdditionRepeatSkill(BattleSquadSlot& slot, const BattleTargetSet& targets, bool bOtherTarget,
                                bool bAwakend);
    void AddAdditionSkill(BattleSquadSlot& slot, int32_t skillIndex);

    int32_t RepeatSkillQueueCount() const { return static_cast<int32_t>(repeatSkillQueue.size()); }
    void RemoveRepeatPattern(int32_t pattern);
    void InitAttackQueue(const BattleSquadSlot& slot);  // Drops what a fallen unit was still to do.
    void Clear();

    // Starts the first action that can still be done: a counter, a repeat, an added repeat, an added action. Answers
    // whether this frame is used up.
    bool Trigger();

    // --- Awakened skills. The action player takes these itself.
    std::deque<AwakenedActiveSkillInfo> awakenedActiveSkillQueue;
    void AddAwakenedActiveSkill(BattleSquadSlot& slot, BattleSquadSlot* target,
                                std::shared_ptr<const ActiveSkill> skill, int32_t createType);
    bool HaveBatteleStartByPet(const BattleSquadSlot& slot, const AwakenedSkill& awakenedSkill) const;
    bool HaveResurrectionAndMySelfAwakenedActiveSKillQueue(const BattleSquadSlot& slot) const;
    bool HaveHPStaticPatternAwakenedActiveSKillQueue(const BattleSquadSlot& slot) const;

private:
    struct SelectedCounterSkillInfo {
        BattleSquadSlot* slot;
        BattleSquadSlot* target_slot;
        bool is_normal_attacked;
    };
    struct SelectedRepeatSkillInfo {
        BattleSquadSlot* slot;
        BattleTargetSet target_set;
        bool bOtherTarget;
        bool bAwakend;

        static SelectedRepeatSkillInfo Of(BattleSquadSlot& slot, const BattleTargetSet& targets, bool bOtherTarget,
                                          bool bAwakend);
        bool IsPossible() const;
    };
    struct SelectedAddtionSKillInfo {
        BattleSquadSlot* slot;
        int32_t skill_index;
    };

    bool Trigger_COUNTER();
    bool Trigger_REPEAT_SKILL();
    bool Trigger_ADDTION_REPEAT_SKILL();
    bool Trigger_ADDTION_SKILL();

    std::deque<SelectedCounterSkillInfo> counterNormalSkillQueue;
    std::deque<SelectedRepeatSkillInfo> repeatSkillQueue, additionRepeatSkillQueue;
    std::deque<SelectedAddtionSKillInfo> additionSKillQueue;
};

}  // namespace gh
