#pragma once

#include "engine/scene/Component.h"
#include "engine/view/Anchor.h"

namespace gh {

// A rectangle that is placed from a point of its parent's rectangle. In a template, an `at=` before it counts from
// that point:  Content   rect 600x0 anchor=upper-center pivot=upper-center
class LayoutRect : public Component {
public:
    Anchor anchor = Anchor::MiddleCenter;  // The point of the parent's rectangle.
    Anchor pivot = Anchor::MiddleCenter;   // The point of its own that lies on its object.
    bool hasOwnSize = false;               // The template or SetSize gave one.

    Vector2 Size() const { return size_; }
    void SetSize(Vector2 size);  // Its children keep their anchored positions.

    Vector2 AnchoredPosition() const;
    void SetAnchoredPosition(Vector2 position);

    Rect Extents() const;  // In its object's space.
    float Top() const { return Extents().Max().y; }
    float Bottom() const { return Extents().Min().y; }
    Rect WorldRect() const;
    LayoutRect* ParentRect() const;

    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

private:
    Vector2 size_{100, 100};
    Vector2 anchorPoint_;  // The part of its local position that comes from the anchor.
    Vector2 anchored_;     // As last set, so that it reads back without rounding.
};

}  // namespace gh
