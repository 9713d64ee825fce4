#pragma once

#include "engine/base/Pending.h"
#include "features/stages/DungeonDB.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the pet dungeon.
struct QFReqFarmingPetState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqFarmingPetState::ReceivePacket");
        DungeonDB::Instance().SetExist(DungeonDB::SubDB::Pet);
    }
};

}  // namespace gh
