#include "player/screens/NicknamePopupState.h"

#include "app/Game.h"
#include "core/UtilText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/TextField.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "net/QFNetwork.h"
#include "player/screens/QFReqNicknameSetting.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const PopupClass<NicknamePopupState> registered;

constexpr size_t kShortestName = 2;

// Korean, Japanese and Chinese characters count twice.
int32_t WidestName() {
    return Game::RSC().general->limit_byte_nickname;
}

void Notice(std::string_view key) {
    GameUI::OpenMessagePopupWithTextID("Common_Notice", key);
}

void SendOrRefuse(std::string_view name) {
    if (Utf::Length(name) < kShortestName) {
        GameUI::ToastPopupMessegeWithTextID("NicknamePopupState_GuideMakeNameMinimumLength");
    } else if (Util::GetByteCountByLanguageCode(name) > WidestName()) {
        GameUI::ToastPopupMessege(
            LocalizedText::Get("NicknamePopupState_GuideMakeName", WidestName() / 2, WidestName()));
    } else if (GameUI::IsContainUnsupportedCharacterEx(name)) {
        Notice("Common_InculdeUnsupportedCharacter");
    } else if (Game::hasNickProhibitedWord(name)) {
        Notice("NicknamePopupState_HasProhibitedWord");
    } else if (Util::IsContainSpecialChar(name)) {
        Notice("NicknamePopupState_ContainSpecialChar");
    } else {
        QFNetwork::RequestPacket<QFReqNicknameSetting>(name);
    }
}

}  // namespace

void NicknamePopupState::OpenPopup() {
    SetActive("01Nickname_User", true);
    SetActive("02Nickname_Friend", false);
    userTextfield_->onFocus.Set(this, &NicknamePopupState::OnFocus);
    userTextfield_->onCommit.Set(this, &NicknamePopupState::OnCommit);
    BindTap("01Nickname_User/Button/Button", &NicknamePopupState::OnInputButton);
}

void NicknamePopupState::SetUIText() {
    SetTextById("01Nickname_User/Text_Title", "NicknamePopupState_InputNickName");
    SetTextById("01Nickname_User/Text_Question", "NicknamePopupState_AskName");
    SetTextById("01Nickname_User/Text_Field/Channel_Text", "Common_InputHere");
    SetTextById("01Nickname_User/Text_Info", "NicknamePopupState_GuideMakeNickName", WidestName() / 2, WidestName());
    SetTextById("01Nickname_User/Button/ButtonText_YES", "NicknamePopupState_InpuComplete");
}

void NicknamePopupState::Start() {
    PopupState::Start();
    bNotifyPopup = true;
    userTextfield_ = &Get<TextField>("01Nickname_User/Text_Field");
    userTextfield_->keyboard = KeyboardKind::NamePhonePad;
}

void NicknamePopupState::End() {
    userTextfield_ = nullptr;
    PopupState::End();
}

void NicknamePopupState::OnCommit() {
    const std::string_view name = Strings::Trim(userTextfield_->Text());
    if (name.empty()) return;
    SendOrRefuse(name);
    initInputField();
}

void NicknamePopupState::initInputField() {
    if (userTextfield_) userTextfield_->SetText("");
}

}  // namespace gh
