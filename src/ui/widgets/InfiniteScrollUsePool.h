#pragma once

#include <string>
#include <string_view>

#include "ui/widgets/RecyclingScroll.h"

namespace gh {

// A recycling list whose rows come from the object pool. All fills go through onUpdateItem; UpdateList2 asks for the
// first ones.
//
//     Content   rect 600x0 anchor=upper-center pivot=upper-center InfiniteScrollUsePool itemSize=600x100
class InfiniteScrollUsePool : public RecyclingScroll {
public:
    Vector2 m_ItemBaseSize;

    InfiniteScrollUsePool() : RecyclingScroll(1) {}

    // Takes so many instances of a template, in place of the rows that it has. Raises a NullReferenceError unless the
    // template is a `rect`.
    void SetListSetting(std::string_view itemName, int instantateCount);
    void ClearList();  // Every row lets go of what it shows and goes back to the pool.

    void Start() override { BindScrollView(); }
    void Fields(FieldList& field) override;

private:
    Vector2 RowSize() const override { return m_ItemBaseSize; }

    std::string m_ItemBasePrefabName;
};

}  // namespace gh
