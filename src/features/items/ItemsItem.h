#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "ui/icons/IconRow.h"

namespace gh {

class ItemIcon;
struct ItemIconInfo;

// One row of a list of items.
class ItemsItem : public IconRow {
public:
    ItemsItem();

    // Only cards take the item size; other icons have that of their entry.
    void UpdateItem(const std::vector<std::shared_ptr<ItemIconInfo>>& infoList, int rowIndex, int columnCount,
                    const InputHandler& del, Vector2 slotSize, Vector2 itemSize);
    ItemIcon* GetItemByID(int64_t id) const;

private:
    void PlaceSlot(const Slot& slot, float place) const override;
};

}  // namespace gh
