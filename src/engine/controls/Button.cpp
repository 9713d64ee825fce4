#include "engine/controls/Button.h"

#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<Button> registered("button");

}  // namespace

void Button::SetControlIsEnabled(bool enabled) {
    Control::SetControlIsEnabled(enabled);
    look_ = ButtonLook::NORMAL;
}

bool Button::AcceptsInput() const {
    return look_ != ButtonLook::DISABLED && Control::AcceptsInput();
}

bool Button::AnswersTaps() const {
    return Control::AnswersTaps() || !methodToInvoke.empty() || !onChange.IsEmpty();
}

void Button::OnTapped() {
    if (methodTarget && !methodToInvoke.empty()) methodTarget->SendMessage(std::string(methodToInvoke));
    NotifyChange();
}

void Button::Fields(FieldList& field) {
    SpriteControl::Fields(field);
    field("methodTarget", methodTarget);
    field("methodToInvoke", methodToInvoke);
    field.Copied(look_);
}

}  // namespace gh
