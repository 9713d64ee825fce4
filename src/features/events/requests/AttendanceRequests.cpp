#include "features/events/requests/AttendanceRequests.h"

#include "app/AtLogout.h"
#include "app/Game.h"
#include "core/UtilTime.h"
#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "features/events/AttendanceDB.h"
#include "features/events/TimeRewardBonusDataManager.h"
#include "features/events/UserEventStat.h"
#include "features/events/screens/CombineAttendancePopupState.h"
#include "features/guild/GuildMissionManager.h"
#include "features/social/requests/QFReqMessageList.h"
#include "net/AskAgain.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using SpecialReward = QFReqSupportAnniversaryReward;

const AtLogout forgetSpecialReward(SpecialReward::isRewardable, SpecialReward::goodsList, SpecialReward::unitMazePoint);

}  // namespace

// Clients do not all ask at the same second.
void QFReqCombineAttendance::ReceivePacket(JSONRef json, QFNetResult&) {
    using Timers = RefreshInstanceManager;
    constexpr int32_t kSpread = 5;
    Game::attendanceDB().SetJsonToData(json);
    AskAgain::At<QFReqCombineAttendance>(Timers::COMBINE_ATTENDANCE,
                                         Util::GetTimestampOfTodayMidnight() + Random::Int(0, kSpread),
                                         {.zone = Timers::RefreshTimeZone::LocalTime});
}

void ReadAttendanceState(ATTENDANCE_TYPE type, JSONRef json) {
    if (AttendanceInfo* info = Game::attendanceDB().GetAttendanceInfoByType(type)) info->SetJsonToData(json);
}

void QFReqEventComebackState::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    UserEventStat::MyEventStat().InitReturnUserReward();
    AttendanceStateRequest::ReceivePacket(json, netResult);
}

void ReadAttendanceReward(ATTENDANCE_TYPE type, JSONRef json, const std::vector<int32_t>& steps) {
    if (AttendanceInfo* info = Game::attendanceDB().GetAttendanceInfoByType(type)) info->SetRewardJsonToData(json);
    auto& board = Game::Popup<CombineAttendancePopupState>();
    if (board.IsOpen()) board.SetRewardUI(type, steps);
    QFReqMessageList::Fetch();
}

void QFReqSupportAnniversaryReward::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    AttendanceRewardRequest::ReceivePacket(json, netResult);
    if (const JSONRef reward = json["support_anniversary_reward"]; !reward.IsNull()) {
        isRewardable = true;
        CommonPacket::ParserSub__goods_itemlist(goodsList, reward, /*isSummonMission=*/false);
    }
    if (!json["user_goods_state"].IsNull()) unitMazePoint = UserStat::MyStat().Gacha_Unit_Advance();
    CommonPacket::ReadGoodsState(json);
}

void QFReqEventMaintainConnectAction::ReceivePacket(JSONRef json, QFNetResult&) {
    auto* rewards = Game::attendanceDB().Find<TimeRewardBonusDataManager>();
    TimeRewardBonusData* step = rewards ? rewards->GetTimeBonusDataByBonusId(json["step_index"].Int32()) : nullptr;
    if (!step) return;
    step->currentRewardState = TimeRewardBonusData::TIME_REWARD_STATE::COMPLETED;
    rewards->newTimeRewardNoti = step->time_bonus_id;
}

void QFReqEventMaintainConnectReward::ReceivePacket(JSONRef json, QFNetResult&) {
    auto* rewards = Game::attendanceDB().Find<TimeRewardBonusDataManager>();
    std::vector<int32_t> steps;
    for (const JSONRef step : json["step_index_list"]) {
        if (rewards && rewards->GetTimeBonusDataByBonusId(step.Int32())) steps.push_back(step.Int32());
    }
    if (steps.empty()) return;
    for (const int32_t step : steps)
        GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GET_TIME_REWARD,
                                        {{QFGuild::CONDITION_TYPE::TIME_REWARD_ID, step}});
    ReadAttendanceReward(ATTENDANCE_TYPE::TIME_REWARD, json, steps);
}

}  // namespace gh
