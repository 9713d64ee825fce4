#include "features/arena/LeagueTimes.h"

#include "core/RefreshInstanceManager.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {

bool LeagueTimes::IsPlayable() const {
    if (left <= 0 && untilStart < 0) return false;  // The server has told no end.
    if (untilBlock < 0) return false;
    return untilStart <= 0 || untilSettled <= 0;
}

bool LeagueTimes::IsForcedRefresh() const {
    return serverState == EMERGENCY || (serverState == CALCULATE && IsPlayable());
}

int32_t LeagueTimes::Until(int32_t utcTime) {
    return static_cast<int32_t>(utcTime - QFNetwork::UtcCurrentServerTime());
}

Routine LeagueTimes::AskIfDue(std::string_view timer, bool (*isClosed)()) {
    using Timers = RefreshInstanceManager;
    if (!Timers::HaveRefreshInstance(timer) || Timers::NeedRefreshInstance(timer))
        co_await QFNetwork::RequestPacket<QFReqAccountTimeInfo>()->Finished();
    if (isClosed()) co_await QFNetwork::RequestPacket<QFReqAccountTimeInfo>()->Finished();
}

void LeagueTimes::NotifyOfEnd(PushManager::PUSH_TYPE push, int32_t left) {
    constexpr int32_t kLeastDelay = 2 * 60 * 60;
    const Ref<UserData> account = UserDataManager::CurrentUserData();
    if (!account || account->IsPushAllOnOff() || left <= kLeastDelay) return;
    PushManager::UnRegisterLocalPush(push);
    PushManager::RegisterLocalPush(push);
}

}  // namespace gh
