#pragma once

#include "ui/PopupState.h"

namespace gh {

// Announces the hell mode over the tower's screen, once for each account.
class TowerDungeonHellTutoPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::TOWER_DUNGEON_HELL_TUTO_POPUP_STATE;

    static void OnOpen();

    void OnPressBackKey() override { Close(); }
};

}  // namespace gh
