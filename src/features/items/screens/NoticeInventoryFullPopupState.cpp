/*
 * Fills the notice with the opener's words and ties its three buttons to their outcomes. Confirm
 * and cancel lead to the opener's own callbacks, while expand leads on to the popup that sells
 * slots.
 */
#include "features/items/screens/NoticeInventoryFullPopupState.h"

#include "features/items/screens/SlotExpandPopupState.h"

namespace gh {
namespace {

const PopupClass<NoticeInventoryFullPopupState> registered("Popup_NoticeInventoryFull");

}  // namespace

void NoticeInventoryFullPopupState::SetUIText() {
    SetText("Popup867x378/Text_Title", given.title);
    SetText("Popup867x378/Text_Notice", given.text);
    SetText("Popup867x378/Cancel_Button/Text_Cancel", given.cancelLabel);
    SetText("Popup867x378/Confirm_Button/Text_YES", given.confirmLabel);
}

void NoticeInventoryFullPopupState::Start() {
    BindTap("Popup867x378/Cancel_Button", &NoticeInventoryFullPopupState::OnCancel);
    BindTap("Popup867x378/Confirm_Button", &NoticeInventoryFullPopupState::OnConfirm);
    BindTap("Popup867x378/Expand_Button", &NoticeInventoryFullPopupState::OnExpand);
}

void NoticeInventoryFullPopupState::OnExpand() {
    // The lambda holds its own copy of the kind, so it needs nothing of this popup when it runs.
    // No onBought is passed, so a purchase reports nothing back.
    CloseAndRun([kind = given.tType] { SlotExpandPopupState::OpenPopup(kind); });
}

}  // namespace gh
