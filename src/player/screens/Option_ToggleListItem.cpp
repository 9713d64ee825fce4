#include "player/screens/Option_ToggleListItem.h"

#include <utility>

#include "app/ContentsManager.h"
#include "engine/controls/ScrollList.h"
#include "engine/scene/Template.h"
#include "player/screens/OptionLabel.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

// Marks the rows of the push settings.
class Option_PushToggleListItem : public Component {};

const TemplateComponent<Option_ToggleListItem> registered("Option_ToggleListItem");
const TemplateComponent<Option_PushToggleListItem> registeredMarker("Option_PushToggleListItem");

void ShowOnlyNamed(const GameObject& parent, std::string_view name) {
    for (GameObject* child : parent.Children()) {
        child->SetActive(child->name == name);
        ShowOnlyNamed(*child, name);
    }
}

}  // namespace

Option_ToggleListItem* Option_ToggleListItem::AppendTo(ScrollList& list, std::string_view templateName) {
    const auto row = ContentsManager::Load<Template>(Format("Prefabs/ListItems/{0}", templateName));
    if (!row || !row->Root().GetComponent<Option_ToggleListItem>()) return nullptr;
    GameObject& object = list.AppendNew(row.get())->Object();
    object.name = templateName;
    return object.GetComponent<Option_ToggleListItem>();
}

void Option_ToggleListItem::SetUI(bool value, std::string key) {
    UpdateValue(value);
    textKey = std::move(key);
    UpdateText();
}

void Option_ToggleListItem::UpdateText() const {
    SetOptionLabel(toggle().Get("Text_Option"), LocalizedText::Get(textKey));
}

void Option_ToggleListItem::SetIcon(int number) const {
    if (number < 1) return;
    GameObject& icons = Get(iconName);
    ShowOnlyNamed(icons, std::to_string(number));
    icons.SetActive(true);
}

void Option_ToggleListItem::AddData(std::any value) {
    toggle().data = std::move(value);
}

void Option_ToggleListItem::SetValueChangeDelegate(ChangeHandler handler) {
    toggle().onChange.Set(std::move(handler));
}

void Option_ToggleListItem::SetInputDelegateCustom(InputHandler onTap) {
    toggle().OnTap(std::move(onTap));
}

}  // namespace gh
