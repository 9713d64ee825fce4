/*
 * Places a rectangle by keeping two parts of its object's local position apart: the anchor point
 * worked out from the parent's size, and the offset from it. SetAnchoredPosition recomputes the
 * first part, so it has to run again whenever the parent's size changes.
 */
#include "engine/controls/LayoutRect.h"

#include "engine/controls/Area.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<LayoutRect> registered("rect");

}  // namespace

void LayoutRect::SetSize(Vector2 size) {
    size_ = size;
    hasOwnSize = true;
    // A child's anchor point depends on this size. If the height grows from 100 to 300 around a
    // middle pivot, an upper-center anchor moves from y 50 to y 150.
    for (int i = 0; i < Object().ChildCount(); ++i) {
        if (auto* child = Object().Child(i).GetComponent<LayoutRect>()) {
            child->SetAnchoredPosition(child->AnchoredPosition());
        }
    }
}

Vector2 LayoutRect::AnchoredPosition() const {
    const Vector2 local = Object().localPosition.XY();
    // When code has moved the object directly, the stored offset is out of date and the offset is
    // derived from the actual position.
    return local == anchorPoint_ + anchored_ ? anchored_ : local - anchorPoint_;
}

void LayoutRect::SetAnchoredPosition(Vector2 position) {
    const LayoutRect* parent = ParentRect();
    anchorPoint_ = parent ? AnchorPoint(anchor, parent->size_) - AnchorPoint(parent->pivot, parent->size_) : Vector2{};
    anchored_ = position;
    const Vector2 local = anchorPoint_ + position;
    Object().localPosition = {local.x, local.y, Object().localPosition.z};
}

Rect LayoutRect::Extents() const {
    return Rect::Around(-AnchorPoint(pivot, size_), size_);
}

Rect LayoutRect::WorldRect() const {
    return RectIn(nullptr, Object(), Extents());
}

LayoutRect* LayoutRect::ParentRect() const {
    return Object().Parent() ? Object().Parent()->GetComponent<LayoutRect>() : nullptr;
}

void LayoutRect::Fields(FieldList& field) {
    field("anchor", anchor, kAnchorWords);
    field("pivot", pivot, kAnchorWords);
    field.Copied(size_);
    field.Copied(hasOwnSize);
    field.Copied(anchorPoint_);
    field.Copied(anchored_);
}

void LayoutRect::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (!word.AsSize()) word.Refuse();
        SetSize(*word.AsSize());
    }
    // On a new component the anchor point is still zero, so the whole local position is read as
    // the offset and then moved to the anchor.
    SetAnchoredPosition(AnchoredPosition());
}

}  // namespace gh
