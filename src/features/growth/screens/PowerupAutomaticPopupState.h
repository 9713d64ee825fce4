#pragma once

#include <cstdint>
#include <functional>

#include "features/growth/UnitPowerupSettingInfo.h"
#include "ui/PopupState.h"

namespace gh {

struct PowerupRules {
    int32_t quality = 0;                    // The grade of the hero whose rules are shown first; 0 for none.
    std::function<void()> onReloaded = {};  // After it has closed: what was not applied is forgotten by then.
};

// The rules of the automatic power-up: for each grade of hero which materials its six slots take. They are edited in
// place; only the apply button stores them, and closing gets back what is stored.
class PowerupAutomaticPopupState : public PopupWith<PowerupRules> {
public:
    static constexpr auto kId = SUB_GAME_STATE::POWERUP_AUTOMATIC_POPUP_STATE;
    using Target = UnitPowerupSettingInfo::TargetSetting;
    using Slot = UnitPowerupSettingInfo::SlotSetting;

    static void Open(PowerupRules rules);

    void SetUIText() override;
    void Start() override;
    void End() override;

private:
    Target* CurrentTarget() const;
    Slot* CurrentSlot() const;  // While the materials of one slot are chosen.

    void SetUI() const;
    void ShowGrades() const;
    void ShowTarget() const;
    void ShowSlots() const;
    void ShowSwitches() const;

    void OnQualityButton(int32_t quality);
    void OnMaterialButton(int32_t slot);
    void OnLevelSwitch(bool Slot::* level, bool isOn);
    void OnApply() const;
    void OnRecommendSetting();

    int32_t currentTarget = 0;  // Its grade; 0 for none.
    int32_t currentSlot = 0;
};

}  // namespace gh
