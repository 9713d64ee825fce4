#pragma once

#include <functional>

#include "ui/PopupState.h"

namespace gh {

struct BossRaidRewardOpening {
    std::function<void()> callbackAction;  // What follows, however it closes.
};

// Presents the reward for the player's rank in the last league of the world boss. A touch closes it once it has shone.
class BossRaidRewardPopupState : public PopupWith<BossRaidRewardOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_BOSS_REWARD_POPUP_STATE;

    static void OpenPopup(std::function<void()> callbackAction);

    void Start() override;
    void InputListener() override;
    void End() override;

private:
    Routine AwaitShine();

    bool bCanClose = false;
};

}  // namespace gh
