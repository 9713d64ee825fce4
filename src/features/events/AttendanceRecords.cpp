#include "features/events/AttendanceRecords.h"

#include <algorithm>
#include <string>
#include <utility>

#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/events/UserEventStat.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"
#include "platform/PushManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

void RenewComebackNotice() {
    constexpr auto kNotice = PushManager::PUSH_TYPE::REWARD_RETURN_USER;
    PushManager::UnRegisterLocalPush(kNotice);
    const UserData* account = UserDataManager::CurrentUserData();
    if (account && account->isPushOn(PushSettingData::PUSH_TYPE::REWARD_RETURN_USER))
        PushManager::RegisterLocalPush(kNotice);
}

}  // namespace

// --- Each day

void EventDailyInfo::SetJsonToData(JSONRef state) {
    AttendanceInfo::SetJsonToData(state);
    ReadRewardState(state);
    m_rewardIndex = state["attendance_count"].Int32Or(m_rewardIndex);
}

void EventDailyInfo::SetRewardJsonToData(JSONRef reply) {
    m_rewardState = REWARDED;
    m_rewardIndex = reply["attendance_count"].Int32Or(m_rewardIndex);
}

// --- After a return

AttendanceInfo::ATTENDANCE_STATE EventComeBackInfo::State() const {
    int32_t lastDay = 0;
    for (const auto& [day, row] : Game::RSC().reward_return_user->dic) lastDay = std::max(lastDay, day);
    const bool isComplete = m_rewardIndex >= lastDay && m_rewardState == REWARDED;
    const int64_t left = UserEventStat::MyEventStat().Reward_Time_Finish - QFNetwork::EstimatedCurrentServerTime();
    return isComplete || left < 1 ? HIDE : OPEN;
}

void EventComeBackInfo::SetJsonToData(JSONRef state) {
    AttendanceInfo::SetJsonToData(state);
    ReadRewardState(state);
    m_rewardIndex = 0;
    ReadPeriod(state["comeback_state_info"]);
}

void EventComeBackInfo::SetRewardJsonToData(JSONRef reply) {
    m_rewardState = REWARDED;
    ReadPeriod(reply["comeback_state_info"]);
}

void EventComeBackInfo::ReadPeriod(JSONRef info) {
    if (!info.IsNull()) {
        UserEventStat& event = UserEventStat::MyEventStat();
        event.Connect_Time = CommonPacket::TimeStampOr(info["connect_time"], event.Connect_Time);
        event.Reward_Time_Start = CommonPacket::TimeStampOr(info["reward_time_start"], event.Reward_Time_Start);
        event.Reward_Time_Finish = CommonPacket::TimeStampOr(info["reward_time_finish"], event.Reward_Time_Finish);
        for (auto& [day, row] : Game::RSC().reward_return_user->dic) {
            row.bGet = info["rewarded_" + std::to_string(day)].Int32() == 1;
            if (row.bGet) m_rewardIndex = std::max(m_rewardIndex, day);
        }
    }
    RenewComebackNotice();
}

// --- The anniversaries

void AnniversaryInfo::SetJsonToData(JSONRef state) {
    AttendanceInfo::SetJsonToData(state);
    ReadBoard(state[key_]);
}

void AnniversaryInfo::SetRewardJsonToData(JSONRef reply) {
    if (const JSONRef board = reply[key_]; !board.IsNull()) ReadBoard(board);
}

// When no board runs, the server tells "false" in place of one, or nothing.
void AnniversaryInfo::ReadBoard(JSONRef board) {
    const bool isRunning = !board.IsNull() && board.Type() != JSONType::Bool;
    if (isRunning) {
        ReadRewardState(board);
        m_rewardIndex = board["rewarded_index"].Int32Or(m_rewardIndex);
    }
    const int32_t days = MarkDays();
    m_rewardIndex = std::clamp(m_rewardIndex, 0, days);
    if (!isRunning || (m_rewardIndex >= days && m_rewardState == REWARDED)) m_state = HIDE;
}

int32_t SupportAnniversaryInfo::MarkDays() {
    auto& days = Game::RSC().one_year_anniversary_event->dic;
    for (auto& [day, rewards] : days) {
        for (OneYearAnniversaryEvent& reward : rewards) reward.bGet = m_rewardIndex >= day;
    }
    return days.Count();
}

int32_t SupportAnniversaryInfo3rd::MarkDays() {
    auto& days = Game::RSC().three_year_anniversary->list;
    for (ThreeYearAnniversaryInfo& day : days) day.rewarded = day.rsc_id <= m_rewardIndex;
    return static_cast<int32_t>(days.size());
}

}  // namespace gh
