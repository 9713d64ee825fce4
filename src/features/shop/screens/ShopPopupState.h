#pragma once

#include <cstdint>

#include "app/Game.h"
#include "data/schema/QFGoodsType.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

struct Shop;

// Asks before something is bought, and sends the purchase.
class ShopPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SHOP_POPUP;
    enum class SHOP_BUY_TYPE : int32_t {
        FRIEND_GACHA_FREE = 0,
        FRIEND_GACHA_PAID = 1,
        RARE_GACHA_FREE = 2,
        RARE_GACHA_PAID = 3,
        EQUIP_GACHA_PAID = 12,
        EQUIP_6_6_GACHA_PAID = 21,
        JEWEL_GACHA_PAID = 23,
        JEWEL_6_GACHA_PAID = 24,
        LEGEND_JEWEL_GACHA_PAID = 25,
        COSTUME_POINT = 31,
        COSTUME_POINT_PACKAGE = 32,
    };

    static void OpenPopup(const Shop* goods, SHOP_BUY_TYPE buyType) {
        Pending("ShopPopupState::OpenPopup", goods, buyType);
        Game::PushSubGameState(kId);
    }
    // For a summon by a hero ticket, or by fragments of one.
    void OpenPopup(QFGoodsType::Type type, int32_t rscId) { Pending("ShopPopupState::OpenPopup", type, rscId); }
};

inline const PopupClass<ShopPopupState> kShopPopupClass;

}  // namespace gh
