#pragma once

#include "ui/PopupState.h"

namespace gh {

// What can be in the boxes that come with the pay for a rank.
class ArenaBoxInfoPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARENA_BOX_INFO_POPUP_STATE;

    void Start() override;

private:
    void SetRewardInfo(int box) const;  // From 1.
};

}  // namespace gh
