#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The list of the player's achievements and their rewards.
class AchievementPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ACHIEVEMENT_POPUP_STATE;

    void SetAchievementPointUI() { Pending("AchievementPopupState::SetAchievementPointUI"); }
};

inline const PopupClass<AchievementPopupState> kAchievementPopupClass;

}  // namespace gh
