#include "engine/view/TrailRenderer.h"

#include <algorithm>

#include "engine/base/Time.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<TrailRenderer> registered("trail");

}  // namespace

void TrailRenderer::LateUpdate() {
    if (Time::DeltaTime() <= 0) return;
    std::shift_right(places_.begin(), places_.end(), 1);
    places_.front() = Object().Position();
    count_ = std::min(count_ + 1, places_.size());
}

void TrailRenderer::Fields(FieldList& field) {
    Renderer::Fields(field);
    field("width", width);
    field("color", color);
}

}  // namespace gh
