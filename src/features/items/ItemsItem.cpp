#include "features/items/ItemsItem.h"

#include "engine/controls/ListButton.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/ItemIcon.h"
#include "features/runes/QFRuneInstance.h"

namespace gh {
namespace {

const TemplateComponent<ItemsItem> registered("ItemsItem");

bool HasRarityFrame(const QFElementSO* item) {
    return dynamic_cast<const QFEquipmentInstance*>(item) || dynamic_cast<const QFRuneInstance*>(item);
}

}  // namespace

ItemsItem::ItemsItem() : IconRow({"Prefabs/ItemSlot", "Icon", "Slot"}, {110, 110}) {}

void ItemsItem::UpdateItem(const std::vector<std::shared_ptr<ItemIconInfo>>& infoList, int rowIndex, int columnCount,
                           const InputHandler& del, Vector2 slotSize, Vector2 itemSize) {
    if (SlotSize != slotSize) Clear();  // A slot keeps the size and the place that it was made with.
    SlotSize = slotSize;
    ShowEntries(infoList, rowIndex, columnCount, del, [itemSize](const Slot& slot, ItemIconInfo& entry) {
        static_cast<ItemIcon&>(*slot.icon).UpdateUI(entry);
        if (dynamic_cast<const QFCardInstance*>(entry.m_item.get()))
            slot.icon->SetSize(itemSize.x, itemSize.y);
        else
            slot.button->Object().localPosition = {0, 0, HasRarityFrame(entry.m_item.get()) ? -2.f : 0.f};
    });
}

ItemIcon* ItemsItem::GetItemByID(int64_t id) const {
    return static_cast<ItemIcon*>(FindIcon(id));
}

void ItemsItem::PlaceSlot(const Slot& slot, float place) const {
    IconRow::PlaceSlot(slot, place);
    slot.button->SetSize(SlotSize);
    slot.object->Get<Sprite>("Well").SetSize(SlotSize);
}

}  // namespace gh
