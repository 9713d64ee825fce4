#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Component.h"

namespace gh {

class Option_ToggleListItemNormal;

// Lays out choices in columns that are centred on its object.
//
//     Choices   QFGrid_Option itemWidthSize=600 itemHeightSize=80
class QFGrid_Option : public Component {
public:
    int32_t itemWidthSize = 0;   // Of all columns together.
    int32_t itemHeightSize = 0;  // Of one row.

    void Init(int32_t widthCnt);  // Forgets its items, which stay where they are.
    void AddItem(Option_ToggleListItemNormal& item, int32_t x_index, int32_t y_index, int32_t totalCnt_x,
                 int32_t totalCnt_y);
    Option_ToggleListItemNormal* GetItem(int index) const;  // None for an index that it does not have.
    void Destory();                                         // Its items.

    void Fields(FieldList& field) override;

private:
    int32_t itemWidth = 0;
    std::vector<Ref<Option_ToggleListItemNormal>> itemList;
};

}  // namespace gh
