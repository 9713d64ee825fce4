#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The help book.
class HelpPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::HELP_POPUP_STATE;

    void InitTextTable() { Pending("HelpPopupState::InitTextTable"); }
};

inline const PopupClass<HelpPopupState> kHelpPopupClass;

}  // namespace gh
