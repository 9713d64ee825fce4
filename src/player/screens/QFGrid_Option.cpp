/*
 * Places choices in a grid by column and row and keeps references to them for GetItem and Destory.
 * Init has to run before AddItem, since it sets the column width that the positions are computed
 * from.
 */
#include "player/screens/QFGrid_Option.h"

#include <algorithm>

#include "engine/scene/FieldList.h"
#include "player/screens/Option_ToggleListItemNormal.h"

namespace gh {
namespace {

const TemplateComponent<QFGrid_Option> registered("QFGrid_Option");

constexpr float kGridItemDepth = -5;

}  // namespace

void QFGrid_Option::Init(int32_t widthCnt) {
    itemList.clear();
    // A count of zero or less is taken as one column, which avoids a division by zero.
    itemWidth = itemWidthSize / std::max(widthCnt, 1);
}

void QFGrid_Option::AddItem(Option_ToggleListItemNormal& item, int32_t x_index, int32_t y_index, int32_t totalCnt_x,
                            int32_t totalCnt_y) {
    // With a width of 600 and three columns, itemWidth is 200 and x runs -200, 0, 200. With two
    // rows of 80, y is 120 for the first and 40 for the second.
    const int32_t x = itemWidth / 2 - totalCnt_x * itemWidth / 2 + itemWidth * x_index;
    const int32_t y = totalCnt_y * itemHeightSize / 2 + itemHeightSize / 2 - itemHeightSize * y_index;
    item.Object().SetParentKeepLocal(&Object());
    item.Object().localPosition = {static_cast<float>(x), static_cast<float>(y), kGridItemDepth};
    itemList.emplace_back(&item);
}

Option_ToggleListItemNormal* QFGrid_Option::GetItem(int index) const {
    return index >= 0 && index < std::ssize(itemList) ? itemList[index].get() : nullptr;
}

void QFGrid_Option::Destory() {
    for (const auto& item : itemList) {
        if (!item) continue;
        // The handler goes first, while the object still has the toggle that unbinding needs.
        item->Destroy();
        item->Object().Destroy();
    }
}

void QFGrid_Option::Fields(FieldList& field) {
    field("itemWidthSize", itemWidthSize);
    field("itemHeightSize", itemHeightSize);
}

}  // namespace gh
