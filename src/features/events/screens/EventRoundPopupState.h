#pragma once

#include <cstdint>
#include <string_view>

#include "features/events/EventRound.h"
#include "features/events/screens/RestartPopupState.h"
#include "net/QFNetResult.h"
#include "ui/PopupState.h"

namespace gh {

// What differs between the seasonal events.
struct SeasonalEvent {
    EventRound& (*round)();
    // Also begins the next round: one that is due, or one for which the player pays in this type of goods.
    QFNetResultPtr (*fetch)(int32_t payment);
    int32_t (*highestPrice)();  // Of a restart, in crystals.
    void (*offerRestart)(RestartOffer offer);
    SUB_GAME_STATE restartPopup;
    std::string_view beginsAnewKey, restartKey, restartedKey;
};

// Base of their screens, which leads from one round into the next.
class EventRoundPopupState : public PopupState {
public:
    void Start() override;
    void GameLoop() override;
    void OnTop() override;

protected:
    explicit EventRoundPopupState(const SeasonalEvent& event) : event_(event) {}

    virtual void SetUI() = 0;    // Draws all that the round tells.
    virtual void SetTime() = 0;  // Once a second.

    EventRound& Round() const { return event_.round(); }
    void OnShowResetPopup();

private:
    void FetchNextRound();
    static void Restart(const SeasonalEvent& event, QFGoodsType::Type currency);

    const SeasonalEvent& event_;
    bool isAsking_ = false;  // The notice has been read, and the server has not answered yet.
};

}  // namespace gh
