#pragma once

#include "ui/ScreenPart.h"

namespace gh {

class StoreHouseItem;

// One cell of the list of fragments: the hero whom they make, and how many of those needed the player has.
class FragmentUIItem : public ScreenComponent<> {
public:
    void Show(const StoreHouseItem* item);
};

}  // namespace gh
