#include "features/shop/GameUIShop.h"

#include "engine/base/Pending.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const GameUI::NamedOperations registered{{"OpenShop_EnergyTap_Button", GameUI::OpenShop_EnergyTap_Button},
                                         {"OpenShop_GoldTap_Button", GameUI::OpenShop_GoldTap_Button},
                                         {"OpenShop_MagicStoneTap_Button", GameUI::OpenShop_MagicStoneTap_Button}};

}  // namespace

void GameUI::OpenShop_EnergyTap_Button() {
    Pending("GameUI::OpenShop_EnergyTap_Button");
}

void GameUI::OpenShop_GoldTap_Button() {
    Pending("GameUI::OpenShop_GoldTap_Button");
}

void GameUI::OpenShop_MagicStoneTap_Button() {
    Pending("GameUI::OpenShop_MagicStoneTap_Button");
}

}  // namespace gh
