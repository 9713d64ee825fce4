/*
 * Keeps the times of one weekly league and tells from them whether it can be played. Read fills
 * them from a reply, and the questions compare them with the server's clock at each call, so an
 * answer can change without a new reply. AskIfDue fetches the times when they are missing, due or
 * show a closed league.
 */
#include "features/arena/LeagueTimes.h"

#include "core/RefreshInstanceManager.h"
#include "engine/text/JSONObject.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {

bool LeagueTimes::IsPlayable() const {
    if (Left() == 0 && UntilStart() < 0) return false;  // The server has told no end.
    if (UntilBlocked() < 0) return false;
    // With the start 500 seconds ahead and the settling 10 ahead this is false. It turns true once
    // the settling has passed, without waiting for the start.
    return UntilStart() <= 0 || UntilSettled() <= 0;
}

bool LeagueTimes::IsForcedRefresh() const {
    return serverState == EMERGENCY || (serverState == CALCULATE && IsPlayable());
}

int32_t LeagueTimes::Until(int32_t utcTime) {
    return static_cast<int32_t>(utcTime - QFNetwork::UtcCurrentServerTime());
}

void LeagueTimes::Read(JSONRef json, const std::string& suffix, PushManager::PUSH_TYPE endNotice) {
    constexpr int32_t kLeastDelay = 2 * 60 * 60;
    // The end comes as seconds left, the other times as moments. At 1000 with 600 left it becomes
    // 1600, so 100 seconds later Left gives 500.
    end = static_cast<int32_t>(QFNetwork::UtcCurrentServerTime() + json["refresh_remain_time" + suffix].Int32());
    blocked = json["refresh_block_time" + suffix].Int32();
    start = json["league_start_time" + suffix].Int32();
    settled = json["account_finish_time" + suffix].Int32();
    serverState = json["league_state" + suffix].Int32Or(serverState);

    const Ref<UserData> account = UserDataManager::CurrentUserData();
    if (!account || account->IsPushAllOnOff() || Left() <= kLeastDelay) return;
    PushManager::UnRegisterLocalPush(endNotice);
    PushManager::RegisterLocalPush(endNotice);
}

Routine LeagueTimes::AskIfDue(std::string_view timer, bool (*isClosed)()) {
    using Timers = RefreshInstanceManager;
    if (!Timers::HaveRefreshInstance(timer) || Timers::NeedRefreshInstance(timer))
        co_await QFNetwork::RequestPacket<QFReqAccountTimeInfo>()->Finished();
    // A function and not a value, because the reply above may have changed the answer. It asks
    // once more and does not loop.
    if (isClosed()) co_await QFNetwork::RequestPacket<QFReqAccountTimeInfo>()->Finished();
}

}  // namespace gh
