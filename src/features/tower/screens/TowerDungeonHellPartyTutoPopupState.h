#pragma once

#include "ui/PopupState.h"

namespace gh {

// Explains the party screen of the hell mode, once for each account.
class TowerDungeonHellPartyTutoPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::TOWER_DUNGEON_HELL_PARTY_TUTO_POPUP_STATE;

    static void OnOpen();

    void OnPressBackKey() override { Close(); }
};

}  // namespace gh
