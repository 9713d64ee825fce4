#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Uses up tickets of one kind, and presents what they bring. An egg goes into a hatching slot.
struct QFReqTicketChange : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<int64_t>& ticketIds);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
