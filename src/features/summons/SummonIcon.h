#pragma once

#include "features/items/ItemIcon.h"

namespace gh {

// The icon of a summon ticket, without the marks that tell what it promises. Any other item leaves it blank.
//
//     Icon   w=132 h=132 SummonIcon           Get<SummonIcon>("Icon").SetItem(ticket);
class SummonIcon : public ItemIcon {
public:
    void SetItem(const Item& item, bool isCustom = false) override;
    void RefreshSprite() override;
};

}  // namespace gh
