#pragma once

#include "features/growth/requests/QFReqUnitSkillPowerup.h"
#include "ui/PopupState.h"

namespace gh {

// Sells points of a skill's chance that its last enhancement has left open.
class SkillEnhanceAddPopupState : public PopupWith<SkillGain> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SKILL_ENHANCE_ADD_POPUP_STATE;

    void Start() override;

private:
    int32_t Points() const;
    void ShowPrice(int32_t points) const;
    void OnOKButton();
    void Buy();
};

}  // namespace gh
