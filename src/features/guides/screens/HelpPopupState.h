#pragma once

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The help book.
class HelpPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::HELP_POPUP_STATE;

    void InitTextTable() { Pending("HelpPopupState::InitTextTable"); }
    static void OnOpen(int32_t menu, bool isDirect) {
        Pending("HelpPopupState::OnOpen", menu, isDirect);
        Game::PushSubGameState(Game::HELP_POPUP_STATE);
    }
};

inline const PopupClass<HelpPopupState> kHelpPopupClass;

}  // namespace gh
