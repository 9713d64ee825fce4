#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "features/items/ItemScrollList.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class HeroManageTabPanel;
class HeroPubUIPopupState;
class QFUnitInstance;
struct GeneralProtocol;
struct UnitIconInfo;

// What the hero hall's tabs for equipment, jewels, runes and cards share: the grid of loose gear with its count, the
// bar that narrows it down, the modes in which the player chooses many things to give up, and the taps on the hall's
// heroes. A tab says what it lists and how its things are marked, and adds what its hero wears.
//
//     class CardTabPanel : public GearTabPanel { ... GearTabPanel(kCards) ... };
//
// In its template "01ItemList" is a .gear-grid, "02Title" has the count, "13InventoryAdd" sells more slots, and every
// filter bar is a .gear-filter.
class GearTabPanel : public AbstractTabPanel {
public:
    using Item = std::shared_ptr<QFElementSO>;

    // A mode of the tab, in which its panel takes the place of what the hero wears.
    struct Choice {
        std::string_view panel;   // It has the text "02Title/01Text" and the button "Button_Cancel".
        std::string_view filter;  // Its bar, from there; may be none.
        int32_t GeneralProtocol::* limit;
        std::string_view countKey, fullKey;  // Their arguments: (the chosen, the limit), and the limit.
        std::string_view button, emptyKey;   // What gives them up, from the panel, and why it is closed without any.
    };
    struct Kind {
        ItemScrollList::ITEM_SCROLL_TYPE list;
        SlotExpandType slots;
        std::string_view worn;    // What the hero wears.
        std::string_view filter;  // The bar of the normal grid.
        std::span<const Choice> choices = {};
    };

    Item selectedItem;              // Whose mini popup is open.
    std::vector<Item> chosenItems;  // To be given up, in the order of the taps.

    using AbstractTabPanel::init;
    void init(AbstractTabPanel& owner) override;
    void open() override;
    void update() override;  // Lists the gear anew, and draws all that depends on the selection.
    void hide() override;
    void destroy() override;

    HeroManageTabPanel& Manage() const;
    const std::shared_ptr<QFUnitInstance>& SelectedUnit() const;
    ItemScrollList* GetItemList() const;

    void UpdateItemList();
    void DeselectItemList();
    void SetItemScrollListPosition(float position) const;

    // --- The filter. Its popup chooses the options and calls these.

    virtual bool IsFilterMode() const { return bFilterMode; }
    virtual std::string FilterCaption() const = 0;
    virtual void ClearFilterMode();  // Overrides forget the options first.
    void SetFilterMode();
    void ExitFilterMode(bool immediately);
    void SetFilterUI() const;

    void UpdateItemDB() override;
    void UpdateItemDB_ChangeStatus(QFElementSO* item) override;
    void UpdateItemDB_SlotExpand(QFGoodsType::Type) override { update(); }

protected:
    struct Listing {
        std::vector<Item> items;
        int32_t count = 0;  // Not always theirs: it may tell of those that the filter hides, too.
    };

    explicit GearTabPanel(const Kind& kind) : kind_(kind) {}

    // --- What a tab adds

    virtual const Choice* CurrentChoice() const {
        return nullptr;
    }  // None while the player chooses nothing to give up.
    virtual bool IsNormal() const { return !CurrentChoice(); }  // The player only browses; else the sub tabs wait.
    virtual void OnModeCancelButton() {}
    virtual Listing ListGear() const = 0;  // In no order.
    virtual void Sort(ItemList& items) const;
    virtual void Mark(ItemIconInfo& /*entry*/) const {}  // Of the normal grid, after the usual marks.
    virtual bool TakesTaps() const { return true; }      // On the grid.
    virtual void ShowSelection() {}
    virtual void ShowRefused() {}  // The selected thing can't be chosen beside so many others.
    virtual void OpenFilter() = 0;
    virtual float GridHeight() const { return kNormalHeight; }  // While the player browses.

    static constexpr float kNormalHeight = 390;

    HeroPubUIPopupState& Hall() const;
    void Refresh();    // All but the list itself.
    void MarkAgain();  // Each entry of the grid.
    void UpdateSeletedItemText() const;
    void ShowGridFrame() const;
    void ShowListBar(bool shown) const;  // Its count, slots and filter, while the tab needs no other bar there.
    bool IsChosen(const QFElementSO* item) const;
    // Plays over the icon of what has just been put on, and keeps the player from tapping on.
    static void PlayWearEffect(GameObject& icon);

    bool bFilterMode = false;

private:
    void ShowMode() const;
    void ReadInFront() const;
    void ShowFilterFaces(bool on) const;
    void ShowListHead(bool shown) const;
    void BlockMenus(std::string_view reason) const;  // Empty opens them again.
    bool ToggleChosen(const Choice& choice);
    void ItemListBaseFilter(ItemIconInfo& entry);
    void OnItemSlot(ItemIconInfo& entry);
    void OnInfoUnitSlot(UnitIconInfo& entry);
    void OnAddSlotButton();
    std::vector<std::string> FilterBars() const;

    const Kind& kind_;
};

}  // namespace gh
