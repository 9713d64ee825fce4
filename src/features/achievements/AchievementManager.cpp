#include "features/achievements/AchievementManager.h"

#include <algorithm>
#include <deque>
#include <utility>
#include <vector>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "core/QFDictionary.h"
#include "data/schema/GhRSC.h"
#include "features/achievements/requests/QFReqAchievementAction.h"
#include "features/achievements/requests/QFReqAchievementState.h"
#include "features/tutorials/TutorialManager.h"
#include "net/AskAgain.h"
#include "net/BackwardCompatibility.h"
#include "net/QFNetwork.h"
#include "net/ReportQueue.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using enum Achievement::CATEGORY;
using Purpose = Achievement::PURPOSE_TYPE;

ReportQueue<AchievementManager::Report> reports(AchievementManager::LimitedCountPerEach);

std::deque<AchievementManager::Record> actedAchievementQueue;
const AtLogout forgetAchieved(actedAchievementQueue);

std::vector<std::pair<Purpose, int32_t>> deedsOfNewDay;  // They wait until its goals are known.
const AtLogout forgetDeeds(deedsOfNewDay);

AchievementInstance* FirstRecord(auto matches) {
    for (const auto& entry : Game::achievementInstanceDic()) {
        if (matches(*entry.Value)) return entry.Value.get();
    }
    return nullptr;
}

// A deed counts for the achievements of the day and the week, and for a lasting one. A step of a chain takes it from
// those that were found before.
std::vector<int32_t> AchievementsFor(Purpose purpose) {
    std::vector<int32_t> ids;
    for (const bool isLasting : {false, true}) {
        for (const auto& [id, record] : Game::achievementInstanceDic()) {
            if (!record->IsFor(purpose) || record->Is(NORMAL) != isLasting) continue;
            if (!record->IsOpen() || record->rewarded != 0) continue;
            if (isLasting && record->isContinuous()) ids.clear();
            ids.push_back(record->rsc_id);
        }
    }
    return ids;
}

void Queue(Purpose purpose, int32_t quantity) {
    for (const int32_t id : AchievementsFor(purpose)) reports.Add({id, quantity});
}

bool IsRewarded(const AchievementManager::Report& report) {
    const auto* record = Game::achievementInstanceDic().Find(report.achievementId);
    return record && (*record)->rewarded == 1;
}

}  // namespace

// --- Reporting

void AchievementManager::DoAchievement(Purpose purpose, int32_t quantity) {
    if (heard) heard->emplace_back(purpose, quantity);
    if (!IsUpdateState) return Queue(purpose, quantity);
    deedsOfNewDay.emplace_back(purpose, quantity);
    AskAgain::IfPassed<QFReqAchievementState>(0);
}

void AchievementManager::BeginDay() {
    IsUpdateState = false;
    for (const auto& [purpose, quantity] : std::exchange(deedsOfNewDay, {})) Queue(purpose, quantity);
}

void AchievementManager::DoFurthest(Purpose purpose, int32_t wave) {
    const AchievementInstance* open = GetAchievementByType(purpose);
    if (open && open->do_cnt < wave) DoAchievement(purpose, 1);
}

void AchievementManager::UpdateManager() {
    reports.UpdateManager(
        [](std::vector<Report> deeds) { QFNetwork::RequestPacketByUnLock<QFReqAchievementAction>(std::move(deeds)); },
        IsRewarded);
}

const std::vector<AchievementManager::Report>& AchievementManager::sendWaitingList() {
    return reports.sendWaitingList;
}

// Those that the player's level does not show yet do not hold it back.
void AchievementManager::CheckAllCompleted(Achievement::CATEGORY category) {
    const Purpose whole =
        category == DAILY ? Purpose::COMPLETED_DAILY_ACHIEVEMENT : Purpose::COMPLETED_WEEKLY_ACHIEVEMENT;
    const auto isMissing = [&](const AchievementInstance& record) {
        return record.Is(category) && !record.IsFor(whole) && record.IsShown() && !record.Rewardable();
    };
    if (!FirstRecord(isMissing)) DoAchievement(whole, 1);
}

bool AchievementManager::IsReached(Purpose purpose) {
    const AchievementInstance* achievement = GetAchievementByType(purpose);
    return achievement && achievement->Rewardable();
}

// --- Questions

bool AchievementManager::IsExistNewAchievement() {
    const auto& records = Game::achievementInstanceDic();
    if (records.Count() == 0) return false;
    const auto isKnownToServer = [](const auto& row) {
        return row.value.ramify_bit <= Game::backwardCompatibility().ClientBits().ramify_bit;
    };
    return std::ranges::count_if(Game::RSC().achievement->dic, isKnownToServer) != records.Count();
}

int32_t AchievementManager::CountClaimable() {
    return static_cast<int32_t>(std::ranges::count_if(Game::achievementInstanceDic(),
                                                      [](const auto& entry) { return entry.Value->IsWaiting(); }));
}

AchievementInstance* AchievementManager::GetAchievementByType(Purpose purpose) {
    return FirstRecord([purpose](const AchievementInstance& record) {
        const bool isFinished = record.rewarded != 0 || record.Rewardable();
        return record.IsFor(purpose) && !(isFinished && record.isContinuous());
    });
}

AchievementInstance* AchievementManager::GetAchievementByRscId(int32_t id) {
    return FirstRecord([id](const AchievementInstance& record) { return record.rsc_id == id; });
}

int32_t AchievementManager::GetNormalAchievementCompltedCnt(Purpose purpose) {
    int32_t steps = 0;
    for (const auto& entry : Game::achievementInstanceDic()) {
        const AchievementInstance& record = *entry.Value;
        if (!record.Is(NORMAL) || !record.IsFor(purpose) || record.rewarded != 1) continue;
        if (!record.isContinuous()) return 1;
        ++steps;
    }
    return steps;
}

std::optional<std::string> AchievementManager::GetAchievementIconByType(Purpose purpose) {
    const AchievementInstance* first =
        FirstRecord([purpose](const AchievementInstance& record) { return record.IsFor(purpose); });
    return first ? std::optional(std::to_string(first->RSC()->imgid)) : std::nullopt;
}

bool AchievementManager::isArenaCleared() {
    return UserStat::MyStat().HonorPoint() > 0 || TutorialManager::IsTutorialCleared(TutorialType::PointMarket);
}

// --- The queue of banners

void AchievementManager::EnqueueInAchievementGuideQueue(Record achievement) {
    actedAchievementQueue.push_back(std::move(achievement));
}

AchievementManager::Record AchievementManager::DequeueInAchievementGuideQueue() {
    if (actedAchievementQueue.empty()) return nullptr;
    Record first = std::move(actedAchievementQueue.front());
    actedAchievementQueue.pop_front();
    return first;
}

int32_t AchievementManager::ActedAchievementQueueCount() {
    return static_cast<int32_t>(actedAchievementQueue.size());
}

bool AchievementManager::IsExistTypeInQueue(Purpose purpose) {
    return std::ranges::any_of(actedAchievementQueue,
                               [purpose](const Record& record) { return record->IsFor(purpose); });
}

}  // namespace gh
