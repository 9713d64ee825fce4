#include "engine/display/Sight.h"

#include <algorithm>
#include <tuple>

#include "engine/animation/ParticleSystem.h"
#include "engine/controls/Area.h"
#include "engine/controls/Mask.h"
#include "engine/controls/SpriteText.h"
#include "engine/view/Camera.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/TextMesh.h"

namespace gh {
namespace {

// Effects and models that name no size still get a mark.
constexpr float kMarkPixels = 24;

bool IsVisible(const Renderer& renderer) {
    if (const auto* graphic = dynamic_cast<const Graphic*>(&renderer))
        return graphic->IsShown() && graphic->color.a > 0;
    if (const auto* effect = dynamic_cast<const ParticleSystem*>(&renderer)) {
        return effect->IsRendered() && effect->IsPlaying();
    }
    return renderer.IsRendered() && renderer.Kind() != RendererKind::Trail;
}

Rect ClipOf(const Renderer& renderer, const Camera& camera) {
    const auto* graphic = dynamic_cast<const Graphic*>(&renderer);
    const std::optional<Rect> world = graphic ? graphic->VisibleArea() : Mask::Above(renderer.Object());
    if (!world) return camera.PixelRect();
    const float z = renderer.Object().Position().z;
    const auto project = [&](Vector2 point) { return camera.WorldToScreenPoint({point.x, point.y, z}).XY(); };
    return Rect::Spanning(project(world->Min()), project(world->Max())).Intersection(camera.PixelRect());
}

void Consider(const Renderer& renderer, const Camera& camera, std::vector<Seen>& sight) {
    if (!camera.Sees(renderer.Object().layer) || !IsVisible(renderer)) return;
    const Vector3 origin = camera.WorldToScreenPoint(renderer.Object().Position());
    if (!(origin.z >= camera.nearClipPlane && origin.z <= camera.farClipPlane)) return;

    Seen seen{&renderer, &camera, {}, ClipOf(renderer, camera), origin.z, sight.size()};
    seen.area = seen.OnScreen(Flat(renderer.LocalBounds()));
    const bool isMark = !dynamic_cast<const Graphic*>(&renderer) && !dynamic_cast<const MeshRenderer*>(&renderer) &&
                        !dynamic_cast<const TextMesh*>(&renderer);
    if (isMark && seen.area.IsEmpty() && renderer.Object().WorldScale().x != 0) {
        seen.area = Rect::Around(origin.XY(), {kMarkPixels, kMarkPixels});
    }
    if (!seen.Shown().IsEmpty()) sight.push_back(seen);
}

}  // namespace

Rect Seen::OnScreen(const Rect& local) const {
    const auto project = [&](float x, float y) {
        return camera->WorldToScreenPoint(renderer->Object().LocalToWorld({x, y})).XY();
    };
    const Vector2 low = local.Min(), high = local.Max();
    return Rect::Spanning(project(low.x, low.y), project(high.x, high.y))
        .Union(Rect::Spanning(project(low.x, high.y), project(high.x, low.y)));
}

std::string Seen::Text() const {
    if (const auto* label = dynamic_cast<const SpriteText*>(renderer)) return label->PlainText();
    if (const auto* text = dynamic_cast<const TextMesh*>(renderer)) return text->text;
    const auto* shape = dynamic_cast<const MeshRenderer*>(renderer);
    return shape && shape->mesh ? shape->mesh->text : "";
}

void GatherSight(std::vector<Seen>& sight) {
    sight.clear();
    for (const Camera* camera : Camera::All()) {
        const size_t first = sight.size();
        GameObject::ForEachInScenes<Renderer>([&](const Renderer& renderer) { Consider(renderer, *camera, sight); });
        std::ranges::sort(sight.begin() + first, sight.end(), {}, [](const Seen& seen) {
            return std::tuple(seen.renderer->sortingOrder, -seen.distance, seen.treeOrder);
        });
    }
}

}  // namespace gh
