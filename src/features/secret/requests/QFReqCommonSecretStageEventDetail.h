#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// The ranking of an event's secret dungeon. The server that several game servers share keeps it.
struct QFReqCommonSecretStageEventDetail : IProtocol {
    static void MakePacket(JSONObject& json, int64_t eventId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
