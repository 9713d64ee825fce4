#pragma once

#include "ui/PopupState.h"

namespace gh {

class SupportBeginnerPanel;

// The rewards for a beginner's levels.
class LevelUpRewardPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::LEVELUP_REWARD_POPUP_STATE;

    static void RefreshIfOpen();

    SupportBeginnerPanel* CurrentTabPanel() const;  // None while it is closed.

    void Start() override;
};

}  // namespace gh
