#pragma once

#include <cstdint>
#include <string_view>

// GameUI's shortcuts into the shop.
namespace gh::GameUI {

inline constexpr int32_t advancesShopGoodsId = 30011;

void OfferShop(std::string_view questionKey, void (*openShop)());  // Asks first.

void OpenShop_EnergyTap_Button();
void OpenShop_GoldTap_Button();
void OpenShop_MagicStoneTap_Button();
void OpenShop_FarmingPointTap_Button();
void OpenShop_AutoRepeatPlayPointTap_Button();
void OpenShop_BattlePointTap_Button();
void OpenShop_AutoRepeatPointTap_Button();
void OpenBlackMarketButton();
void OpenPointMarketButton();
void OpenStoreHouseButton();

}  // namespace gh::GameUI
