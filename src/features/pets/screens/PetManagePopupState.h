#pragma once

#include <cstdint>

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The screen on which the player keeps pets and hatches eggs.
class PetManagePopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_MANAGE_POPUP_STATE;

    enum class PET_MANAGE_POPUP_STATE : int32_t { PET_MANAGE, EGG_HATCH, PET_COMBINE };

    static inline int createPetCount = 0;  // Pet models made since unused assets were last unloaded.

    // Opens it on a tab, showing that pet; 0 for none.
    static void OnOpen(PET_MANAGE_POPUP_STATE tab, int64_t pet_id) {
        Pending("PetManagePopupState::OnOpen", tab, pet_id);
        Game::PushSubGameState(kId);
    }
    PET_MANAGE_POPUP_STATE CurrentPopupState() const {
        Pending("PetManagePopupState::CurrentPopupState");
        return PET_MANAGE_POPUP_STATE::PET_MANAGE;
    }
    void SetMenuNewIcon() { Pending("PetManagePopupState::SetMenuNewIcon"); }
    void UpdateUI(PET_MANAGE_POPUP_STATE tab) { Pending("PetManagePopupState::UpdateUI", tab); }
};

inline const PopupClass<PetManagePopupState> kPetManagePopupClass;
inline const ResetAtRunEnd kPetManagePopupStateReset(PetManagePopupState::createPetCount);

}  // namespace gh
