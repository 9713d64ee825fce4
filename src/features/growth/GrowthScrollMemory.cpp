#include "features/growth/GrowthScrollMemory.h"

#include <utility>

#include "features/growth/GrowthSubTab.h"

namespace gh {

float GrowthScrollMemory::Follow(int32_t subTab, bool hasTarget, bool hasMaterial, float current) {
    const bool isPowerUp = subTab == GrowthSubTab::kPowerUp;
    if (!hasMaterial) return hasTarget ? WithTargetAlone(isPowerUp, current) : WithNothingChosen(isPowerUp, current);
    if (hasTarget) MaterialScrollPos = current;
    return current;
}

float GrowthScrollMemory::WithTargetAlone(bool isPowerUp, float current) {
    if (MaterialScrollPos != kNone) return std::exchange(MaterialScrollPos, kNone);
    if (isPowerUp && (bPowerUpStart || bTrySixQulityUnitForMaterial)) return current;
    if (isPowerUp || TargetScrollPos == kNone) TargetScrollPos = current;
    return 0;
}

float GrowthScrollMemory::WithNothingChosen(bool isPowerUp, float current) {
    MaterialScrollPos = kNone;
    if (TargetScrollPos != kNone) return std::exchange(TargetScrollPos, kNone);
    return isPowerUp && bPowerUpStart ? current : 0;
}

}  // namespace gh
