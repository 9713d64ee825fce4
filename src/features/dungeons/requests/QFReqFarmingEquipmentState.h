#pragma once

#include "engine/base/Pending.h"
#include "features/stages/DungeonDB.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the equipment dungeon.
struct QFReqFarmingEquipmentState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqFarmingEquipmentState::ReceivePacket");
        DungeonDB::Instance().SetExist(DungeonDB::SubDB::Equipment);
    }
};

}  // namespace gh
