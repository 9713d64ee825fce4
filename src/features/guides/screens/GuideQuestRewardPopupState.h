#pragma once

#include "player/screens/RewardPopupState.h"

namespace gh {

class GuideQuestInstance;

// Presents the reward of a guide quest, which waits in the mailbox.
class GuideQuestRewardPopupState : public RewardPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUIDE_QUEST_REWARD_POPUP_STATE;

    static void OpenPopup(const GuideQuestInstance& quest);
};

}  // namespace gh
