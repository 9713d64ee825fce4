#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

struct Shop;

// Asks before something is bought, and sends the purchase.
class ShopPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SHOP_POPUP;
    enum class SHOP_BUY_TYPE { COSTUME_POINT = 31, COSTUME_POINT_PACKAGE = 32 };

    void OpenPopup(const Shop* goods, SHOP_BUY_TYPE buyType) { Pending("ShopPopupState::OpenPopup", goods, buyType); }
    // For a summon by a hero ticket, or by fragments of one.
    void OpenPopup(QFGoodsType::Type type, int32_t rscId) { Pending("ShopPopupState::OpenPopup", type, rscId); }
};

inline const PopupClass<ShopPopupState> kShopPopupClass;

}  // namespace gh
