#pragma once

namespace gh {

// Keeps the player's place in a filtered list that changes with each choice. Choosing a target leads to the top of its
// materials, removing the materials back to where they were picked, and dropping the target to where that was picked.
struct GrowthScrollMemory {
    static constexpr float kNone = -1;

    float TargetScrollPos = kNone, MaterialScrollPos = kNone;
    // While the power-up goes on with the same target, its list stays where it is.
    bool bPowerUpStart = false, bTrySixQulityUnitForMaterial = false;

    // Where a list that stands at `current` belongs, now that it is made anew.
    float Follow(bool keepsTarget, bool hasTarget, bool hasMaterial, float current);

private:
    float WithTargetAlone(bool keepsTarget, float current);
    float WithNothingChosen(bool keepsTarget, float current);
};

}  // namespace gh
