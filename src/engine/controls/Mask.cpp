/*
 * Intersects the rectangles of the enabled masks on the way up to the root, in world space. A mask
 * whose object has no LayoutRect limits nothing.
 */
#include "engine/controls/Mask.h"

#include "engine/controls/Area.h"
#include "engine/controls/LayoutRect.h"

namespace gh {
namespace {

const TemplateComponent<Mask> registered("mask");

}  // namespace

std::optional<Rect> Mask::Above(const GameObject& object) {
    std::optional<Rect> left;
    // Starting at the parent leaves a mask without effect on its own object.
    for (const GameObject* above = object.Parent(); above; above = above->Parent()) {
        const Mask* mask = above->GetComponent<Mask>();
        const LayoutRect* rect = mask && mask->Enabled() ? above->GetComponent<LayoutRect>() : nullptr;
        if (!rect) continue;
        const Rect own = rect->Extents();
        // The margin counts on both sides: 600x400 with a margin of 10 opens 620x420.
        const Rect open = Rect::Around(own.Center(), own.Size() + Vector2{2, 2} * mask->margin);
        left = Overlap(left, RectIn(nullptr, *above, open));
    }
    return left;
}

void Mask::OnAdded() {
    Object().GetOrAddComponent<LayoutRect>();
}

}  // namespace gh
