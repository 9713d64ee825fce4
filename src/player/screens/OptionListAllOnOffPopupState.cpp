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
constexpr std::string_view _toggleTextKey = "OptionListAllOnOffPopupState_AllOnOff", _okTextKey = "Common_Confirm",
                           _cancleTextKey = "Common_Cancel";

// A copy runs, because closing the popup forgets the callback.
void RunCopyOf(std::function<void()> callback) {
    if (callback) callback();
}

}  // namespace

void OptionListAllOnOffPopupState::OnOpen(Switches switches) {
    auto& popup = Game::Popup<OptionListAllOnOffPopupState>();
    popup.Close();
    popup.AllOnOff = switches.allOnOff;
    popup.switches_ = std::move(switches);
    Game::PushSubGameState(kId);
    QFSound::PlaySE("UI_Button_Choose");
}

void OptionListAllOnOffPopupState::Start() {
    PopupState::Start();
    Master().ShowOn(AllOnOff);
    Master().onChange.Set(this, &OptionListAllOnOffPopupState::OnAllOnOff);
    CreateScroll();
    for (const OptionValue& value : switches_.selectData) UpdateItem(value);
    UpdateText();
    BindClick("Button/Button_Input", &OptionListAllOnOffPopupState::OnOK);
    BindClick("Button/Button_Cancel", &OptionListAllOnOffPopupState::OnCancle);
}

void OptionListAllOnOffPopupState::End() {
    rows_.clear();
    switches_ = {};
    PopupState::End();
}

void OptionListAllOnOffPopupState::UpdateText() const {
    SetTextById("04TitleFrame/Text_Title", switches_.titleTextKey);
    SetTextById("SubTitle_Background/Text_Toggle", _toggleTextKey);
    SetTextById("Button/ButtonText_YES", _okTextKey);
    SetTextById("Button/ButtonText_Cancel", _cancleTextKey);
    for (const auto& row : rows_) row->UpdateText();
}

// --- The rows

Toggle& OptionListAllOnOffPopupState::Master() const {
    return Get<Toggle>("SubTitle_Background/Toggle_AllOnOff");
}

void OptionListAllOnOffPopupState::CreateScroll() {
    auto& list = Get<ScrollList>("ScrollList");
    for (const OptionValue& value : switches_.data) {
        auto* row = Option_ToggleListItem::AppendTo(list, _toggleItem);
        if (!row) continue;
        row->SetUI(false, "OptionInfoPopupState_" + value.name);
        row->SetValueChangeDelegate({this, &OptionListAllOnOffPopupState::OnSelectItem});
        row->AddData(value);
        rows_.emplace_back(row);
    }
    list.UpdateCamera();
    SetControlUILayer_ModelessUI();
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
    if (switches_.onSelect) switches_.onSelect(toggle.Data<OptionValue>(), toggle.As<Toggle>().IsOn());
}

void OptionListAllOnOffPopupState::OnOK() {
    RunCopyOf(switches_.onOKBtn);
}

void OptionListAllOnOffPopupState::OnCancle() {
    RunCopyOf(switches_.onCancelBtn);
}

}  // namespace gh
