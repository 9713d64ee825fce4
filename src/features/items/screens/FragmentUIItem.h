#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "ui/ScreenPart.h"

namespace gh {

class StoreHouseItem;
class UnitIcon;

// One cell of the list of fragments: the hero whom they make, and how many of those needed the player has.
class FragmentUIItem : public ScreenComponent<> {
public:
    static constexpr float ItemIconSize = 100;

    void SetItemInfo(const StoreHouseItem* item);  // Without one it shows nothing.
    void UnsetItemInfo();
    void Init() const;  // Shows its parts again.
    void Destroy();     // The hero's icon.

    void OnDestroy() override { Destroy(); }

private:
    static UnitIcon* CreateSpriteForUI(QFGoodsType::Type type, int32_t heroRscId);

    Ref<UnitIcon> m_ItemSpriteObject;
};

}  // namespace gh
