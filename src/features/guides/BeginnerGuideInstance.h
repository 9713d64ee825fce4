#pragma once

#include "data/schema/QuestRows.h"
#include "features/guides/IGuideInstance.h"

namespace gh {

// The player's progress in one beginner quest. Its row may ask for certain heroes, skills or a party's size; what is
// seen of them during an attempt is kept here until the next one.
class BeginnerGuideInstance : public IGuideInstance {
public:
    const BeginnerQuest* RSC() const;

    // An attempt begins: what the row does not ask for is met.
    void ConditionCheckInit();
    // Marks what these meet; 0 stands for nothing.
    void ConditionCheck(int32_t heroId, int32_t activeSkillId, int32_t awakenedSkillId, int32_t value);
    bool ConditionCompleted() const;

    void Init() override;
    const std::string& Name() const override { return RSC()->quest_name; }
    int32_t Count() const override { return RSC()->count; }
    std::vector<QFGoodsTypeInstance> Rewards() const override;
    void HaveReward() const override;
    void FollowByType() const override;

private:
    bool condition1_checked = false, condition2_checked = false;  // The heroes,
    bool condition3_checked = false, condition4_checked = false;  // the active and the awakened skill,
    bool condition5_checked = false;                              // and the value.
};

}  // namespace gh
