#pragma once

#include <cstddef>
#include <span>
#include <string_view>
#include <vector>

#include "features/items/ItemFilterEnum.h"
#include "ui/PopupState.h"

namespace gh {

class GearTabPanel;

// What the filter popups of equipment and jewels share: the player ticks options, and applying them narrows down the
// hall's tab that has opened the popup. All of them use the template "Popup_EquipmentFilter".
class ItemFilterPopupState : public PopupState {
public:
    void Start() override;

protected:
    struct Kind {
        std::string_view titleKey, chooseKey, noMatchKey;
        std::span<const ItemFilterEnum> absent;  // What such gear never has.
        size_t limit;                            // Of ticked options. One more replaces the latest.
    };

    explicit ItemFilterPopupState(const Kind& kind) : kind_(kind) {}

    virtual std::vector<ItemFilterEnum>& AppliedFilter() const = 0;  // It outlives the popup.
    virtual GearTabPanel* Tab() const = 0;                           // None unless the hall shows it.
    virtual bool HasMatch() const = 0;
    virtual bool IsRecommended(ItemFilterEnum /*filter*/) const { return false; }
    virtual bool HasChoice() const { return !tFilterList.empty(); }
    virtual void SaveFilter() { AppliedFilter() = tFilterList; }

    std::vector<ItemFilterEnum> tFilterList;  // As ticked, in their order.

private:
    struct OptionRow : ScreenComponent<> {
        void Show(ItemFilterEnum filter);
    };

    void OnSelect(ItemFilterEnum filter);
    void OnApply();
    void OnClose();

    const Kind& kind_;
};

}  // namespace gh
