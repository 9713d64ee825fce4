/*
 * Keeps at most one button of a group on: setting one on searches the scenes for others that share
 * its group and sets them off. value_ changes before any handler runs, so the change handlers of
 * the others, which come first, already see the new choice.
 */
#include "engine/controls/RadioButton.h"

#include <utility>
#include <vector>

#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<RadioButton> registered("radio");

}  // namespace

void RadioButton::SetValue(bool on) {
    look_.reset();
    const bool changed = std::exchange(value_, on) != on;
    // Done even when the button was on already, which settles a group that came with several on.
    if (on) SetOthersOff();
    if (changed) NotifyChange();
}

void RadioButton::SetGroup(int number) {
    groupNumber_ = number;
    groupObject_ = nullptr;
    if (value_) SetOthersOff();
}

void RadioButton::SetGroup(GameObject& object) {
    groupNumber_ = 0;
    groupObject_ = object;
    if (value_) SetOthersOff();
}

bool RadioButton::SharesGroupWith(const RadioButton& other) const {
    const auto holderOf = [](const RadioButton& button) {
        return button.groupObject_ ? button.groupObject_.get() : button.Object().Parent();
    };
    // A number on either side decides alone: 1000 does not match 0. With 0 on both, the group
    // object or else the parent must be the same, and a button with neither has no group.
    if (groupNumber_ != 0 || other.groupNumber_ != 0) return groupNumber_ == other.groupNumber_;
    return holderOf(*this) && holderOf(*this) == holderOf(other);
}

// Members may stand anywhere and need never have woken, so they are searched for.
void RadioButton::SetOthersOff() {
    // Gathered first, because SetValue runs change handlers, which could alter the tree during the
    // walk.
    std::vector<RadioButton*> others;
    const auto collect = [&](RadioButton& other) {
        if (&other != this && other.value_ && SharesGroupWith(other)) others.push_back(&other);
    };
    for (const GameObject* root : GameObject::Roots())
        root->ForEachInChildren<RadioButton>(collect, Inactive::Included);
    for (RadioButton* other : others) other->SetValue(false);
}

RadioLook RadioButton::Look() const {
    if (!controlIsEnabled()) return RadioLook::Disabled;
    return look_.value_or(value_ ? RadioLook::Chosen : RadioLook::NotChosen);
}

void RadioButton::SetControlIsEnabled(bool enabled) {
    Control::SetControlIsEnabled(enabled);
    look_.reset();
}

bool RadioButton::AcceptsInput() const {
    return look_ != RadioLook::Disabled && Control::AcceptsInput();
}

void RadioButton::Start() {
    if (radioText) radioText->SendMessage("SetRadioBtnText", value_ ? 1.f : 0.f);
}

void RadioButton::Fields(FieldList& field) {
    SpriteControl::Fields(field);
    field("value", value_);
    field("group", groupNumber_);
    field("groupObject", groupObject_);
    field("radioText", radioText);
}

}  // namespace gh
