#pragma once

#include "ui/PopupState.h"

namespace gh {

// After a lost battle in the tower: whether to fight for the floor again.
class TowerBattleContinueState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::TOWER_BATTLE_CONTINUE;

    void Start() override;

private:
    void OnCancel();
    static void OnReplay();
};

}  // namespace gh
