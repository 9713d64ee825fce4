/*
 * Moves a handful of rows along a long content so that they cover the part in view. Each frame
 * Update compares the content's offset with the place of the first row; StepForward and
 * StepBackward rotate m_itemList, and MoveRow places the row and asks listeners to fill it.
 * Throughout, m_itemList[i] stands for entry m_currentItemNo + i. An owner calls Rewind before it
 * adds rows anew, and BindScrollView before ScrollListTo has an effect.
 */
#include "ui/widgets/RecyclingScroll.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/controls/ScrollView.h"
#include "engine/scene/FieldList.h"

namespace gh {

// --- After the data has changed

void RecyclingScroll::UpdateList2() {
    if (m_itemList.empty()) return;
    // The size is read again on each pass, since a listener may clear the list.
    for (size_t i = 0; i < m_itemList.size(); ++i) {
        onUpdateItem.Raise(*this, m_currentItemNo + static_cast<int>(i), m_itemList[i]->Object());
    }
    UpdateScroll(false);
}

void RecyclingScroll::UpdateScroll(bool scrollPosInit) {
    // Without a template a row measures -1, so 5 entries would give -5; the content gets 0
    // instead.
    const float length = std::max(ItemTotalScale(), 0.f);
    m_rectTransform->SetSize(IsHorizontal() ? Vector2{length, RowSize().y} : Vector2{RowSize().x, length});
    if (scrollPosInit) ScrollListTo(0);
}

void RecyclingScroll::UpdateList() {
    if (m_itemList.empty()) return;
    const float lastMoved = scrollPos;
    // With 4 rows at entry 0 this takes 5 steps and leaves them at 5 to 8. Once the content is
    // back at the start, the next Update steps back to 0 and so has every row filled again.
    do {
        StepForward();
    } while (!m_itemList.empty() && m_currentItemNo <= std::ssize(m_itemList));
    scrollPos = lastMoved;
    UpdateScroll(true);
}

// --- Measures and position

float RecyclingScroll::ItemScale() const {
    return IsHorizontal() ? RowSize().x : RowSize().y;
}

Vector2 RecyclingScroll::ContentSize() const {
    const ScrollView* view = View();
    return view ? view->View().Size() : Vector2{};
}

// The content moves against the way in which its rows follow each other.
void RecyclingScroll::ScrollListTo(float pos) {
    // With 20 vertical rows of 100, a share of 0.5 puts the content at y = 1000.
    if (isBound_) m_rectTransform->SetAnchoredPosition(-PlaceOf(ItemTotalScale() * pos));
}

float RecyclingScroll::ScrollPosition() const {
    return ItemTotalScale() > 0 ? scrollPos / ItemTotalScale() : 0;
}

float RecyclingScroll::ScrollPosition2() const {
    const Vector2 place = m_rectTransform->AnchoredPosition();
    return IsHorizontal() ? place.x : place.y;
}

// Owners divide by their number of lines, which may be 0.
void RecyclingScroll::SetScrollPosition2(float coordinate) {
    if (!std::isfinite(coordinate)) coordinate = 0;
    m_rectTransform->SetAnchoredPosition(IsHorizontal() ? Vector2{coordinate, 0} : Vector2{0, coordinate});
}

float RecyclingScroll::AxisOffset() const {
    // Gives both directions one sign: a vertical content at y = 250 and a horizontal one at x =
    // -250 both answer -250.
    return IsHorizontal() ? ScrollPosition2() : -ScrollPosition2();
}

Vector2 RecyclingScroll::PlaceOf(float layoutOffset) const {
    return IsHorizontal() ? Vector2{layoutOffset, 0} : Vector2{0, -layoutOffset};
}

// --- Recycling

// A listener may move the content or clear the list, so both are looked at afresh for every step.
void RecyclingScroll::Update() {
    const float length = ItemScale();
    const auto startOf = [length](int index) { return length * static_cast<float>(index); };
    // With a length of 0 or less, or an offset that is not finite, the loops below might never
    // end.
    const auto canRecycle = [&] { return length > 0 && !m_itemList.empty() && std::isfinite(AxisOffset()); };
    while (canRecycle() && -AxisOffset() > startOf(m_currentItemNo + 1 + rowsBehind_)) StepForward();
    while (canRecycle() && -AxisOffset() < startOf(m_currentItemNo)) StepBackward();
}

void RecyclingScroll::StepForward() {
    std::ranges::rotate(m_itemList, m_itemList.begin() + 1);
    // With 4 rows from entry 0, the first row becomes entry 4 and the list then begins at 1. Both
    // are up to date before the listeners hear of it.
    MoveRow(*m_itemList.back(), m_currentItemNo++ + static_cast<int>(m_itemList.size()));
}

void RecyclingScroll::StepBackward() {
    std::ranges::rotate(m_itemList, m_itemList.end() - 1);
    MoveRow(*m_itemList.front(), --m_currentItemNo);
}

void RecyclingScroll::MoveRow(LayoutRect& row, int index) {
    // Kept for ScrollPosition, which reports the row moved last and not the content's own place.
    scrollPos = ItemScale() * static_cast<float>(index);
    row.SetAnchoredPosition(PlaceOf(scrollPos));
    onUpdateItem.Raise(*this, index, row.Object());
}

// --- Setting up

ScrollView* RecyclingScroll::View() const {
    return Object().GetComponentInParent<ScrollView>();
}

void RecyclingScroll::BindScrollView() {
    // Set even when there is no scroll view, so ScrollListTo works on the bare content too.
    isBound_ = true;
    ScrollView* view = View();
    if (!view) return;
    view->horizontal = IsHorizontal();
    view->vertical = !IsHorizontal();
    view->content = m_rectTransform;
    m_scrollRectTransform = view->View();
}

void RecyclingScroll::Rewind() {
    m_itemList.clear();
    m_currentItemNo = 0;
}

void RecyclingScroll::AddRow(LayoutRect& row) {
    // Counts from 0 and not from m_currentItemNo, which is why Rewind has to come first. The row
    // is not filled here.
    const size_t index = m_itemList.size();
    row.Object().SetParentKeepLocal(&Object());
    row.Object().name = std::to_string(index);
    row.SetAnchoredPosition(PlaceOf(ItemScale() * static_cast<float>(index)));
    m_itemList.emplace_back(row);
    row.Object().SetActive(true);
}

void RecyclingScroll::ClearRows() {
    // Raises the event and leaves the list as it is; Rewind is what empties it.
    for (size_t i = 0; i < m_itemList.size(); ++i) {
        if (m_itemList[i]) onClearItem.Raise(*this, m_itemList[i]->Object());
    }
}

void RecyclingScroll::OnAdded() {
    m_rectTransform = Object().GetOrAddComponent<LayoutRect>();
}

void RecyclingScroll::Fields(FieldList& field) {
    field("direction", direction, {"vertical", "horizontal"});
    field.Copied(m_rectTransform);
}

}  // namespace gh
