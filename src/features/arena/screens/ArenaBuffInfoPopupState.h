#pragma once

#include "ui/PopupState.h"

namespace gh {

// Tells which heroes are stronger in the arena, today and on the next days.
class ArenaBuffInfoPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARENA_BUFF_INFO_POPUP_STATE;

    void Start() override;
};

}  // namespace gh
