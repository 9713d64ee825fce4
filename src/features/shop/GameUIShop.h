#pragma once

#include <cstdint>
#include <string_view>

// GameUI's shortcuts into the shop.
namespace gh::GameUI {

inline constexpr int32_t advancesShopGoodsId = 30011;

void OfferShop(std::string_view questionKey, void (*openShop)());  // Asks first.

// --- Each opens the shop at what the name tells, if it may open now.

bool IsOpenShopTap();  // Whether it may. An open shop is closed, to open anew.

void OpenShop_EnergyTap_Button();
void OpenShop_GoldTap_Button();
void OpenShop_MagicStoneTap_Button();
void OpenShop_FarmingPointTap_Button();
void OpenShop_AutoRepeatPlayPointTap_Button();
void OpenShop_BattlePointTap_Button();
void OpenShop_AutoRepeatPointTap_Button();
void OpenShop_AdvancesFarmingTap_Button();
void OpenShop_PetEggTab_Button();

void OpenBlackMarketButton();
void OpenPointMarketButton();
void OpenStoreHouseButton();

}  // namespace gh::GameUI
