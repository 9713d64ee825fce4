/*
 * Edits a list of on and off switches in the popup's own copy of the data. A tap on one switch or
 * on the master changes that copy, and ShowSwitches then redraws everything from it. OK hands the
 * edited data to the opener, while Cancel passes on nothing, so the changes are lost.
 */
#include "player/screens/OptionListAllOnOffPopupState.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "engine/controls/Toggle.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<OptionListAllOnOffPopupState> registered("Popup_OptionListAllOnOffPopup");

constexpr std::string_view kSwitches = "ScrollList";

}  // namespace

void OptionListAllOnOffPopupState::OnOpen(OptionSwitches switches) {
    Game::Push<OptionListAllOnOffPopupState>(std::move(switches));
    QFSound::PlaySE("UI_Button_Choose");
}

void OptionListAllOnOffPopupState::Start() {
    SetTextById("04TitleFrame/Text_Title", given.titleTextKey);
    Master().onChange.Set(this, &OptionListAllOnOffPopupState::OnAllOnOff);
    Option_ToggleListItem::ListAt(*this, kSwitches, std::bind_front(&OptionListAllOnOffPopupState::OnSelectItem, this));
    ShowSwitches();
    BindClick("Button/Button_Input", &OptionListAllOnOffPopupState::OnOK);
    BindClick("Button/Button_Cancel", &OptionListAllOnOffPopupState::OnCancle);
}

Toggle& OptionListAllOnOffPopupState::Master() const {
    return Get<Toggle>("SubTitle_Background/Toggle_AllOnOff");
}

// The master follows without its handler, which would turn the other switches too.
void OptionListAllOnOffPopupState::ShowSwitches() const {
    // The master is on only while every switch is, so turning one off turns it off as well. An
    // empty list counts as all on.
    Master().ShowOn(std::ranges::all_of(given.data, &OptionSwitch::on));
    Records<Option_ToggleListItem>(kSwitches).Show(given.data);
}

void OptionListAllOnOffPopupState::OnAllOnOff() {
    // The master toggle has already flipped when this runs, so its new state is copied to every
    // switch.
    for (OptionSwitch& option : given.data) option.on = Master().IsOn();
    ShowSwitches();
}

void OptionListAllOnOffPopupState::OnSelectItem(const OptionValue& value, bool on) {
    // The value has to be one from the data, as the search result is used unchecked. With
    // duplicates only the first would change, so values should be unique.
    std::ranges::find(given.data, value, &OptionSwitch::value)->on = on;
    ShowSwitches();
}

// Copies run, because closing the popup forgets them.
void OptionListAllOnOffPopupState::OnOK() {
    // The binding copies the whole of the popup's data, so the list passed to the callback stays
    // valid even when the callback closes the popup.
    if (const auto [title, data, onOK, onCancel] = given; onOK) onOK(data);
}

void OptionListAllOnOffPopupState::OnCancle() {
    if (const auto onCancel = given.onCancelBtn) onCancel();
}

}  // namespace gh
