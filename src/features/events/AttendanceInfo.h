#pragma once

#include <cstdint>

#include "engine/text/JSONObject.h"

namespace gh {

enum class ATTENDANCE_TYPE : int32_t {
    NONE = -1,
    DAILY,
    TIME_REWARD,
    SPECIAL_ATTENDANCE,
    ANNIVERSARY_3RD,
    EVENT_COME_BACK,
};

// The player's part in one kind of the daily rewards, as the server has told it last.
class AttendanceInfo {
public:
    enum class REWARD_STATE : int32_t { REWARDED, CAN_REWARD };
    enum class ATTENDANCE_STATE : int32_t { OPEN, HIDE };
    using enum REWARD_STATE;
    using enum ATTENDANCE_STATE;

    virtual ~AttendanceInfo() = default;

    int32_t RewardIndex() const { return m_rewardIndex; }  // How many days are claimed.
    virtual REWARD_STATE RewardState() const { return m_rewardState; }
    virtual ATTENDANCE_STATE State() const { return m_state; }  // Whether its board is listed.
    bool IsRewardable() const { return State() == OPEN && RewardState() == CAN_REWARD; }
    virtual bool IsRefresh() const;  // It has not come yet, or its day is over.

    virtual void SetJsonToData(JSONRef state);
    virtual void SetRewardJsonToData(JSONRef reply) = 0;  // After a claim.
    virtual void Clear() { m_updateTime = 0; }
    virtual void AttendanceUpdate() {}  // On each tick.

protected:
    void ReadRewardState(JSONRef state);  // What is not there stays.

    REWARD_STATE m_rewardState = REWARDED;
    int32_t m_rewardIndex = 0;
    ATTENDANCE_STATE m_state = OPEN;
    int64_t m_updateTime = 0;  // The midnight that ends its day, on the player's clock.
};

}  // namespace gh
