#pragma once

#include <memory>

#include "features/items/ItemIcon.h"

namespace gh {

class QFJewelInstance;

// The icon of a jewel, with its level. Any other item leaves it blank.
class JewelIcon : public ItemIcon {
public:
    void SetItem(const std::shared_ptr<QFElementSO>& item, bool isCustom = false) override;
    void RefreshSprite() override;

    // The bare picture, as in a socket. Without a jewel the object is switched off.
    static void SetJewelSprite(GameObject& sprite, const QFJewelInstance* jewel, float width, float height);
};

}  // namespace gh
