#pragma once

#include <vector>

#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupState.h"

namespace gh {

// Presents the rewards of a beginner quest, which wait in the mailbox.
class BeginnerQuestRewardPopupState : public PopupWith<std::vector<QFGoodsTypeInstance>> {
public:
    static constexpr auto kId = SUB_GAME_STATE::BEGINNER_QUEST_REWARD_POPUP_STATE;

    static void OnOpen(std::vector<QFGoodsTypeInstance> rewards);  // Nothing without any.

    void Start() override;
};

}  // namespace gh
