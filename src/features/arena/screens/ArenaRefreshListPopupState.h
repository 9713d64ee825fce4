#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

// Asks before the player pays for new opponents. They cost nothing any more once some minutes have passed.
class ArenaRefreshListPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARENA_REFRESH_LIST_POPUP_STATE;

    static int32_t SecondsUntilFree();

    void Start() override;
    void GameLoop() override { UpdateTimer(); }

private:
    void UpdateTimer() const;
    void OnConfirmButton();
};

}  // namespace gh
