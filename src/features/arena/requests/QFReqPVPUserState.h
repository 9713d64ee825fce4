#pragma once

#include "engine/base/Pending.h"
#include "engine/scene/Routine.h"
#include "features/arena/ArenaInfo.h"
#include "features/arena/RankData.h"
#include "net/IProtocol.h"

namespace gh {

// The player's standing in the arena, the league's times and its rule events.
struct QFReqPVPUserState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqPVPUserState::ReceivePacket");
        RankData::Instance().SetExist(RankData::SubDB::State);
    }

    // Tells the player of a rule event that the defence party breaks. Start it on the Game.
    static Routine PVPEventProcess(ArenaInfo::RuleEventType rule) {
        Pending("QFReqPVPUserState::PVPEventProcess", rule);
        return {};
    }
};

}  // namespace gh
