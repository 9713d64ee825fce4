#include "features/worldraid/WorldRaidTimeDB.h"

#include <algorithm>

#include "core/UtilTimeText.h"
#include "engine/base/Random.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "net/AskAgain.h"
#include "net/QFNetwork.h"
#include "platform/PushManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using enum WorldRaidTimeDB::WORLD_RAID_STATE;

// The servers take their time to open, so a client comes a little later, and leaves a little later.
constexpr int64_t kMargin = 30;

int64_t RaidClock() {
    return QFNetwork::EstimatedCurrentServerTime();
}

int32_t SecondsUntil(int64_t time) {
    return static_cast<int32_t>(std::max<int64_t>(time - RaidClock(), 0));
}

void RenewNoticeOfRaidEnd() {
    const Ref<UserData> account = UserDataManager::CurrentUserData();
    if (!account || account->IsPushAllOnOff()) return;
    PushManager::UnRegisterLocalPush(PushManager::PUSH_TYPE::WORLDRAID_END);
    PushManager::RegisterLocalPush(PushManager::PUSH_TYPE::WORLDRAID_END);
}

}  // namespace

void WorldRaidTimeDB::SetJsonToData(JSONRef json) {
    schedule_ = FromJSON<Schedule>(json);
    stateAtReply_ = State();
    RenewNoticeOfRaidEnd();
    // Not all clients ask in the same second.
    AskAgain::At<QFReqRaidUserState>(RefreshInstanceManager::WORLD_RAID_NEXT_INIT,
                                     schedule_.nextInit + Random::Int(0, 5),
                                     {.type = RefreshInstanceManager::RefreshType::NonePopup});
}

WorldRaidTimeDB::WORLD_RAID_STATE WorldRaidTimeDB::ServerState() const {
    switch (schedule_.serverState) {
        using enum WORLD_RAID_SERVER_STATE;
        case NONE:
        case EMERGENCY:
        case IN_ACTIVE: return WORLD_RAID_STATE::EMERGENCY;
        case ACCOUNT_INIT:
        case ACCOUNT_INIT_COMPLETED: return INIT;
        case BATTLE: return IN_LEAGUE;
        case ACCOUNT:
        case ACCOUNT_COMPLETED: return BLOCK;
        case REWARD: return WORLD_RAID_STATE::REWARD;
        default: return WAIT;
    }
}

WorldRaidTimeDB::WORLD_RAID_STATE WorldRaidTimeDB::State() const {
    if (ServerState() == EMERGENCY) return EMERGENCY;
    const int64_t now = RaidClock();
    const auto isWithin = [now](int64_t start, int64_t end) { return start <= now && now < end; };
    if (isWithin(schedule_.leagueStart + kMargin, schedule_.leagueEnd)) return IN_LEAGUE;
    if (isWithin(schedule_.leagueEnd, schedule_.accountEnd + kMargin)) return BLOCK;
    if (isWithin(schedule_.rewardStart + kMargin, schedule_.rewardEnd)) return REWARD;
    return isWithin(schedule_.initStart, schedule_.initEnd + kMargin) ? INIT : WAIT;
}

bool WorldRaidTimeDB::IsRefreshTime() const {
    const WORLD_RAID_STATE state = State();
    return stateAtReply_ != state || ServerState() != state || schedule_.nextInit <= 0 ||
           RaidClock() >= schedule_.nextInit;
}

int32_t WorldRaidTimeDB::LeagueEndRemainTime() const {
    return SecondsUntil(schedule_.leagueEnd);
}

int32_t WorldRaidTimeDB::RewardEndRemainTime() const {
    return SecondsUntil(schedule_.rewardEnd);
}

int32_t WorldRaidTimeDB::AccountEndRemainTime() const {
    return SecondsUntil(schedule_.accountEnd + kMargin);
}

int32_t WorldRaidTimeDB::RaidInitEndRemainTime() const {
    return SecondsUntil(schedule_.initEnd + kMargin);
}

int32_t WorldRaidTimeDB::NextInitRemainTime() const {
    return State() == IN_LEAGUE ? SecondsUntil(schedule_.nextInit) : 0;
}

std::string WorldRaidTimeDB::RemainTime() const {
    using Util::RemainTimeDaysAndTime;
    switch (State()) {
        case IN_LEAGUE:
            return LocalizedText::Get("BossRaidBossListItemContainer_RemainTime") + " " +
                   RemainTimeDaysAndTime(LeagueEndRemainTime());
        case REWARD:
            return LocalizedText::Get("WorldBossDungeonSelectPopupState_RewardTime",
                                      RemainTimeDaysAndTime(RewardEndRemainTime()));
        case BLOCK:
            return LocalizedText::Get("WorldBossDungeonSelectPopupState_BlockTime",
                                      RemainTimeDaysAndTime(AccountEndRemainTime()));
        case WAIT:
        case INIT:
            return LocalizedText::Get("WorldBossDungeonSelectPopupState_WorldBossOpenTime",
                                      RemainTimeDaysAndTime(RaidInitEndRemainTime()));
        default: return "";
    }
}

bool WorldRaidTimeDB::IsNoticeWorldRaidOpen() const {
    return schedule_.leagueStart > 0 && State() == IN_LEAGUE &&
           UserDataManager::CurrentUserData()->showWorldRaidNoticeWorldMap() != schedule_.leagueStart;
}

void WorldRaidTimeDB::KeepNoticed() const {
    UserDataManager::CurrentUserData()->showWorldRaidNoticeWorldMap.Set(schedule_.leagueStart);
}

}  // namespace gh
