#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Plays the extraction of equipment or cards, and leads on to its result.
class EquipementExtractionDisplayPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_EXTRACTION_DISPLAY_POPUP_STATE;

    static void Open(const std::vector<int32_t>& cardCores) {
        Pending("EquipementExtractionDisplayPopupState::Open", cardCores);
    }
};

inline const PopupClass<EquipementExtractionDisplayPopupState> kEquipementExtractionDisplayPopupClass;

}  // namespace gh
