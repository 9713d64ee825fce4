#pragma once

#include <memory>
#include <vector>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFElementSO;

// Breaks pieces of equipment down into cores and stones.
class EquipmentExtractionPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_EXTRACTION_POPUP_STATE;
    enum class EXTRACTION_TYPE {
        HERO_PUB_EXTRACTION,
        NORMAL_EXTRACTION,
        HERO_PUB_NORMAL_EXTRACION,
        HERO_PUB_BATCH_EXTRACTION,
    };

    static void Open(const std::vector<std::shared_ptr<QFElementSO>>& items, EXTRACTION_TYPE type) {
        Pending("EquipmentExtractionPopupState::Open", items, type);
    }
};

inline const PopupClass<EquipmentExtractionPopupState> kEquipmentExtractionPopupClass;

}  // namespace gh
