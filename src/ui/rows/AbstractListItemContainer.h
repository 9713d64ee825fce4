#pragma once

#include <any>
#include <cstdint>

#include "ui/ScreenPart.h"

namespace gh {

class ListItemContainer;
class ScrollList;

// Base of the list entries that show a record. It stands on a row, or on one of the children of a
// MultiListItemContainer.
class AbstractListItemContainer : public ScreenComponent<> {
public:
    int32_t idx = 0;
    Ref<ScrollList> ParentList;
    Ref<ListItemContainer> ParentContainer;

    virtual void init(int32_t index);
    virtual void destroy();
    virtual void update(const std::any& data) = 0;  // Without a value there is nothing to show.
};

}  // namespace gh
