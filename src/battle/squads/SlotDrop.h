#pragma once

#include "engine/base/Ref.h"

namespace gh {

class Animation;
class BattleSquadSlot;
struct BattleLoot;

// The item that an enemy lets fall when it dies.
class SlotDrop {
public:
    explicit SlotDrop(BattleSquadSlot& slot) : slot_(slot) {}

    void SetDropItem();  // Makes its picture, still hidden.
    void UnsetDropItem();
    bool HaveDrop() const { return Loot() != nullptr; }
    void DropItem();
    bool IsPlayingDropItem() const;

private:
    BattleLoot* Loot() const;

    BattleSquadSlot& slot_;
    Ref<Animation> falling_;
};

}  // namespace gh
