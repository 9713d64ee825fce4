#pragma once

#include <memory>

#include "ui/PresentationPopup.h"

namespace gh {

class QFUnitInstance;

struct AwakenedHero {
    std::shared_ptr<QFUnitInstance> hero;
};

// Shows the skill that a hero has after it has awakened, or after that was taken back. Then a touch closes it.
class SkillUpgradeDisplayPopupState : public PresentationPopup<AwakenedHero> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SKILL_POWERUP_DISPLAY_POPUP_STATE;

    void Start() override;

private:
    void ShowEnhancement() const;
};

}  // namespace gh
