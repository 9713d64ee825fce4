#include "features/events/screens/EventRoundPopupState.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "ui/GameUI.h"

namespace gh {

void EventRoundPopupState::Start() {
    isAsking_ = false;
}

void EventRoundPopupState::OnTop() {
    SetUI();
    SetTime();
}

// The notice covers this screen, so it comes once.
void EventRoundPopupState::GameLoop() {
    SetTime();
    if (Round().BeginsAnew() && !isAsking_)
        GameUI::OpenMessagePopupWithTextID("PostGetAllPopupStage_Notice", event_.beginsAnewKey,
                                           [this] { FetchNextRound(); });
}

void EventRoundPopupState::FetchNextRound() {
    constexpr int32_t kForNothing = 0;
    if (!IsOpen()) return;
    isAsking_ = true;
    event_.fetch(kForNothing)->delSuccessCallback = [this](QFNetResult& result) {
        isAsking_ = false;
        if (!IsOpen()) return;
        if (!result.isSucces) return Close();
        Round().isInitEvent = false;
        SetUI();
        SetTime();
    };
}

void EventRoundPopupState::OnShowResetPopup() {
    if (Round().SecondsLeft() < 1) return;  // The notice is about to come.
    event_.offerRestart({.secondsLeft = [this] { return Round().SecondsLeft(); },
                         .highestPrice = event_.highestPrice(),
                         .textKey = event_.restartKey,
                         .restart = [&event = event_](QFGoodsType::Type currency) { Restart(event, currency); }});
}

// While the player was choosing, the next round may have become free.
void EventRoundPopupState::Restart(const SeasonalEvent& event, QFGoodsType::Type currency) {
    if (event.round().SecondsLeft() < 1) return Game::PopSubGameState(event.restartPopup, true);
    event.fetch(static_cast<int32_t>(currency))->delSuccessCallback = [&event](QFNetResult& result) {
        if (result.isSucces) {
            event.round().isInitEvent = false;
            GameUI::ToastPopupMessegeWithTextID(event.restartedKey);
        }
        Game::PopSubGameState(event.restartPopup, true);
    };
}

}  // namespace gh
