/*
 * Drags, shifts and coasting all pass through MoveContent, which measures the content against the
 * window, describes each enabled axis as an offset, lets the caller's function choose a new one
 * and applies the difference. No offset is stored, so code may place the content at will; Update
 * notices that by lastPlace_ and drops the old speed. Between BeginDrag and EndDrag Update does
 * not coast.
 */
#include "engine/controls/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/controls/Area.h"
#include "engine/controls/Mask.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<ScrollView> registered("scrollview");

constexpr Vector2 kDefaultSize{600, 400};
// Rounding must not keep content moving that has come to rest at an end.
constexpr float kLeastMove = 0.01f;
constexpr float kFarFromEnds = 1e5f;

}  // namespace

// Asks for the new offset of each axis that moves. The content is written only when it has to move.
template <class NewOffset>
void ScrollView::MoveContent(Vector2 step, NewOffset&& newOffset) {
    if (!content) return;
    const Rect view = Window(), area = RectIn(&Object(), content->Object(), content->Extents());
    const auto moveAlong = [&](Track track) {
        // Content of 300 in a window of 400 would give -100; with 0 it has one place to rest.
        track.limit = std::max(track.limit, 0.f);
        if (movement == ScrollMovement::Unrestricted) {
            // Puts the content midway in a huge range, far from resistance and pull at the ends.
            // Only the difference from this offset is applied.
            track.offset = kFarFromEnds;
            track.limit = 2 * kFarFromEnds;
        }
        float offset = newOffset(track);
        if (movement == ScrollMovement::Clamped) offset = std::clamp(offset, 0.f, track.limit);
        return std::abs(offset - track.offset) < kLeastMove ? 0 : offset - track.offset;
    };

    Vector2 move;
    // A greater offset means content farther left, hence the minus signs; vertically it means
    // farther up, which is already the positive direction.
    if (horizontal) move.x = -moveAlong({motions_[0], view.x - area.x, area.width - view.width, view.width, -step.x});
    if (vertical) {
        move.y = moveAlong({motions_[1], area.Max().y - view.Max().y, area.height - view.height, view.height, step.y});
    }
    if (move != Vector2{}) content->SetAnchoredPosition(content->AnchoredPosition() + move);
    // Noted even without a move, so that a placement by code stops the motion once and not on
    // every frame.
    lastPlace_ = content->Object().localPosition;
}

void ScrollView::StopMovement() {
    for (ScrollMotion& motion : motions_) motion.Stop();
}

bool ScrollView::FollowsTouches() const {
    return content && (horizontal || vertical) && Scroller::FollowsTouches();
}

Scroller::Overhang ScrollView::ContentOverhang() const {
    if (!content) return {};
    const Rect view = Window(), area = RectIn(&Object(), content->Object(), content->Extents());
    // When both axes are on, only the vertical overhang is reported.
    if (vertical) return {std::max(area.Max().y - view.Max().y, 0.f), std::max(view.y - area.y, 0.f)};
    return {std::max(view.x - area.x, 0.f), std::max(area.Max().x - view.Max().x, 0.f)};
}

bool ScrollView::MovesAlong(Vector2 way) const {
    return std::abs(way.y) >= std::abs(way.x) ? vertical : horizontal;
}

void ScrollView::BeginDrag() {
    StopMovement();
    isHeld_ = true;
}

void ScrollView::Drag(Vector2 step) {
    MoveContent(step, [](const Track& t) { return t.motion.Drag(t.offset, t.step, t.limit, t.window); });
}

void ScrollView::Shift(Vector2 step) {
    // Otherwise the next Update would carry on with the old fling.
    StopMovement();
    MoveContent(step, [](const Track& t) { return std::clamp(t.offset + t.step, 0.f, t.limit); });
}

void ScrollView::Update() {
    FitTouchArea();
    if (isHeld_ || !content) return;
    const bool wasPlacedByCode = content->Object().localPosition != lastPlace_;
    if (wasPlacedByCode) StopMovement();
    MoveContent({}, [this](const Track& t) { return t.motion.Coast(t.offset, t.limit, deceleration); });
}

void ScrollView::OnAdded() {
    view_ = Object().GetOrAddComponent<LayoutRect>();
    if (!view_->hasOwnSize) {
        view_->SetSize(kDefaultSize);
        // The default must not pass for a size that was given, so the flag goes back to false
        // after SetSize.
        view_->hasOwnSize = false;
    }
    Object().GetOrAddComponent<Mask>();
    Object().GetOrAddComponent<BoxCollider>();
    FitTouchArea();
}

void ScrollView::Fields(FieldList& field) {
    Scroller::Fields(field);
    field("content", content);
    field("horizontal", horizontal);
    field("vertical", vertical);
    field("movement", movement, {"unrestricted", "elastic", "clamped"});
    field.Copied(view_);
}

void ScrollView::ReadWords(std::span<const TemplateWord> words) {
    // The words describe the view's rectangle, so view_ must have been set by OnAdded, and the
    // touch area is fitted again afterwards.
    View().ReadWords(words);
    FitTouchArea();
}

}  // namespace gh
