#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Awakens a hero's skill. The hall's action gets the hero, as a std::shared_ptr<QFUnitInstance>.
struct QFReqUnitAwaken : IProtocol {
    static void MakePacket(JSONObject& json, int64_t target, int64_t material);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Takes that back.
struct QFReqUnitAwakenCancel : IProtocol {
    static void MakePacket(JSONObject& json, int64_t target, int64_t material);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
