#pragma once

#include <array>

#include "ui/PopupState.h"

namespace gh {

class SpriteText;

// Invites a guest to join the account platform, and shows the three benefits in turn.
class VanePRZAlertPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::VANE_PRZ_ALERT_POPUP_STATE;

    void OpenPopup();  // After the push.

    void SetUIText() override;
    void Start() override;

private:
    static constexpr int kBenefits = 3;

    void initEffect();
    Routine updateLoop();
    void ShowNextBenefit();
    void Mark(int benefit, bool marked) const;

    void OnMiddleButton(int benefit);
    void OnLoginButton();
    void OnClosePopup();

    int selectedButtonIdx = 0;
    RoutineHandle carousel_;
    std::array<Ref<GameObject>, kBenefits> middleButtons;
    Ref<SpriteText> titleText, infoText;
};

}  // namespace gh
