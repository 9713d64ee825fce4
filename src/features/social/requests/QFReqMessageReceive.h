#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Takes the goods of one letter, or those of all letters of a kind.
struct QFReqMessageReceive : IProtocol {
    static constexpr int64_t kAllLetters = 0;

    // What to take: a PostPopupState::POST_RECEIVE_TYPE.
    static void MakePacket(JSONObject& json, int64_t letterId, int32_t receiveType);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
