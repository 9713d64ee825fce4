#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Asks whether this guest has played here. One who has not logs in as a member instead.
struct QFReqVaneGuestExistCheck : IProtocol {
    static void MakePacket(JSONObject& json, int64_t guestUid) { json.AddField("guest_uid", guestUid); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
