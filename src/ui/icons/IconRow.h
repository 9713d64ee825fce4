#pragma once

#include <algorithm>
#include <any>
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/controls/Control.h"
#include "engine/scene/Component.h"

namespace gh {

class ElementIcon;
class ListButton;

// One line of an IconGrid: slots side by side, each with an icon and a button.
class IconRow : public Component {
public:
    Vector2 SlotSize, SlotPadding{10, 10};
    bool bUsePool = true;  // For the slots that are made from now on.

    void Clear() { ChangeColumnCount(0, 0); }

    void Fields(FieldList& field) override;

protected:
    // A slot's template, and the paths of its parts in it.
    struct SlotKind {
        std::string_view path, icon, button;
    };
    struct Slot {
        Ref<GameObject> object;
        Ref<ElementIcon> icon;
        Ref<ListButton> button;
        bool pooled;
    };

    IconRow(SlotKind kind, Vector2 slotSize) : SlotSize(slotSize), kind_(kind) {}

    // Has `show(slot, entry)` draw this row's share of the entries. Each button gets its entry as its data.
    void ShowEntries(const auto& entries, int rowIndex, int columnCount, const InputHandler& del, const auto& show) {
        const int first = rowIndex * columnCount;
        ChangeColumnCount(std::clamp(static_cast<int>(entries.size()) - first, 0, columnCount), columnCount);
        for (size_t i = 0; i < slots.size(); ++i) {
            show(slots[i], *entries[first + i]);
            Bind(slots[i], entries[first + i], del);
        }
    }
    ElementIcon* FindIcon(int64_t id) const;  // None while the row is switched off.

    // `place` counts slots from the middle of a full row.
    virtual void PlaceSlot(const Slot& slot, float place) const;

private:
    void ChangeColumnCount(int count, int maxCount);
    Slot CreateSlot() const;
    void RemoveSlot(const Slot& slot) const;
    static void Bind(const Slot& slot, std::any entry, const InputHandler& del);

    const SlotKind kind_;
    std::vector<Slot> slots;
};

}  // namespace gh
