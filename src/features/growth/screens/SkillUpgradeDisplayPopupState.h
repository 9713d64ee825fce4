#pragma once

#include <memory>

#include "engine/scene/Routine.h"
#include "ui/PopupState.h"

namespace gh {

class QFUnitInstance;

struct AwakenedHero {
    std::shared_ptr<QFUnitInstance> hero;
};

// Shows the skill that a hero has after it has awakened, or after that was taken back. Then a touch closes it.
class SkillUpgradeDisplayPopupState : public PopupWith<AwakenedHero> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SKILL_POWERUP_DISPLAY_POPUP_STATE;

    void Start() override;
    void InputListener() override;
    void OnPressBackKey() override;

private:
    void ShowEnhancement() const;
    Routine Play();

    bool canClosePopup = false;
};

}  // namespace gh
