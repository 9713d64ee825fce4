#pragma once

#include <memory>
#include <vector>

#include "ui/PopupState.h"

namespace gh {

class EquipBulkOption;
class QFElementSO;

// Sells or extracts many pieces of equipment at once: all that are of the chosen kinds, grades and rarities. Both ways
// remember their own choices.
class EquipmentAllSellPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_ALL_SELL_POPUP_STATE;
    enum class EQUIPMENT_MANAGE_TYPE { SELL, EXTRACT };

    void Start() override;
    void OnPressBackKey() override { Close(); }

private:
    void SetManageType(EQUIPMENT_MANAGE_TYPE type);
    void SetUI() const;
    void CloseGradesOfLegends() const;
    void OnSellConfirmPopup() const;

    EquipBulkOption& Options() const;  // The account's, for the present way.
    std::vector<std::shared_ptr<QFElementSO>> ChosenPieces() const;

    EQUIPMENT_MANAGE_TYPE manageType{};
};

}  // namespace gh
