#include "engine/controls/Control.h"

#include "engine/base/Error.h"
#include "engine/controls/Area.h"
#include "engine/controls/Mask.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteControl.h"
#include "engine/controls/UIManager.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

bool IsTap(const POINTER_INFO& pointer) {
    return pointer.IsTap();
}

const ScrollList* ListHolding(const Control& control) {
    const GameObject* parent = control.Object().Parent();
    return control.Row() && parent ? parent->GetComponentInParent<ScrollList>() : nullptr;
}

}  // namespace

template <>
Ref<Control>::Ref(Control* target) : target_(target), mark_(target ? target->AsComponent().ShareMark() : nullptr) {}

void Control::OnTap(InputHandler handler) {
    onInput.SetFor(IsTap, std::move(handler));
}

BoxCollider* Control::Collider() const {
    return Object().GetComponent<BoxCollider>();
}

ListItem* Control::Row() const {
    return row_ && Object().IsChildOf(row_->Object()) ? row_.get() : nullptr;  // It may have been moved out since.
}

void Control::CancelDrag() {
    UIManager::Instance().CancelDrag(*this);
}

Control* Control::On(const GameObject& object) {
    if (auto* pictured = object.GetComponent<SpriteControl>()) return pictured;
    if (auto* scroller = object.GetComponent<Scroller>()) return scroller;
    return object.GetComponent<Control>();
}

bool Control::AcceptsInput() const {
    const ScrollList* list = ListHolding(*this);
    return controlIsEnabled_ && !(list && list->IsBlockingInput());
}

std::optional<Rect> Control::TouchableArea() const {
    const ScrollList* list = ListHolding(*this);
    return Overlap(list ? list->ClipRect() : std::nullopt, Mask::Above(Object()));
}

void Control::OnInput(const POINTER_INFO& pointer) {
    if (!AcceptsInput() || (deliberate && pointer.IsTap() && UIManager::Instance().IsHurriedTap())) return;
    const auto& hearTap = UIManager::Instance().hearTap;
    if (pointer.IsTap() && hearTap && AnswersTaps()) hearTap();
    if (refusal) {
        const auto refuse = pointer.IsTap() ? refusal : nullptr;  // It may open the control.
        return refuse ? refuse() : void();
    }
    onInput.Call(AsComponent(), pointer);
    if (pointer.IsTap() && !AsComponent().IsDestroyed()) OnTapped();
}

void Control::ControlFields(FieldList& field) {
    field("enabled", controlIsEnabled_);
    field("draggable", draggable);
    field("deliberate", deliberate);
    field("litUp", litUp);
}

void Control::RefuseCast(std::string_view what, const std::type_info& type) const {
    throw InvalidCastError("the control " + Object().Path() + " has no " + std::string(what) + " " + ClassNameOf(type));
}

}  // namespace gh
