#pragma once

#include "features/events/screens/EventRoundPopupState.h"

namespace gh {

// The legend event: the points and the prizes that they open.
class BeLegendPopupState : public EventRoundPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::BELEGEND_POPUP_STATE;

    BeLegendPopupState();

    void Start() override;
    void OnPressBackKey() override { Close(); }

private:
    void SetUI() override;
    void SetTime() override;
    void OnReward(int32_t prize);
};

class BeLegendResetPopupState : public RestartPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::BELEGEND_RESET_POPUP_STATE;
};

}  // namespace gh
