#pragma once

#include <cstdint>
#include <functional>

#include "ui/PopupState.h"

namespace gh {

struct SecretRestEnd {
    int32_t cost = 0;  // Diamonds.
    std::function<void()> confirmCallback{}, cancelCallback{};
};

// Ends the rest that heroes and pets need after a secret dungeon. The confirm callback runs once they have rested.
class SecretDungeonInitCooltimePopupState : public PopupWith<SecretRestEnd> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_INIT_COOLTIME_POPUP_STATE;

    static void Open(SecretRestEnd opening);

    void SetUIText() override;
    void Start() override;
    void OnPressBackKey() override { OnCancel(); }

private:
    void OnConfirm();
    void OnCancel() { CloseAndRun(given.cancelCallback); }
};

}  // namespace gh
