#pragma once

#include <cstdint>
#include <vector>

#include "features/events/AttendanceInfo.h"
#include "net/IProtocol.h"
#include "player/QFGoodsTypeInstance.h"

// The daily rewards. What is claimed comes by mail; only the special board pays some of it at once.
namespace gh {

// The state of all kinds. It asks again after midnight.
struct QFReqCombineAttendance : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// --- The state of one kind

void ReadAttendanceState(ATTENDANCE_TYPE type, JSONRef json);

template <ATTENDANCE_TYPE type>
struct AttendanceStateRequest : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override { ReadAttendanceState(type, json); }
};

struct QFReqEventDailyCheckState : AttendanceStateRequest<ATTENDANCE_TYPE::DAILY> {};
struct QFReqEventMaintainConnectState : AttendanceStateRequest<ATTENDANCE_TYPE::TIME_REWARD> {};
struct QFReqSupportAnniversaryState : AttendanceStateRequest<ATTENDANCE_TYPE::SPECIAL_ATTENDANCE> {};
struct QFReqSupportAnniversary3rdState : AttendanceStateRequest<ATTENDANCE_TYPE::ANNIVERSARY_3RD> {};
struct QFReqEventComebackState : AttendanceStateRequest<ATTENDANCE_TYPE::EVENT_COME_BACK> {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// --- Claims, after which the open board celebrates

void ReadAttendanceReward(ATTENDANCE_TYPE type, JSONRef json, const std::vector<int32_t>& steps = {});

template <ATTENDANCE_TYPE type>
struct AttendanceRewardRequest : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override { ReadAttendanceReward(type, json); }
};

struct QFReqEventDailyCheckReward : AttendanceRewardRequest<ATTENDANCE_TYPE::DAILY> {};
struct QFReqSupportAnniversary3rdReward : AttendanceRewardRequest<ATTENDANCE_TYPE::ANNIVERSARY_3RD> {};
struct QFReqEventComebackReward : AttendanceRewardRequest<ATTENDANCE_TYPE::EVENT_COME_BACK> {};

struct QFReqSupportAnniversaryReward : AttendanceRewardRequest<ATTENDANCE_TYPE::SPECIAL_ATTENDANCE> {
    // What claims have paid at once and the popups of the anniversary are yet to present.
    static inline bool isRewardable = false;
    static inline std::vector<QFGoodsTypeInstance> goodsList;
    static inline int32_t unitMazePoint = 0;  // The summon points before the claim.

    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// --- The rewards for time in the game

// Tells that the time of one is over.
struct QFReqEventMaintainConnectAction : IProtocol {
    static void MakePacket(JSONObject& json, int32_t step) { json.AddField("step_index", step); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqEventMaintainConnectReward : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<int32_t>& steps) {
        json.AddField("step_index_list", steps);
    }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
