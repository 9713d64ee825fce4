#pragma once

#include <functional>

#include "features/growth/Transcendence.h"
#include "ui/PopupState.h"

namespace gh {

struct TranscendQuestion {
    Transcendence step;
    std::function<void()> m_yesCallback;
};

// Asks before a hero transcends, and says what it gains by that.
class TranscendPopupState : public PopupWith<TranscendQuestion> {
public:
    static constexpr auto kId = SUB_GAME_STATE::TRANSCEND_POPUP;

    void Start() override;

private:
    void OnYesButton();
};

}  // namespace gh
