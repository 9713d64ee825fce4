#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Puts a card on a hero, which starts the card's work time and destroys the card that the hero wore.
struct QFReqCardMount : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId, int64_t cardId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Takes a hero's card off, for a price.
struct QFReqCardUNMount : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
