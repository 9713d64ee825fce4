#pragma once

#include <cstdint>

#include "features/items/StoreHouseItem.h"
#include "ui/ScreenPart.h"

namespace gh {

class StoreHouseUIItem;
template <class Row, class Record>
class RecordList;

// The storehouse's list, with the panel beside it. It stands on the screen's root, and so remembers the tab.
class StoreHouseUIItemList : public ScreenComponent<> {
public:
    enum class Category { Scroll, Fragment, MagicCube, Advance };

    // What the panel shows.
    enum class ITEM_LIST_TYPE {
        NONE,  // The keeper.
        NOTICE_SUMMON,
        NOTICE_FRAGMENT,
        NOTICE_MAGIC_CUBE,
        FRAGMENT,
        SCROLL,
        MAGIC_CUBE,
        NOTICE_ADVANCES,
        ADVANCES,
        ADVANCES_SOUL_SELECT,
    };

    Category tCategory = Category::Scroll;

    void Open();
    void Refresh(Category category);  // Lists it anew, and closes the panel.
    void Refresh() { Refresh(tCategory); }
    void PopupUpdateByItemListType(ITEM_LIST_TYPE type) const;
    void Popup_Show(ITEM_LIST_TYPE type);
    void ClosePopup();                              // From the soul exchange, back to the hero who needs the souls.
    void ShowAdvancedHero(int32_t rscId);           // As by a tap on its row.
    bool IsAdvancedHeroShown(int32_t rscId) const;  // In the panel.

    bool IsSummmonScroll() const;  // The player could summon a hero right now.
    bool IsEmpty() const;

private:
    using List = RecordList<StoreHouseUIItem, StoreHouseItem>;

    List& Rows() const;
    const StoreHouseItem* Selected() const;
    void ShowNotice() const;
    void OnNotice();
    void OnSelectStoreHouse(const StoreHouseItem& item);
    void Popup_Set_Summon(const StoreHouseItem& item) const;
    void OnCancel();

    // --- What the player makes of the selected row (StoreHouseSummons.cpp)

    void OnSummon(bool isRepeated) const;
    static void OfferHero(const StoreHouseItem& item);  // Of fragments.
    static void OnFragmentSummon(const StoreHouseItem& item);
    static void ProduceEquipment(const StoreHouseItem& item);

    ITEM_LIST_TYPE shown_ = ITEM_LIST_TYPE::NONE;
};

}  // namespace gh
