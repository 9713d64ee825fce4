#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct Shop;

struct FarmingPointOffer {
    const Shop* goods = nullptr;
};

// Turns the points of hero advancement into entries to its dungeon: as many as they pay for, up to a limit.
class AdvancesFarmingPointSalePopupState : public PopupWith<FarmingPointOffer> {
public:
    static constexpr auto kId = SUB_GAME_STATE::ADVNACES_FARMING_POINT_SALE_POPUP_STATE;

    static void OnOpen(const Shop* goods);  // Nothing without an offer.

    void Start() override;

private:
    static int32_t GetExchange();
    void OnExchange();
};

}  // namespace gh
