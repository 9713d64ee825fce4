#pragma once

#include "core/RefreshInstanceManager.h"
#include "net/IProtocol.h"

namespace gh {

// The secret dungeons of events. The client asks again when one opens, and when a turn ends.
struct QFReqSecretStageEventList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqSecretStageList(json, netResult); }
    static void ReqSecretStageList(JSONRef json, QFNetResult& netResult);

    static void RegisterEventSecretDungeonOpen(const RefreshInstanceManager::Timer& timer);
    static void RegisterEventSecretDungeonEnterable(const RefreshInstanceManager::Timer& timer);
};

}  // namespace gh
