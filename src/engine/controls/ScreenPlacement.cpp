/*
 * Puts an object at an edge or the centre of its camera's picture, by finding that place in pixels
 * and turning it back into a world point. Place notes the screen size, from which OnEnable tells
 * whether the object has to be placed anew.
 */
#include "engine/controls/ScreenPlacement.h"

#include "engine/device/Screen.h"
#include "engine/scene/FieldList.h"
#include "engine/view/Camera.h"

namespace gh {
namespace {

const TemplateComponent<ScreenPlacement> registered("placement");

}  // namespace

void ScreenPlacement::Place() {
    const Camera* seer = camera ? camera.get() : Camera::TopmostSeeing(Object().layer);
    if (!Enabled() || !seer) return;

    placedFor_ = Screen::Size();
    const Vector3 now = Object().Position();
    const Rect screen = seer->PixelRect();
    // Left, center and right give -1, 0 and 1, so on a picture from 0 to 1280 they fall at 0, 640
    // and 1280. None gives -2, but its result is not used.
    const float column = static_cast<float>(horizontal) - static_cast<float>(HorizontalEdge::Center);
    const float row = static_cast<float>(VerticalEdge::Center) - static_cast<float>(vertical);
    const Vector2 pixel = screen.Center() + Vector2{column * screen.width, row * screen.height} / 2;
    const Vector3 edge =
        seer->ScreenToWorldPoint({pixel.x, pixel.y, ignoreDepth ? seer->WorldToScreenPoint(now).z : offset.z});

    Object().SetPosition({horizontal == HorizontalEdge::None ? now.x : edge.x + offset.x,
                          vertical == VerticalEdge::None ? now.y : edge.y + offset.y, ignoreDepth ? now.z : edge.z});
}

void ScreenPlacement::OnEnable() {
    // An empty size means that Place has not got through yet, and the first placing is left to
    // Start.
    if (placedFor_ != Vector2{} && placedFor_ != Screen::Size()) Place();
}

void ScreenPlacement::PlaceAll() {
    GameObject::ForEachInScenes<ScreenPlacement>([](ScreenPlacement& placement) { placement.Place(); });
}

void ScreenPlacement::PlaceWithAllBelow() {
    Object().ForEachInChildren<ScreenPlacement>([](ScreenPlacement& below) { below.Place(); }, Inactive::Included);
}

void ScreenPlacement::Fields(FieldList& field) {
    field("camera", camera);
    field("horizontal", horizontal, {"none", "left", "center", "right"});
    field("vertical", vertical, {"none", "top", "center", "bottom"});
    field("offset", offset);
    field("ignoreDepth", ignoreDepth);
}

}  // namespace gh
