#pragma once

#include <functional>

#include "ui/PopupState.h"

namespace gh {

struct MixCheck {
    bool bMix = false;  // At random; otherwise the first hero stays.
    std::function<void()> onCallBack;
};

// Asks whether the heroes are really to be mixed.
class MixCheckPopupState : public PopupWith<MixCheck> {
public:
    static constexpr auto kId = SUB_GAME_STATE::MIX_CHECK_POPUP_STATE;

    void Start() override;
};

}  // namespace gh
