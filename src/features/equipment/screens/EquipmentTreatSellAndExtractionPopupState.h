#pragma once

#include <memory>

#include "ui/PopupState.h"

namespace gh {

class QFElementSO;

struct PieceToGiveUp {
    std::shared_ptr<QFElementSO> item;
};

// Sells a piece of equipment or breaks it down, and shows what each would bring.
class EquipmentTreatSellAndExtractionPopupState : public PopupWith<PieceToGiveUp> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_TREAT_SELL_AND_EXTRACTION_POPUP_STATE;

    static void OnOpen(const std::shared_ptr<QFElementSO>& item, const std::shared_ptr<QFElementSO>& holder);

    void Start() override;

private:
    void OnExtraction();
};

}  // namespace gh
