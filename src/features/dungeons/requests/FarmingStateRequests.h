#pragma once

#include "net/IProtocol.h"

namespace gh {

// How far the player has come in the farming dungeons, and what is left of today's entries; one request for each kind.

struct QFReqFarmingEquipmentState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqFarmingJewelState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqFarmingPetState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqFarmingMythologyEquipmentState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqFarmingRuneState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqFarmingEventState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqFarmingAdvancesState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
