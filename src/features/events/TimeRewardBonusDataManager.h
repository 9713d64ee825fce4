#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "features/events/AttendanceInfo.h"

namespace gh {

// One of the rewards for time in the game.
struct TimeRewardBonusData {
    enum class TIME_REWARD_STATE : int32_t {
        READY,      // It counts down behind others.
        PROGRESS,   // It is the next one.
        WAIT,       // Its time is over, and the server has been told.
        COMPLETED,  // It can be claimed.
        REWARDED,
    };

    int32_t time_bonus_id = 0;  // Its row in time_bonus_reward_info.
    float remainTime = 0;       // Seconds of play.
    TIME_REWARD_STATE currentRewardState = TIME_REWARD_STATE::READY;

    bool IsCounting() const { return currentRewardState <= TIME_REWARD_STATE::PROGRESS; }
    void UpdateState(float seconds);
    void Fields(auto&& f) {
        f("time_bonus_id", time_bonus_id), f("remainTime", remainTime), f("state", currentRewardState);
    }
};

// The rewards for time in the game. The client counts the time, and keeps it in a file of the player's, so that a
// restart on the same day loses nothing, and a crash less than a minute.
class TimeRewardBonusDataManager : public AttendanceInfo {
public:
    int32_t newTimeRewardNoti = 0;  // The reward that has just come within reach, until the player is told.

    REWARD_STATE RewardState() const override;
    bool IsRefresh() const override { return listUserTimeBonusData.empty() || AttendanceInfo::IsRefresh(); }

    void SetJsonToData(JSONRef state) override;
    void SetRewardJsonToData(JSONRef reply) override;
    void AttendanceUpdate() override;
    void Clear() override;

    void SaveTimeBonusDataByUserId();
    void SessionExpired() { isExpired_ = true; }  // From now on no time counts.

    const std::vector<TimeRewardBonusData>& Steps() const { return listUserTimeBonusData; }
    TimeRewardBonusData* GetTimeBonusDataByBonusId(int32_t id);
    const TimeRewardBonusData* Running() const;  // The one whose countdown is shown; none once all have ended.
    std::vector<int32_t> GetCompletedTimeReward() const;

private:
    void InitData();  // Begins the day anew.
    void LoadTimeBonusDataByUserId();
    void SetDataByServer(JSONRef states);
    void ShortenWaits();
    void Promote();
    static std::string SecurityFilePath();

    std::vector<TimeRewardBonusData> listUserTimeBonusData;
    bool isExpired_ = false;
    double lastTick_ = 0;      // Real time; 0 before the first.
    double saveDeltaTime = 0;  // Since the last save.
};

}  // namespace gh
