/*
 * Carries the words, the kind of inventory and two callbacks from the opener to the popup, which
 * reads them through given.
 */
#pragma once

#include <functional>
#include <string>

#include "features/items/SlotExpandType.h"
#include "ui/PopupState.h"

namespace gh {

struct InventoryFullNotice {
    SlotExpandType tType = SlotExpandType::UnitSlot;
    std::string title, text, cancelLabel, confirmLabel;
    // Expanding runs neither of these; it needs tType alone.
    std::function<void()> confirmCallback, cancelCallback;
};

// Tells that an inventory is full, and offers to buy slots. GameUI::OpenInventoryFullMessagePopupWithTextID opens it.
class NoticeInventoryFullPopupState : public PopupWith<InventoryFullNotice> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SLOT_EXPEND_MESSAGE_TWOBUTTON_POPUP;

    void SetUIText() override;
    void Start() override;
    // Goes the way of the cancel button, so cancelCallback covers both ways out.
    void OnPressBackKey() override { OnCancel(); }

private:
    void OnConfirm() { CloseAndRun(given.confirmCallback); }
    void OnCancel() { CloseAndRun(given.cancelCallback); }
    void OnExpand();
};

}  // namespace gh
