#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "ui/PopupState.h"

namespace gh {

// What the player would keep, or give up, with an account.
struct AccountInfo {
    int32_t level = 0, gold = 0, crystal = 0, heroCount = 0;
};

struct AccountChangeOpening {
    AccountInfo m_currentInfo, m_prevInfo;  // The guest's game, and the member account's.
    bool isRewarded = false;                // The guest has had the gift for joining.
};

// Lets a guest who joins a member account with a game of its own choose which game to keep. It also appears on the
// title screen, so its words are TitleText's.
class AccountChangePopupState : public PopupWith<AccountChangeOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::ACCOUNT_CHANGE_POPUP_STATE;

    static void OpenPopup(AccountInfo current, AccountInfo prev, bool bRewarded);

    void SetUIText() override;
    void Start() override;

private:
    enum class Choice { None, Current, Prev };

    void ShowGame(const std::string& panel, std::string_view captionKey, const AccountInfo& game) const;
    void MarkPanel(const std::string& panel, bool chosen) const;

    void OnSelectDataButton(Choice choice);
    void OnPRZButton();
    void OnCancelButton();
    void ConfirmChoice();
    void PRZAction();

    Choice selectedIndex = Choice::None;
};

}  // namespace gh
