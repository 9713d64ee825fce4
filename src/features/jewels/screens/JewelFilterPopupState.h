#pragma once

#include "features/items/screens/ItemFilterPopupState.h"

namespace gh {

// Chooses the extra option that the jewels of the hall's tab must have.
class JewelFilterPopupState : public ItemFilterPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_FILTER_POPUP_STATE;

    JewelFilterPopupState();
    static void OpenPopup();

protected:
    std::vector<ItemFilterEnum>& AppliedFilter() const override;
    GearTabPanel* Tab() const override;
    bool HasMatch() const override;
};

}  // namespace gh
