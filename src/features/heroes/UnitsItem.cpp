#include "features/heroes/UnitsItem.h"

#include "engine/scene/FieldList.h"
#include "features/heroes/UnitIcon.h"

namespace gh {
namespace {

const TemplateComponent<UnitsItem> registered("UnitsItem");

constexpr float kHeroSlotSize = 125;  // As its template is drawn.

}  // namespace

UnitsItem::UnitsItem() : IconRow({"Prefabs/UnitSlot", "UnitIcon", ""}, {kHeroSlotSize, kHeroSlotSize}) {}

void UnitsItem::UpdateItem(const std::vector<std::shared_ptr<UnitIconInfo>>& infoList, int rowIndex, int columnCount,
                           const InputHandler& del) {
    ShowEntries(infoList, rowIndex, columnCount, del, [this](const Slot& slot, UnitIconInfo& entry) {
        slot.icon->SetSlotSize(SlotSize.x / kHeroSlotSize);  // An icon forgets it while it is empty.
        static_cast<UnitIcon&>(*slot.icon).UpdateUI(entry);
    });
}

UnitIcon* UnitsItem::GetUnitByID(int64_t unit_id) const {
    return static_cast<UnitIcon*>(FindIcon(unit_id));
}

void UnitsItem::PlaceSlot(const Slot& slot, float place) const {
    const Vector2 pitch = SlotSize + SlotPadding;
    if (direction == Direction::Vertical)
        IconRow::PlaceSlot(slot, place);
    else
        slot.object->localPosition = {pitch.x / 2, -place * pitch.y, 0};
    IconParts::Scale(slot.object, SlotSize.x / kHeroSlotSize, SlotSize.y / kHeroSlotSize);
}

void UnitsItem::Fields(FieldList& field) {
    IconRow::Fields(field);
    field("direction", direction, {"vertical", "horizontal"});
}

}  // namespace gh
