#pragma once

#include <cstdint>
#include <memory>

#include "features/items/screens/StoreHouseUIItemList.h"
#include "ui/PopupState.h"

namespace gh {

class QFUnitInstance;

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
    void End() override;
    void OnPressBackKey() override;

    // While it is closed, these do nothing.
    void Refresh();  // After something was used or gained.
    void UpdatePopup(StoreHouseUIItemList::ITEM_LIST_TYPE type);
    void ShowPopup(StoreHouseUIItemList::ITEM_LIST_TYPE type);
    void ClosePopup();  // The panel beside the list.
    // A step towards that hero is done. The last one has created it.
    void AdvancesUnitStepUp(int32_t rscId, const std::shared_ptr<QFUnitInstance>& created);
    void ShowCategory(Category category);
    void OnTab(Category category);  // The same, and explains it the first time.
    Category ScrollCategory() const;

private:
    StoreHouseUIItemList* List() const;
    Routine StepUpAni(int32_t rscId, std::shared_ptr<QFUnitInstance> created);
    void UpdateSpeakText() const;
    void UpdateLinkUI() const;
};

}  // namespace gh
