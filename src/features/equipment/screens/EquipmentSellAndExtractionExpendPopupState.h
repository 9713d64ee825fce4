#pragma once

#include <functional>
#include <memory>

#include "features/equipment/screens/EquipmentSellAndExtractionPopupState.h"

namespace gh {

// Also shows whom the piece suits. For one of the player's own heroes, what it wears now stands beside it.
class EquipmentSellAndExtractionExpendPopupState : public GainedPiecePopup {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_SELL_AND_EXTRACTION_EXTEND_POPUP_STATE;

    static void Open(std::shared_ptr<QFEquipmentInstance> piece, std::function<void()> onClosed);

    void Start() override;
    void End() override;
};

}  // namespace gh
