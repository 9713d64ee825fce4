#pragma once

#include "engine/base/Pending.h"
#include "features/stages/DungeonDB.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the rune dungeon.
struct QFReqFarmingRuneState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqFarmingRuneState::ReceivePacket");
        DungeonDB::Instance().SetExist(DungeonDB::SubDB::Rune);
    }
};

}  // namespace gh
