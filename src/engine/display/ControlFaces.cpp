#include "engine/display/ControlFaces.h"

#include <algorithm>

#include "engine/controls/Area.h"
#include "engine/controls/SpriteControl.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/UIManager.h"
#include "engine/display/Raster.h"
#include "engine/display/Sight.h"
#include "engine/display/Sign.h"
#include "engine/view/Camera.h"

namespace gh {
namespace {

constexpr Color kDimmed{0.5f, 0.48f, 0.5f, 1}, kDimmedText{0.75f, 0.75f, 0.75f, 1};  // It can still be read.
constexpr Color kLit{1.3f, 1.3f, 1.3f, 1};
constexpr float kHeldFlash = 0.12f;
constexpr float kGivesWay = 7, kLeastSize = 0.93f;  // In units on each axis; small controls shrink by a share.
constexpr float kWidestFace = 0.8f;  // Of the screen; a wider control is a backdrop, unless it is closed.

struct State {
    bool isHeld, isDimmed, isClosed;  // What is closed can be held too, and tells then why.
};

State StateOf(const SpriteControl& control) {
    const bool isOn = control.AcceptsInput(), isClosed = isOn && control.refusal;
    return {isOn && UIManager::Instance().Pressed() == &control, !isOn || isClosed, isClosed};
}

// Whether a sprite stands between the text and what it shares with the control: then it is the caption of that.
bool IsOnOtherPlate(const GameObject& text, const GameObject& control) {
    for (const GameObject* step = text.Parent(); step && !control.IsChildOf(*step); step = step->Parent()) {
        if (step->GetComponent<Sprite>()) return true;
    }
    return false;
}

class Face {
public:
    Face(const Seen& control, bool isUnseen) : control_(control), isUnseen_(isUnseen) {
        group_ = control.renderer->Object().Parent();
        if (!isUnseen && group_ && group_->Parent()) group_ = group_->Parent();
    }

    bool Holds(const Seen& seen) const {
        const GameObject &object = seen.renderer->Object(), &control = control_.renderer->Object();
        if (seen.camera != control_.camera) return false;
        if (object.IsChildOf(control)) return true;
        const bool isOnIt = control_.area.Contains(seen.area.Center()) && group_ && object.IsChildOf(*group_);
        if (!isOnIt) return false;
        if (isUnseen_) return seen.area.width < control_.area.width * 2 && seen.area.height < control_.area.height * 2;
        return seen.renderer->As<SpriteText>() && !IsOnOtherPlate(object, control);
    }

private:
    const Seen& control_;
    const GameObject* group_;
    bool isUnseen_;
};

void Press(Seen& seen, Vector2 center, float size) {
    seen.shade = seen.shade.With(kLit);
    seen.shade.flash += kHeldFlash;
    seen.plane = seen.plane.ScaledOnScreen(center, size);
}

}  // namespace

void ControlFaces::Mark(std::vector<Seen>& sight) {
    locks_.clear();
    for (size_t i = 0; i < sight.size(); ++i) {
        const auto* control = sight[i].renderer->As<SpriteControl>();
        const State state = control ? StateOf(*control) : State{};
        const bool isBackdrop =
            !state.isClosed && sight[i].area.width > sight[i].camera->PixelRect().width * kWidestFace;
        if ((!state.isHeld && !state.isDimmed) || isBackdrop) continue;

        const Seen own = sight[i];
        const bool isUnseen = control->color.a <= 0;
        const Face face(own, isUnseen);
        const float side = std::min(std::abs(control->width), std::abs(control->height));
        const float size = std::max(1 - kGivesWay / std::max(side, 1.f), kLeastSize);
        size_t last = i;
        bool isCover = false;
        for (size_t j = 0; j < sight.size(); ++j) {
            if (!face.Holds(sight[j])) continue;
            isCover = isCover || (j != i && isUnseen && sight[j].renderer->As<SpriteControl>());
            if (state.isDimmed) sight[j].shade = sight[j].shade.With(sight[j].Text().empty() ? kDimmed : kDimmedText);
            if (state.isHeld) Press(sight[j], own.area.Center(), size);
            last = std::max(last, j);
        }
        if (state.isClosed && !isCover)
            locks_.push_back({last, sight[i].plane, Flat(control->LocalBounds()), own.clip});
    }
}

// At the upper right corner, where it hides no caption.
void ControlFaces::PaintLocksAfter(size_t place, Raster& raster) const {
    constexpr float kSmallest = 30, kLargest = 46, kShareOfHeight = 0.45f;
    for (const Lock& lock : locks_) {
        if (lock.after != place) continue;
        const float size = std::clamp(lock.area.height * kShareOfHeight, kSmallest, kLargest);
        const Rect area = Rect::Around(lock.area.Max() - Vector2{size, size} * 0.35f, {size, size});
        raster.clip = lock.clip;
        raster.Draw(lock.plane, area,
                    {.shape = PlateShape::Ellipse,
                     .upper = Color::FromBytes(28, 18, 14),
                     .lower = Color::FromBytes(28, 18, 14),
                     .rim = Color::FromBytes(200, 151, 62),
                     .rimWidth = 2});
        Sign{U'\U0001F512'}.Paint(raster, lock.plane, Rect::Around(area.Center(), area.Size() * 0.7f), {});
    }
}

}  // namespace gh
