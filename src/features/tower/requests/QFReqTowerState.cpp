#include "features/tower/requests/QFReqTowerState.h"

#include "app/Game.h"
#include "core/RefreshInstanceManager.h"
#include "core/UtilTime.h"
#include "engine/base/Random.h"
#include "features/stages/DungeonDB.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFNetwork.h"
#include "platform/PushManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {

namespace {

using Timers = RefreshInstanceManager;

constexpr int64_t kLeastPushDelay = 2 * 60 * 60;

// The player may have reached the hard mode on another device.
void OfferHardMode(const TowerInfoDB& tower) {
    if (tower.IsTowerOpenByTowerMode(TowerInfoDB::HARD) &&
        !TutorialManager::IsTutorialCleared(TutorialType::TreasureTowerHard) && Game::isFirstLoading &&
        !TutorialManager::IsTutorialPlaying())
        TutorialManager::TutorialCheckCondition();
}

void RefreshCallBack_Tower(const Timers::Timer& timer) {
    timer->EndAction();
    DungeonDB::Instance().SetNeedUpdate(DungeonDB::SubDB::Tower);
}

// Clients do not all ask at the same second. After a reset that has passed the timer would only ask without end.
void RefreshAtReset(int64_t resetTime) {
    if (resetTime > QFNetwork::EstimatedCurrentServerTime())
        Timers::AddInstance(Timers::TOWER_RESET, resetTime + Random::Int(0, 5), RefreshCallBack_Tower,
                            Timers::RefreshType::AllTime, Timers::RefreshTimeZone::ServerTime);
    Timers::AddInstance(Timers::TOWER_RESET_DAILY, Util::GetTimestampOfTodayMidnight(), RefreshCallBack_Tower,
                        Timers::RefreshType::AllTime, Timers::RefreshTimeZone::LocalTime);
}

void NotifyOfReset(int64_t resetTime) {
    constexpr auto kPush = PushManager::PUSH_TYPE::TOWER_END;
    const Ref<UserData> account = UserDataManager::CurrentUserData();
    if (!account || account->IsPushAllOnOff() || resetTime - QFNetwork::EstimatedCurrentServerTime() <= kLeastPushDelay)
        return;
    PushManager::UnRegisterLocalPush(kPush);
    PushManager::RegisterLocalPush(kPush);
}

}  // namespace

void QFReqTowerState::ReceivePacket(JSONRef json, QFNetResult&) {
    TowerInfoDB& tower = *UserStat::MyStat().tower_info;
    tower.SetJsonToData(json);
    OfferHardMode(tower);
    RefreshAtReset(tower.TowerResetTime());
    NotifyOfReset(tower.TowerResetTime());
    DungeonDB::Instance().SetExist(DungeonDB::SubDB::Tower);
}

}  // namespace gh
