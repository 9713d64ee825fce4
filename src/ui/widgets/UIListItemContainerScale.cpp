/*
 * Scales a row each frame by its distance from the middle, using the row width from the
 * ListItemContainer on the same object.
 */
#include "ui/widgets/UIListItemContainerScale.h"

#include <cmath>

#include "engine/controls/ListItemContainer.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<UIListItemContainerScale> registered("UIListItemContainerScale");

}  // namespace

void UIListItemContainerScale::Update() {
    const auto* row = GetComponent<ListItemContainer>();
    const float reach = row ? row->ItemSize().x * static_cast<float>(itemsInView) : 0;
    // A reach of 0, from a missing container or an unset itemsInView, would divide by zero.
    if (reach == 0 || Object().localPosition != prevPosition) return;
    // With a reach of 400, a row at 100 gets 0.75.
    const float scale = 1 - std::abs(Object().Position().x) / reach;
    Object().localScale = {scale, scale, 1};
}

void UIListItemContainerScale::Fields(FieldList& field) {
    field("itemsInView", itemsInView);
}

}  // namespace gh
