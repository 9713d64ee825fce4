#pragma once

namespace gh {
class UserStat;
}

// GameUI's operations on the resource bar at the top of the screen.
namespace gh::GameUI {

// --- What is shown. Gold, crystals and diamonds come with the bar.
void SetVisibleInfoUI(bool visible, bool bgFrameShow, bool bgFrameTitleShow);
void SetVisibleEnergyUI(bool visible);
void SetVisibleBPUI(bool visible);
void SetVisibleFPUI(bool visible);
void SetVisibleHonorPointUI(bool visible);
void SetVisibleGuildPointUI(bool visible);
void SetVisibleBlessPowerStoneUI(bool visible);
void SetVisiblePetPUI(bool visible);
void SetVisibleHatchingStoneUI(bool visible);
void SetVisibleFarmingPUI(bool visible);
void SetVisibleGodEquipFarmingPUI(bool visible);
void SetVisibleAutoPlayPUI(bool visible);
void SetVisibleAdvancesFarmingP(bool visible);
void SetVisibleCostumePointUI(bool visible);
void SetVisibleCardCore(bool visible);
void SetVisibleCardRepairKit(bool visible);
void SetVisiblePowerupStoneUI(bool visible);
void SetVisibleTranscendStoneUI(bool visible);
void SetVisibleEquipMaxPowerupUI(bool visible);
void SetVisibleCardInstant(bool visible);
void SetInVisibleCardUI();

// --- The amounts. At the title they are left as they are.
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
void SetPetPointUI(const UserStat& stat);
void SetHatchingStoneUI(const UserStat& stat);
void SetFarmingPUI(const UserStat& stat);
void SetGodEquipFarmingPUI(const UserStat& stat);
void SetAutoPlayPUI(const UserStat& stat);
void SetAdvancesFarmingP(const UserStat& stat);
void SetCostumePointUI(const UserStat& stat);
void SetCardCore(const UserStat& stat);
void SetCardRepairKit(const UserStat& stat);
void SetTranscendStoneUI(const UserStat& stat);
void SetEquipMaxPowerup(const UserStat& stat);
void SetCardInstant(const UserStat& stat);

}  // namespace gh::GameUI
