#include "features/guides/NoticeGuideManager.h"

#include <algorithm>
#include <deque>
#include <utility>
#include <vector>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "data/schema/ShopRows.h"
#include "engine/controls/ScrollList.h"
#include "features/achievements/AchievementManager.h"
#include "features/collection/CollectionManager.h"
#include "features/events/AttendanceDB.h"
#include "features/events/FloraEventData.h"
#include "features/events/TimeRewardBonusDataManager.h"
#include "features/events/UserEventStat.h"
#include "features/guides/GuideQuestInstance.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guides/NoticeGuideBanner.h"
#include "features/guides/NoticeGuideData.h"
#include "features/guild/GuildMissionManager.h"
#include "features/items/TicketDB.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/requests/PackageStates.h"
#include "features/packages/screens/PackageInfoPopupState.h"
#include "features/pets/QFPetManager.h"
#include "features/shop/ShopManager.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFNetwork.h"
#include "platform/GameCenterManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/ScreenNotice.h"

namespace gh {
namespace {
namespace notice {

using Kind = NoticeGuideData::NoticeGuideType;

std::deque<NoticeGuideData> noticeGuideDataQueue;
const AtLogout forgetNotices(noticeGuideDataQueue, [] {
    if (ScrollList* banners = NoticeGuideManager::noticeGuideScrollList()) banners->Clear(RemovedRow::Destroy);
});

void Queue(NoticeGuideData data) {
    noticeGuideDataQueue.push_back(std::move(data));
}

// --- Screens that the banners wait for

constexpr SUB_GAME_STATE kUndisturbed[] = {Game::DUNGEON_GUIDE_POPUP,
                                           Game::EXPLAIN_POPUP,
                                           Game::CLASS_UP_UI_POPUP_STATE,
                                           Game::SECRET_DUNGEON_BATTLE_POPUP_STATE,
                                           Game::EQUIPMENT_EXTRACTION_DISPLAY_POPUP_STATE,
                                           Game::EQUIPMENT_PRODUCTION_DISPLAY_POPUP_STATE,
                                           Game::RULETTE_CARD_POPUP_STATE,
                                           Game::RULETTE_CARD_RESULT_POPUP_STATE,
                                           Game::POWER_UP_UI_POPUP_STATE,
                                           Game::DUNGEON_GET_REWARD_POPUP_STATE};

// A new hero has the screen to itself, except the last of several, whom their list shows once more.
bool IsShowingHero() {
    const bool isLastOfSeries = Game::shopManager().IsSeries() && Game::shopManager().IsCompleted();
    return Game::IsStackedSubGameState(Game::UNIT_DETAIL_INFO_STATE) && !isLastOfSeries;
}

bool IsSeen(const ScrollList& banners) {
    return banners.Object().GetComponentInParent<ScreenNotice>()->IsSeen();
}

bool MayShow() {
    return (Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE) &&
           std::ranges::none_of(kUndisturbed, Game::IsStackedSubGameState) && !IsShowingHero();
}

// --- What has happened. Each source is emptied as it is read.

constexpr Vector2 kLarge{148.5f, 133.5f}, kMiddle{117, 105}, kSmall{108, 96};
constexpr int32_t kBook = 101, kMission = 1101, kFlower = 50200, kLegend = 50901;

void Tell(Kind kind, std::string text, int32_t picture = 0, Vector2 size = {}) {
    if (!text.empty()) Queue({.m_type = kind, .m_title = std::move(text), .m_nIconImgID = picture, .m_iconSize = size});
}

void CollectAchievements() {
    while (AchievementManager::ActedAchievementQueueCount() > 0) {
        const auto achievement = AchievementManager::DequeueInAchievementGuideQueue();
        const Achievement* row = achievement ? achievement->RSC() : nullptr;
        if (!row) continue;
        Queue({.m_type = Kind::Achievement,
               .m_bRewarable = achievement->Rewardable(),
               .m_nDoCount = achievement->do_cnt,
               .m_nGoalCount = row->count,
               .m_title = row->achievement_name,
               .m_nIconImgID = row->imgid,
               .m_iconSize = kLarge,
               .m_achievement_rsc_id = achievement->rsc_id,
               .m_rewardType = static_cast<QFGoodsType::Type>(row->reward_type),
               .m_rewardCount = row->reward_amount,
               .m_reward_rsc_id = row->reward_rsc_id,
               .m_achievement_id = row->achievement_id,
               .m_achievement_purposeType = row->PurposeType()});
        if (Game::GameState == Game::PLAY_STATE)
            VillageNotificationMarkCenter::Instance().SetMarkByType(
                VillageNotificationMarkCenter::NotificationType::Achievement, 1);
    }
}

void CollectGuideQuests() {
    while (GuideQuestManager::ActedQuestQueueCount() > 0) {
        if (const auto quest = GuideQuestManager::DequeueInQuestQueue())
            Tell(Kind::StarterQuest, LocalizedText::Get("guide_quest_CompleteNotice", quest->rsc_id, quest->Name()));
    }
}

void CollectGameServiceQuests() {
    while (GameCenterManager::GetCompletedQuestCnt() > 0)
        Tell(Kind::PGSQuest, GameCenterManager::GetCompletedQuestInfo());
}

// A new queue in its place would take memory at each look.
template <class Banner>
void Drain(std::deque<Banner>& banners, const std::invocable<Banner&> auto& tell) {
    for (; !banners.empty(); banners.pop_front()) tell(banners.front());
}

void CollectGuildMissions() {
    Drain(GuildMissionManager::guildMissionBannerQue, [](auto& mission) {
        if (mission.missionTitle.empty()) return;
        Queue({.m_type = mission.missionIndex < 0 ? Kind::GuildMissionContinue : Kind::GuildMissionComplete,
               .m_title = std::move(mission.missionTitle),
               .m_nIconImgID = kMission,
               .m_iconSize = kMiddle,
               .m_rewardType = QFGoodsType::Type::GUILD_POINT,
               .m_reward_rsc_id = mission.missionIndex});
    });
}

void CollectEvents() {
    if (std::exchange(UserEventStat::MyEventStat().legend.canReward, false))
        Queue({.m_type = Kind::BeTheLegend,
               .m_title = LocalizedText::Get("CanReceiveReward"),
               .m_nIconImgID = kLegend,
               .m_iconSize = kSmall,
               .m_iconType = ZORIconCreater::SHOP_ICON});
    if (const auto& flowers = UserStat::MyStat().floraEventData;
        flowers && std::exchange(flowers->round.canReward, false))
        Tell(Kind::FloraEvent, LocalizedText::Get("FloraEvent_CanReceiveReward"), kFlower, kSmall);
}

void CollectHeroBooks() {
    CollectionManager& books = Game::collectionManager();
    Drain(books.collectMissionBannerQue,
          [](auto& banner) { Tell(Kind::SummonMissionGetUnit, std::move(banner.title), kBook, kMiddle); });
    if (books.IsAchieveSummonMission() && !std::exchange(books.isSummonMissionLast, true))
        Tell(Kind::SummonMissionComplete, LocalizedText::Get("SummonMissionCollect_Complete"), kBook, kMiddle);
}

void CollectTimeBonus() {
    auto* bonus = Game::attendanceDB().Find<TimeRewardBonusDataManager>();
    const int32_t waiting = bonus ? std::exchange(bonus->newTimeRewardNoti, 0) : 0;
    if (waiting > 0)
        Tell(Kind::TimeBonusReward, LocalizedText::Get("NoticeGuildManger_CanReceiveRewardTimeBonus", waiting),
             kMission, kSmall);
}

void CollectEggs() {
    if (std::exchange(Game::petManager().newPetHatchCount, 0) > 0)
        Tell(Kind::PetHatch, LocalizedText::Get("NoticeGuildManger_NewEggHatch"), kMission, kSmall);
}

void CollectSummons() {
    for (auto& entry : TicketDB::Instance().unitTicketInfo) {
        if (std::exchange(entry.Value.ticket_target_success, false))
            Tell(Kind::UnitTicketSummon, TicketInfo::GetNoticeText(), TicketInfo::GetNoticeImgId(), kMiddle);
    }
}

constexpr void (*kSources[])() = {CollectAchievements,  CollectGuideQuests, CollectGameServiceQuests,
                                  CollectGuildMissions, CollectEvents,      CollectHeroBooks,
                                  CollectTimeBonus,     CollectEggs,        CollectSummons};

// --- Level-up packages

void TellOfLevelPackage(bool isSecond) {
    Tell(Kind::LevelupPackage, LocalizedText::Get("NoticeGuideManager_RewardedLevelupPackage"), isSecond ? 1 : 0);
}

// Of a package that the player has, what the new level brings.
const ShopItem* RewardOfLevel(const PackageInstance& package, int32_t level) {
    const Package* row = package.RSC();
    const bool isBought = row && row->purchase_limit - package.purchase_count < 1;
    const Shop* offer =
        isBought && !package.subPackageList.empty() ? package.subPackageList.front().ShopRSC() : nullptr;
    if (!offer) return nullptr;
    const auto reward = std::ranges::find(offer->itemList, level, &ShopItem::reference_value);
    return reward == offer->itemList.end() ? nullptr : &*reward;
}

}  // namespace notice
}  // namespace

void NoticeGuideManager::CheckNoticeGuide() {
    ScrollList* banners = noticeGuideScrollList();
    MakeWay();
    if (!banners || !notice::MayShow() || !notice::IsSeen(*banners)) return;
    for (const auto collect : notice::kSources) collect();
    std::erase_if(notice::noticeGuideDataQueue, NoticeGuideBanner::IsClaimed);
    auto& waiting = notice::noticeGuideDataQueue;
    while (!waiting.empty() && banners->Count() < guideDisplayLimitCount &&
           NoticeGuideBanner::ShowNoticeGuide(*banners, waiting.front()))
        waiting.pop_front();
}

void NoticeGuideManager::EnqueueNoticeGuideOnReward(const NoticeGuideData& data) {
    notice::Queue(data);
}

void NoticeGuideManager::ForcedEnqueueNoticeGuideOnLevelupPackage(int32_t packageType) {
    notice::TellOfLevelPackage(packageType == PackageInfoPopupState::LEVELUP2);
}

void NoticeGuideManager::EnqueueNoticeGuideAndSendPacketOnLevelupPackage() {
    constexpr int32_t kFirstOfSecondPackage = 41;
    const int32_t level = UserStat::MyStat().Level();
    for (const auto& package : PackageInstance::GetPackageInstance(Package::PackageType::LevelUp)) {
        if (!notice::RewardOfLevel(*package, level)) continue;
        QFNetwork::RequestPacket<QFReqShopPackageLevelState>()->onAnswer = [level] {
            notice::TellOfLevelPackage(level >= kFirstOfSecondPackage);
        };
        return;
    }
}

void NoticeGuideManager::MakeWay() {
    ScrollList* banners = noticeGuideScrollList();
    if (!banners || banners->Count() == 0) return;
    if (notice::IsSeen(*banners)) return;
    std::vector<NoticeGuideData> shown;
    for (const ListItem* item : banners->Items()) {
        const auto* banner = item->Object().GetComponent<NoticeGuideBanner>();
        if (banner && !banner->IsRead()) shown.push_back(banner->Data());
    }
    notice::noticeGuideDataQueue.insert(notice::noticeGuideDataQueue.begin(), shown.begin(), shown.end());
    banners->Clear(RemovedRow::Destroy);
}

ScrollList* NoticeGuideManager::noticeGuideScrollList() {
    const auto common = GameUI::uiCommonUI();
    return common ? common->FindOptional<ScrollList>("NoticeGuideUIGroup/ScrollList") : nullptr;
}

void NoticeGuideManager::SetEnableRewardButton(int32_t rscId, bool enabled) {
    ScrollList* banners = noticeGuideScrollList();
    if (!banners) return;
    for (const ListItem* item : banners->Items()) {
        auto* banner = item->Object().GetComponent<NoticeGuideBanner>();
        if (banner && banner->IsAbout(rscId)) banner->EnableButton(enabled);
    }
}

}  // namespace gh
