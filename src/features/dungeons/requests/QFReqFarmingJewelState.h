#pragma once

#include "engine/base/Pending.h"
#include "features/stages/DungeonDB.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the jewel dungeon.
struct QFReqFarmingJewelState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqFarmingJewelState::ReceivePacket");
        DungeonDB::Instance().SetExist(DungeonDB::SubDB::Jewel);
    }
};

}  // namespace gh
