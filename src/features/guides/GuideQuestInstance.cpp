#include "features/guides/GuideQuestInstance.h"

#include "features/guides/QuestShortcuts.h"
#include "features/guides/screens/GuideQuestRewardPopupState.h"
#include "player/GoodsRows.h"

namespace gh {

const GuideQuest* GuideQuestInstance::RSC() const {
    return FindGoodsRow(&GhRSC::guide_quest, rsc_id);
}

bool GuideQuestInstance::IsMilestone() const {
    using enum GuideQuest::QUEST_TYPE;
    return RSC()->QuestType() >= REWARD_ADDTIONAL_BONUS_IN_PROGRESS_1 &&
           RSC()->QuestType() <= REWARD_ADDTIONAL_BONUS_IN_PROGRESS_MAX;
}

void GuideQuestInstance::Init() {
    number = do_cnt = rewarded = 0;
    locked = RSC()->initial_state;
}

std::vector<QFGoodsTypeInstance> GuideQuestInstance::Rewards() const {
    return {{RSC()->RewardType(), RSC()->reward_amount, RSC()->reward_id}};
}

void GuideQuestInstance::HaveReward() const {
    GuideQuestRewardPopupState::OpenPopup(*this);
}

void GuideQuestInstance::FollowByType() const {
    QuestShortcuts::Follow(RSC()->QuestType());
}

}  // namespace gh
