#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "app/startup/NetInitHelper.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/achievements/AchievementManager.h"
#include "features/dungeons/PetDungeonInfo.h"
#include "features/dungeons/requests/FarmingStateRequests.h"
#include "features/events/AttendanceDB.h"
#include "features/guides/screens/SupportBeginnerPanel.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/UnitManager.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/requests/PackageStates.h"
#include "features/packages/requests/QFReqCombineShopPackage.h"
#include "features/pets/QFPetManager.h"
#include "features/secret/SecretDB.h"
#include "features/secret/requests/QFReqSecretStageEventList.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "features/social/PostDB.h"
#include "features/worldboss/WorldBossInfo.h"
#include "features/worldboss/requests/BossStateRequests.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageRules.h"
#include "lobby/VillageSideIconManager.h"
#include "net/AskAgain.h"
#include "net/QFNetwork.h"
#include "net/replies/PlayerGains.h"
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
    Report(Noti::SecretDungeon, VillageRules::WaitingSecretDungeons());
}

void MarkMail() {
    PostDB::Instance().RemoveExpired();
    Report(Noti::PostBox, std::ssize(PostDB::Instance().postList));
}

void MarkAchievements() {
    Report(Noti::Achievement, AchievementManager::CountClaimable());
}

void MarkPackages();

// Once a sale is over, the next one of its kind begins.
void AskForNextSales() {
    constexpr int64_t kMargin = 2;
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    auto packages = PackageInstance::GetAllPackageInstance();
    std::erase_if(packages, [now](const auto& package) { return package->endTime + kMargin <= now; });
    if (packages.empty()) return;
    const int64_t end = std::ranges::min(packages, {}, &PackageInstance::endTime)->endTime;
    AskAgain::At<QFReqCombineShopPackage>(
        RefreshInstanceManager::PACKAGE_SALE_END, end + kMargin,
        {.onPassed = [] { QFNetwork::RequestPacketByUnLock<QFReqShopPackageEventState>(); }, .onAnswer = MarkPackages});
}

void MarkPackages() {
    if (UserStat::MyStat().packageDic.Count() == 0) return;
    AskForNextSales();
    auto& icons = VillageSideIconManager::Instance();
    icons.PackageCollectionSet(true);
    Report(Noti::Shop, PackageInstance::CountReadyFreeGoods());
    Report(Noti::PackageCollection, icons.IsPackageCollectionIconShow());
    if (Game::IsStackedSubGameState(Game::SHOP_UI_POPUP_STATE)) Game::Popup<ShopUIPopupState>().UpdateGoods(true);
}

// Some packages come with them.
void MarkUserNotices() {
    MarkMail();
    MarkAchievements();
    MarkSecretDungeons();
    SupportBeginnerPanel::UpdateStarterRewardMark();
    MarkPackages();
}

// What a finished step or request means for the marks. The other replies are dealt with by their readers.
constexpr std::pair<std::string_view, void (*)()> kMarksByResult[] = {
    {"Notice", [] { Report(Noti::Notification, CinnabarManager::IsNoticeBadge); }},
    {"EventNotice", [] { Report(Noti::EventNotice, CinnabarManager::IsEventBadge); }},
    {"GameCenter", [] { Report(Noti::GameCenter, 0); }},
    {"PetManage", [] { Game::petManager().SetMarkPet(); }},
    {"GameGuide", [] { Report(Noti::GameGuideIcon, 0); }},
    {"CombineAttendance", [] { Game::attendanceDB().EnqueueActionOnVillage(); }},
    {"QFReqCombineUserNoti", MarkUserNotices},
    {"QFReqCombineShopPackage", MarkPackages},
    {"QFReqSecretStageList", MarkSecretDungeons},
    {"QFReqSecretStageEventList", MarkSecretDungeons},
    {"QFReqMessageList", MarkMail},
    {"QFReqAchievementState", MarkAchievements},
    {"QFReqSupportBeginnerPackState", SupportBeginnerPanel::UpdateStarterRewardMark},
};

void MarkResult(std::string_view name) {
    for (const auto& [result, mark] : kMarksByResult) {
        if (result == name) mark();
    }
}

template <class Request>
QFNetResultPtr Quietly() {
    return QFNetwork::RequestPacketByUnLock<Request>();
}

template <SecretDB::SubDB part>
bool IsSecretStale() {
    return SecretDB::Instance().IsbNeedUpdate(part);
}

struct RefreshStep {
    std::string_view name;
    QFNetResultPtr (*ask)() = nullptr;                  // None for what the client knows by itself.
    enum { EachEntry, OncePerLogin } when = EachEntry;  // After that one time, the cache serves.
    bool (*isDue)() = [] { return true; };

    bool IsKnown() const {
        const bool hasBeenAsked = when == OncePerLogin && !Game::isFirstLoading;
        return !ask || (hasBeenAsked && Game::netInitHelper().IsComputeField(name));
    }
};

constexpr RefreshStep kRefreshSteps[] = {
    {"Notice"},
    {"EventNotice"},
    {"GameCenter"},
    {"PetManage"},
    {"GameGuide"},
    {.name = "CombineAttendance", .isDue = [] { return Game::attendanceDB().IsRewarable(); }},
    {"QFReqCombineUserNoti", Quietly<QFReqCombineUserNoti>},
    {"QFReqCombineShopPackage", Quietly<QFReqCombineShopPackage>, RefreshStep::OncePerLogin},
    {"QFReqFarmingEventState", Quietly<QFReqFarmingEventState>},
    {"QFReqBossUserState", Quietly<QFReqBossUserState>, RefreshStep::OncePerLogin,
     [] { return WorldBossInfo::IsBossOpen() && WorldBossInfo::IsBossPlayable(); }},
    {"QFReqRaidUserState", Quietly<QFReqRaidUserState>, RefreshStep::OncePerLogin,
     [] { return Game::worldRaidManager().worldRaidUserInfo.IsOpen(); }},
    {"QFReqFarmingPetState", Quietly<QFReqFarmingPetState>, RefreshStep::OncePerLogin,
     PetDungeonInfo::IsPetDungeonOpen},
    {"QFReqSecretStageList", Quietly<QFReqSecretStageList>, RefreshStep::EachEntry,
     IsSecretStale<SecretDB::SubDB::State>},
    {"QFReqSecretStageEventList", Quietly<QFReqSecretStageEventList>, RefreshStep::EachEntry,
     IsSecretStale<SecretDB::SubDB::EventState>},
};

std::string_view TakeFront(std::deque<std::string_view>& names) {
    const std::string_view name = names.front();
    names.pop_front();
    return name;
}

// Until now nobody was entered in the collection, although a beginner's first fights bring heroes.
void CollectFirstWins() {
    auto& missed = UnitDB::Instance().newUnitSetForCollection;
    const auto* heroes = UnitManager::GetUnitDic(UserStat::MyStat().Userid);
    if (!heroes) return;
    for (const auto& hero : heroes->Values()) {
        if (UnitManager::IsNewCollectUnit(hero->rsc_id) && std::ranges::count(missed, hero) == 0)
            missed.push_back(hero);
    }
    CommonPacket::ReportUncollectedUnits();
}

}  // namespace

void VillageNotificationMarkCenter::RefreshNotifications() {
    if (!uiVillageHUD || !notificationPacketQueue.empty() || !notificationPacketResultQueue.empty()) return;
    VillageSideIconManager::Instance().SetRightSideScrollListSize();
    CinnabarManager::UpdateBadge();
    for (const RefreshStep& step : kRefreshSteps) {
        if (step.isDue()) notificationPacketQueue.push_back(step.name);
    }
    sending_ = Game::Instance()->StartRoutine(NotificationQueuePlay());
}

Routine VillageNotificationMarkCenter::NotificationQueuePlay() {
    while (!notificationPacketQueue.empty()) {
        co_await NextFrame();
        if (!uiVillageHUD) co_return;
        const std::string_view name = TakeFront(notificationPacketQueue);
        const RefreshStep& step = *std::ranges::find(kRefreshSteps, name, &RefreshStep::name);
        if (step.IsKnown()) {
            notificationPacketResultQueue.push_back(step.ask ? "" : name);  // What was asked for has been marked.
            continue;
        }
        const QFNetResultPtr request = step.ask();
        request->SetCallback(*uiVillageHUD, [this](auto&) { notificationPacketResultQueue.push_back(""); });
        request->onAnswer = [&step] { MarkResult(step.name); };
    }
}

void VillageNotificationMarkCenter::UpdateWaitResponseNetwork() {
    if (!ActiveNotificationQueue() && !notificationPacketResultQueue.empty())
        OnResponseNetwork(notificationPacketResultQueue.front());
}

void VillageNotificationMarkCenter::OnResponseNetwork(std::string_view name) {
    if (!notificationPacketResultQueue.empty()) notificationPacketResultQueue.pop_front();
    MarkResult(name);
    while (!notificationPacketResultQueue.empty()) MarkResult(TakeFront(notificationPacketResultQueue));
    RefreshRightIcons();
    if (std::exchange(Game::isFirstLoading, false)) CollectFirstWins();
}

}  // namespace gh
