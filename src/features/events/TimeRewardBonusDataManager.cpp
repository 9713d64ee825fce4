#include "features/events/TimeRewardBonusDataManager.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "app/Game.h"
#include "core/JSONPrefsObject.h"
#include "data/GameCachePath.h"
#include "data/schema/EventRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/text/Format.h"
#include "engine/text/JSONRecord.h"
#include "features/events/requests/AttendanceRequests.h"
#include "net/QFNetwork.h"
#include "net/QFSecManager.h"
#include "net/Refusals.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using Step = TimeRewardBonusData;
using StepState = Step::TIME_REWARD_STATE;

// What the player's file holds.
struct CountedTime {
    int64_t initTime = 0;  // The midnight up to which it is good, on the player's clock.
    std::vector<Step> arrData;

    void Fields(auto&& f) { f("initTime", initTime), f("arrData", arrData); }
};

// Seconds of play since the day's first.
int32_t BonusTimeOf(int32_t id) {
    const auto& rows = Game::RSC().time_bonus_reward_info->list;
    const auto row = std::ranges::find(rows, id, &TimeBonusReward::time_bonus_id);
    return row == rows.end() ? 0 : row->bonus_time;
}

}  // namespace

void TimeRewardBonusData::UpdateState(float seconds) {
    if (!IsCounting()) return;
    remainTime = std::max(remainTime - seconds, 0.f);
    if (remainTime > 0 || Refusals::Instance().Rests(RequestName<QFReqEventMaintainConnectAction>())) return;
    currentRewardState = StepState::WAIT;
    QFNetwork::RequestPacketByUnLock<QFReqEventMaintainConnectAction>(time_bonus_id);
}

// --- What is asked about them

AttendanceInfo::REWARD_STATE TimeRewardBonusDataManager::RewardState() const {
    return GetCompletedTimeReward().empty() ? REWARDED : CAN_REWARD;
}

TimeRewardBonusData* TimeRewardBonusDataManager::GetTimeBonusDataByBonusId(int32_t id) {
    const auto step = std::ranges::find(listUserTimeBonusData, id, &Step::time_bonus_id);
    return step == listUserTimeBonusData.end() ? nullptr : &*step;
}

const TimeRewardBonusData* TimeRewardBonusDataManager::Running() const {
    const auto latestFirst = listUserTimeBonusData | std::views::reverse;
    const auto step = std::ranges::find(latestFirst, StepState::PROGRESS, &Step::currentRewardState);
    return step == latestFirst.end() ? nullptr : &*step;
}

std::vector<int32_t> TimeRewardBonusDataManager::GetCompletedTimeReward() const {
    std::vector<int32_t> ids;
    for (const Step& step : listUserTimeBonusData) {
        if (step.currentRewardState == StepState::COMPLETED) ids.push_back(step.time_bonus_id);
    }
    return ids;
}

// --- The server's view

void TimeRewardBonusDataManager::SetJsonToData(JSONRef state) {
    SaveTimeBonusDataByUserId();  // What has been counted goes on.
    AttendanceInfo::SetJsonToData(state);
    InitData();
    LoadTimeBonusDataByUserId();
    SetDataByServer(state["maintain_connect_state"]);
    SaveTimeBonusDataByUserId();
    lastTick_ = 0;
    AttendanceUpdate();
}

void TimeRewardBonusDataManager::SetRewardJsonToData(JSONRef reply) {
    for (const JSONRef id : reply["step_index_list"]) {
        if (Step* step = GetTimeBonusDataByBonusId(id.Int32())) step->currentRewardState = StepState::REWARDED;
    }
    AttendanceUpdate();
}

void TimeRewardBonusDataManager::InitData() {
    listUserTimeBonusData.clear();
    for (const TimeBonusReward& row : Game::RSC().time_bonus_reward_info->list)
        listUserTimeBonusData.push_back({row.time_bonus_id, static_cast<float>(row.bonus_time)});
}

// A step whose end the server has not heard of counts again, and tells it on the next tick.
void TimeRewardBonusDataManager::SetDataByServer(JSONRef states) {
    constexpr int32_t kFinished = 1, kRewarded = 2;
    if (states.IsNull()) return;
    for (Step& step : listUserTimeBonusData) {
        const JSONRef state = states[Format("step_state_{0}", step.time_bonus_id)];
        if (state.IsNull()) continue;
        const int32_t value = state.Int32();
        step.currentRewardState = value == kFinished   ? StepState::COMPLETED
                                  : value == kRewarded ? StepState::REWARDED
                                                       : StepState::READY;
        if (!step.IsCounting()) step.remainTime = 0;
    }
    ShortenWaits();
}

// The time of the steps that have ended is not asked for again, also when the player's file was lost.
void TimeRewardBonusDataManager::ShortenWaits() {
    int32_t played = 0;
    for (Step& step : listUserTimeBonusData) {
        const int32_t bonusTime = BonusTimeOf(step.time_bonus_id);
        step.remainTime = std::min(step.remainTime, static_cast<float>(bonusTime - played));
        if (!step.IsCounting()) played = bonusTime;
    }
}

// --- Counting

// At most a second at once, so that time in the background, in loading or outside the game counts nothing.
void TimeRewardBonusDataManager::AttendanceUpdate() {
    const bool isPlaying = Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE;
    if (!isPlaying || isExpired_) return;
    const double now = Time::SharedTime(), passed = lastTick_ > 0 ? now - lastTick_ : 0;
    lastTick_ = now;
    if (std::ranges::none_of(listUserTimeBonusData, &Step::IsCounting)) return;
    saveDeltaTime += passed;
    if (saveDeltaTime >= Game::RSC().general->time_bonus_user_save_time) SaveTimeBonusDataByUserId();
    for (Step& step : listUserTimeBonusData) step.UpdateState(static_cast<float>(std::min(passed, 1.0)));
    Promote();
}

void TimeRewardBonusDataManager::Promote() {
    bool isNext = true;
    for (Step& step : listUserTimeBonusData) {
        if (isNext && step.currentRewardState == StepState::READY) step.currentRewardState = StepState::PROGRESS;
        isNext = !step.IsCounting();
    }
}

// --- The player's file

// It changes when the player gets a name.
std::string TimeRewardBonusDataManager::SecurityFilePath() {
    constexpr int64_t kOffset = 100;
    return GameCachePath::OfPlayer("/TimeUserData",
                                   Format("{0}{1}", UserStat::MyStat().Userid + kOffset, PlayerInfo::username));
}

void TimeRewardBonusDataManager::LoadTimeBonusDataByUserId() {
    CountedTime counted;
    Guarded("Reading the time in the game", [&] {
        JSONPrefsObject file(SecurityFilePath());
        file.loadSecurity(QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
        ReadJSON(file, counted);
    });
    if (counted.initTime <= QFNetwork::LocalServerTimeWithTimeZone()) return;
    for (const Step& saved : counted.arrData) {
        Step* step = GetTimeBonusDataByBonusId(saved.time_bonus_id);
        if (!step) continue;
        step->remainTime = std::clamp(saved.remainTime, 0.f, step->remainTime);
        // Whether the server has heard of a step's end, only the server knows.
        step->currentRewardState =
            saved.currentRewardState == StepState::WAIT ? StepState::READY : saved.currentRewardState;
    }
}

void TimeRewardBonusDataManager::SaveTimeBonusDataByUserId() {
    saveDeltaTime = 0;
    if (listUserTimeBonusData.empty()) return;
    JSONPrefsObject file(SecurityFilePath());
    file.Merge(ToJSON(CountedTime{m_updateTime, listUserTimeBonusData}));
    Guarded("Saving the time in the game", [&] { file.saveSecurity(QFSecManager::FILES_KEY, QFSecManager::FILES_IV); });
}

void TimeRewardBonusDataManager::Clear() {
    SaveTimeBonusDataByUserId();
    listUserTimeBonusData.clear();
    newTimeRewardNoti = 0;
}

}  // namespace gh
