#pragma once

#include <functional>
#include <string_view>
#include <utility>

#include "features/items/SlotExpandType.h"
#include "ui/PopupState.h"

namespace gh {

// Tells that an inventory is full, and offers to buy slots. GameUI::OpenInventoryFullMessagePopupWithTextID opens it.
class NoticeInventoryFullPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SLOT_EXPEND_MESSAGE_TWOBUTTON_POPUP;

    void SetConfirmCallback(std::function<void()> action) { confirmCallback = std::move(action); }
    void SetCancelCallback(std::function<void()> action) { cancelCallback = std::move(action); }
    void SetExpandType(SlotExpandType kind) { tType = kind; }
    void SetText(std::string_view title, std::string_view text, std::string_view cancel, std::string_view confirm);
    void CommonSetText(std::string_view title, std::string_view cancel, std::string_view confirm);

    void Start() override;
    void OnPressBackKey() override { OnCancel(); }

private:
    void OnConfirm() { CloseAndRun(confirmCallback); }
    void OnCancel() { CloseAndRun(cancelCallback); }
    void OnExpand();
    void CloseAndRun(std::function<void()> action);

    std::function<void()> confirmCallback, cancelCallback;
    SlotExpandType tType = SlotExpandType::UnitSlot;
};

}  // namespace gh
