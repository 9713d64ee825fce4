/*
 * Shows the emoticons as buttons and adds the text of the chosen one to the field for which the
 * popup was opened. OpenPopup keeps the field and prepares the buttons; Pick writes to the field,
 * gives it the focus again and closes.
 */
#include "features/chat/screens/EmoticonChatPopup.h"

#include "core/UtilScene.h"
#include "engine/controls/TextField.h"
#include "engine/controls/UIManager.h"
#include "engine/text/Format.h"
#include "features/chat/Emoticon.h"

namespace gh {
namespace {

const TemplateComponent<EmoticonChatPopup> registered("EmoticonChatPopup");

void ShowPicture(GameObject& button, Emoticon::EmoticonType emoticon) {
    constexpr std::string_view kPicture = "Picture";
    // A button that has its picture from an earlier opening is left alone, so reopening does not
    // stack copies.
    GameObject* picture = button.FindOptional(kPicture) ? nullptr : Emoticon::GetEmoticon(emoticon);
    if (!picture) return;
    picture->name = kPicture;
    picture->SetParentKeepLocal(&button);
    picture->localPosition = {0, 0, -1};
    Util::SetLayer_ChildrenObjects(*picture, button.layer);
}

}  // namespace

void EmoticonChatPopup::OpenPopup(TextField& field) {
    m_textField = field;
    Object().SetActive(true);
    BindTap("BACK_BLACK", &EmoticonChatPopup::OnClose);
    // The number names the button and is the enum value too: 3 stands for Emoticon_3 and
    // EmoticonType{3}. Counting starts at 1 and ends before MaxCount.
    for (int number = 1; number < static_cast<int>(Emoticon::EmoticonType::MaxCount); ++number) {
        const std::string button = Format("Popup/Emoticon/Emoticon_{0}", number);
        BindTap(button, [this, number] { Pick(number); });
        ShowPicture(Get(button), Emoticon::EmoticonType{number});
    }
}

void EmoticonChatPopup::Pick(int number) {
    // Without a field the tap just closes the popup.
    if (m_textField) {
        m_textField->SetText(m_textField->Text() + Emoticon::GetEmoticonText(Emoticon::EmoticonType{number}));
        UIManager::Instance().SetFocus(m_textField);
    }
    OnClose();
}

}  // namespace gh
