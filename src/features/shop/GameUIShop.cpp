// GameUI's shortcuts into the shop.

#include "engine/base/Pending.h"
#include "ui/GameUI.h"

namespace gh {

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
