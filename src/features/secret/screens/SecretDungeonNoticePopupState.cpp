#include "features/secret/screens/SecretDungeonNoticePopupState.h"

#include "app/Game.h"

namespace gh {

namespace {

const PopupClass<SecretDungeonNoticePopupState> registered("SecretDungeon/Popup_SecretDungeon_NoticeImpossible");

}  // namespace

void SecretDungeonNoticePopupState::Open(std::string_view notice_text_key, std::function<void()> confirm) {
    Game::Push<SecretDungeonNoticePopupState>({std::string(notice_text_key), std::move(confirm)});
}

void SecretDungeonNoticePopupState::SetUIText() {
    SetTextById("Popup/Text_Notice", given.notice_text_key);
}

void SecretDungeonNoticePopupState::Start() {
    BindClick("Popup/Confirm_Button", &SecretDungeonNoticePopupState::OnConfirm);
}

}  // namespace gh
