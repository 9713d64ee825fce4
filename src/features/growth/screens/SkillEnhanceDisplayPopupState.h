#pragma once

#include "features/growth/requests/QFReqUnitSkillPowerup.h"
#include "ui/PopupState.h"

namespace gh {

// Shows how likely a skill's stronger form has become. As long as the display is open, the points that the enhancement
// has left open can be bought.
class SkillEnhanceDisplayPopupState : public PopupWith<SkillGain> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SKILL_ENHANCE_DISPLAY_POPUP_STATE;

    static void OpenPopup(const SkillGain& skill);  // Nothing when no skill has risen.

    void Start() override;

private:
    void OnAddButton() const;
};

}  // namespace gh
