#pragma once

#include <string_view>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The party screen of the tower.
class TowerDungeonPartySelectPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::TOWER_DUNGEON_PARTY_SELECT_POPUP_STATE;

    static void OnOpen(std::string_view title, bool isContinue) {
        Pending("TowerDungeonPartySelectPopupState::OnOpen", title, isContinue);
    }
    void StopAutoPlay() { Pending("TowerDungeonPartySelectPopupState::StopAutoPlay"); }
    void SetUIEnable(bool enable) { Pending("TowerDungeonPartySelectPopupState::SetUIEnable", enable); }
};

inline const PopupClass<TowerDungeonPartySelectPopupState> kTowerDungeonPartySelectPopupClass;

}  // namespace gh
