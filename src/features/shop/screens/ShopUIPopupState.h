#pragma once

#include <cstdint>

#include "app/Game.h"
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
    enum class TOP_MENU_SUBTAP_STATE : int32_t { HERO };
    static void OpenPopup(TOP_MENU_TAP_STATE tab, TOP_MENU_SUBTAP_STATE subTab) {
        Pending("ShopUIPopupState::OpenPopup", tab, subTab);
        Game::PushSubGameState(Game::SHOP_UI_POPUP_STATE);
    }
};

inline const PopupClass<ShopUIPopupState> kShopUIPopupClass;

}  // namespace gh
