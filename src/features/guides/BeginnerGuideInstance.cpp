#include "features/guides/BeginnerGuideInstance.h"

#include "features/guides/QuestShortcuts.h"
#include "features/guides/screens/BeginnerQuestRewardPopupState.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

bool Meets(int32_t seen, int32_t wanted) {
    return seen > 0 && seen == wanted;
}

}  // namespace

const BeginnerQuest* BeginnerGuideInstance::RSC() const {
    return FindGoodsRow(&GhRSC::beginner_quest, rsc_id);
}

void BeginnerGuideInstance::Init() {
    number = do_cnt = rewarded = 0;
    locked = RSC()->initial_state;
    ConditionCheckInit();
}

void BeginnerGuideInstance::ConditionCheckInit() {
    const BeginnerQuest& row = *RSC();
    condition1_checked = row.condition_unit_rsc_id_1 < 1;
    condition2_checked = row.condition_unit_rsc_id_2 < 1;
    condition3_checked = row.condition_active_skill_rsc_id < 1;
    condition4_checked = row.condition_awaken_skill_rsc_id < 1;
    condition5_checked = row.condition_value < 1;
}

void BeginnerGuideInstance::ConditionCheck(int32_t heroId, int32_t activeSkillId, int32_t awakenedSkillId,
                                           int32_t value) {
    const BeginnerQuest& row = *RSC();
    condition1_checked |= Meets(heroId, row.condition_unit_rsc_id_1);
    condition2_checked |= Meets(heroId, row.condition_unit_rsc_id_2);
    condition3_checked |= Meets(activeSkillId, row.condition_active_skill_rsc_id);
    condition4_checked |= Meets(awakenedSkillId, row.condition_awaken_skill_rsc_id);
    condition5_checked |= Meets(value, row.condition_value);
}

bool BeginnerGuideInstance::ConditionCompleted() const {
    return condition1_checked && condition2_checked && condition3_checked && condition4_checked && condition5_checked;
}

std::vector<QFGoodsTypeInstance> BeginnerGuideInstance::Rewards() const {
    const BeginnerQuest& row = *RSC();
    if (row.reward_type_1 <= 0 && row.reward_type_2 <= 0) return {};
    std::vector<QFGoodsTypeInstance> rewards{{row.RewardType1(), row.reward_amount_1, row.reward_id_1}};
    if (row.reward_type_2 > 0) rewards.emplace_back(row.RewardType2(), row.reward_amount_2, row.reward_id_2);
    return rewards;
}

void BeginnerGuideInstance::HaveReward() const {
    BeginnerQuestRewardPopupState::OnOpen(Rewards());
}

void BeginnerGuideInstance::FollowByType() const {
    QuestShortcuts::Follow(*RSC());
}

}  // namespace gh
