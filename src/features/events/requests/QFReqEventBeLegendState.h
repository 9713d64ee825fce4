#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// The player's progress in the legend event. It also begins a round that is due, or one for which the player pays in
// this type of goods. Many other replies carry the same block.
struct QFReqEventBeLegendState : IProtocol {
    static void MakePacket(JSONObject& json, int32_t forcedOpen = 0) { json.AddField("forced_open", forcedOpen); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqEventBeLegendState(json, netResult); }
    static void ReqEventBeLegendState(JSONRef json, QFNetResult& netResult);
};

// Claims a prize, which comes by mail.
struct QFReqEventBeLegendAction : IProtocol {
    static void MakePacket(JSONObject& json, int32_t prize) { json.AddField("reward_id", prize); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
    static void TellPrizeInMail();
};

}  // namespace gh
