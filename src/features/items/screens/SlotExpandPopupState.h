#pragma once

#include <functional>

#include "features/items/SlotExpandType.h"
#include "ui/PopupState.h"

namespace gh {

struct SlotExpandOpening {
    SlotExpandType expandType = SlotExpandType::UnitSlot;
    std::function<void()> m_yesCallback;
};

// Sells more slots of an inventory. Whoever opens it has made sure that the inventory can grow.
class SlotExpandPopupState : public PopupWith<SlotExpandOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SLOT_EXPAND_POPUP;
    using ExpandType = SlotExpandType;  // It stands outside the class so that GameUI.h can declare it.

    static void OpenPopup(ExpandType kind, std::function<void()> onBought = {});

    void SetUIText() override;
    void Start() override;

private:
    void OnNoButton() { Close(); }
    void OnUpButton();
};

}  // namespace gh
