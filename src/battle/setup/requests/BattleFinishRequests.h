#pragma once

#include <cstdint>

#include "battle/loop/BattleStates.h"
#include "battle/setup/requests/BattleRequest.h"

namespace gh {

// These tell the server how a battle has ended; their replies bring the reward and lead on to the result.

// --- The story (StoryFinishReply.cpp)
struct QFReqBattleFinishNormal : BattleFinishRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// --- The tower (TowerFinishReplies.cpp)
struct TowerFinishRequest : BattleFinishRequest {
    static constexpr std::string_view kNeeds[] = {"winner", "next_stage_id", "next_floor"};
};
struct QFReqBattleFinishTower : TowerFinishRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result, int32_t floor);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleFinishTowerHard : TowerFinishRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result, int32_t floor);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleFinishTowerHell : TowerFinishRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result, int32_t floor);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// --- The farming dungeons (FarmingFinishReplies.cpp). Those that a friend's hero can join list that hero apart.
struct FloorFinishRequest : BattleFinishRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result, int32_t floor);
};
struct HelpedFloorFinishRequest : FloorFinishRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result, int32_t floor);
};
struct QFReqBattleFinishEquipment : HelpedFloorFinishRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleFinishJewel : HelpedFloorFinishRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleFinishPet : HelpedFloorFinishRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleFinishMythologyEquipment : HelpedFloorFinishRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleFinishRune : FloorFinishRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleFinishEvent : FloorFinishRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqBattleFinishAdvances : FloorFinishRequest {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// --- The sky castle (FortressFinishReply.cpp)
struct QFReqBattleFinishFortress : BattleFinishRequest {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
