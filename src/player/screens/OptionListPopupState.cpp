/*
 * Shows a list from which one entry is chosen. The opener supplies the values, the marked one and
 * functions that give each row its texts. A tap moves the mark and reports the value at once; OK
 * and Cancel merely call back, and it is up to the opener to remember the last reported value and
 * to close the popup.
 */
#include "player/screens/OptionListPopupState.h"

#include <utility>

#include "app/Game.h"
#include "player/screens/Option_ToggleListItemNormal.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<OptionListPopupState> registered("Popup_OptionListPopup");

// A copy runs, because closing the popup forgets the callback.
void Run(std::function<void()> callback) {
    if (callback) callback();
}

}  // namespace

void OptionListPopupState::OnOpen(OptionChoices choices) {
    Game::Push<OptionListPopupState>(std::move(choices));
    QFSound::PlaySE("UI_Button_Choose");
}

void OptionListPopupState::Start() {
    // Kept apart from the rows, because the opener may call UpdateText again while the list is
    // open, as the language list does.
    UpdateText();
    ShowChoices();
    BindClick("Button/Button_Input", &OptionListPopupState::OnOK);
    BindClick("Button/Button_Cancel", &OptionListPopupState::OnCancle);
}

void OptionListPopupState::UpdateText() const {
    SetTextById("04TitleFrame/Text_Title", given.titleTextKey);
    // Without a key the subtitle keeps the text it was laid out with.
    if (!given.subTitleTextKey.empty()) SetTextById("SubTitle_Background/Text_SubTitle", given.subTitleTextKey);
    SetTextById("Button/ButtonText_YES", "Common_Confirm");
    SetTextById("Button/ButtonText_Cancel", "Common_Cancel");
}

void OptionListPopupState::ShowChoices() const {
    std::vector<OptionChoice> choices;
    for (const OptionValue& value : given.data) {
        // Either text function may be missing, and its text is then empty.
        const auto textBy = [&](const auto& getText) { return getText ? getText(value) : ""; };
        choices.push_back({value, textBy(given.getListText), textBy(given.getSubListText)});
    }
    auto& list = Records<Option_ToggleListItemNormal>("ScrollList");
    list.Select(OptionChoice{given.selectData});
    // Set up before Show hands over the rows. Each row compares itself with the list's present
    // selection, so a refresh moves the mark.
    list.Decorate([this, &list](Option_ToggleListItemNormal& item, const OptionChoice& choice) {
        item.UpdateValue(list.Selected() == choice);
        // The handler keeps its own copy of the value, since the row's choice may be gone by the
        // time of a tap.
        item.SetInputDelegate([this, value = choice.value] { OnSelectItem(value); });
    });
    list.Show(std::move(choices));
}

void OptionListPopupState::OnSelectItem(const OptionValue& value) const {
    QFSound::PlaySE("UI_Button_Click");
    auto& list = Records<Option_ToggleListItemNormal>("ScrollList");
    // The mark is moved and redrawn before the callback runs, so the opener finds the list up to
    // date.
    list.Select(OptionChoice{value});
    list.Refresh();
    if (const auto onSelect = given.onSelect) onSelect(value);
}

void OptionListPopupState::OnOK() {
    Run(given.onOKBtn);
}

void OptionListPopupState::OnCancle() {
    Run(given.onCancelBtn);
}

void OptionListPopupState::OnPressBackKey() {
    // The back key counts as Cancel, so the opener can undo what it previewed before the list
    // goes.
    Run(given.onCancelBtn);
}

}  // namespace gh
