#include "ui/icons/IconRow.h"

#include <utility>

#include "app/Game.h"
#include "core/UtilScene.h"
#include "data/QFElementSO.h"
#include "engine/controls/ListButton.h"
#include "engine/scene/FieldList.h"
#include "ui/icons/ElementIcon.h"

namespace gh {

void IconRow::ChangeColumnCount(int count, int maxCount) {
    for (; std::ssize(slots) > count; slots.pop_back()) RemoveSlot(slots.back());
    while (std::ssize(slots) < count) {
        const float place = static_cast<float>(slots.size()) + 0.5f - static_cast<float>(maxCount) / 2;
        PlaceSlot(slots.emplace_back(CreateSlot()), place);
    }
}

IconRow::Slot IconRow::CreateSlot() const {
    GameObject& object = IconParts::Take(kind_.path, Object(), bUsePool);
    Util::SetLayer_ChildrenObjects(object, Game::modelessUILayer);
    auto& icon = object.Get<ElementIcon>(kind_.icon);
    if (!bUsePool) icon.SetUseObjectPool(false);
    icon.Clear();  // Taking the slot has uncovered its blank picture.
    return {&object, &icon, &object.Get<ListButton>(kind_.button), bUsePool};
}

void IconRow::PlaceSlot(const Slot& slot, float place) const {
    const Vector2 pitch = SlotSize + SlotPadding;
    slot.object->localPosition = {place * pitch.x, -pitch.y / 2, 0};
}

void IconRow::RemoveSlot(const Slot& slot) const {
    if (!slot.object) return;
    slot.icon->Clear();
    slot.icon->ReleaseObject();
    Bind(slot, {}, nullptr);
    IconParts::GiveBack(kind_.path, slot.object, slot.pooled);
}

void IconRow::Bind(const Slot& slot, std::any entry, const InputHandler& del) {
    slot.button->onInput.Set(del);
    slot.button->data = std::move(entry);
    slot.button->Object().layer = Game::modelessUILayer;
}

ElementIcon* IconRow::FindIcon(int64_t id) const {
    if (!Object().ActiveSelf()) return nullptr;
    for (const Slot& slot : slots) {
        const auto& thing = slot.icon->PreloadedOrShown();
        if (thing && thing->id == id) return slot.icon;
    }
    return nullptr;
}

void IconRow::Fields(FieldList& field) {
    field("SlotSize", SlotSize);
    field("SlotPadding", SlotPadding);
}

}  // namespace gh
