#pragma once

#include <any>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/controls/ListItemContainer.h"

namespace gh {

class AbstractListItemContainer;

// A list row whose children are entries that stand side by side.
class MultiListItemContainer : public ListItemContainer {
public:
    void init(ScrollList& list, int32_t rowIndex);  // Numbers the entries through the whole list.
    void update(std::span<const std::any> items);   // Entries beyond the items get none.

private:
    std::vector<AbstractListItemContainer*> Entries() const;
};

}  // namespace gh
