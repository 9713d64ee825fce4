#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "ui/widgets/RowEvent.h"

namespace gh {

class LayoutRect;
class ScrollView;

// What InfiniteScroll and InfiniteScrollUsePool have in common. It sits on the content of a scroll view and shows any
// number of entries with a few rows of one size: a row that has left the view at one end goes to the other, and
// onUpdateItem asks for its new entry. That index may lie before the first entry or after the last. No screen has one
// at present: a new list is a RecordList.
class RecyclingScroll : public Component {
public:
    enum class Direction { Vertical, Horizontal };

    Direction direction = Direction::Vertical;
    int m_ItemCount = 0;  // Entries, or the lines of a grid. The owner writes it.
    RowEvent<int, GameObject&> onUpdateItem;
    RowEvent<GameObject&> onClearItem;
    std::vector<Ref<LayoutRect>> m_itemList;  // The rows, lowest index first. Owners only read it.

    // --- After the data has changed
    void UpdateList2();                     // Fills all rows again and resizes the content. The view stays.
    void UpdateScroll(bool scrollPosInit);  // Resizes the content and, when asked, returns to the start.
    void UpdateList();                      // Moves the rows on past the first ones, then returns to the start.

    // --- Measures along the axis
    float ItemScale() const;  // The length of a row; -1 while there is no template.
    float ItemTotalScale() const { return ItemScale() * static_cast<float>(m_ItemCount); }
    Vector2 ContentSize() const;  // In spite of its name, that of the view.

    // --- Position. The rows follow in the next frame.
    void ScrollListTo(float pos);  // A share of the total length. Nothing before it has started.
    float ScrollPosition() const;  // The share at which the row lies that was moved last.
    void SetScrollPosition(float pos) { ScrollListTo(pos); }
    float ScrollPosition2() const;  // The content's anchored y, or x.
    void SetScrollPosition2(float coordinate);

    void OnAdded() override;
    void Update() override;
    void Fields(FieldList& field) override;

protected:
    // So many rows stay before the one at which the view begins.
    explicit RecyclingScroll(int rowsBehind) : rowsBehind_(rowsBehind) {}

    virtual Vector2 RowSize() const = 0;

    ScrollView* View() const;
    float AxisOffset() const;  // Falls towards later entries.
    void BindScrollView();
    void Rewind();                 // The rows that are added next begin with the first entry.
    void AddRow(LayoutRect& row);  // At the place of the next entry, and shown.
    void ClearRows();              // Raises onClearItem for each.

    Ref<const LayoutRect> m_scrollRectTransform;  // The view's; none before it has started.

private:
    bool IsHorizontal() const { return direction == Direction::Horizontal; }
    Vector2 PlaceOf(float layoutOffset) const;
    void StepForward();
    void StepBackward();
    void MoveRow(LayoutRect& row, int index);

    const int rowsBehind_;
    Ref<LayoutRect> m_rectTransform;
    bool isBound_ = false;
    int m_currentItemNo = 0;  // The entry of the first row.
    float scrollPos = 0;
};

}  // namespace gh
