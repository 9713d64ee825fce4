#pragma once

#include "ui/PopupState.h"

namespace gh {

// Tells why the account is blocked and for how long, from the first record of PlayerInfo::blockInfoList. The player can
// only write to the support or log out. It also appears on the title screen, so its words are TitleText's.
class BlockAccountInfoPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::BLOCK_ACCOUNT_INFO_POPUP_STATE;
    static constexpr int PersistentBlockDays = 100;  // From so many days on, a block is called permanent.

    static void OpenPopup();  // Waits for the end of a scene load, which would close it.

    void SetUIText() override;
    void Start() override;
    void GameLoop() override { ShowRemainingTime(); }
    void OnPressBackKey() override {}

private:
    void ShowRemainingTime() const;
    void OnConfirm();
    void OnOneOnOneButton();
};

}  // namespace gh
