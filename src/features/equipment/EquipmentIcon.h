#pragma once

#include <memory>

#include "features/items/ItemIcon.h"

namespace gh {

// The icon of a piece of equipment, with its level and its sockets. Any other item leaves it blank.
class EquipmentIcon : public ItemIcon {
public:
    void SetItem(const std::shared_ptr<QFElementSO>& item, bool isCustom = false) override;
    void RefreshSprite() override;
};

}  // namespace gh
