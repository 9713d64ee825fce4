#pragma once

namespace gh {
class UserStat;
}

// GameUI's operations on the resource bar at the top of the screen.
namespace gh::GameUI {

void SetVisibleInfoUI(bool visible, bool bgFrameShow, bool bgFrameTitleShow);
void SetEnergyUI(const UserStat& stat);
void SetBPUI(const UserStat& stat);
void SetGoldUI(const UserStat& stat);
void SetCrystalUI(const UserStat& stat);
void SetDiamondUI(const UserStat& stat);
void SetFPUI(const UserStat& stat);
void SetHonorPointUI(const UserStat& stat);
void SetGuildPointUI(const UserStat& stat);
void SetPowerupStoneUI(const UserStat& stat);
void SetB_PowerupStoneUI(const UserStat& stat);
void SetTranscendStoneUI(const UserStat& stat);
void SetEquipMaxPowerup(const UserStat& stat);
void SetPetPointUI(const UserStat& stat);
void SetHatchingStoneUI(const UserStat& stat);
void SetFarmingPUI(const UserStat& stat);
void SetGodEquipFarmingPUI(const UserStat& stat);
void SetAutoPlayPUI(const UserStat& stat);
void SetAdvancesFarmingP(const UserStat& stat);
void SetCostumePointUI(const UserStat& stat);
void SetCardCore(const UserStat& stat);
void SetCardInstant(const UserStat& stat);
void SetCardRepairKit(const UserStat& stat);

}  // namespace gh::GameUI
