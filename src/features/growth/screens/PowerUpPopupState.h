#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "features/growth/PowerupMaterialSearch.h"
#include "ui/PopupState.h"

namespace gh {

struct PowerUpQuestion {
    enum class Answer { One, All, Repeat };  // Until the first success, with all materials, or as at the last time.

    // Who has picked the materials by rules.
    struct Automatic {
        UnitPowerupSettingInfo::TargetSetting rules;
        int32_t lastSlotNumber = 0;  // The slot whose rule has filled them all; 0 when each has its own.
        bool isRepeated = false;     // The player has answered before, and can stop it now.
    };

    PowerupMaterialSearch::Slots materials;
    int32_t mingoldCost = 0, maxgoldCost = 0;
    std::function<void(Answer)> onExcutePowerup;
    std::function<void()> onCancel = {};  // However it closes.
    std::optional<Automatic> automatic = {};
};

// Asks before a hero is powered up, and how far that may go. In an automatic run it answers itself after the first
// time.
class PowerUpPopupState : public PopupWith<PowerUpQuestion> {
public:
    static constexpr auto kId = SUB_GAME_STATE::POWER_UP_POPUP;
    using Answer = PowerUpQuestion::Answer;

    void Start() override;
    void End() override;

private:
    void ShowMaterials() const;
    void ShowRule(int32_t slot) const;
    void ShowCountdown(bool isCounting) const;
    Routine CountDown();
    void Execute(Answer answer);
    void OnAutoStopButton();

    RoutineHandle countdown_;
    bool isAnswered_ = false;
};

}  // namespace gh
