#pragma once

#include <functional>
#include <vector>

#include "engine/controls/ListItemContainer.h"

namespace gh {

class ItemIcon;

// A row of a plain list that holds objects with an ItemIcon on their child "Icon".
class ItemListItemContainer : public ListItemContainer {
public:
    std::vector<Ref<GameObject>> items;

    void clear() { items.clear(); }
    void add(GameObject* item);
    void updatecon(const std::function<void(ItemIcon&)>& action);  // The row then takes in what the icons have made.
};

}  // namespace gh
