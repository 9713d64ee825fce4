#include "ui/ScreenUse.h"

#include <limits>
#include <tuple>

#include "app/Game.h"
#include "battle/presentation/FixedSizeUI.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/controls/Area.h"
#include "engine/controls/Scroller.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/UIManager.h"
#include "engine/device/Screen.h"
#include "engine/display/Sight.h"
#include "engine/view/Camera.h"
#include "ui/NoticeBand.h"

namespace gh {
namespace {

// Of the screen.
constexpr float kBackdrop = 0.5f;  // What is larger is no single thing to tap.
constexpr float kWhole = 0.99f;

std::pair<float, float> DepthOf(const Camera& camera, Vector3 place) {
    return {camera.depth, -camera.WorldToScreenPoint(place).z};
}

Rect InPixels(const Camera& camera, const Bounds& box) {
    const auto project = [&](Vector3 corner) { return camera.WorldToScreenPoint(corner).XY(); };
    return Rect::Spanning(project(box.Min()), project(box.Max()));
}

float ShareOfScreen(const Rect& pixels) {
    const Rect seen = pixels.Intersection({0, 0, Screen::Size().x, Screen::Size().y});
    return seen.width * seen.height / (Screen::Size().x * Screen::Size().y);
}

// All that a touch may meet, with its rectangle in pixels and its depth.
template <class Visitor>
void ForEachTouchable(Visitor&& visit) {
    for (const auto& [camera, mask] : UIManager::Instance().cameras) {
        if (!camera || !camera->IsActiveAndEnabled()) continue;
        for (const BoxCollider* box : BoxCollider::All()) {
            if (!(mask & MaskOf(box->Object().layer))) continue;
            const Bounds bounds = box->WorldBounds();
            visit(box->Object(), InPixels(*camera, bounds), DepthOf(*camera, bounds.center));
        }
    }
}

// Of the foremost thing that keeps all touches from what lies behind it.
auto FrontCover() {
    std::pair front{std::numeric_limits<float>::lowest(), 0.f};
    ForEachTouchable([&](const GameObject& object, const Rect& pixels, std::pair<float, float> depth) {
        if (depth > front && ShareOfScreen(pixels) > kWhole && !object.GetComponent<Scroller>()) front = depth;
    });
    return front;
}

bool TakesTaps(const GameObject& object) {
    const Control* control = Control::On(object);
    if (!control || control->LetsTouchesThrough() || object.GetComponentInParent<NoticeBand>()) return false;
    const auto* list = dynamic_cast<const Scroller*>(control);
    return !list || list->ContentOverhang().before + list->ContentOverhang().after > 0;
}

// The text, with the plate on which it stands if that is no whole panel.
Rect WithPlate(const Seen& text) {
    constexpr float kLargestPlate = 0.04f;  // Of the screen.
    const GameObject* parent = text.renderer->Object().Parent();
    const Sprite* plate = parent ? parent->GetComponentInParent<Sprite>() : nullptr;
    const Rect around = plate && plate->IsShown() ? InPixels(*text.camera, plate->WorldBounds()) : Rect{};
    const bool isPanel = around.IsEmpty() || ShareOfScreen(around) > kLargestPlate;
    return isPanel ? text.Shown() : text.Shown().Union(around);
}

}  // namespace

Rect ScreenUse::OnPlane(const Rect& pixels) {
    const auto project = [](Vector2 point) { return Game::guiCam->ScreenToWorldPoint({point.x, point.y, 0}).XY(); };
    return Rect::Spanning(project(pixels.Min()), project(pixels.Max()));
}

bool ScreenUse::IsBehindCover(const GameObject& object) const {
    return DepthOf(*Game::guiCam, object.Position()) < cover_;
}

void ScreenUse::LookForControls() {
    controls.clear();
    cover_ = FrontCover();
    ForEachTouchable([&](const GameObject& object, const Rect& pixels, Depth depth) {
        const float share = ShareOfScreen(pixels);
        if (depth < cover_ || share == 0 || share > kBackdrop || !TakesTaps(object)) return;
        const Rect area = OnPlane(pixels);
        const Rect left = Overlap(area, Control::On(object)->TouchableArea()).value_or(area);
        if (!left.IsEmpty()) controls.push_back(left);
    });
}

void ScreenUse::LookForSights() {
    std::vector<Seen> sight;
    GatherSight(sight);
    texts.clear();
    figures.clear();
    for (const Seen& seen : sight) {
        const GameObject& object = seen.renderer->Object();
        if (object.GetComponentInParent<NoticeBand>()) continue;
        if (ShareOfScreen(seen.Shown()) > kWhole)
            texts.clear(), figures.clear();  // They lie in its shade, or below it.
        const bool isText = !seen.Text().empty(), isOverFigure = object.GetComponentInParent<FixedSizeUI>();
        if (dynamic_cast<const SkeletonAnimation*>(seen.renderer) || (isText && isOverFigure))
            figures.push_back(OnPlane(seen.Shown()));
        else if (isText)
            texts.push_back(OnPlane(WithPlate(seen)));
    }
}

}  // namespace gh
