#pragma once

#include <cstdint>

#include "battle/setup/requests/BattleRequest.h"
#include "net/IProtocol.h"

namespace gh {

// These pay for a battle; their replies bring its enemies and drops. `unitCheck` is Party::GetPartyAbilityInfo.
struct QFReqBattleStartNormal : BattleStartRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, bool autoStart, const JSONObject& unitCheck);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct FloorStartRequest : BattleStartRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, int32_t floor, bool autoStart,
                           const JSONObject& unitCheck);
};
struct QFReqBattleStartEquipment : FloorStartRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleStartJewel : FloorStartRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleStartPet : FloorStartRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleStartMythologyEquipment : FloorStartRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleStartRune : FloorStartRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleStartEvent : FloorStartRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleStartAdvances : FloorStartRequest {
    static constexpr std::string_view kNeeds[] = {"battle_enemy",
                                                  "battle_enemy.wave_id"};  // The first wave is made here.
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Asking for a higher floor than the player's already counts as reaching it.
struct QFReqBattleStartTower : BattleStartRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, int32_t floor, bool autoStart,
                           const JSONObject& unitCheck);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleStartTowerHard : BattleStartRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, int32_t floor, bool autoStart,
                           const JSONObject& unitCheck);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleStartTowerHell : BattleStartRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, int32_t floor, const JSONObject& unitCheck);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Asks what became of a start or a continue whose reply was lost. That request's class reads the answer.
struct QFReqBattleStateInfo : IProtocol {};

// --- The sky castle
struct QFReqBattleStartFortress : BattleStartRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, int32_t startCostType);  // A try or crystals.
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
