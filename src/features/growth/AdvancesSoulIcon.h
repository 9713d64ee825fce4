#pragma once

#include "engine/base/Pending.h"
#include "features/items/ItemIcon.h"

namespace gh {

// The item icon of a soul.
class AdvancesSoulIcon : public ItemIcon {
public:
    void SetItem(const std::shared_ptr<QFElementSO>& item, bool isCustom = false) override {
        Pending("AdvancesSoulIcon::SetItem", item, isCustom);
    }
};

}  // namespace gh
