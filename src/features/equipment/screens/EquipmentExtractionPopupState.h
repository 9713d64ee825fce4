#pragma once

#include <memory>
#include <vector>

#include "ui/PopupState.h"

namespace gh {

class QFElementSO;

struct ExtractionOffer {
    // Where the player has asked for it.
    enum class EXTRACTION_TYPE {
        HERO_PUB_EXTRACTION,        // The extraction mode of the hall's gear tab.
        NORMAL_EXTRACTION,          // A piece that has just been won.
        HERO_PUB_NORMAL_EXTRACION,  // One piece of the gear tab.
        HERO_PUB_BATCH_EXTRACTION,  // The bulk extraction.
    };

    std::vector<std::shared_ptr<QFElementSO>> items;
    EXTRACTION_TYPE type{};
};

// Asks whether these pieces are to be broken down, and shows what they can bring.
class EquipmentExtractionPopupState : public PopupWith<ExtractionOffer> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_EXTRACTION_POPUP_STATE;
    using EXTRACTION_TYPE = ExtractionOffer::EXTRACTION_TYPE;

    static void Open(const std::vector<std::shared_ptr<QFElementSO>>& items, EXTRACTION_TYPE type);

    void Start() override;

private:
    void OnConfirm();
};

}  // namespace gh
