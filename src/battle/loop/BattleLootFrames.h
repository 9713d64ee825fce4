#pragma once

#include <array>
#include <cstdint>

#include "battle/loop/BattleMember.h"

namespace gh {

class GameObject;
struct BattleLoot;

// The drops that enemies carry, and the three frames of a story stage's HUD that show those picked up.
class BattleLootFrames : public BattleMember {
public:
    using BattleMember::BattleMember;

    void SetLootsTrans();
    GameObject* GetLootsTrans(int32_t index) const;

    BattleLoot* GetYetNoLooted(int64_t unitId) const;  // In this wave.
    static int32_t LootedCount();
    void AddLootIcon(const BattleLoot& drop);  // Before it is marked as looted.

private:
    std::array<Ref<GameObject>, 3> itemLootsTrans;
};

}  // namespace gh
