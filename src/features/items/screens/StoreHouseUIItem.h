#pragma once

#include <cstdint>

#include "ui/ScreenPart.h"

namespace gh {

class StoreHouseItem;
class UnitIcon;

// One card of the storehouse's list: what it is, how many there are, and whether they can be used now.
class StoreHouseUIItem : public ScreenComponent<> {
public:
    void Show(const StoreHouseItem& item);

    // Pictures it on the holder's icons, "Item" for things and "Hero" for heroes and their fragments.
    static void ShowPicture(const GameObject& holder, const StoreHouseItem& item);
    static bool ShowFragment(UnitIcon& icon, int32_t heroRscId);  // False without a row of that id.

private:
    void ShowRecipe(const StoreHouseItem& item) const;
    void ShowAdvance(const StoreHouseItem& item) const;
    void ShowSummonPoints() const;
};

}  // namespace gh
