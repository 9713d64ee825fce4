#include "engine/controls/Canvas.h"

#include "engine/controls/LayoutRect.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<Canvas> registered("canvas");

}  // namespace

LayoutRect& Canvas::Area() const {
    return Get<LayoutRect>("");
}

void Canvas::OnAdded() {
    Object().GetOrAddComponent<LayoutRect>();
}

void Canvas::Fields(FieldList& field) {
    field("order", sortingOrder);
}

void Canvas::ReadWords(std::span<const TemplateWord> words) {
    Area().ReadWords(words);
}

}  // namespace gh
