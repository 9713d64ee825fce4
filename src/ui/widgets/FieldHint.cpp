/*
 * Checks the field above the label in each frame, to hide or show the hint and to swap its words
 * when the focus changes.
 */
#include "ui/widgets/FieldHint.h"

#include "engine/controls/SpriteText.h"
#include "engine/controls/TextField.h"
#include "engine/controls/UIManager.h"
#include "engine/scene/GameObject.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

const TemplateComponent<FieldHint> registered("FieldHint");

}  // namespace

void FieldHint::LateUpdate() {
    const auto* field = Object().GetComponentInParent<TextField>();
    auto* label = Object().GetComponent<SpriteText>();
    if (!field || !label) return;
    // Trimmed, so a field with nothing but spaces still shows the hint.
    label->hidden = !Strings::Trim(field->Text()).empty();
    if (field->HasFocus() == isTyping_) return;
    isTyping_ = !isTyping_;
    // Taken anew at each gain of focus, so words that were set since the last time are the ones
    // that come back.
    if (isTyping_) own_ = label->Text();
    label->SetText(isTyping_ ? UIManager::Instance().KeyboardPlaceholder() : own_);
}

}  // namespace gh
