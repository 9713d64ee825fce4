#pragma once

#include "engine/base/Pending.h"
#include "features/stages/DungeonDB.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the tower of treasure.
struct QFReqTowerState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqTowerState::ReceivePacket");
        DungeonDB::Instance().SetExist(DungeonDB::SubDB::Tower);
    }
};

}  // namespace gh
