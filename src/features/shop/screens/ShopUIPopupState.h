#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The shop screen.
class ShopUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SHOP_UI_POPUP_STATE;

    enum class TOP_MENU_TAP_STATE : int32_t { GACHA = 1, CURRENCY, LIMITED, ETC, PACKAGE, MAX };

    TOP_MENU_TAP_STATE topTapState = TOP_MENU_TAP_STATE::GACHA;

    void UpdateGoods(bool isPackageTab) { Pending("ShopUIPopupState::UpdateGoods", isPackageTab); }
    void UpdateCrestInfo() { Pending("ShopUIPopupState::UpdateCrestInfo"); }
};

inline const PopupClass<ShopUIPopupState> kShopUIPopupClass;

}  // namespace gh
