#pragma once

#include "ui/PopupState.h"

namespace gh {

// Explains once how two pieces are joined.
class EquipmentTranscendGuidePopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIP_TRANSCEND_GUIDE_POPUP_STATE;

    void Start() override;
};

}  // namespace gh
