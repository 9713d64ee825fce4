#include "features/jewels/screens/JewelBatchInfoListItemContainer.h"

#include "features/equipment/screens/EquipmentLines.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"

namespace gh {

void JewelBatchInfoListItemContainer::Show(const JewelBatchInfoManager::JewelCountInfo& line) {
    constexpr float kIconSize = 80;
    auto& icon = Get<ItemIcon>("List/Icon");
    icon.SetItem(line.completedJewel);
    icon.SetSize(kIconSize, kIconSize);
    SetText("List/Num", Format("x{0}", line.Count));
    EquipmentLines::ShowOption(*this, "List/Option", line.completedJewel->option());
}

}  // namespace gh
