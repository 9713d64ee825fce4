#pragma once

#include <memory>

#include "features/equipment/screens/ClipShow.h"
#include "ui/PopupState.h"

namespace gh {

class QFEquipmentInstance;

struct ProducedPiece {
    std::shared_ptr<QFEquipmentInstance> piece;
};

// Plays how a piece is made from cores, and shows it. There it can be sold or extracted at once.
class EquipmentProductionPopupState : public PopupWith<ProducedPiece> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_PRODUCTION_DISPLAY_POPUP_STATE;

    static void Open(const std::shared_ptr<QFEquipmentInstance>& piece);  // Nothing without one.

    EquipmentProductionPopupState();

    void Start() override;
    void End() override;
    void InputListener() override { show_.Listen(); }
    void OnPressBackKey() override {}

private:
    void OpenUI();
    void OnInputItemInfo();

    ClipShow show_;
};

}  // namespace gh
