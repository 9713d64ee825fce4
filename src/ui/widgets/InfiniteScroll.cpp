/*
 * Makes a fixed number of rows from one template row and leaves their recycling to
 * RecyclingScroll. ForcedStart binds the view, sets up and first fills the rows, and then tells
 * the owners that they are there. From then on Update reports where each row stands whenever the
 * content has moved. ClearList allows another ForcedStart, which takes up the rows that still
 * exist.
 */
#include "ui/widgets/InfiniteScroll.h"

#include <utility>

#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<InfiniteScroll> registered("InfiniteScroll");

}  // namespace

void InfiniteScroll::ForcedStart() {
    // Set before anything else, so a call from within an owner's callback returns here, as does
    // Start after an early ForcedStart.
    if (std::exchange(isInit, true)) return;
    BindScrollView();
    if (!m_ItemBase || m_instantateItemCount == 0) return;
    m_ItemBase->Object().SetActive(false);

    const auto owners = Object().GetComponents<IInfiniteScrollInterface>();
    SetUpRows(owners);
    // Comes after each owner has filled all the rows, so an owner can count on finding them here.
    for (IInfiniteScrollInterface* owner : owners) owner->OnPostSetupItems();
}

void InfiniteScroll::SetUpRows(std::span<IInfiniteScrollInterface* const> owners) {
    // Copied before Rewind starts the list over, so that the rows of an earlier setup can still be
    // found by their index.
    const std::vector<Ref<LayoutRect>> earlier = m_itemList;
    Rewind();
    for (int i = 0; i < m_instantateItemCount; ++i) {
        // With 6 earlier rows and 9 wanted, rows 0 to 5 are used again and 6 to 8 are copied from
        // the template. An earlier row that is gone is also copied anew.
        const bool isThere = i < std::ssize(earlier) && earlier[i];
        LayoutRect& row = isThere ? *earlier[i] : m_ItemBase->Object().Instantiate(&Object()).Get<LayoutRect>("");
        AddRow(row);
        // At the start row i shows entry i, so the row's number serves as the entry's index.
        for (IInfiniteScrollInterface* owner : owners) owner->OnUpdateItem(i, row.Object());
    }
}

void InfiniteScroll::ClearList() {
    ClearRows();
    // The rows themselves stay in m_itemList for the next ForcedStart to take up.
    isInit = false;
}

bool InfiniteScroll::IsScrollable() const {
    const ScrollView* view = View();
    return view && (view->horizontal || view->vertical);
}

void InfiniteScroll::SetIsScrollable(bool scrollable) {
    if (ScrollView* view = View())
        (direction == Direction::Horizontal ? view->horizontal : view->vertical) = scrollable;
    for (const auto& row : m_itemList) {
        // Rows that are switched off are included, or their buttons would come back in the former
        // state.
        row->Object().ForEachInChildren<Button>([=](Button& button) { button.SetControlIsEnabled(scrollable); },
                                                Inactive::Included);
    }
}

int InfiniteScroll::GetOffsetYByRectTransform(const LayoutRect* owner, const LayoutRect* child) {
    // A missing view or row gives the same 0 as a row within the view.
    if (!owner || !child) return 0;
    const float viewY = owner->Object().Position().y, rowY = child->Object().Position().y;
    if (rowY - child->Top() > viewY + owner->Top()) return -1;
    return rowY + child->Bottom() < viewY + owner->Bottom() ? 1 : 0;
}

void InfiniteScroll::Update() {
    RecyclingScroll::Update();
    // Runs after the base's Update, so listeners hear of rows where they now stand. The exchange
    // stores the present offset and compares the one before; the first comparison is with 0, so a
    // list that starts there raises nothing until it moves.
    if (m_itemList.empty() || std::exchange(m_PreFramePosition, AxisOffset()) == AxisOffset()) return;
    for (size_t i = 0; i < m_itemList.size(); ++i) {
        const LayoutRect& row = *m_itemList[i];
        onMoveItem.Raise(*this, row.Object(), GetOffsetYByRectTransform(m_scrollRectTransform, &row));
    }
}

Vector2 InfiniteScroll::RowSize() const {
    return m_ItemBase ? m_ItemBase->Size() : Vector2{-1, -1};
}

void InfiniteScroll::Fields(FieldList& field) {
    RecyclingScroll::Fields(field);
    field("itemBase", m_ItemBase);
    field("rows", m_instantateItemCount);
}

}  // namespace gh
