#pragma once

#include "engine/base/Pending.h"
#include "features/stages/DungeonDB.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the dungeon of mythology equipment.
struct QFReqFarmingMythologyEquipmentState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqFarmingMythologyEquipmentState::ReceivePacket");
        DungeonDB::Instance().SetExist(DungeonDB::SubDB::MythologyEquipment);
    }
};

}  // namespace gh
