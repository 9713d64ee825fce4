#include "features/growth/GrowthScrollMemory.h"

#include <utility>

namespace gh {

float GrowthScrollMemory::Follow(bool keepsTarget, bool hasTarget, bool hasMaterial, float current) {
    if (!hasMaterial)
        return hasTarget ? WithTargetAlone(keepsTarget, current) : WithNothingChosen(keepsTarget, current);
    if (hasTarget) MaterialScrollPos = current;
    return current;
}

float GrowthScrollMemory::WithTargetAlone(bool keepsTarget, float current) {
    if (MaterialScrollPos != kNone) return std::exchange(MaterialScrollPos, kNone);
    if (keepsTarget && (bPowerUpStart || bTrySixQulityUnitForMaterial)) return current;
    if (keepsTarget || TargetScrollPos == kNone) TargetScrollPos = current;
    return 0;
}

float GrowthScrollMemory::WithNothingChosen(bool keepsTarget, float current) {
    MaterialScrollPos = kNone;
    if (TargetScrollPos != kNone) return std::exchange(TargetScrollPos, kNone);
    return keepsTarget && bPowerUpStart ? current : 0;
}

}  // namespace gh
