#pragma once

#include <array>
#include <bitset>

#include "engine/base/Ref.h"

namespace gh {

class BattleSquad;
class BattleSquadSlot;
class GameObject;

// Marks the places that an action reaches: the targeting notes them, and the action shows them.
class TargettingScope {
public:
    void Init(BattleSquad& heroSquad, BattleSquad& enemySquad);  // Raises when a place has no marker.
    void Clear();                                                // Also lifts the block.

    void AddTargetScope(const BattleSquadSlot& slot);
    bool IsNoted(const BattleSquadSlot& slot) const;
    void TurnOn(bool bPositiveValue);  // In the colour of a helpful skill, or of a harmful one.
    void TurnOff();                    // The places stay noted.

    // While it is blocked, nothing is noted.
    void BlockOn() { bBlock = true; }
    void BlockOff() { bBlock = false; }
    bool CheckBlockOn() const { return bBlock; }

private:
    static constexpr size_t kPlaces = 18;  // The heroes' first.

    std::array<Ref<GameObject>, kPlaces> markers_;
    std::bitset<kPlaces> noted_;
    bool bBlock = false;
};

}  // namespace gh
