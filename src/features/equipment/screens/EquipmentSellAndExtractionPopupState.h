#pragma once

#include <functional>
#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFEquipmentInstance;

// Shows a piece that has just been won, and offers to sell or extract it.
class EquipmentSellAndExtractionPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_SELL_AND_EXTRACTION_POPUP_STATE;

    static void Open(std::shared_ptr<QFEquipmentInstance> piece, std::function<void()> onClosed) {
        Pending("EquipmentSellAndExtractionPopupState::Open", piece, onClosed);
    }
};

inline const PopupClass<EquipmentSellAndExtractionPopupState> kEquipmentSellAndExtractionPopupClass;

}  // namespace gh
