#pragma once

#include <cstdint>

#include "net/IProtocol.h"

// The rewards for a beginner's levels, the rows of the table "beginner_pack".
namespace gh {

// Which of them the player has taken.
struct QFReqSupportBeginnerPackState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqSupportBeginnerPackState(json, netResult); }
    static void ReqSupportBeginnerPackState(JSONRef json, QFNetResult& netResult);
};

// Has the server make the records of those that are new in the static data.
struct QFReqSupportBeginnerPackUpdate : IProtocol {};

// Takes one, and shows what it has brought.
struct QFReqSupportBeginnerPackAction : IProtocol {
    static void MakePacket(JSONObject& json, int32_t packId) { json.AddField("pack_rsc_id", packId); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
