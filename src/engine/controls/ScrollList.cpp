/*
 * Keeps the rows of a list as slots along one axis and switches on those that reach into its
 * window. Arrange gives the slots their starts and lengths, PlaceRow turns these into local
 * positions under the Mover, and ShowWindow shifts the Mover and switches the rows. The scroll
 * position is a share of travel_, the length by which the content exceeds the window, so a change
 * of lengths has to pass through KeepView to hold the view still. Rows that vanish or change on
 * their own are caught up with in LateUpdate.
 */
#include "engine/controls/ScrollList.h"

#include <algorithm>

#include "engine/base/Time.h"
#include "engine/controls/Area.h"
#include "engine/controls/ListButton.h"
#include "engine/controls/ListItemContainer.h"
#include "engine/controls/UIManager.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/Template.h"

// The rows of a list and their places. How it moves is in ScrollListMotion.cpp.
namespace gh {
namespace {

const TemplateComponent<ScrollList> registered("list");

// Rounding must not show a row that only touches the edge of the window.
constexpr float kEdgeTolerance = 0.01f;

// Around the row's object, in the list's units.
Rect ScaledRect(const ListItem& item) {
    const Rect rect = item.ItemRect();
    const Vector3 scale = item.Object().localScale;
    return Rect::Spanning({rect.x * scale.x, rect.y * scale.y}, {rect.Max().x * scale.x, rect.Max().y * scale.y});
}

}  // namespace

void ScrollList::SetViewableArea(Vector2 size) {
    viewableArea_ = size;
    hasOwnSize = true;
    FitTouchArea();
    Arrange(0, RowMotion::AtOnce);
}

ListItem* ScrollList::Item(int index) const {
    return index >= 0 && index < Count() ? slots_[index].item.get() : nullptr;
}

std::vector<ListItem*> ScrollList::Items() const {
    std::vector<ListItem*> items;
    for (const Slot& slot : slots_) {
        if (slot.item) items.push_back(slot.item);
    }
    return items;
}

int ScrollList::IndexOf(const ListItem* item) const {
    // A row that is gone leaves a null slot, which a null item would match; hence the check of
    // item below.
    const auto found = std::ranges::find_if(slots_, [&](const Slot& slot) { return slot.item == item; });
    return item && found != slots_.end() ? static_cast<int>(found - slots_.begin()) : -1;
}

void ScrollList::Append(ListItem& item, RowMotion motion) {
    // Also when it is a row of this list, which thereby moves to the end.
    if (item.List()) item.List()->Remove(item, RemovedRow::Keep);
    item.Object().SetParentKeepLocal(&Mover());
    item.Object().localPosition.z = 0;
    item.Collect();
    item.list_ = this;
    slots_.push_back({item, contentLength_ + WindowLength()});  // An eased row comes in from beyond the window.
    Arrange(slots_.size() - 1, motion);
    item.UpdateCamera();
}

ListItem& ScrollList::Append(GameObject& row, RowMotion motion) {
    ListItem* item = row.GetComponent<ListItem>();
    if (!item) item = &row.AddComponent<ListItemContainer>();
    Append(*item, motion);
    return *item;
}

ListItem* ScrollList::AppendNew(const Template* row, RowMotion motion) {
    return row ? &Append(row->Instantiate(), motion) : nullptr;
}

void ScrollList::Remove(ListItem& item, RemovedRow fate, RowMotion motion) {
    if (item.List() != this) return;
    Forget(item);
    TakeOut(item, fate);
    Arrange(0, motion);
}

void ScrollList::RemoveAt(int index, RemovedRow fate, RowMotion motion) {
    if (ListItem* item = Item(index)) Remove(*item, fate, motion);
}

void ScrollList::Clear(RemovedRow fate) {
    // slots_ is emptied first, so whatever asks the list while a row is taken out finds no rows.
    for (const Slot& slot : std::exchange(slots_, {})) {
        if (slot.item) TakeOut(*slot.item, fate);
    }
    glide_.reset();
    StopMovement();
    position_ = 0;
    Arrange(0, RowMotion::AtOnce);
}

void ScrollList::Forget(const ListItem& item) {
    std::erase_if(slots_, [&](const Slot& slot) { return slot.item == &item; });
    // The other rows close the gap at the next Arrange; if none comes sooner, CatchUp brings it in
    // LateUpdate.
    rowsChanged_ = true;
}

void ScrollList::TakeOut(ListItem& item, RemovedRow fate) {
    item.list_ = nullptr;
    if (snapped_ == &item) snapped_ = nullptr;
    if (selected_ == &item) selected_ = nullptr;
    if (fate == RemovedRow::Keep) return;
    // A look-up below the list must find the rows that take its place.
    GameObject& row = item.Object();
    row.SetActive(false);
    row.SetParentKeepLocal(nullptr);
    row.Destroy();
}

ListButton* ScrollList::SelectedItem() const {
    return selected_;
}

void ScrollList::Select(ListButton& item) {
    // Picking the selected row again runs all of this too, message and handlers included.
    if (selected_) selected_->selected = false;
    selected_ = item;
    item.selected = true;
    if (methodTarget && !methodToInvokeOnSelect.empty()) methodTarget->SendMessage(std::string(methodToInvokeOnSelect));
    NotifyChange();
}

void ScrollList::LayOut() {
    for (const Slot& slot : slots_) {
        if (slot.item) slot.item->Measure();
    }
    Arrange(0, RowMotion::AtOnce);
}

void ScrollList::UpdateCamera() {
    LayOut();
    for (ListItem* item : Items()) item->UpdateCamera();
}

void ScrollList::CatchUp() {
    if (rowsChanged_) Arrange(0, RowMotion::AtOnce);
}

// The slots before the first are taken as they stand.
void ScrollList::Arrange(size_t firstSlot, RowMotion motion) {
    if (IsDestroyed()) return;
    const bool anyGone = std::erase_if(slots_, [](const Slot& slot) { return !slot.item; }) > 0;
    // The exchange stands first so that the flag is cleared in any case. After a loss the starts
    // of later slots no longer hold, and firstSlot may no longer be a valid index.
    if (std::exchange(rowsChanged_, false) || anyGone || motion == RowMotion::Eased) firstSlot = 0;

    contentLength_ = firstSlot == 0 ? 0 : slots_[firstSlot - 1].start + slots_[firstSlot - 1].length;
    for (size_t i = firstSlot; i < slots_.size(); ++i) {
        Slot& slot = slots_[i];
        const Rect rect = ScaledRect(*slot.item);
        // Read before start changes, as it is where the row is seen now.
        const float drawnAt = DrawnStart(slot);
        // Rows of 100 and 50 with a spacing of 8 start at 0 and 108 and give a length of 158.
        slot.start = i == 0 ? 0 : contentLength_ + itemSpacing;
        slot.length = orientation == ListOrientation::Vertical ? rect.height : rect.width;
        // For a row appended to 300 of content in a window of 400, with a spacing of 8, drawnAt is
        // 700 and start 308, so it sets out 392 too far along.
        if (motion == RowMotion::Eased) slot.displacement = drawnAt - slot.start;
        contentLength_ = slot.start + slot.length;
    }
    // Not earlier, because DrawnStart above still needs the old share, and not later, because
    // PlaceRow needs the new one.
    if (motion == RowMotion::Eased) rowMotionShare_ = 0;
    for (size_t i = firstSlot; i < slots_.size(); ++i) PlaceRow(slots_[i]);

    KeepView();
    if (customIndicator && UIManager::Instance().updateIndicator) UIManager::Instance().updateIndicator(*this);
    MoveTo(position_);
}

// What the player looks at stays in the window when the content grows or shrinks.
void ScrollList::KeepView() {
    // Must be taken with the old travel_: position 0.5 of 400 is 200, which becomes position 0.25
    // when the travel grows to 800.
    const float offset = Offset();
    const float before = std::exchange(travel_, Travel());
    if (before <= 0 || before == travel_) return;
    const bool wasWithinEnds = position_ >= 0 && position_ <= 1;
    position_ = travel_ > 0 ? offset / travel_ : 0;
    // If the travel shrinks to 100 instead, 200 would be position 2 and is held to 1; a list
    // already beyond its ends is not held.
    if (wasWithinEnds) position_ = Clamp01(position_);
}

float ScrollList::DrawnStart(const Slot& slot) const {
    return rowMotionShare_ >= 1 ? slot.start : slot.start + slot.displacement * (1 - Ease(easing, rowMotionShare_));
}

void ScrollList::PlaceRow(const Slot& slot) {
    const Rect rect = ScaledRect(*slot.item);
    const Vector2 room = (viewableArea_ - rect.Size()) / 2;
    const float side = static_cast<float>(alignment) - static_cast<float>(ListAlignment::Center);
    const Vector2 across =
        orientation == ListOrientation::Vertical ? Vector2{side * room.x, 0} : Vector2{0, -side * room.y};
    // Measured from the middle of the window: in a vertical forward list with a window of 400, a
    // first row of 100 gets its centre 150 above the middle, so its top meets the edge. The rect's
    // centre is taken off because the row's object need not lie there.
    const Vector2 place = Axis() * (DrawnStart(slot) + (slot.length - WindowLength()) / 2) + across - rect.Center();

    Vector3& position = slot.item->Object().localPosition;
    position = {place.x, place.y, position.z};
}

void ScrollList::StepRowMotion() {
    // May run past 1, which DrawnStart takes as the end; with no easing time it ends at once,
    // without a division by zero.
    rowMotionShare_ = easingSeconds > 0 ? rowMotionShare_ + Time::UnscaledDeltaTime() / easingSeconds : 1;
    for (const Slot& slot : slots_) {
        if (slot.item) PlaceRow(slot);
    }
    ShowWindow();
}

// Rows that wake here may change the list, so nothing of it is held across that.
void ScrollList::ShowWindow() {
    const Vector2 shift = Axis() * -Offset();
    Mover().localPosition = {shift.x, shift.y, Mover().localPosition.z};
    lastClip_ = ClipRect();

    for (size_t i = 0; i < slots_.size(); ++i) {
        ListItem* item = slots_[i].item;
        if (!item) continue;
        // A row without a length yet must run, or it would never get its content.
        const float margin = slots_[i].length > 0 ? kEdgeTolerance : -kEdgeTolerance;
        const float start = DrawnStart(slots_[i]) - Offset();
        const bool inWindow = start + slots_[i].length > margin && start < WindowLength() - margin;
        item->Object().SetActive(inWindow);
        if (inWindow && lastClip_) item->ClipOthers(*lastClip_);
    }
}

// The way in which the rows follow each other.
Vector2 ScrollList::Axis() const {
    const Vector2 forward = orientation == ListOrientation::Vertical ? Vector2{0, -1} : Vector2{1, 0};
    return direction == ListDirection::Forward ? forward : -forward;
}

float ScrollList::WindowLength() const {
    return orientation == ListOrientation::Vertical ? viewableArea_.y : viewableArea_.x;
}

float ScrollList::UnviewableLength() const {
    return std::max(Travel(), 0.f);
}

Scroller::Overhang ScrollList::ContentOverhang() const {
    // A position of 0.25 over 800 gives 200 passed and 600 ahead; beyond an end the clamp keeps
    // both from going negative.
    const float passed = std::clamp(position_, 0.f, 1.f) * UnviewableLength(), ahead = UnviewableLength() - passed;
    return direction == ListDirection::Forward ? Overhang{passed, ahead} : Overhang{ahead, passed};
}

std::optional<Rect> ScrollList::ClipRect() const {
    const std::optional<Rect> outer = Row() ? Row()->ClippingRect() : std::nullopt;
    return clipContents ? Overlap(RectIn(nullptr, Object(), Window()), outer) : outer;
}

void ScrollList::OnAdded() {
    mover_ = Object().FindOptional("Mover");
    if (!mover_) {
        mover_ = GameObject::Create("Mover", &Object());
        mover_->layer = Object().layer;
    }
    Object().GetOrAddComponent<BoxCollider>();
    FitTouchArea();
}

void ScrollList::LateUpdate() {
    // A row destroyed without Remove only leaves an empty slot, so it is looked for each time.
    rowsChanged_ |= std::ranges::any_of(slots_, [](const Slot& slot) { return !slot.item; });
    CatchUp();
    // The clip also changes when the list moves or the clipping around it does, and the rows must
    // then be clipped anew.
    if (!slots_.empty() && ClipRect() != lastClip_) ShowWindow();
}

void ScrollList::Fields(FieldList& field) {
    Scroller::Fields(field);
    field("orientation", orientation, {"horizontal", "vertical"});
    field("direction", direction, {"forward", "reverse"});
    field("align", alignment, {"start", "center", "end"});
    field("spacing", itemSpacing);
    field("touchScroll", touchScroll);
    field("clipContents", clipContents);
    field("snap", snap);
    field("blockInputWhileEasing", blockInputWhileEasing);
    field("easing", easing, {"linear", "out-quart", "out-back"});
    field("easingSeconds", easingSeconds);
    field("outerList", outerList);
    field("methodTarget", methodTarget);
    field("methodToInvokeOnSelect", methodToInvokeOnSelect);
    field("customIndicator", customIndicator);
    field("indicator", indicator);
    field("indicatorThickness", indicatorThickness);
    field("indicatorOffset", indicatorOffset);
    field("knobSize", knobSize);
    field.Copied(viewableArea_);
    field.Copied(hasOwnSize);
    field.Copied(mover_);
}

void ScrollList::ReadWords(std::span<const TemplateWord> words) {
    // Sizes are the only words taken, and of several the last counts. Without one, hasOwnSize
    // stays as it was.
    for (const TemplateWord& word : words) {
        if (!word.AsSize()) word.Refuse();
        viewableArea_ = *word.AsSize();
        hasOwnSize = true;
    }
    FitTouchArea();
}

}  // namespace gh
