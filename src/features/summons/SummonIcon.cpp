#include "features/summons/SummonIcon.h"

#include "engine/scene/ComponentKind.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFUnitTicketInstance.h"

namespace gh {
namespace {

const TemplateComponent<SummonIcon> registered("SummonIcon");

}  // namespace

void SummonIcon::SetItem(const Item& item, bool) {
    if (TakeItem<QFElementSO>(item)) FinishItem();
}

void SummonIcon::RefreshSprite() {
    if (Shown<QFUnitTicketInstance>() || Shown<QFEquipmentTicketInstance>() || Shown<QFJewelTicketInstance>()) {
        ItemIcon::RefreshSprite();
    } else {
        ShowPicture(ZORIconCreater::SUMMON_SCROLL, std::nullopt);
    }
}

}  // namespace gh
