/*
 * Keeps a choice's value and its on or off state in the toggle on the same object, and its two
 * texts in the component itself. Show fills all of them and leaves the choice off, so marking the
 * selected one takes an UpdateValue afterwards.
 */
#include "player/screens/Option_ToggleListItemNormal.h"

#include <utility>

#include "engine/base/Error.h"
#include "engine/controls/Toggle.h"
#include "player/screens/OptionLabel.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

const TemplateComponent<Option_ToggleListItemNormal> registered("Option_ToggleListItemNormal");

}  // namespace

void Option_ToggleListItemNormal::Show(const OptionChoice& choice) {
    AddData(choice.value);
    SetUIText(false, choice.text, choice.subText);
}

void Option_ToggleListItemNormal::SetUIText(bool value, std::string text, std::string subText) {
    UpdateValue(value);
    UpdateText(std::move(text), std::move(subText));
}

// The texts are kept because the version without arguments draws from them again, without needing
// the choice.
void Option_ToggleListItemNormal::UpdateText(std::string text, std::string subText) {
    textValue = std::move(text);
    subTextValue = std::move(subText);
    UpdateText();
}

void Option_ToggleListItemNormal::UpdateText() const {
    SetOptionLabel(Get("Text_Option"), textValue);
    SetOptionLabel(Get("Text_Time"), subTextValue);
}

void Option_ToggleListItemNormal::UpdateCliping(const Rect& world) const {
    if (auto* label = Get("Text_Option").GetComponent<UIDynamicLabel>()) label->UpdateClipping(world);
}

bool Option_ToggleListItemNormal::GetValue() const {
    return toggle().IsOn();
}

void Option_ToggleListItemNormal::UpdateValue(bool value) {
    toggle().ShowOn(value);
}

void Option_ToggleListItemNormal::AddData(OptionValue value) {
    toggle().data = std::move(value);
}

// Valid only after AddData or Show, which put an OptionValue into the toggle. The reference is to
// the toggle's own data, so a later AddData changes what it shows.
const OptionValue& Option_ToggleListItemNormal::GetData() const {
    return toggle().Data<OptionValue>();
}

void Option_ToggleListItemNormal::SetInputDelegate(ChangeHandler handler) {
    toggle().onChange.Set(std::move(handler));
}

void Option_ToggleListItemNormal::Destroy() {
    toggle().onChange.Clear();
}

// Looked up at each call, so no pointer to the toggle is kept that could go stale. An object
// without one is an error in its template, and the path in the message tells which object it is.
Toggle& Option_ToggleListItemNormal::toggle() const {
    auto* toggle = Object().GetComponent<Toggle>();
    if (!toggle) throw NullReferenceError(Object().Path() + " has no toggle");
    return *toggle;
}

}  // namespace gh
