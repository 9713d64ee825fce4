#pragma once

#include "features/events/screens/EventRoundPopupState.h"
#include "features/heroes/screens/sheet/HeroModel.h"

namespace gh {

// Flora's gift event: the roses that the player has won, and what she gives for them. Her mood follows the round.
class FloraEventPopupState : public EventRoundPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::FLORA_EVENT_POPUP_STATE;
    static constexpr int32_t FloraRSCID = 373500;

    FloraEventPopupState();

    void Start() override;
    void OnPressBackKey() override { Close(false); }

private:
    void SetUI() override;
    void SetTime() override;
    void SetList();
    void SetFloraUI() const;
    void OnReward(int32_t prize);

    HeroModel flora_;
    int32_t shownGift_ = 0;  // The one that was brought into view last.
};

class FloraEventResetPopupState : public RestartPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::FLORA_EVENT_RESET_POPUP_STATE;
};

}  // namespace gh
