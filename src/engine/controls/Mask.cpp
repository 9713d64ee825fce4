#include "engine/controls/Mask.h"

#include "engine/controls/Area.h"
#include "engine/controls/LayoutRect.h"

namespace gh {
namespace {

const TemplateComponent<Mask> registered("mask");

}  // namespace

std::optional<Rect> Mask::Above(const GameObject& object) {
    std::optional<Rect> left;
    for (const GameObject* above = object.Parent(); above; above = above->Parent()) {
        const Mask* mask = above->GetComponent<Mask>();
        const LayoutRect* rect = mask && mask->Enabled() ? above->GetComponent<LayoutRect>() : nullptr;
        if (rect) left = Overlap(left, rect->WorldRect());
    }
    return left;
}

void Mask::OnAdded() {
    Object().GetOrAddComponent<LayoutRect>();
}

}  // namespace gh
