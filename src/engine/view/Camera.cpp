/*
 * Converts points between the world and the screen, and keeps the enabled cameras in one list per
 * run. OnEnable appends to that list and OnDisable removes from it; All() sorts it in place by
 * depth, and TopmostSeeing relies on this order. The conversions all rest on PixelRect and
 * WorldUnitsPerPixel, so a point taken to the screen and back ends where it began, but for
 * rounding.
 */
#include "engine/view/Camera.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/PerRun.h"
#include "engine/device/Screen.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<Camera> registered("camera");

struct EnabledCameras : std::vector<Camera*> {};

LayerMask ReadMask(std::string_view layerNames) {
    LayerMask mask = 0;
    for (const std::string_view name : ListEntries(layerNames)) {
        // The name is tested before MaskOf, so a misspelt layer stops the reading instead of
        // yielding a wrong bit.
        if (NameToLayer(name) < 0) throw FormatError("there is no layer \"" + std::string(name) + "\"");
        mask |= MaskOf(name);
    }
    return mask;
}

}  // namespace

std::span<Camera* const> Camera::All() {
    // Depths may have changed since the last call. Sorting by insertion keeps equals in order and needs no memory.
    auto& cameras = PerRun<EnabledCameras>();
    // Everything before next is sorted already; the rotation moves next in front of the first
    // camera with a greater depth. Depths 0, 2, 1 become 0, 1, 2 in the last step.
    for (auto next = cameras.begin(); next != cameras.end(); ++next) {
        std::rotate(std::ranges::upper_bound(cameras.begin(), next, (*next)->depth, {}, &Camera::depth), next,
                    next + 1);
    }
    return cameras;
}

Camera* Camera::TopmostSeeing(int layer) {
    Camera* topmost = nullptr;
    for (Camera* camera : All()) {
        // The list ascends by depth, so the last match wins; among equal depths it is the later
        // one in the list.
        if (camera->Sees(layer)) topmost = camera;
    }
    return topmost;
}

Rect Camera::PixelRect() const {
    const Vector2 screen = Screen::Size();
    // At least one pixel each way, because Aspect and WorldUnitsPerPixel divide by the height.
    return {viewport.x * screen.x, viewport.y * screen.y, std::max(viewport.width * screen.x, 1.f),
            std::max(viewport.height * screen.y, 1.f)};
}

int Camera::PixelWidth() const {
    return RoundToInt(PixelRect().width);
}

int Camera::PixelHeight() const {
    return RoundToInt(PixelRect().height);
}

float Camera::Aspect() const {
    const Rect pixels = PixelRect();
    return pixels.width / pixels.height;
}

float Camera::WorldUnitsPerPixel(float distance) const {
    // Half the angle in radians is fov * pi / 360: 60 degrees at distance 10 give 10 * tan(30°),
    // about 5.77. An orthographic view ignores the distance.
    const float halfHeight =
        orthographic ? orthographicSize : distance * std::tan(fieldOfView * std::numbers::pi_v<float> / 360);
    return 2 * halfHeight / PixelRect().height;
}

Vector3 Camera::WorldToScreenPoint(Vector3 world) const {
    const Vector3 seen = Object().Rotation().Inverse() * (world - Object().Position());
    const float unitsPerPixel = WorldUnitsPerPixel(seen.z);
    // In perspective a point at z = 0 has no place on the screen and is put at the centre, which
    // avoids dividing by zero. Behind the camera the scale is negative and x and y come out
    // mirrored, so callers have to look at z.
    const Vector2 pixel = PixelRect().Center() + (unitsPerPixel == 0 ? Vector2{} : seen.XY() / unitsPerPixel);
    return {pixel.x, pixel.y, seen.z};
}

Vector3 Camera::ScreenToWorldPoint(Vector3 screen) const {
    // Undoes WorldToScreenPoint. In perspective, every pixel at z = 0 leads to the camera's own
    // position.
    const Vector2 seen = (screen.XY() - PixelRect().Center()) * WorldUnitsPerPixel(screen.z);
    return Object().Position() + Object().Rotation() * Vector3{seen.x, seen.y, screen.z};
}

Ray Camera::ScreenPointToRay(Vector2 screen) const {
    // How far the ray moves sideways for one unit forward. It is zero for an orthographic camera,
    // whose rays run parallel.
    const Vector2 slope = orthographic ? Vector2{} : (screen - PixelRect().Center()) * WorldUnitsPerPixel(1);
    return {ScreenToWorldPoint({screen.x, screen.y, nearClipPlane}),
            Object().Rotation() * Vector3{slope.x, slope.y, 1}.Normalized()};
}

void Camera::OnEnable() {
    PerRun<EnabledCameras>().push_back(this);
}

void Camera::OnDisable() {
    std::erase(PerRun<EnabledCameras>(), this);
}

void Camera::Fields(FieldList& field) {
    field("orthographic", orthographic);
    field("size", orthographicSize);
    field("fov", fieldOfView);
    field("near", nearClipPlane);
    field("far", farClipPlane);
    field("clear", clearFlags, {"color", "depth", "nothing"});
    field("background", backgroundColor);
    field("viewport", viewport);
    field("depth", depth);
    field.Copied(cullingMask);
}

void Camera::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (word.key != "sees") word.Refuse();
        // Each sees= replaces the whole mask, so the last one counts.
        cullingMask = ReadMask(word.value);
    }
}

}  // namespace gh
