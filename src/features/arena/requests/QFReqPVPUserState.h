#pragma once

#include "engine/scene/Routine.h"
#include "features/arena/ArenaInfo.h"
#include "net/IProtocol.h"

namespace gh {

// The player's standing in the arena, the league's times and its rule events.
struct QFReqPVPUserState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;

    // Changes a defence that breaks the rule, so that the arena can tell the player. Start it on the Game.
    static Routine PVPEventProcess(ArenaInfo::RuleEventType rule);
};

}  // namespace gh
