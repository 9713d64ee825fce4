/*
 * Shows a list of any length with a fixed number of rows, by moving their common parent, the
 * mover, and sending rows that leave one end to the other. Init or UpdateScroll stores the
 * entries, ChangeItemData puts one into a row, and MoveScrollUpdate decides from the mover's
 * height which rows change ends. Drags, jumps and the easing back all move the mover and then rely
 * on MoveScrollUpdate. itemOrder runs from top to bottom and holds consecutive entries from
 * start_real_index on, so the two must change together.
 */
#include "ui/widgets/UIInfinityScrollList.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "engine/animation/Tween.h"
#include "engine/controls/Area.h"
#include "engine/controls/UIManager.h"
#include "engine/scene/FieldList.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const TemplateComponent<UIInfinityScrollList> registered("UIInfinityScrollList");

}  // namespace

// --- Entries and rows

void UIInfinityScrollList::Init(const GameObject& itemObj, Entries dataArray, bool isCoroutine) {
    if (!TakeEntries(std::move(dataArray))) return;
    // The list may be filled before its own start, and the lines below need the mover. A second
    // Start does nothing.
    Start();
    // Also stops a routine that is still adding rows, and puts start_real_index back to -1, from
    // which AddRow counts.
    RemoveRows();
    Tween::StopAll(*mover);
    mover->localPosition.y = scroll_pos = 0;
    if (isCoroutine) {
        createCoroutine = GameUI::Instance()->StartRoutine(AddRowsOneByOne(&itemObj));
    } else {
        while (AddRow(itemObj)) continue;
    }
}

void UIInfinityScrollList::UpdateScroll(Entries dataArray) {
    if (mover) Tween::StopAll(*mover);
    if (!TakeEntries(std::move(dataArray))) return;
    // Recycling reorders the rows but leaves their slots alone, so the slots are numbered afresh
    // from the top.
    for (size_t i = 0; i < itemOrder.size(); ++i) itemOrder[i]->index = static_cast<int>(i) - 1;
    ScrollPositionImmeditely(scroll_pos);
}

bool UIInfinityScrollList::TakeEntries(Entries dataArray) {
    dataList = std::move(dataArray);
    if (!dataList.empty()) return true;
    // Calls a copy, so the callback may set another one while it runs.
    if (const auto callback = onEmptyCallback) callback();
    return false;
}

// Answers whether another is to be made.
bool UIInfinityScrollList::AddRow(const GameObject& itemObj) {
    if (HasAllRows() || !itemObj.GetComponent<UIInfinityScrollItem>()) return false;
    GameObject& object = itemObj.Instantiate(mover);
    object.localPosition = {};
    object.localScale = Vector3::One();
    auto& row = object.Get<UIInfinityScrollItem>("");
    row.SetList(this);
    // With maxItemCount 4 the six rows get -1 to 4. The row at -1 has no entry and stays hidden as
    // the spare above the window.
    row.index = start_real_index + static_cast<int>(itemOrder.size());
    itemOrder.emplace_back(row);
    ChangeItemData(row, row.index, true);
    return !HasAllRows();
}

Routine UIInfinityScrollList::AddRowsOneByOne(Ref<const GameObject> itemObj) {
    // The list or the copied object may be gone after a frame's wait, so both are checked before
    // AddRow touches them.
    for (const Ref<UIInfinityScrollList> list = this; list && itemObj && AddRow(*itemObj);) co_await NextFrame();
}

void UIInfinityScrollList::RemoveRows() {
    createCoroutine.Stop();
    for (const UIInfinityScrollItem* row : std::exchange(itemOrder, {})) {
        if (!row) continue;
        row->Object().SetActive(false);
        row->Object().Destroy();
    }
    start_real_index = -1;
}

bool UIInfinityScrollList::HasAllRows() const {
    return std::ssize(itemOrder) >= MaxItemCount();
}

void UIInfinityScrollList::ChangeItemData(UIInfinityScrollItem& row, int realIndex, bool isUpdateUI) {
    // The spare rows at -1 and at EntryCount() have no entry, nor does a row whose entry is none.
    // They are still placed, but get an empty entry and are hidden.
    const bool hasEntry = realIndex >= 0 && realIndex < EntryCount() && dataList[realIndex];
    row.Object().localPosition.y = RowY(realIndex);
    row.UpdateItem(row.index, realIndex, hasEntry ? dataList[realIndex] : UIInfinityScrollItem::Entry(), isUpdateUI);
    row.Object().SetActive(hasEntry);
}

// --- Position

float UIInfinityScrollList::RowY(int realIndex) const {
    // Heights count upwards from the middle of the window. With a window of 400, rows of 90 and a
    // spacing of 10, entry 0 lies at 155, its top edge at 200, and entry 1 at 55.
    return (viewArea.y - itemSize.y) / 2 - Pitch() * static_cast<float>(realIndex);
}

float UIInfinityScrollList::scroll_end_pos() const {
    // The last entry has no spacing after it: 10 entries at a pitch of 100 give 1000 - 10 - 400 =
    // 590. Entries that all fit would give a negative value, so the end is then the start.
    return std::max(scroll_start_pos, Pitch() * static_cast<float>(EntryCount()) - itemSpacing - viewArea.y);
}

void UIInfinityScrollList::ScrollPositionImmeditely(float scrollPos) {
    if (!mover) return;
    Tween::StopAll(*mover);
    scroll_pos = std::isfinite(scrollPos) ? Clamp01(scrollPos) : 0;
    mover->localPosition.y = std::lerp(scroll_start_pos, scroll_end_pos(), scroll_pos);
    // Rows change ends without being drawn here, since a long jump passes many entries. The loop
    // below then draws each row once, with its final entry.
    MoveScrollUpdate(false);
    for (size_t i = 0; i < itemOrder.size(); ++i) {
        ChangeItemData(*itemOrder[i], start_real_index + static_cast<int>(i), true);
    }
}

// The rows hold the entries from the one before the first, at the most, to the one after the last.
void UIInfinityScrollList::MoveScrollUpdate(bool isUpdateUI) {
    if (!IsInit() || !HasAllRows()) return;
    const int rows = static_cast<int>(itemOrder.size());
    // Six rows at a pitch of 100 give 299.5. Once the mover is at 45, the top row at -1 stands at
    // 255 + 45 = 300, so it goes to the bottom and takes entry 5.
    const float halfBand = (Pitch() * static_cast<float>(rows) - 1) / 2;
    const auto end_real_index = [&] { return start_real_index + rows - 1; };
    const auto shownY = [this](int realIndex) { return RowY(realIndex) + mover->localPosition.y; };

    while (start_real_index >= 0 && shownY(end_real_index()) < -halfBand) {
        std::ranges::rotate(itemOrder, itemOrder.end() - 1);
        ChangeItemData(*itemOrder.front(), --start_real_index, isUpdateUI);
    }
    while (end_real_index() < EntryCount() && shownY(start_real_index) > halfBand) {
        std::ranges::rotate(itemOrder, itemOrder.begin() + 1);
        ++start_real_index;
        ChangeItemData(*itemOrder.back(), end_real_index(), isUpdateUI);
    }
}

// --- Touches

bool UIInfinityScrollList::isDrag() const {
    return IsInit() && HasAllRows() && EntryCount() >= maxItemCount && orientation == ORIENTATION::VERTICAL;
}

bool UIInfinityScrollList::IsBeyondTap(const POINTER_INFO& pointer) const {
    // An unset threshold is NaN until Start, and no distance is greater than that, so nothing
    // counts as a drag before then.
    return (pointer.point - pointer.pressPoint).Length() > dragThreshold;
}

POINTER_INFO UIInfinityScrollList::JudgeTap(POINTER_INFO pointer) const {
    // The button then sees a plain release instead of a tap, while the list still gets its lift.
    if (pointer.IsTap() && IsBeyondTap(pointer)) pointer.event = PointerEvent::RELEASE;
    return pointer;
}

void UIInfinityScrollList::OnInput(const POINTER_INFO& pointer) {
    if (!AcceptsInput()) return;
    // The distance is taken from the press point, not from the last event, so a finger that
    // returns within the threshold no longer moves the list.
    if (pointer.event == PointerEvent::DRAG && IsBeyondTap(pointer)) ListDragged(pointer);
    if (pointer.IsLift()) PointerReleased();
}

// It goes half a row beyond either end.
void UIInfinityScrollList::ListDragged(const POINTER_INFO& pointer) {
    if (!isDrag() || pointer.delta == Vector2{}) return;
    // Where the ray meets the mover's plane, as a height in the list's own space. The difference
    // between two rays keeps the list under the finger, whatever its scale on the screen. A ray
    // that misses the plane counts from its origin.
    const auto heightOnList = [this](const Ray& ray) {
        const auto distance = ray.DistanceToPlane(mover->Rotation() * Vector3{0, 0, -1}, mover->Position());
        return Object().WorldToLocal(ray.PointAt(distance.value_or(0))).y;
    };
    // A finger catches a list that is still easing back; otherwise the tween would go on moving it
    // against the drag.
    Tween::StopAll(*mover);
    const float overDrag = std::abs(itemSize.y) / 2;
    float& y = mover->localPosition.y;
    // With an end of 590 and rows of 90, the mover stays between -45 and 635.
    y = std::clamp(y + heightOnList(pointer.ray) - heightOnList(pointer.previousRay), scroll_start_pos - overDrag,
                   scroll_end_pos() + overDrag);
    // Beyond an end the position stays at 0 or 1. An end of 0 would divide by zero.
    scroll_pos = scroll_end_pos() > 0 ? Clamp01(y / scroll_end_pos()) : 0;
    MoveScrollUpdate(true);
}

// At the bottom it comes back only from as far as it can go.
void UIInfinityScrollList::PointerReleased() {
    if (!isDrag()) return;
    const float y = mover->localPosition.y;
    if (y < scroll_start_pos) EaseTo(scroll_start_pos);
    // The clamp in ListDragged stops at exactly this height, so the comparison has to include it.
    if (y >= scroll_end_pos() + itemSize.y / 2) EaseTo(scroll_end_pos());
}

void UIInfinityScrollList::EaseTo(float moverY) {
    const Vector3 goal{mover->localPosition.x, moverY, mover->localPosition.z};
    // Rows must change ends during the easing too. The Ref guards against a list that is destroyed
    // before the tween is over.
    const auto recycle = [list = Ref<UIInfinityScrollList>(this)] {
        if (list) list->MoveScrollUpdate(true);
    };
    Tween::MoveTo(
        *mover, goal,
        {.duration = positionEaseDuration, .easing = positionEasing, .ignoreTimeScale = true, .onUpdate = recycle});
}

// --- The component

// The mover lies in front of the list's own touch area, so that the buttons of the rows get their touches.
void UIInfinityScrollList::Start() {
    if (std::exchange(isStarted, true)) return;
    // A mover set through Fields is used as it is, with its own layer and depth.
    if (!mover) {
        mover = GameObject::Create(std::string(moverName), &Object());
        mover->layer = Object().layer;
        mover->localPosition.z = -0.1f;
    }
    // NaN marks a threshold that Fields did not set, so that 0 remains a usable value.
    if (std::isnan(dragThreshold)) dragThreshold = UIManager::Instance().tapDistance;
    Object().GetOrAddComponent<BoxCollider>().SetSize({viewArea.x, viewArea.y, 0});
}

// Every frame, since popups are moved after they have started and rows get parts when they are drawn.
void UIInfinityScrollList::LateUpdate() {
    if (!isClipping) return;
    const Rect clientClippingRect = RectIn(nullptr, Object(), Rect::Around({}, viewArea));
    for (UIInfinityScrollItem* row : itemOrder) {
        if (!row) continue;
        row->UpdateChild();
        row->UpdateClip(clientClippingRect);
    }
}

void UIInfinityScrollList::Fields(FieldList& field) {
    ControlFields(field);
    field("dragThreshold", dragThreshold);
    field("orientation", orientation, {"vertical"});
    field("viewArea", viewArea);
    field("itemSize", itemSize);
    field("itemSpacing", itemSpacing);
    field("maxItemCount", maxItemCount);
    field("isClipping", isClipping);
    field("positionEasing", positionEasing, {"linear", "out-quart", "out-back"});
    field("positionEaseDuration", positionEaseDuration);
    field("mover", mover);
}

}  // namespace gh
