/*
 * Lists what each camera shows, in the order in which it is to be painted. GatherSight first lets
 * waiting steps, animations and followers catch up, then collects the renderers once and offers
 * them to every camera. Consider drops what cannot be seen and works out plane, clip and shade for
 * the rest. Each camera's part is sorted on its own, and sprites of a batch are put in order last.
 */
#include "engine/display/Sight.h"

#include <algorithm>
#include <span>
#include <tuple>

#include "engine/animation/Animation.h"
#include "engine/animation/BoneFollower.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/base/Log.h"
#include "engine/controls/Area.h"
#include "engine/controls/Mask.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/controls/SpriteControl.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/UIManager.h"
#include "engine/display/Viewpoint.h"
#include "engine/view/Camera.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/PlateLook.h"
#include "engine/view/TextMesh.h"

namespace gh {
namespace {

// Never freed: it is filled while other statics are made.
std::vector<std::function<void()>>& StepsBeforeSight() {
    static auto* steps = new std::vector<std::function<void()>>;
    return *steps;
}

// One may look itself, at what those before it have left.
void PrepareSight() {
    static bool isPreparing = false;
    // A step that gathers the sight comes back here, finds the flag set and returns, or it would
    // run the steps without end.
    if (std::exchange(isPreparing, true)) return;
    // A step must not register another one, as that may move the vector under this loop.
    for (const auto& step : StepsBeforeSight()) Guarded("a step before the sight", step);
    isPreparing = false;
}

const SpriteBatch* BatchOf(const Renderer& renderer) {
    const auto* sprite = renderer.As<Sprite>();
    return sprite ? sprite->Batch() : nullptr;
}

// A control without a picture is seen by what it does to the things that it covers.
bool ShowsStateUnseen(const Graphic& graphic) {
    const auto* control = graphic.As<SpriteControl>();
    return control && (control->refusal || UIManager::Instance().Pressed() == control);
}

bool IsVisible(const Renderer& renderer) {
    if (const auto* graphic = renderer.As<Graphic>()) {
        const SpriteBatch* batch = BatchOf(renderer);
        // A clear control that is refused or pressed passes, so that its state can still be shown.
        const bool isThere = graphic->color.a > 0 || ShowsStateUnseen(*graphic);
        return graphic->IsShown() && isThere && (!batch || batch->rendererEnabled);
    }
    if (const auto* effect = renderer.As<ParticleSystem>()) {
        return effect->IsRendered() && effect->IsPlaying() && effect->Age() >= 0;
    }
    return renderer.IsRendered();
}

bool FacesCamera(const Renderer& renderer) {
    return renderer.Kind() == RendererKind::Particles || renderer.Kind() == RendererKind::Trail ||
           renderer.As<SkeletonAnimation>();
}

Rect ClipOf(const Renderer& renderer, const Camera& camera) {
    const auto* graphic = renderer.As<Graphic>();
    const std::optional<Rect> world = graphic ? graphic->VisibleArea() : Mask::Above(renderer.Object());
    if (!world) return camera.PixelRect();
    const float z = renderer.Object().Position().z;
    const auto project = [&](Vector2 point) { return camera.WorldToScreenPoint({point.x, point.y, z}).XY(); };
    // The corners are projected at the depth of the thing itself. Spanning them again keeps the
    // area sound if the projection swaps the two.
    return Rect::Spanning(project(world->Min()), project(world->Max())).Intersection(camera.PixelRect());
}

void Consider(const Renderer& renderer, const Camera& camera, const Viewpoint& view, std::vector<Seen>& sight) {
    const GameObject& object = renderer.Object();
    if (!camera.Sees(object.layer) || !IsVisible(renderer)) return;
    const float distance = view.DistanceTo(object.Position());
    // Written as a negated range, so that a distance of NaN is dropped and cannot upset the
    // sorting later.
    if (!(distance >= camera.nearClipPlane && distance <= camera.farClipPlane)) return;

    const Rect local = Flat(renderer.LocalBounds());
    if (local.IsEmpty()) return;

    // The size of the list so far grows with each thing kept, and so serves as tree order.
    Seen seen{&renderer, &camera, {}, ClipOf(renderer, camera), distance, sight.size()};
    seen.plane = FacesCamera(renderer) ? view.FacingPlaneOf(object) : view.PlaneOf(object);
    seen.area = seen.OnScreen(local);
    seen.shade = Shade::Of(object).With(renderer.CurrentMaterial());
    seen.batch = BatchOf(renderer);
    // A sprite in a batch takes the batch's tint on top of its own material's.
    if (seen.batch) seen.shade = seen.shade.With(seen.batch->CurrentMaterial());
    if (const auto* graphic = renderer.As<Graphic>()) seen.drawLayer = graphic->drawLayer;
    // Things that are faded out by their poses or lie wholly outside their clip end here.
    if (seen.shade.tint.a > 0 && !seen.Shown().IsEmpty()) sight.push_back(seen);
}

// All that is drawn, in tree order. What is worked out for the eyes alone has waited until now.
std::vector<const Renderer*> GatherRenderers() {
    // The steps run before the walk, so that what they change in the scenes is still gathered.
    PrepareSight();
    std::vector<const Renderer*> renderers;
    GameObject::ForEachInScenes<Component>([&](Component& component) {
        // Poses and places are taken before any camera asks for positions and bounds, which would
        // otherwise be out of date.
        if (auto* player = component.As<Animation>()) player->TakePose();
        if (auto* follower = component.As<BoneFollower>()) follower->TakePlace();
        auto* renderer = component.As<Renderer>();
        if (!renderer) return;
        if (auto* figure = renderer->As<SkeletonAnimation>()) figure->TakePose();
        renderers.push_back(renderer);
    });
    return renderers;
}

// By insertion, among the places that the sprites of each batch have.
void OrderBatches(std::span<Seen> sight) {
    for (size_t next = 0; next < sight.size(); ++next) {
        size_t place = next;
        // Each sprite moves ahead of those of its batch with a higher layer, and the rest keep
        // their places: layers 2 and 1 of one batch with a stranger between them become 1,
        // stranger, 2. Things without a batch do not move.
        for (size_t earlier = next; sight[place].batch && earlier-- > 0;) {
            if (sight[earlier].batch != sight[place].batch) continue;
            // Stopping at an equal layer keeps the sorted order among equals. All further ahead
            // are already in order.
            if (sight[earlier].drawLayer <= sight[place].drawLayer) break;
            std::swap(sight[earlier], sight[std::exchange(place, earlier)]);
        }
    }
}

}  // namespace

BeforeSight::BeforeSight(std::function<void()> step) {
    // Steps run in the order in which they were added. None is ever taken out, so whatever a step
    // refers to must live as long as sights are gathered.
    StepsBeforeSight().push_back(std::move(step));
}

std::string Seen::Text() const {
    if (const auto* label = dynamic_cast<const SpriteText*>(renderer)) return label->PlainText();
    if (const auto* text = dynamic_cast<const TextMesh*>(renderer)) return text->text;
    const auto* shape = dynamic_cast<const MeshRenderer*>(renderer);
    // A shape may have no mesh; that and any other kind of renderer give an empty text.
    return shape && shape->mesh ? shape->mesh->text : "";
}

bool Seen::Hides() const {
    constexpr float kShadeAlpha = 0.4f;
    const auto* sprite = dynamic_cast<const Sprite*>(renderer);
    const PlateShape shape = sprite && sprite->look ? sprite->look->shape : PlateShape::Box;
    // Even a half clear sprite counts as a cover from an alpha of 0.4 on. Rings and glows do not,
    // as they leave much of their area open. Only the sprite's own colour is asked, not its shade.
    return sprite && sprite->color.a >= kShadeAlpha && shape != PlateShape::Ring && shape != PlateShape::Glow;
}

// Climbs to the ancestor just below the root. A root, or a child of one, answers itself.
const GameObject& Seen::OwnScreen() const {
    const GameObject* screen = &renderer->Object();
    while (screen->Parent() && screen->Parent()->Parent()) screen = screen->Parent();
    return *screen;
}

// The span must hold only what is painted after the thing in question. The test goes by whole
// rectangles, so the cut corners of a shape cover too.
bool IsCoveredAt(Vector2 pixel, std::span<const Seen> later) {
    return std::ranges::any_of(later,
                               [&](const Seen& other) { return other.Hides() && other.Shown().Contains(pixel); });
}

void GatherSight(std::vector<Seen>& sight) {
    sight.clear();
    const std::vector<const Renderer*> renderers = GatherRenderers();
    for (const Camera* camera : Camera::All()) {
        const size_t first = sight.size();
        const Viewpoint view(*camera);
        for (const Renderer* renderer : renderers) Consider(*renderer, *camera, view, sight);
        // Lowest sorting order first, then the farthest, then layer and tree order. The tree order
        // differs for every entry, so no ties are left for the unstable sort to shuffle.
        std::ranges::sort(sight.begin() + first, sight.end(), {}, [](const Seen& seen) {
            return std::tuple(seen.renderer->sortingOrder, -seen.distance, seen.drawLayer, seen.treeOrder);
        });
        // Must follow the sort, since it only trades places within the sorted order. The subspan
        // leaves earlier cameras alone.
        OrderBatches(std::span(sight).subspan(first));
    }
}

}  // namespace gh
