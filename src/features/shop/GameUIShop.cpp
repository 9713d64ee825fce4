#include "features/shop/GameUIShop.h"

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "features/items/StoreHouseInfoList.h"
#include "lobby/VillageRules.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const GameUI::NamedOperations registered{
    {"OpenShop_EnergyTap_Button", GameUI::OpenShop_EnergyTap_Button},
    {"OpenShop_GoldTap_Button", GameUI::OpenShop_GoldTap_Button},
    {"OpenShop_MagicStoneTap_Button", GameUI::OpenShop_MagicStoneTap_Button},
    {"OpenShop_BattlePointTap_Button", GameUI::OpenShop_BattlePointTap_Button},
    {"OpenShop_FarmingPointTap_Button", GameUI::OpenShop_FarmingPointTap_Button},
    {"OpenShop_AutoRepeatPointTap_Button", GameUI::OpenShop_AutoRepeatPointTap_Button},
    {"OpenBlackMarketButton", GameUI::OpenBlackMarketButton},
    {"OpenPointMarketButton", GameUI::OpenPointMarketButton},
    {"OpenStoreHouseButton", GameUI::OpenStoreHouseButton}};

}  // namespace

void GameUI::OfferShop(std::string_view questionKey, void (*openShop)()) {
    OpenMessageTwoButtonPopupWithTextID("Common_Notice", questionKey, "Common_No", "Common_Yes", openShop);
}

void GameUI::OpenShop_EnergyTap_Button() {
    Pending("GameUI::OpenShop_EnergyTap_Button");
    Game::PushSubGameState(Game::SHOP_UI_POPUP_STATE);
}

void GameUI::OpenShop_GoldTap_Button() {
    Pending("GameUI::OpenShop_GoldTap_Button");
    Game::PushSubGameState(Game::SHOP_UI_POPUP_STATE);
}

void GameUI::OpenShop_MagicStoneTap_Button() {
    Pending("GameUI::OpenShop_MagicStoneTap_Button");
    Game::PushSubGameState(Game::SHOP_UI_POPUP_STATE);
}

void GameUI::OpenShop_FarmingPointTap_Button() {
    Pending("GameUI::OpenShop_FarmingPointTap_Button");
    Game::PushSubGameState(Game::SHOP_UI_POPUP_STATE);
}

void GameUI::OpenShop_AutoRepeatPlayPointTap_Button() {
    Pending("GameUI::OpenShop_AutoRepeatPlayPointTap_Button");
    Game::PushSubGameState(Game::SHOP_UI_POPUP_STATE);
}

void GameUI::OpenShop_BattlePointTap_Button() {
    Pending("GameUI::OpenShop_BattlePointTap_Button");
    Game::PushSubGameState(Game::SHOP_UI_POPUP_STATE);
}

void GameUI::OpenShop_AutoRepeatPointTap_Button() {
    Pending("GameUI::OpenShop_AutoRepeatPointTap_Button");
    Game::PushSubGameState(Game::SHOP_UI_POPUP_STATE);
}

void GameUI::OpenBlackMarketButton() {
    Pending("GameUI::OpenBlackMarketButton");
    Game::PushSubGameState(Game::BLACK_MARKET_POPUP_STATE);
}

void GameUI::OpenPointMarketButton() {
    Pending("GameUI::OpenPointMarketButton");
    Game::PushSubGameState(Game::POINT_MARKET_POPUP_STATE);
}

void GameUI::OpenStoreHouseButton() {
    if (VillageRules::AreBuildingsClosed()) return;
    VillageRules::PlayChoose();
    Game::storeHouseInfoList().Gather();
    Game::PushSubGameState(Game::STORE_HOUSE_POPUP_STATE);
}

}  // namespace gh
