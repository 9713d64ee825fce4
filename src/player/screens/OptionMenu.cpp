/*
 * Shows a row's title and value from remembered keys and passes taps on its button to the owner's
 * callback. Both setters store their key and then redraw both labels, so UpdateText alone is
 * enough once the text table has changed.
 */
#include "player/screens/OptionMenu.h"

#include <utility>

#include "engine/controls/Button.h"
#include "engine/controls/SpriteText.h"
#include "ui/LocalizedText.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

// A label that knows its key follows later changes of the text table.
void Show(SpriteText* label, const std::string& key, bool isLocalised) {
    if (!label) return;
    // The stored key is cleared for plain text, or a later change of the table would overwrite
    // that text.
    label->localizedTextKey = isLocalised ? key : "";
    label->SetText(isLocalised && !key.empty() ? LocalizedText::Get(key) : key);
}

}  // namespace

OptionMenu::OptionMenu(SpriteText* title, Button* button, SpriteText* value, OnButton onButton)
    : title(title), button(button), value(value), onButton(std::move(onButton)) {
    if (button) button->OnTap(this, &OptionMenu::OnButtonClick);
}

OptionMenu::~OptionMenu() {
    // The button still holds the address bound in the constructor, and a later tap would reach a
    // row that is gone.
    if (button) button->onInput.RemoveAllOf(this);
}

void OptionMenu::SetTextKey(std::string_view key, bool isLocalised) {
    if (key.empty()) return;
    titleKey = key;
    isLocaliseTitleKey = isLocalised;
    UpdateText();
}

void OptionMenu::SetValuekey(std::string_view key, bool isLocalised) {
    if (key.empty()) return;
    valueKey = key;
    isLocalizeValueKey = isLocalised;
    UpdateText();
}

void OptionMenu::UpdateText() const {
    Show(title, titleKey, isLocaliseTitleKey);
    Show(value, valueKey, isLocalizeValueKey);
}

// A copy runs, because closing the screen ends the row.
void OptionMenu::OnButtonClick() const {
    QFSound::PlaySE("UI_Button_Click");
    if (const OnButton action = onButton) action();
}

}  // namespace gh
