#include "lobby/GameUIResourceBar.h"

#include "engine/base/Pending.h"
#include "ui/GameUI.h"

namespace gh {

void GameUI::SetVisibleInfoUI(bool visible, bool bgFrameShow, bool bgFrameTitleShow) {
    Pending("GameUI::SetVisibleInfoUI", visible, bgFrameShow, bgFrameTitleShow);
}

void GameUI::SetEnergyUI(const UserStat& stat) {
    Pending("GameUI::SetEnergyUI", stat);
}

void GameUI::SetBPUI(const UserStat& stat) {
    Pending("GameUI::SetBPUI", stat);
}

void GameUI::SetGoldUI(const UserStat& stat) {
    Pending("GameUI::SetGoldUI", stat);
}

void GameUI::SetCrystalUI(const UserStat& stat) {
    Pending("GameUI::SetCrystalUI", stat);
}

void GameUI::SetDiamondUI(const UserStat& stat) {
    Pending("GameUI::SetDiamondUI", stat);
}

void GameUI::SetFPUI(const UserStat& stat) {
    Pending("GameUI::SetFPUI", stat);
}

void GameUI::SetHonorPointUI(const UserStat& stat) {
    Pending("GameUI::SetHonorPointUI", stat);
}

void GameUI::SetGuildPointUI(const UserStat& stat) {
    Pending("GameUI::SetGuildPointUI", stat);
}

void GameUI::SetPowerupStoneUI(const UserStat& stat) {
    Pending("GameUI::SetPowerupStoneUI", stat);
}

void GameUI::SetB_PowerupStoneUI(const UserStat& stat) {
    Pending("GameUI::SetB_PowerupStoneUI", stat);
}

void GameUI::SetTranscendStoneUI(const UserStat& stat) {
    Pending("GameUI::SetTranscendStoneUI", stat);
}

void GameUI::SetEquipMaxPowerup(const UserStat& stat) {
    Pending("GameUI::SetEquipMaxPowerup", stat);
}

void GameUI::SetPetPointUI(const UserStat& stat) {
    Pending("GameUI::SetPetPointUI", stat);
}

void GameUI::SetHatchingStoneUI(const UserStat& stat) {
    Pending("GameUI::SetHatchingStoneUI", stat);
}

void GameUI::SetFarmingPUI(const UserStat& stat) {
    Pending("GameUI::SetFarmingPUI", stat);
}

void GameUI::SetGodEquipFarmingPUI(const UserStat& stat) {
    Pending("GameUI::SetGodEquipFarmingPUI", stat);
}

void GameUI::SetAutoPlayPUI(const UserStat& stat) {
    Pending("GameUI::SetAutoPlayPUI", stat);
}

void GameUI::SetAdvancesFarmingP(const UserStat& stat) {
    Pending("GameUI::SetAdvancesFarmingP", stat);
}

void GameUI::SetCostumePointUI(const UserStat& stat) {
    Pending("GameUI::SetCostumePointUI", stat);
}

void GameUI::SetCardCore(const UserStat& stat) {
    Pending("GameUI::SetCardCore", stat);
}

void GameUI::SetCardInstant(const UserStat& stat) {
    Pending("GameUI::SetCardInstant", stat);
}

void GameUI::SetCardRepairKit(const UserStat& stat) {
    Pending("GameUI::SetCardRepairKit", stat);
}

}  // namespace gh
