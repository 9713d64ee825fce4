/*
 * Keeps a list's place as a share of travel_, 0 at the start and 1 at the end, and moves it in two
 * ways. Code starts a glide, which Update advances each frame; a finger goes through BeginDrag,
 * Drag and EndDrag, after which the list coasts or, when it snaps, glides to a row. Both ways meet
 * in MoveTo, which stores the position, shows the rows and calls onScroll; MoveByTouch then adds
 * onDrag. Starting a glide ends a coast, and BeginDrag drops both.
 */
#include <algorithm>
#include <cmath>

#include "engine/base/Time.h"
#include "engine/controls/ScrollList.h"

// How a list moves: by code, under a finger and after it.
namespace gh {
namespace {

// Frame times do not add up exactly.
constexpr float kTimeTolerance = 1e-4f;

float Along(Vector2 axis, Vector2 way) {
    return axis.x * way.x + axis.y * way.y;
}

}  // namespace

// --- By code

void ScrollList::SetScrollPosition(float position) {
    ScrollTo(position, 0);
}

void ScrollList::ScrollTo(float position, float seconds, Easing curve) {
    CatchUp();
    snapped_ = nullptr;
    // Callers divide by the unviewable length, which is 0 when all fits.
    StartGlide({position_, std::isfinite(position) ? position : 0, seconds, 0, curve});
}

void ScrollList::ScrollToItem(int index, float seconds, Easing curve) {
    if (const ListItem* item = Item(index)) ScrollToItem(*item, seconds, curve);
}

void ScrollList::ScrollToItem(const ListItem& item, float seconds, Easing curve) {
    CatchUp();
    const int index = IndexOf(&item);
    if (index < 0) return;
    snapped_ = snap ? Item(index) : nullptr;
    // A row near the end may start beyond the travel: one at 900 with a travel of 600 gives 1.5,
    // which becomes 1.
    StartGlide({position_, travel_ > 0 ? Clamp01(slots_[index].start / travel_) : 0, seconds, 0, curve});
}

void ScrollList::StartGlide(const Glide& glide) {
    isCoasting_ = false;
    glide_ = glide;
    // Written as a negation so that NaN lands at once too, like zero and less; the callbacks then
    // run inside this call.
    if (!(glide.seconds > 0)) StepGlide();
}

void ScrollList::StepGlide() {
    glide_->elapsed += Time::UnscaledDeltaTime();
    const Glide glide = *glide_;
    if (glide.elapsed < glide.seconds - kTimeTolerance) {
        return MoveTo(std::lerp(glide.from, glide.to, Ease(glide.curve, glide.elapsed / glide.seconds)));
    }
    // Cleared before MoveTo, so that a glide which an onScroll handler starts is kept.
    glide_.reset();
    MoveTo(glide.to);
    if (snapped_ && !IsEasing()) onSnap.Call(*this, *snapped_);
}

void ScrollList::MoveTo(float position) {
    position_ = position;
    ShowWindow();
    onScroll.Call(*this, *this);
}

ListItem* ScrollList::SnappedItem() const {
    return snapped_ ? snapped_.get() : Item(IndexNearest(Offset()));
}

// At the end of the list it is the last row, which may never come to the start of the window.
int ScrollList::IndexNearest(float offset) const {
    if (travel_ > 0 && offset >= travel_) return Count() - 1;
    // Rows that start beyond the unviewable length count as starting there, and the first of
    // equals wins.
    const auto distance = [&](const Slot& slot) { return std::abs(std::min(slot.start, UnviewableLength()) - offset); };
    return static_cast<int>(std::ranges::min_element(slots_, {}, distance) - slots_.begin());
}

// --- By touch

Scroller* ScrollList::Outer() const {
    return outerList ? outerList.get() : Scroller::Outer();
}

bool ScrollList::FollowsTouches() const {
    return touchScroll && !IsBlockingInput() && Scroller::FollowsTouches();
}

bool ScrollList::MovesAlong(Vector2 way) const {
    const bool isVertical = std::abs(way.y) >= std::abs(way.x);
    return travel_ > 0 && isVertical == (orientation == ListOrientation::Vertical);
}

void ScrollList::BeginDrag() {
    glide_.reset();
    motion_.Stop();
    snapped_ = nullptr;
    isCoasting_ = false;
}

void ScrollList::Drag(Vector2 step) {
    if (travel_ <= 0) return MoveByTouch(0);
    MoveByTouch(motion_.Drag(Offset(), -Along(Axis(), step), travel_, WindowLength()));
}

// However hard it is flung, a snapping list goes no farther than the next row.
void ScrollList::EndDrag() {
    if (IsEasing()) return;
    if (!snap || slots_.empty()) {
        isCoasting_ = true;
        return;
    }
    const float reach = slots_[IndexNearest(Offset())].length / 2;
    // With rows of 100, a list let go at 230 that would run out at 900 gets the goal 280, and so
    // the row at 300.
    const float goal = std::clamp(motion_.RestingOffset(Offset(), deceleration), Offset() - reach, Offset() + reach);
    ScrollToItem(IndexNearest(goal), easingSeconds, easing);
}

void ScrollList::Shift(Vector2 step) {
    const float length = -Along(Axis(), step);
    if (travel_ <= 0 || length == 0) return;
    BeginDrag();
    if (!snap) return MoveByTouch(std::clamp(Offset() + length, 0.f, travel_));

    const int now = IndexNearest(Offset()), nearest = IndexNearest(Offset() + length);
    // A step too short to change the nearest row still moves by one, or a small turn of the wheel
    // would do nothing.
    ScrollToItem(nearest != now ? nearest : now + (length > 0 ? 1 : -1), 0);
}

void ScrollList::MoveByTouch(float offset) {
    const float position = travel_ > 0 ? offset / travel_ : 0;
    // The division rounds, so the offset is compared as well; otherwise the callbacks would run
    // without a move.
    if (position == position_ || (travel_ > 0 && offset == Offset())) return;
    MoveTo(position);
    onDrag.Call(*this, *this);
}

void ScrollList::Update() {
    if (rowMotionShare_ < 1) StepRowMotion();
    if (glide_) return StepGlide();
    if (!isCoasting_) return;

    const float limit = std::max(travel_, 0.f);
    const float offset = motion_.Coast(Offset(), limit, deceleration);
    // Past an end Coast stops the speed but still needs further frames to draw the content back.
    isCoasting_ = motion_.IsMoving() || offset < 0 || offset > limit;
    MoveByTouch(offset);
}

}  // namespace gh
