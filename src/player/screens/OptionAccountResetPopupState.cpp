/*
 * Guards an account reset with a number that the player has to copy. The number is drawn once when
 * the popup starts, shown in a label and kept until the popup closes. OK compares the typed text
 * with it: a match closes the popup and runs the opener's action, anything else opens a message
 * and the player may try again.
 */
#include "player/screens/OptionAccountResetPopupState.h"

#include <utility>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Random.h"
#include "engine/controls/TextField.h"
#include "engine/text/Parse.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<OptionAccountResetPopupState> registered("Popup_OptionAccountResetPopup");

// The bounds keep the number at five digits, so it never starts with a zero that the label would
// drop.
constexpr int32_t _randomMin = 10000, _randomMax = 99999;
constexpr int32_t kSecondsPerHour = 3600;

constexpr std::string_view _subTitleTextPath = "Text_SubTitle";
constexpr std::string_view _resetNumberTextPath = "BoxTextReset_Number/TextReset_Number";
constexpr std::string_view _buttonOkPath = "Button/Button_Input";
constexpr std::string_view _buttonCanclePath = "Button/Button_Cancel";
constexpr std::string_view _inputTextFieldPath = "Text_Field";

constexpr std::string_view _subTitleTextKey = "OptionAccountResetPopupState_ResetSubTitle";

}  // namespace

void OptionAccountResetPopupState::OpOpen(std::function<void()> onOk) {
    Game::Push<OptionAccountResetPopupState>(std::move(onOk));
    QFSound::PlaySE("UI_Button_Choose");
}

void OptionAccountResetPopupState::Start() {
    // Drawn before UpdateText, which would otherwise show the initial 0.
    _randomNumber = Random::Int(_randomMin, _randomMax);
    UpdateText();

    auto& field = Get<TextField>(_inputTextFieldPath);
    field.keyboard = KeyboardKind::NamePhonePad;
    field.onFocus.Set(this, &OptionAccountResetPopupState::OnFocus);
    BindClick(_buttonOkPath, &OptionAccountResetPopupState::OnOKInput);
    BindClick(_buttonCanclePath, &OptionAccountResetPopupState::OnCancleInput);
}

void OptionAccountResetPopupState::UpdateText() {
    // The term is held in seconds and whole hours are shown: 7200 gives 2, and 5400 gives 1
    // because the division drops the rest.
    const int32_t hours = Game::RSC().general->reset_account_refresh_term / kSecondsPerHour;
    SetTextById(_subTitleTextPath, _subTitleTextKey, hours);
    SetText(_resetNumberTextPath, std::to_string(_randomNumber));
}

void OptionAccountResetPopupState::OnOKInput() {
    if (!IsEqualResetText(Get<TextField>(_inputTextFieldPath).Text())) {
        // The number is not drawn again after a wrong entry, so the label stays right. The field
        // is emptied by the message's callback.
        return GameUI::OpenMessagePopupWithTextID("OptionAccountResetPopupState_InvalidResetTitle",
                                                  "OptionAccountResetPopupState_InvalidResetInfo",
                                                  [this] { initInputField(); });
    }
    CloseAndRun(given);
}

void OptionAccountResetPopupState::OnCancleInput() {
    Close();
}

// White space around the number, a sign and leading zeros make no difference.
bool OptionAccountResetPopupState::IsEqualResetText(std::string_view value) const {
    // Text that is no number parses to an empty optional, which equals no number, so an empty
    // field is refused too.
    return TryParseNumber<int32_t>(value) == _randomNumber;
}

void OptionAccountResetPopupState::initInputField() {
    // A missing field is passed over here, while Start requires it.
    if (auto* field = Find<TextField>(_inputTextFieldPath)) field->SetText("");
}

std::string OptionAccountResetPopupState::InputHint() const {
    return LocalizedText::Get("Util_PlaceHolderAccountInit");
}

}  // namespace gh
