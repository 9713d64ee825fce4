#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Lets the player choose a nickname.
class NicknamePopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::NICKNAME_POPUP_STATE;

    void OpenPopup() { Pending("NicknamePopupState::OpenPopup"); }
};

inline const PopupClass<NicknamePopupState> kNicknamePopupClass;

}  // namespace gh
