#include "player/screens/OptionAccountResetPopupState.h"

#include <utility>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Random.h"
#include "engine/controls/TextField.h"
#include "engine/text/Parse.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<OptionAccountResetPopupState> registered;

constexpr int32_t kRandomMin = 10000, kRandomMax = 99999;
constexpr int32_t kSecondsPerHour = 3600;
constexpr std::string_view kInputTextField = "Text_Field";

}  // namespace

void OptionAccountResetPopupState::OpOpen(std::function<void()> onOk) {
    Game::Popup<OptionAccountResetPopupState>().onOk_ = std::move(onOk);
    Game::PushSubGameState(kId);
    QFSound::PlaySE("UI_Button_Choose");
}

void OptionAccountResetPopupState::Start() {
    PopupState::Start();
    bNotifyPopup = true;
    randomNumber_ = Random::Int(kRandomMin, kRandomMax);
    UpdateText();

    auto& field = Get<TextField>(kInputTextField);
    field.keyboard = KeyboardKind::NamePhonePad;
    field.onFocus.Set(this, &OptionAccountResetPopupState::OnFocus);
    BindTap("Button/Button_Input", &OptionAccountResetPopupState::OnOKInput);
    BindTap("Button/Button_Cancel", &OptionAccountResetPopupState::OnCancleInput);
}

void OptionAccountResetPopupState::End() {
    onOk_ = {};
    PopupState::End();
}

void OptionAccountResetPopupState::UpdateText() {
    const int32_t hours = Game::RSC().general->reset_account_refresh_term / kSecondsPerHour;
    SetTextById("04TitleFrame/Text_Title", "Common_ResetTitle");
    SetTextById("Text_SubTitle", "OptionAccountResetPopupState_ResetSubTitle", hours);
    SetTextById("TextReset_Info", "OptionAccountResetPopupState_ResetInfo");
    SetText("BoxTextReset_Number/TextReset_Number", std::to_string(randomNumber_));
    SetTextById("Text_Field/Channel_Text", "Common_InputHere");
    SetTextById("Button/Button_Input/Text", "Common_Confirm");
    SetTextById("Button/Button_Cancel/Text", "Common_Cancel");
}

void OptionAccountResetPopupState::OnOKInput() {
    QFSound::PlaySE("UI_Button_Click");
    if (!IsEqualResetText(Get<TextField>(kInputTextField).Text())) {
        return GameUI::OpenMessagePopupWithTextID("OptionAccountResetPopupState_InvalidResetTitle",
                                                  "OptionAccountResetPopupState_InvalidResetInfo",
                                                  [this] { initInputField(); });
    }
    if (const auto reset = std::exchange(onOk_, {})) reset();
    Close();
}

void OptionAccountResetPopupState::OnCancleInput() {
    QFSound::PlaySE("UI_Button_Click");
    Close();
}

// White space around the number, a sign and leading zeros make no difference.
bool OptionAccountResetPopupState::IsEqualResetText(std::string_view value) const {
    return TryParseNumber<int32_t>(value) == randomNumber_;
}

void OptionAccountResetPopupState::initInputField() {
    if (auto* field = Find<TextField>(kInputTextField)) field->SetText("");
}

}  // namespace gh
