#pragma once

#include "ui/PopupState.h"

namespace gh {

// Sells the next hatching slot.
class PetHatchSlotAddPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_HATCH_SLOT_ADD_POPUP_STATE;

    static void OnOpen();  // Tells it when every slot is bought.

    void Start() override;

private:
    void OnConfirm();
};

}  // namespace gh
