#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The party screen of the world raid.
class WorldRaidPartySelectUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_PARTY_SELECT_UI_POPUP_STATE;

    static void OnOpen() { Pending("WorldRaidPartySelectUIPopupState::OnOpen"); }
};

inline const PopupClass<WorldRaidPartySelectUIPopupState> kWorldRaidPartySelectUIPopupClass;

}  // namespace gh
