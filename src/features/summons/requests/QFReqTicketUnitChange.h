#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Exchanges summon points for one scroll, or for five, and presents them.
struct QFReqTicketUnitChange : IProtocol {
    static void MakePacket(JSONObject& json, int32_t count) { json.AddField("change_count", count); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
