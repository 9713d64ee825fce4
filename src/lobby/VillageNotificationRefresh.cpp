#include <algorithm>

#include "app/Game.h"
#include "features/achievements/AchievementInstance.h"
#include "features/dungeons/PetDungeonInfo.h"
#include "features/dungeons/requests/QFReqFarmingEventState.h"
#include "features/dungeons/requests/QFReqFarmingPetState.h"
#include "features/events/AttendanceDB.h"
#include "features/guides/screens/SupportBeginnerPanel.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/requests/QFReqCombineShopPackage.h"
#include "features/pets/QFPetManager.h"
#include "features/secret/SecretDB.h"
#include "features/secret/requests/QFReqSecretStageEventList.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "features/social/PostDB.h"
#include "features/worldboss/WorldBossInfo.h"
#include "features/worldboss/requests/QFReqBossUserState.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/requests/QFReqRaidUserState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageSideIconManager.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "net/replies/QFReqCombineUserNoti.h"
#include "platform/CinnabarManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using Noti = VillageNotificationMarkCenter::NotificationType;

void Report(Noti mark, int64_t value) {
    VillageNotificationMarkCenter::Instance().SetMarkByType(mark, static_cast<int32_t>(value));
}

void MarkSecretDungeons() {
    Report(Noti::SecretDungeon, SecretDB::Instance().EnterableCount() + SecretDB::Instance().RewardableCount());
}

bool WaitsForItsReward(const std::shared_ptr<AchievementInstance>& achievement) {
    return achievement->Rewardable() && achievement->rewarded <= 0 && achievement->RSC() &&
           achievement->RSC()->show_level <= UserStat::MyStat().Level();
}

void MarkUserNotices() {
    Report(Noti::PostBox, std::ssize(PostDB::Instance().postList));
    Report(Noti::Achievement, std::ranges::count_if(Game::achievementInstanceDic().Values(), WaitsForItsReward));
    MarkSecretDungeons();
    SupportBeginnerPanel::UpdateStarterRewardMark();
}

bool SellsHeroTicketForCrystals(const Shop* shop) {
    const int32_t heroTicket = QFServerManager::IsChinaServer() ? 31 : 32;
    return shop && !shop->itemList.empty() && shop->itemList.front().product_type == heroTicket &&
           shop->currency_type == static_cast<int32_t>(Shop::CurrencyType::Crystal);
}

int32_t CountReadyFreeGoods() {
    int32_t count = 0;
    for (const auto& package : PackageInstance::GetPackageInstance(Package::PackageType::FreeCoolTime)) {
        if (!package || !package->RSC()) continue;
        for (const PackageItem& item : package->RSC()->itemList) {
            const auto goods = package->GetItemInfo(item.currency_id);
            count += !SellsHeroTicketForCrystals(goods.ShopRSC()) &&
                     goods.update_time < QFNetwork::EstimatedCurrentServerTime();
        }
    }
    return count;
}

void MarkPackages() {
    if (UserStat::MyStat().packageDic.Count() == 0) return;
    auto& icons = VillageSideIconManager::Instance();
    icons.PackageCollectionSet(true);
    Report(Noti::Shop, CountReadyFreeGoods());
    Report(Noti::PackageCollection, icons.IsPackageCollectionIconShow());
    if (Game::IsStackedSubGameState(Game::SHOP_UI_POPUP_STATE)) Game::Popup<ShopUIPopupState>().UpdateGoods(true);
}

template <class Request>
QFNetResultPtr AskQuietly() {
    return QFNetwork::RequestPacketByUnLock<Request>();
}

struct RefreshStep {
    bool (*isDue)() = nullptr;  // Without one, always.
    QFNetResultPtr (*ask)() = nullptr;
    bool asksOncePerLogin = false;  // Later its cache serves.
    void (*mark)() = nullptr;       // Not after a failure.
};

constexpr RefreshStep kRefreshSteps[] = {
    {.mark = [] { Report(Noti::Notification, CinnabarManager::IsNoticeBadge); }},
    {.mark = [] { Report(Noti::EventNotice, CinnabarManager::IsEventBadge); }},
    {.mark = [] { Report(Noti::GameCenter, 0); }},
    {.mark = [] { Game::petManager().SetMarkPet(); }},
    {.mark = [] { Report(Noti::GameGuideIcon, 0); }},
    {.isDue = [] { return Game::attendanceDB().IsRewarable(); },
     .mark = [] { Game::attendanceDB().EnqueueActionOnVillage(); }},
    {.ask = AskQuietly<QFReqCombineUserNoti>, .mark = MarkUserNotices},
    {.ask = AskQuietly<QFReqCombineShopPackage>, .asksOncePerLogin = true, .mark = MarkPackages},
    {.ask = AskQuietly<QFReqFarmingEventState>},
    {[] { return WorldBossInfo::IsBossOpen() && WorldBossInfo::IsBossPlayable(); }, AskQuietly<QFReqBossUserState>,
     true},
    {[] { return Game::worldRaidManager().worldRaidUserInfo.IsOpen(); }, AskQuietly<QFReqRaidUserState>, true},
    {PetDungeonInfo::IsPetDungeonOpen, AskQuietly<QFReqFarmingPetState>, true},
    {[] { return SecretDB::Instance().IsbNeedUpdate(SecretDB::SubDB::State); }, AskQuietly<QFReqSecretStageList>, false,
     MarkSecretDungeons},
    {[] { return SecretDB::Instance().IsbNeedUpdate(SecretDB::SubDB::EventState); },
     AskQuietly<QFReqSecretStageEventList>, false, MarkSecretDungeons},
};

size_t TakeFront(std::deque<size_t>& steps) {
    const size_t step = steps.front();
    steps.pop_front();
    return step;
}

}  // namespace

void VillageNotificationMarkCenter::RefreshNotifications() {
    if (!uiVillageHUD || !notificationPacketQueue.empty() || !notificationPacketResultQueue.empty()) return;
    VillageSideIconManager::Instance().SetRightSideScrollListSize();
    CinnabarManager::UpdateBadge();
    for (size_t step = 0; step < std::size(kRefreshSteps); ++step) {
        if (!kRefreshSteps[step].isDue || kRefreshSteps[step].isDue()) notificationPacketQueue.push_back(step);
    }
    sending_ = Game::Instance()->StartRoutine(NotificationQueuePlay());
}

Routine VillageNotificationMarkCenter::NotificationQueuePlay() {
    while (!notificationPacketQueue.empty()) {
        co_await NextFrame();
        if (!uiVillageHUD) co_return;
        const size_t index = TakeFront(notificationPacketQueue);
        const RefreshStep& step = kRefreshSteps[index];
        if (!step.ask || (step.asksOncePerLogin && !Game::isFirstLoading)) {
            notificationPacketResultQueue.push_back(index);
            continue;
        }
        step.ask()->SetCallback(*uiVillageHUD, [this, index](QFNetResult& result) {
            if (result.isSucces) notificationPacketResultQueue.push_back(index);
        });
    }
}

void VillageNotificationMarkCenter::UpdateWaitResponseNetwork() {
    if (ActiveNotificationQueue() || notificationPacketResultQueue.empty()) return;
    while (!notificationPacketResultQueue.empty()) {
        if (const auto mark = kRefreshSteps[TakeFront(notificationPacketResultQueue)].mark) mark();
    }
    RefreshRightIcons();
    Game::isFirstLoading = false;
}

}  // namespace gh
