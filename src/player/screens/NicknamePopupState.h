#pragma once

#include "ui/PopupState.h"

namespace gh {

class TextField;

// Lets a new player choose a nickname, in the beginner tutorial. Opened through GameUI::OpenNicknamePopup and closed by
// the server's consent (QFReqNicknameSetting).
class NicknamePopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::NICKNAME_POPUP_STATE;

    void OpenPopup();

    void SetUIText() override;
    void Start() override;
    std::string InputHint() const override;
    void OnPressBackKey() override {}  // The tutorial cannot go on without a name.

private:
    void OnFocus() { initInputField(); }
    void OnCommit();
    void initInputField();

    Ref<TextField> userTextfield;
};

}  // namespace gh
