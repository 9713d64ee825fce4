#include "features/events/AttendanceDB.h"

#include <algorithm>

#include "engine/base/PerRun.h"
#include "features/events/AttendanceKind.h"
#include "features/events/screens/CombineAttendancePopupState.h"
#include "lobby/InterruptActionManager.h"
#include "player/ShowOnTodayController.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {

// When the game ends, the time that has been counted is kept.
AttendanceDB::AttendanceDB() {
    BeforeRunEnd([this] { ForgetInfos(); });
}

void AttendanceDB::SetJsonToData(JSONRef json) {
    ForgetInfos();
    for (const AttendanceKind& kind : AttendanceKind::All()) {
        infos_.push_back(kind.newInfo());
        if (const JSONRef state = json[kind.stateKey]) infos_.back()->SetJsonToData(state);
    }
}

void AttendanceDB::Clear() {
    ForgetInfos();
    SetShowOnVillage();
}

void AttendanceDB::ForgetInfos() {
    for (const auto& info : infos_) info->Clear();
    infos_.clear();
}

void AttendanceDB::AttendanceUpdate() {
    for (const auto& info : infos_) info->AttendanceUpdate();
}

AttendanceInfo* AttendanceDB::GetAttendanceInfoByType(ATTENDANCE_TYPE type) const {
    const auto index = static_cast<size_t>(type);
    return index < infos_.size() ? infos_[index].get() : nullptr;
}

bool AttendanceDB::IsRewarable() const {
    return std::ranges::any_of(infos_, &AttendanceInfo::IsRewardable);
}

bool AttendanceDB::IsRewardableByAttendanceType(ATTENDANCE_TYPE type) const {
    const AttendanceInfo* info = GetAttendanceInfoByType(type);
    return info && info->RewardState() == AttendanceInfo::CAN_REWARD;
}

std::vector<ATTENDANCE_TYPE> AttendanceDB::OpenAttendance() const {
    std::vector<ATTENDANCE_TYPE> types;
    for (size_t index = 0; index < infos_.size(); ++index) {
        if (infos_[index]->State() == AttendanceInfo::OPEN) types.push_back(AttendanceKind::All()[index].type);
    }
    return types;
}

ATTENDANCE_TYPE AttendanceDB::GetPriorityAttendacneType() const {
    const auto first = std::ranges::find_if(infos_, &AttendanceInfo::IsRewardable);
    return first == infos_.end() ? ATTENDANCE_TYPE::DAILY : AttendanceKind::All()[first - infos_.begin()].type;
}

bool AttendanceDB::IsRefreshMidnight() const {
    return infos_.empty() || std::ranges::any_of(infos_, &AttendanceInfo::IsRefresh);
}

void AttendanceDB::EnqueueActionOnVillage() {
    using Queue = InterruptActionManager;
    m_isShowOnVillage = false;
    const AttendanceKind& kind = AttendanceKind::Of(GetPriorityAttendacneType());
    UserData* account = UserDataManager::CurrentUserData();
    if (account && IsRewarable()) account->showOnToday->SetByID(kind.showOnTodayId, 0);
    const auto open = [this](int32_t) {
        IsRewarable() ? CombineAttendancePopupState::OnOpen() : SetShowOnVillage();  // It may be claimed by now.
    };
    Queue::EnqueueAction(Queue::OnVillage, Queue::FirstOnVillageToday, kind.priority, open, kind.showOnTodayId);
}

}  // namespace gh
