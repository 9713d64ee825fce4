#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "ui/PopupState.h"

namespace gh {

class QFElementSO;

struct GearTreat {
    enum class TREAT_TYPE { SELL, MULTIPLE_SELL };

    TREAT_TYPE type{};
    std::vector<std::shared_ptr<QFElementSO>> items;
    std::function<void(const std::shared_ptr<QFElementSO>&)> onConfirm;  // In place of the sale.
};

// Names the price of equipment, jewels or runes, and sells them.
class EquipmentTreatPopupState : public PopupWith<GearTreat> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_TREAT_POPUP;
    using TREAT_TYPE = GearTreat::TREAT_TYPE;
    using Item = std::shared_ptr<QFElementSO>;

    // The item itself knows who wears or holds it.
    static void OpenPopup(TREAT_TYPE type, const Item& item, const Item& holder);
    static void OpenPopup(TREAT_TYPE type, const Item& item, std::function<void(const Item&)> onConfirm);
    static void OpenPopupWithMultipleSell(const std::vector<Item>& items);

    void Start() override;

private:
    void OnConfirm();
};

}  // namespace gh
