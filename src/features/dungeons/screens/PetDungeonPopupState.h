#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The floors of the pet dungeon.
class PetDungeonPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_DUNGEON_POPUP_STATE;

    void OnInitPopupNetworkCallback() { Pending("PetDungeonPopupState::OnInitPopupNetworkCallback"); }
};

inline const PopupClass<PetDungeonPopupState> kPetDungeonPopupClass;

}  // namespace gh
