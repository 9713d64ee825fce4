#include "features/events/AttendanceKind.h"

#include "app/Game.h"
#include "features/events/AttendanceDB.h"
#include "features/events/AttendanceRecords.h"
#include "features/events/TimeRewardBonusDataManager.h"
#include "features/events/requests/AttendanceRequests.h"
#include "net/QFNetwork.h"
#include "player/ShowOnTodayController.h"

namespace gh {
namespace {

using Marks = ShowOnTodayController;

template <class Info>
std::unique_ptr<AttendanceInfo> New() {
    return std::make_unique<Info>();
}

// Until the reply is there, the reward still looks open; and the player may come back to the board meanwhile.
template <class Request>
void Claim(const auto&... arguments) {
    if (!QFNetwork::IsExistPacketQueue<Request>()) QFNetwork::RequestPacketByUnLock<Request>(arguments...);
}

void ClaimTimeRewards() {
    const auto* rewards = Game::attendanceDB().Find<TimeRewardBonusDataManager>();
    Claim<QFReqEventMaintainConnectReward>(rewards->GetCompletedTimeReward());
}

constexpr AttendanceKind kKinds[] = {
    {ATTENDANCE_TYPE::DAILY, "DAILY", "event_daily_check", Marks::InterruptDailyPopupOnVillage, -7, New<EventDailyInfo>,
     Claim<QFReqEventDailyCheckReward>},
    {ATTENDANCE_TYPE::TIME_REWARD, "TIME_REWARD", "event_maintain_connect", Marks::InterruptTimeRewardPopupOnVillage,
     -8, New<TimeRewardBonusDataManager>, ClaimTimeRewards},
    {ATTENDANCE_TYPE::SPECIAL_ATTENDANCE, "SPECIAL_ATTENDANCE", "support_anniversary",
     Marks::InterruptOneYearPopupOnVillage, -9, New<SupportAnniversaryInfo>, Claim<QFReqSupportAnniversaryReward>},
    {ATTENDANCE_TYPE::ANNIVERSARY_3RD, "ANNIVERSARY_3RD", "support_anniversary_3rd",
     Marks::InterruptThreeYearPopupOnVillage, -10, New<SupportAnniversaryInfo3rd>,
     Claim<QFReqSupportAnniversary3rdReward>},
    {ATTENDANCE_TYPE::EVENT_COME_BACK, "EVENT_COME_BACK", "event_comeback", Marks::InterruptComebackPopupOnVillage, -11,
     New<EventComeBackInfo>, Claim<QFReqEventComebackReward>},
};

}  // namespace

std::span<const AttendanceKind> AttendanceKind::All() {
    return kKinds;
}

const AttendanceKind& AttendanceKind::Of(ATTENDANCE_TYPE type) {
    return All()[static_cast<size_t>(type)];
}

}  // namespace gh
