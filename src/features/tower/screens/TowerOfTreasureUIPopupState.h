#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The tower with its floors.
class TowerOfTreasureUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::TOWER_OF_TREASURE_UI_POPUP_STATE;

    static void CreateTowerDungeonList() { Pending("TowerOfTreasureUIPopupState::CreateTowerDungeonList"); }
    void OnInitPopupNetworkCallback() { Pending("TowerOfTreasureUIPopupState::OnInitPopupNetworkCallback"); }
    void SetFloorInfo() { Pending("TowerOfTreasureUIPopupState::SetFloorInfo"); }
};

inline const PopupClass<TowerOfTreasureUIPopupState> kTowerOfTreasureUIPopupClass;

}  // namespace gh
