#include "features/equipment/EquipmentIcon.h"

#include "data/schema/EquipmentRows.h"
#include "features/equipment/QFEquipmentInstance.h"

namespace gh {

void EquipmentIcon::SetItem(const std::shared_ptr<QFElementSO>& item, bool) {
    if (!TakeItem<QFEquipmentInstance>(item)) return;
    MarkPowerupLv(true);
    MarkSocket(true);
    RefreshSocket();
    FinishItem();
}

void EquipmentIcon::RefreshSprite() {
    const auto* piece = Shown<QFEquipmentInstance>();
    const Equipment* row = piece ? piece->RSC() : nullptr;
    ShowPicture(ZORIconCreater::EQUIPMENT, row ? std::optional(row->img_id) : std::nullopt);
}

}  // namespace gh
