#pragma once

#include <cstdint>
#include <functional>

#include "data/schema/SecretDungeonRows.h"
#include "ui/PopupState.h"

namespace gh {

struct SecretRetryOffer {
    SecretDungeonTurn turnInfo;  // What the attack costs, and its bonus.
    int32_t count = 0;           // The number of the attack, from 1.
    std::function<void()> confirmCallback{}, cancelCallback{};
};

// Asks whether to attack a secret dungeon once more.
class SecretDungeonRetryConfirmPopupState : public PopupWith<SecretRetryOffer> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_RETRY_CONFIRM_POPUP_STATE;

    static void Open(const SecretDungeonTurn& turnInfo, int32_t count, std::function<void()> confirm,
                     std::function<void()> cancel = {});

    void SetUIText() override;
    void Start() override;
    void OnPressBackKey() override { OnCancel(); }

private:
    void OnConfirm() { CloseAndRun(given.confirmCallback); }
    void OnCancel() { CloseAndRun(given.cancelCallback); }
};

}  // namespace gh
