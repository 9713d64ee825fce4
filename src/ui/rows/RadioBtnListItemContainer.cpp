#include "ui/rows/RadioBtnListItemContainer.h"

#include <utility>

#include "engine/base/Error.h"
#include "engine/controls/RadioButton.h"

namespace gh {
namespace {

const TemplateComponent<RadioBtnListItemContainer> registered("RadioBtnListItemContainer");

}  // namespace

void RadioBtnListItemContainer::Init(std::string_view text, bool selected, InputHandler onTap, GameObject* group,
                                     std::any buttonData) {
    RadioButton& button = GetRadioBtn();
    if (buttonData.has_value()) button.data = std::move(buttonData);
    if (onTap) button.OnTap(std::move(onTap));
    if (group) button.SetGroup(*group);  // Before the value, which switches the others of its group off.
    button.SetText(text);
    button.SetValue(selected);
}

RadioButton& RadioBtnListItemContainer::GetRadioBtn() const {
    auto* button = Object().GetComponentInChildren<RadioButton>(Inactive::Included);
    if (!button) throw NullReferenceError(Object().Path() + " has no radio button");
    return *button;
}

}  // namespace gh
