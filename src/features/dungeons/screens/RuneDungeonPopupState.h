#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The floors of the rune dungeon.
class RuneDungeonPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUNE_DUNGEON_POPUP_STATE;

    void OnInitPopupNetworkCallback() { Pending("RuneDungeonPopupState::OnInitPopupNetworkCallback"); }
};

inline const PopupClass<RuneDungeonPopupState> kRuneDungeonPopupClass;

}  // namespace gh
