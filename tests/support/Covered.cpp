#include "support/Covered.h"

#include "app/Game.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/controls/Control.h"
#include "engine/device/Screen.h"
#include "engine/display/Sight.h"
#include "engine/input/Finger.h"
#include "engine/view/Camera.h"
#include "engine/view/Renderer.h"
#include "ui/ScreenNotice.h"

namespace gh {
namespace {

constexpr float kTouching = 2;

bool Meet(const Rect& a, const Rect& b) {
    const Rect both = a.Intersection(b);
    return both.width > kTouching && both.height > kTouching;
}

bool IsBackdrop(const Rect& area) {
    return area.width * area.height > Screen::Size().x * Screen::Size().y / 2;
}

}  // namespace

std::vector<std::string> TappableIn(const Rect& pixels) {
    std::vector<std::string> found;
    for (const Control* control : Finger::ReachableControls()) {
        const GameObject& object = control->Object();
        const Rect area = Finger::Look(object).area;
        if (Meet(area, pixels) && !IsBackdrop(area) && !object.GetComponentInParent<ScreenNotice>())
            found.push_back(object.Path());
    }
    return found;
}

std::vector<std::string> ReadableIn(const Rect& pixels) {
    std::vector<Seen> sight;
    GatherSight(sight);
    std::vector<std::string> found;
    for (const Seen& seen : sight) {
        const GameObject& object = seen.renderer->Object();
        const bool tells = !seen.Text().empty() || dynamic_cast<const SkeletonAnimation*>(seen.renderer);
        if (tells && Meet(seen.Shown(), pixels) && !object.GetComponentInParent<ScreenNotice>())
            found.push_back(object.Path());
    }
    return found;
}

Rect NoticeLaneInPixels() {
    const Rect lane = ScreenNotice::Lane();
    const auto project = [](Vector2 place) { return Game::guiCam->WorldToScreenPoint({place.x, place.y, 0}).XY(); };
    return Rect::Spanning(project(lane.Min()), project(lane.Max()));
}

}  // namespace gh
