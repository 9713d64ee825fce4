#pragma once

#include <cstdint>
#include <functional>

#include "engine/scene/Routine.h"
#include "ui/PopupState.h"

namespace gh {

struct PlayedNotice {
    std::function<void()> onClosed;
    int32_t level = 0;  // Of the sky castle, when it has opened.
};

// A title that plays the clip of its root and closes by itself. Until then the back key does nothing.
class PlayedNoticePopupState : public PopupWith<PlayedNotice> {
public:
    void Start() override;  // Without the base's, which would shrink it beside a notch.
    void OnPressBackKey() override {}
    void End() override;

private:
    Routine CloseWhenPlayed();
};

}  // namespace gh
