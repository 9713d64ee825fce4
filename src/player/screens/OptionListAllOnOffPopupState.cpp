#include "player/screens/OptionListAllOnOffPopupState.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "engine/controls/ScrollList.h"
#include "player/screens/Option_ToggleListItem.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<OptionListAllOnOffPopupState> registered;

constexpr std::string_view _toggleItem = "Option_ToggleListAllOnOffitem";

// A copy runs, because closing the popup forgets the callback.
void RunCopyOf(std::function<void()> callback) {
    if (callback) callback();
}

}  // namespace

void OptionListAllOnOffPopupState::OnOpen(OptionSwitches switches) {
    Game::Push<OptionListAllOnOffPopupState>(std::move(switches));
    QFSound::PlaySE("UI_Button_Choose");
}

void OptionListAllOnOffPopupState::Start() {
    PopupState::Start();
    SetTextById("04TitleFrame/Text_Title", given.titleTextKey);
    AllOnOff = given.allOnOff;
    Master().ShowOn(AllOnOff);
    Master().onChange.Set(this, &OptionListAllOnOffPopupState::OnAllOnOff);
    rows_.clear();
    CreateScroll();
    for (const OptionValue& value : given.selectData) UpdateItem(value);
    BindClick("Button/Button_Input", &OptionListAllOnOffPopupState::OnOK);
    BindClick("Button/Button_Cancel", &OptionListAllOnOffPopupState::OnCancle);
}

// --- The rows

Toggle& OptionListAllOnOffPopupState::Master() const {
    return Get<Toggle>("SubTitle_Background/Toggle_AllOnOff");
}

void OptionListAllOnOffPopupState::CreateScroll() {
    auto& list = Get<ScrollList>("ScrollList");
    for (const OptionValue& value : given.data) {
        auto* row = Option_ToggleListItem::AppendTo(list, _toggleItem);
        if (!row) continue;
        row->SetUI(false, "OptionInfoPopupState_" + value.name);
        row->SetValueChangeDelegate({this, &OptionListAllOnOffPopupState::OnSelectItem});
        row->AddData(value);
        rows_.emplace_back(row);
    }
    list.UpdateCamera();
}

void OptionListAllOnOffPopupState::UpdateItem(const OptionValue& value) {
    for (const auto& row : rows_) {
        if (row->GetData<OptionValue>() == value) row->UpdateValue(true);
    }
}

void OptionListAllOnOffPopupState::AllUpdateItem(bool on) {
    for (const auto& row : rows_) row->UpdateValue(on);
}

bool OptionListAllOnOffPopupState::IsAllItemState() const {
    return std::ranges::all_of(rows_, [](const auto& row) { return row->GetValue(); });
}

// --- The player's acts

void OptionListAllOnOffPopupState::OnAllOnOff() {
    AllOnOff = Master().IsOn();
    AllUpdateItem(AllOnOff);
}

// The master follows without its handler, which would turn the other rows too.
void OptionListAllOnOffPopupState::OnSelectItem(Control& toggle) {
    AllOnOff = IsAllItemState();
    Master().ShowOn(AllOnOff);
    if (given.onSelect) given.onSelect(toggle.Data<OptionValue>(), toggle.As<Toggle>().IsOn());
}

void OptionListAllOnOffPopupState::OnOK() {
    RunCopyOf(given.onOKBtn);
}

void OptionListAllOnOffPopupState::OnCancle() {
    RunCopyOf(given.onCancelBtn);
}

}  // namespace gh
