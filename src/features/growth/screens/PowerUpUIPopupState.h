#pragma once

#include <cstdint>
#include <functional>

#include "features/growth/PowerUpReterun.h"
#include "features/heroes/screens/sheet/HeroModel.h"
#include "ui/PopupState.h"

namespace gh {

struct PowerUpShow {
    PowerUpReterun powerupReturn;
    std::function<void()> onInfo = {};       // When all has been seen. It may close the display.
    std::function<void()> onAutomatic = {};  // The button that starts an automatic run.
};

// Shows how a power-up has gone, one material after the other, and then what has become of the hero.
class PowerUpUIPopupState : public PopupWith<PowerUpShow> {
public:
    static constexpr auto kId = SUB_GAME_STATE::POWER_UP_UI_POPUP_STATE;

    PowerUpUIPopupState();

    void SetAutoPowerupButtonUI(bool isShown) const;

    void Start() override;
    void InputListener() override;
    void OnPressBackKey() override;
    void End() override;
    void LoadTexture() override;
    void UnLoadTexture() override;

private:
    enum class PowerUpUIEnum { Action, Finish, Info };

    ObjectPart Stage() const;
    ObjectPart MaterialAt(size_t step) const;
    void ShowMaterials() const;
    Routine SetActions();
    void StepFinish(size_t step) const;
    int32_t GetPowerupByStep(size_t step, bool isBefore) const;
    void SetUnitNameUI(int32_t powerup) const;
    void ShowBanner(std::string_view outcome) const;
    bool OfferReview(size_t step) const;
    void SetUnitUI();
    void ShowInfo();

    PowerUpUIEnum ui_step = PowerUpUIEnum::Action;
    bool isPressed = false;  // Beside all controls.
    HeroModel model_;
    HeroDisplay display_;
};

}  // namespace gh
