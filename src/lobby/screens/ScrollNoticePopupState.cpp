#include "lobby/screens/ScrollNoticePopupState.h"

namespace gh {
namespace {

const PopupClass<ScrollNoticePopupState> registered("Popup_ScrollNotice");

}  // namespace

void ScrollNoticePopupState::Start() {
    BindTap("Popup867x428/Confirm_Button", &ScrollNoticePopupState::OnCloseButton);
}

}  // namespace gh
