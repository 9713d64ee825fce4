#pragma once

#include <cstdint>

#include "net/IProtocol.h"

// How players grade heroes. The first two replies tell all about one kind of hero (UnitGradeDataManager).
namespace gh {

struct QFReqBoardUnitGradeUnit : IProtocol {
    static void MakePacket(JSONObject& json, int32_t unitRscId) { json.AddField("unit_rsc_id", unitRscId); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The player's own, all at once: {"1": 4, "3": 5, ...} by kind of battle.
struct QFReqBoardUnitGradeWrite : IProtocol {
    static void MakePacket(JSONObject& json, int32_t unitRscId, const JSONObject& grades) {
        json.AddField("unit_rsc_id", unitRscId);
        json.AddField("grade", grades);
    }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The best heroes in one kind of battle.
struct QFReqBoardUnitGradeBattleModeTop : IProtocol {
    static void MakePacket(JSONObject& json, int32_t battleMode) { json.AddField("battle_mode", battleMode); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
