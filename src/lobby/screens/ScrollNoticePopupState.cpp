#include "lobby/screens/ScrollNoticePopupState.h"

namespace gh {
namespace {

const PopupClass<ScrollNoticePopupState> registered;

}  // namespace

void ScrollNoticePopupState::SetUIText() {
    SetTextById("Popup867x428/Text_Title", "NoticeSideIcon_Announcement");
    SetTextById("Popup867x428/Confirm_Button/Text_YES", "Common_Confirm");
}

void ScrollNoticePopupState::Start() {
    PopupState::Start();
    BindTap("Popup867x428/Confirm_Button", &ScrollNoticePopupState::OnCloseButton);
}

}  // namespace gh
