#pragma once

#include "engine/base/Pending.h"
#include "features/stages/DungeonDB.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the event dungeons.
struct QFReqFarmingEventState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqFarmingEventState::ReceivePacket");
        DungeonDB::Instance().SetExist(DungeonDB::SubDB::Event);
    }
};

}  // namespace gh
