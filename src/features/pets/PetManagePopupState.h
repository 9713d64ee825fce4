#pragma once

#include "engine/base/PerRun.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The screen on which the player keeps pets and hatches eggs.
class PetManagePopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_MANAGE_POPUP_STATE;

    static inline int createPetCount = 0;  // Pet models made since unused assets were last unloaded.
};

inline const PopupClass<PetManagePopupState> kPetManagePopupClass;
inline const ResetAtRunEnd kPetManagePopupStateReset(PetManagePopupState::createPetCount);

}  // namespace gh
