#pragma once

#include "engine/controls/POINTER_INFO.h"
#include "ui/icons/IPoolingObject.h"
#include "ui/widgets/InfiniteScroll.h"

namespace gh {

class IconRow;

// The part of a list of icons that keeps the rows of its InfiniteScroll filled. IconList says with what.
class IconGrid : public Component, public IInfiniteScrollInterface, public IPoolingObject {
public:
    enum class ScrollOption {
        Normal,
        Clip,  // Rows make their own slots, and are drawn in a queue of their own.
        Hide,  // Rows outside the view are switched off.
    };

    int ColumnCount;
    Vector2 IconSize;
    bool EnabledAddSlot = false;  // Cells that sell more slots follow the last one.
    ScrollOption option = ScrollOption::Normal;
    float PrevScrollPosition = -1;  // Where a screen parks the offset while it rebuilds the list.

    InfiniteScroll& scrollList() const;
    int RowCount() const { return (EntryCount() + ColumnCount - 1) / ColumnCount; }
    void FitColumns();  // As many as the view has room for. It does so itself when it wakes.
    void SetScrollRectLock(bool lock);
    void EndObjectPool();  // The rows give their slots back.
    void ReleaseObject() override { EndObjectPool(); }

    void OnPostSetupItems() override;
    void OnUpdateItem(int row, GameObject& rowObject) override;
    void Awake() override;
    void Fields(FieldList& field) override;

protected:
    IconGrid(int columnCount, Vector2 iconSize) : ColumnCount(columnCount), IconSize(iconSize) {}

    virtual int EntryCount() const = 0;
    virtual void FillRow(IconRow& row, int index) = 0;

    // What `find(row)` answers for the first row that has it.
    template <class Row>
    auto FindInRows(const auto& find) const -> decltype(find(std::declval<Row&>())) {
        for (GameObject* object : RowObjects()) {
            Row* row = object->GetComponent<Row>();
            if (auto* found = row ? find(*row) : nullptr) return found;
        }
        return nullptr;
    }

private:
    std::vector<GameObject*> RowObjects() const;
    void OnClearItem(GameObject& rowObject);
    void OnMoveItem(GameObject& rowObject, int state);
};

}  // namespace gh
