#pragma once

#include "net/IProtocol.h"

namespace gh {

// Reads the settings that the server keeps for the client: 1 is the automatic power-up, 2 the decks.
struct QFReqClientSaveState : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
