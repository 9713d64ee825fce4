#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "ui/PopupState.h"

namespace gh {

class QFEquipmentInstance;

// Takes a piece off another hero, once the player has seen who wears it and what that costs.
struct UnEquipItemWarning {
    std::shared_ptr<QFEquipmentInstance> piece;
    int64_t selectedUnitId = 0;                 // The hero whom the hall shows.
    std::function<void(bool)> onTakenOff = {};  // Only after a success.
};

class UnEquipItemWarningPopupState : public PopupWith<UnEquipItemWarning> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNEQUIP_ITEM_WARNING_POPUP_STATE;

    // Nothing happens for a piece that nobody wears.
    static void OnOpen(const std::shared_ptr<QFEquipmentInstance>& piece, int64_t selectedUnitId,
                       std::function<void(bool)> onTakenOff = {});

    void Start() override;
    void OnPressBackKey() override { Close(); }

private:
    bool ReplacesAnother() const;
    void OnConfirm();
    Routine TakeOff();
};

}  // namespace gh
