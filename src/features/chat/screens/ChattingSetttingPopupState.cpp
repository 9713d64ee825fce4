/*
 * Lets the player change two stored chat settings, the number of lines and the display toggle, and
 * tells the chat UI after a change. OnOpen binds the controls and shows the stored values,
 * ChangeLines moves the number by a step, and ShowLines draws it again. The popup holds no copy of
 * the values: they are read from and written to the common user data.
 */
#include "features/chat/screens/ChattingSetttingPopupState.h"

#include "engine/controls/Toggle.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/screens/MessengerBlockPopup.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const TemplateComponent<ChattingSetttingPopupState> registered("ChattingSetttingPopupState");

constexpr const char* kFewer = "Popup/Setting_Obj/ArrowButton1";
constexpr const char* kMore = "Popup/Setting_Obj/ArrowButton2";
constexpr const char* kDisplay = "Popup/Setting_Obj/ChattingMessgeOnOff";
constexpr int32_t kFewestLines = 1, kMostLines = UserCommonData::_chatLineMax;

}  // namespace

void ChattingSetttingPopupState::OnOpen() {
    Object().SetActive(true);
    BindTap(kFewer, [this] { ChangeLines(-1); });
    BindTap(kMore, [this] { ChangeLines(1); });
    BindClick("Popup/01Button_Cancel", &ChattingSetttingPopupState::OnClose);
    BindTap("Popup/Setting_Obj/BlockSettingButton", [] {
        if (auto* blocked = QFChatUI::Instance()->SubPopup<MessengerBlockPopup>()) blocked->OnOpen();
    });
    // The stored state is shown before the handler is attached, so on a first opening this cannot
    // count as a change by the player.
    auto& display = Get<Toggle>(kDisplay);
    display.ShowOn(UserDataManager::CommonData().chatDisplay());
    display.onChange.Set(this, &ChattingSetttingPopupState::OnChangeDisplay);
    ShowLines();
}

void ChattingSetttingPopupState::ChangeLines(int32_t step) {
    auto& lines = UserDataManager::CommonData().chatLine;
    const int32_t wanted = lines() + step;
    // A step out of the range is dropped before the sound and the save: at 1 line a step of -1
    // wants 0, which is below kFewestLines.
    if (wanted < kFewestLines || wanted > kMostLines) return;
    QFSound::PlaySE(kClick);
    lines.Set(wanted);
    ShowLines();
    QFChatUI::Instance()->RefreshChatLine();
}

void ChattingSetttingPopupState::ShowLines() {
    const int32_t lines = UserDataManager::CommonData().chatLine();
    SetText("Popup/Setting_Obj/ChattingMessageNumber", std::to_string(lines));
    // An arrow is disabled at its end of the range, so at 1 line the player can go up but not
    // down.
    Get<Control>(kFewer).SetControlIsEnabled(lines > kFewestLines);
    Get<Control>(kMore).SetControlIsEnabled(lines < kMostLines);
}

void ChattingSetttingPopupState::OnChangeDisplay() {
    UserDataManager::CommonData().chatDisplay.Set(Get<Toggle>(kDisplay).IsOn());
    QFChatUI::Instance()->SetDisplayChatLine();
}

}  // namespace gh
