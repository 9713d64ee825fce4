#include "player/screens/OptionListPopupState.h"

#include <algorithm>
#include <utility>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "engine/controls/ListItemContainer.h"
#include "engine/controls/ScrollList.h"
#include "engine/scene/Template.h"
#include "player/screens/Option_ToggleListItemNormal.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<OptionListPopupState> registered;

// A toggle stands left of its column's middle, since its text follows on the right.
constexpr int32_t kLeftOfMiddle = 100, kBelowTop = 20;
constexpr float kItemDepth = -5;

// None when the template is missing or lacks the component.
template <class T>
T* NewListItem(const std::string& name) {
    const auto item = ContentsManager::Load<Template>("Prefabs/ListItems/" + name);
    if (!item || !item->Root().GetComponent<T>()) return nullptr;
    GameObject& object = item->Instantiate();
    object.name = name;
    return object.GetComponent<T>();
}

// A copy runs, because closing the popup forgets the callback.
void Run(std::function<void()> callback) {
    if (callback) callback();
}

}  // namespace

void OptionListPopupState::OnOpen(Choices choices) {
    auto& popup = Game::Popup<OptionListPopupState>();
    popup.Close();
    popup.choices_ = std::move(choices);
    popup.choices_.widthCnt = std::max(popup.choices_.widthCnt, 1);
    Game::PushSubGameState(kId);
    QFSound::PlaySE("UI_Button_Choose");
}

// It keeps its full size beside a notch, so the base's start is left out.
void OptionListPopupState::Start() {
    CreateScroll();
    UpdateText();
    UpdateItem(choices_.selectData);
    BindClick("Button/Button_Input", &OptionListPopupState::OnOK);
    BindClick("Button/Button_Cancel", &OptionListPopupState::OnCancle);
}

void OptionListPopupState::End() {
    for (const auto& item : std::exchange(listItemNormal, {})) {
        if (item) item->Destroy();
    }
    choices_ = {};
    PopupState::End();
}

void OptionListPopupState::UpdateText() const {
    SetTextById("04TitleFrame/Text_Title", choices_.titleTextKey);
    if (!choices_.subTitleTextKey.empty()) SetTextById("SubTitle_Background/Text_SubTitle", choices_.subTitleTextKey);
    SetTextById("Button/ButtonText_YES", "Common_Confirm");
    SetTextById("Button/ButtonText_Cancel", "Common_Cancel");
}

void OptionListPopupState::UpdateItemText() const {
    for (const auto& item : listItemNormal) item->UpdateText();
}

// --- The grid, which is the list's only row

void OptionListPopupState::CreateScroll() {
    auto& list = Get<ScrollList>("ScrollList");
    auto* container = NewListItem<ListItemContainer>("Option_ToggleListItemContainer");
    if (!container) return;
    container->SetStaticItemSize(
        {static_cast<float>(choices_.itemWidth), static_cast<float>(choices_.itemHeight * RowCount())});
    list.Append(*container);

    for (int32_t index = 0; index < std::ssize(choices_.data); ++index) CreateItem(container->Object(), index);
    container->Rescan();
    list.UpdateCamera();
    SetControlUILayer_ModelessUI();
}

void OptionListPopupState::CreateItem(GameObject& container, int32_t index) {
    auto* item = NewListItem<Option_ToggleListItemNormal>("Option_ToggleListitem");
    if (!item) return;
    item->Object().SetParentKeepLocal(&container);
    item->Object().localPosition = PlaceOf(index);

    const OptionValue& value = choices_.data[index];
    const auto textBy = [&](const OnGetListText& getText) { return getText ? getText(value) : ""; };
    item->SetUIText(false, textBy(choices_.getListText), textBy(choices_.getSubListText));
    item->SetInputDelegate({this, &OptionListPopupState::OnSelectItem});
    item->AddData(value);
    listItemNormal.emplace_back(item);
}

int32_t OptionListPopupState::RowCount() const {
    return (static_cast<int32_t>(choices_.data.size()) + choices_.widthCnt - 1) / choices_.widthCnt;
}

Vector3 OptionListPopupState::PlaceOf(int32_t index) const {
    const int32_t columns = choices_.widthCnt, width = choices_.itemWidth / columns, height = choices_.itemHeight;
    const int32_t left = width / 2 - kLeftOfMiddle - columns * width / 2;
    const int32_t top = height / 2 + RowCount() * (height / 2) / 2 - kBelowTop;
    const int32_t x = left + width * (index % columns), y = top - height * (index / columns);
    return {static_cast<float>(x), static_cast<float>(y), kItemDepth};
}

// --- The player's acts

void OptionListPopupState::UpdateItem(const OptionValue& value) {
    for (const auto& item : listItemNormal) item->UpdateValue(item->GetData() == value);
}

void OptionListPopupState::OnSelectItem(Control& toggle) {
    QFSound::PlaySE("UI_Button_Click");
    const auto value = toggle.Data<OptionValue>();
    UpdateItem(value);
    if (const OnSelect onSelect = choices_.onSelect) onSelect(value);
}

void OptionListPopupState::OnOK() {
    Run(choices_.onOKBtn);
}

void OptionListPopupState::OnCancle() {
    Run(choices_.onCancelBtn);
}

void OptionListPopupState::OnPressBackKey() {
    Run(choices_.onCancelBtn);
}

}  // namespace gh
