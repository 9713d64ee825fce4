#pragma once

#include <functional>
#include <utility>

#include "ui/PopupState.h"

namespace gh {

// Shows the gift for outgrowing the beginner's levels. The player's friends, who have had presents for a beginner, are
// told.
class BeginnerGraduationPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::BEGINNER_GRADUATION_POPUP_STATE;

    static bool IsReward();  // The gift is due.
    static void OnOpen();    // Asks the server for it, if it is.
    // What a battle's result goes on with, also if the server refuses the gift.
    void SetCallbackAction(std::function<void()> action) { m_callbackAction = std::move(action); }

    void Start() override;
    void End() override;

private:
    static void Graduate();
    void GoOn();

    std::function<void()> m_callbackAction;
};

}  // namespace gh
