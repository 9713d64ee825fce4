#include "features/items/screens/NoticeInventoryFullPopupState.h"

#include "features/items/screens/SlotExpandPopupState.h"

namespace gh {
namespace {

const PopupClass<NoticeInventoryFullPopupState> registered;

}  // namespace

void NoticeInventoryFullPopupState::SetText(std::string_view title, std::string_view text, std::string_view cancel,
                                            std::string_view confirm) {
    CommonSetText(title, cancel, confirm);
    PopupState::SetText("Popup867x378/Text_Notice", text);
}

void NoticeInventoryFullPopupState::CommonSetText(std::string_view title, std::string_view cancel,
                                                  std::string_view confirm) {
    PopupState::SetText("Popup867x378/Text_Title", title);
    PopupState::SetText("Popup867x378/Cancel_Button/Text_Cancel", cancel);
    PopupState::SetText("Popup867x378/Confirm_Button/Text_YES", confirm);
    SetTextById("Popup867x378/Expand_Button/Text_Expand", "SlotExpandPopupState_AddSlotBtn");
}

void NoticeInventoryFullPopupState::Start() {
    PopupState::Start();
    BindTap("Popup867x378/Cancel_Button", &NoticeInventoryFullPopupState::OnCancel);
    BindTap("Popup867x378/Confirm_Button", &NoticeInventoryFullPopupState::OnConfirm);
    BindTap("Popup867x378/Expand_Button", &NoticeInventoryFullPopupState::OnExpand);
}

void NoticeInventoryFullPopupState::OnExpand() {
    CloseAndRun([kind = tType] { SlotExpandPopupState::OpenPopup(kind); });
}

void NoticeInventoryFullPopupState::CloseAndRun(std::function<void()> action) {
    Close();
    if (action) action();
}

}  // namespace gh
