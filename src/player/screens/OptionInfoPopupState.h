#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The options screen.
class OptionInfoPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::OPTION_POPUP_STATE;

    void UpdateGameCenterText(bool signedIn) { Pending("OptionInfoPopupState::UpdateGameCenterText", signedIn); }
    void OnAvataImgUpdate() { Pending("OptionInfoPopupState::OnAvataImgUpdate"); }
};

inline const PopupClass<OptionInfoPopupState> kOptionInfoPopupClass;

}  // namespace gh
