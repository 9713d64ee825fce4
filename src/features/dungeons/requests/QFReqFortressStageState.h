#pragma once

#include "core/RefreshInstanceManager.h"
#include "net/IProtocol.h"

namespace gh {

// The schedule of the sky castle.
struct QFReqFortressStageState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override { ReqFortressStageState(json); }
    static void ReqFortressStageState(JSONRef json);
    static void RefreshCallBack_SkyCastleState(const RefreshInstanceManager::Timer& timer);
};

// Asks the server to make a new schedule.
struct QFReqFortressUpdateSchedule : IProtocol {};

}  // namespace gh
