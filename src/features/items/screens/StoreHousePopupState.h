#pragma once

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "features/items/screens/StoreHouseUIItemList.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The tickets, boxes and fragments that the player keeps.
class StoreHousePopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::STORE_HOUSE_POPUP_STATE;

    static inline bool storeHouseAni = false;  // A piece that was made from cores is being shown.

    void Refresh() { Pending("StoreHousePopupState::Refresh"); }
    void UpdatePopup(StoreHouseUIItemList::ITEM_LIST_TYPE type) { Pending("StoreHousePopupState::UpdatePopup", type); }
};

inline const ResetAtRunEnd kStoreHouseAniReset(StoreHousePopupState::storeHouseAni);
inline const PopupClass<StoreHousePopupState> kStoreHousePopupClass;

}  // namespace gh
