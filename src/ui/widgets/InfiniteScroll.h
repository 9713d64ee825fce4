#pragma once

#include "ui/widgets/RecyclingScroll.h"

namespace gh {

// The owner of an InfiniteScroll's data: a component on the same object.
class IInfiniteScrollInterface {
public:
    // When the rows are there: write m_ItemCount, listen to onUpdateItem and call UpdateScroll.
    virtual void OnPostSetupItems() = 0;
    // Fills the row with the entry of the index `itemCount`, or switches it off when there is none. Only the first
    // fills come by themselves; later ones come through onUpdateItem.
    virtual void OnUpdateItem(int itemCount, GameObject& obj) = 0;

protected:
    ~IInfiniteScrollInterface() = default;
};

// A recycling list whose rows are copies of one row of its template.
//
//     Heroes      scrollview 600x400
//       Content   rect 600x0 anchor=upper-center pivot=upper-center InfiniteScroll itemBase=Row rows=6 HeroList
//         Row     rect 600x100 anchor=upper-center pivot=upper-center
class InfiniteScroll : public RecyclingScroll {
public:
    Ref<LayoutRect> m_ItemBase;
    int m_instantateItemCount = 9;  // Rows.
    // After the content has moved, for each row: what GetOffsetYByRectTransform says of it.
    RowEvent<GameObject&, int> onMoveItem;

    InfiniteScroll() : RecyclingScroll(0) {}

    // Makes the rows now instead of at its start. After ClearList it sets the same rows up again.
    void ForcedStart();
    void ClearList();  // When the screen ends: every row lets go of what it shows.

    bool IsScrollable() const;
    void SetIsScrollable(bool scrollable);  // Also enables or disables the buttons of its rows.

    // -1 for a row above the view, 1 for one that reaches below it, else 0.
    static int GetOffsetYByRectTransform(const LayoutRect* owner, const LayoutRect* child);

    void Start() override { ForcedStart(); }
    void Update() override;
    void Fields(FieldList& field) override;

private:
    Vector2 RowSize() const override;
    void SetUpRows(std::span<IInfiniteScrollInterface* const> owners);

    bool isInit = false;
    float m_PreFramePosition = 0;
};

}  // namespace gh
