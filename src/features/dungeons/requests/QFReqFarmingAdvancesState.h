#pragma once

#include "engine/base/Pending.h"
#include "features/stages/DungeonDB.h"
#include "net/IProtocol.h"

namespace gh {

// The player's progress in the dungeon of hero advancement.
struct QFReqFarmingAdvancesState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqFarmingAdvancesState::ReceivePacket");
        DungeonDB::Instance().SetExist(DungeonDB::SubDB::UnitAdvance);
    }
};

}  // namespace gh
