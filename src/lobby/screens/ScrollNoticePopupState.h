#pragma once

#include "ui/PopupState.h"

namespace gh {

// An announcement with one button.
class ScrollNoticePopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SCROLL_NOTICE_POPUP_STATE;

    void Start() override;

private:
    void OnCloseButton() { Close(false); }
};

}  // namespace gh
