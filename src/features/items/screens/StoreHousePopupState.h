#pragma once

#include "features/items/screens/StoreHouseUIItemList.h"
#include "ui/PopupState.h"

namespace gh {

// The tickets, boxes and fragments that the player keeps, and what can be made of them. GameUI::OpenStoreHouseButton
// gathers them first.
class StoreHousePopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::STORE_HOUSE_POPUP_STATE;
    using Category = StoreHouseUIItemList::Category;

    StoreHousePopupState();

    // An animation runs that the back key must not interrupt.
    static inline bool storeHouseAni = false;

    void Start() override;
    void OnPressBackKey() override;

    // While it is closed, these do nothing.
    void Refresh();  // After something was used or gained.
    void UpdatePopup(StoreHouseUIItemList::ITEM_LIST_TYPE type);
    void ShowCategory(Category category);
    Category ScrollCategory() const;

private:
    StoreHouseUIItemList* List() const;
    void OnTab(Category category);
    void UpdateSpeakText() const;
    void UpdateLinkUI() const;
};

}  // namespace gh
