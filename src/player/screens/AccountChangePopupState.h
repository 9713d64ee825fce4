#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// What the player would keep, or give up, with an account.
struct AccountInfo {
    int32_t level = 0, gold = 0, crystal = 0, heroCount = 0;
};

// Lets a guest who joins a member account with a game of its own choose which game to keep.
class AccountChangePopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ACCOUNT_CHANGE_POPUP_STATE;

    static void OpenPopup(AccountInfo current, AccountInfo prev, bool bRewarded) {
        Pending("AccountChangePopupState::OpenPopup", current, prev, bRewarded);
    }
};

inline const PopupClass<AccountChangePopupState> kAccountChangePopupClass;

}  // namespace gh
