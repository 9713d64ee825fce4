#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>

#include "data/schema/HeroRows.h"
#include "features/items/ItemFilterEnum.h"
#include "features/items/ItemIconInfo.h"
#include "features/items/SlotExpandType.h"
#include "ui/icons/IconList.h"

namespace gh {

using ItemList = InventoryList<QFElementSO>;
extern template class IconList<QFElementSO, ItemIconInfo>;

// A scrolling grid of equipment, jewels, runes or cards.
//
//     Bag   .item-list          Get<ItemScrollList>("Bag").SetItemList(Jewel, ItemList::Of(jewels));
class ItemScrollList : public IconList<QFElementSO, ItemIconInfo> {
public:
    enum class ITEM_SCROLL_TYPE { Equipment, Jewel, Rune, Card };
    enum class ITEM_SORT_TYPE { TIME_TYPE = 1, POWERUP_LV_TYPE, RATING_TYPE, BY_TYPE, FILTER_TYPE, ALL_TYPE };

    ItemScrollList() : IconList({110, 110}) {}

    // --- The items

    void SetItemList(ITEM_SCROLL_TYPE kind, std::shared_ptr<ItemList> list);
    const std::shared_ptr<ItemList>& GetItemList() const { return list_; }
    void AddItem(Shared item, bool refresh) { Add(std::move(item), refresh); }
    void RemoveItem(const QFElementSO* item) { Remove(item); }
    void RemoveItemAll(const std::function<bool(const QFElementSO&)>& matches) { RemoveAll(matches); }
    Shared GetItemAt(int index) const { return At(index); }
    int SlotCount() const override;

    ItemIconInfo* FindItemIconInfo(const QFElementSO* item) const { return EntryOf(item); }
    ItemIconInfo* FindItemIconInfoAt(int index) const { return EntryOf(At(index).get()); }
    ItemIconInfo* FindItemIconInfoByItemID(int64_t id) const { return EntryOfId(id); }
    ItemIcon* FindItemIconByItemID(int64_t id) const;  // Only on the rows that exist.

    // --- Sorting (ItemSortOrders.cpp)

    // The element of the chosen hero and the filters count for FILTER_TYPE alone.
    static void SortItemList(ItemList& list, ITEM_SORT_TYPE type,
                             Unit::AttributeType attribute = Unit::AttributeType::FIRE,
                             std::span<const ItemFilterEnum> filters = {});
    static void SortItemListRune(ItemList& list, ITEM_SORT_TYPE type);  // By ALL_TYPE or FILTER_TYPE.
    void SortItem(ITEM_SORT_TYPE type) { SortItemList(ListToReorder(), type); }

    // --- Its life

    void SetPosition(const QFElementSO* item) override;
    void Clear(bool refresh) override;  // The slots, the filters and the tap handlers go too.

private:
    void Fill(ItemIconInfo& entry, Shared item) const override { entry.SetItem(std::move(item)); }
    void Rebuild() override;
    void DrawEntries() override;
    SlotExpandType InventoryKind() const;
    void OnSlotButton(const ItemIconInfo& entry);
    void OnAddSlotButton();
    void OnAddSlotExcute();

    ITEM_SCROLL_TYPE m_scrollType = ITEM_SCROLL_TYPE::Equipment;
};

}  // namespace gh
