#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The floors of the jewel dungeon.
class JewelDungeonPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_DUNGEON_POPUP_STATE;

    void OnInitPopupNetworkCallback() { Pending("JewelDungeonPopupState::OnInitPopupNetworkCallback"); }
};

inline const PopupClass<JewelDungeonPopupState> kJewelDungeonPopupClass;

}  // namespace gh
