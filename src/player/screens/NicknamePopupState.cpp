#include "player/screens/NicknamePopupState.h"

#include "app/Game.h"
#include "core/UtilText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/TextField.h"
#include "engine/text/Utf.h"
#include "net/QFNetwork.h"
#include "player/requests/QFReqNicknameSetting.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

const PopupClass<NicknamePopupState> registered("Popup_NicknameUI");

constexpr size_t kShortestName = 2;

// Korean, Japanese and Chinese characters count twice.
int32_t WidestName() {
    return Game::RSC().general->limit_byte_nickname;
}

// Also the wide blank, which is what the space bar of a Japanese or Chinese keyboard types.
std::string Trimmed(std::string_view typed) {
    constexpr std::u16string_view kWhiteSpace =
        u" \t\n\v\f\r\u0085\u00A0\u1680\u2000\u2001\u2002\u2003\u2004\u2005"
        u"\u2006\u2007\u2008\u2009\u200A\u2028\u2029\u202F\u205F\u3000";
    std::u16string name = Utf::ToUtf16(typed);
    name.erase(name.find_last_not_of(kWhiteSpace) + 1);
    name.erase(0, name.find_first_not_of(kWhiteSpace));
    return Utf::FromUtf16(name);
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
    userTextfield->onFocus.Set(this, &NicknamePopupState::OnFocus);
    userTextfield->onCommit.Set(this, &NicknamePopupState::OnCommit);
    BindClick("01Nickname_User/Button/Button", [this] { userTextfield->Submit(); });
}

void NicknamePopupState::SetUIText() {
    SetTextById("01Nickname_User/Text_Info", "NicknamePopupState_GuideMakeNickName", WidestName() / 2, WidestName());
}

void NicknamePopupState::Start() {
    userTextfield = &Get<TextField>("01Nickname_User/Text_Field");
    userTextfield->keyboard = KeyboardKind::NamePhonePad;
}

void NicknamePopupState::OnCommit() {
    const std::string name = Trimmed(userTextfield->Text());
    if (name.empty()) return;
    SendOrRefuse(name);
    initInputField();
}

void NicknamePopupState::initInputField() {
    if (userTextfield) userTextfield->SetText("");
}

std::string NicknamePopupState::InputHint() const {
    const int32_t limit = Game::RSC().general->limit_byte_nickname;
    return LocalizedText::Get("Util_PlaceHolderNickname", limit / kBytesPerCharacter, limit);
}

}  // namespace gh
