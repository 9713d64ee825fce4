#include "features/guides/GuideQuestManager.h"

#include <algorithm>
#include <deque>
#include <iterator>
#include <utility>
#include <vector>

#include "app/AtLogout.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/guides/GuideQuestInstance.h"
#include "features/guides/QuestRecords.h"
#include "features/guides/requests/QuestRequests.h"
#include "features/guild/GuildDataManager.h"
#include "features/social/QFSocial.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/StoryPlace.h"
#include "net/BackwardCompatibility.h"
#include "net/QFNetwork.h"
#include "net/ReportQueue.h"

namespace gh {
namespace {
namespace guide {

using Type = GuideQuest::QUEST_TYPE;
using enum GuideQuest::QUEST_TYPE;

ReportQueue<QuestRecords::Report> reports;

std::deque<std::shared_ptr<GuideQuestInstance>> actedQuestQueue;
const AtLogout forgetActed(actedQuestQueue);

Game::RecordsById<GuideQuestInstance>& Quests() {
    return Game::guidequestInstanceDic();
}

// --- What the player may have reached before the quest opened. The answer is how often it is to be reported.

template <int number>
int32_t HasClearedDungeon(const GuideQuestInstance&) {
    const Dungeon* dungeon = StoryPlace{DungeonDifficult::Normal, number}.Row();
    return dungeon && dungeon->ClearDungeon() ? 1 : 0;
}

template <int number, int stage = 1>
int32_t HasClearedStage(const GuideQuestInstance&) {
    const Stage* row = DungeonDB::Instance().dungeonSet.GetNormalStageByIndex(number - 1, stage - 1);
    return row && row->ClearStage ? 1 : 0;
}

int32_t HasTakenPack(const GuideQuestInstance&) {
    const auto& packs = Game::RSC().beginner_pack->dic;
    const auto isTaken = [](const auto& row) {
        return row.value.level == GuideQuestManager::kPackLevel && row.value.bGet;
    };
    return std::ranges::any_of(packs, isTaken) ? 1 : 0;
}

// Whoever has no room for so many friends more cannot ask for them.
int32_t HasEnoughFriends(const GuideQuestInstance& quest) {
    const QFSocial& friends = QFSocial::Instance();
    return friends.count() >= friends.slotCount() - quest.Count() ? quest.Count() : 0;
}

int32_t HasAllStars(const GuideQuestInstance&) {
    return DungeonDB::Instance().dungeonSet.GetNotPerfectClearDungeon(1) ? 0 : 1;
}

int32_t IsInGuild(const GuideQuestInstance&) {
    return GuildDataManager::myGuildInfo().userInfo.JoinState() == GuildState::GUILD_JOIN_STATE::NONE ? 0 : 1;
}

using KnownDeed = std::pair<Type, int32_t (*)(const GuideQuestInstance&)>;

constexpr KnownDeed kKnownDeeds[] = {
    {DUNGEON_1_CLEAR, HasClearedDungeon<1>},
    {DUNGEON_2_CLEAR, HasClearedDungeon<2>},
    {DUNGEON_3_CLEAR, HasClearedDungeon<3>},
    {DUNGEON_4_CLEAR, HasClearedDungeon<4>},
    {DUNGEON_5_CLEAR, HasClearedDungeon<5>},
    {DUNGEON_6_CLEAR, HasClearedDungeon<6>},
    {DUNGEON_7_CLEAR, HasClearedDungeon<7>},
    {REWARD_BEGINNER_PACK_LEVEL3, HasTakenPack},
    {SEND_FRIEND_REQUEST, HasEnoughFriends},
    {NORMAL_AREA_PERFECT_CLEAR, HasAllStars},
    {JOIN_GUILD, IsInGuild},
    {DUNGEON_1_4_CLEAR, HasClearedStage<1, 4>},
    {DUNGEON_2_1_CLEAR, HasClearedStage<2>},
    {DUNGEON_3_1_CLEAR, HasClearedStage<3>},
    {DUNGEON_4_1_CLEAR, HasClearedStage<4>},
    {DUNGEON_5_1_CLEAR, HasClearedStage<5>},
    {DUNGEON_6_1_CLEAR, HasClearedStage<6>},
    {DUNGEON_7_1_CLEAR, HasClearedStage<7>},
};

}  // namespace guide
}  // namespace

// --- Reporting

void GuideQuestManager::DoQuest(Type type, int32_t quantity) {
    if (heard) heard->emplace_back(type, quantity);
    for (const auto& entry : guide::Quests()) {
        if (entry.Value->Is(type) && entry.Value->IsOngoing()) guide::reports.Add({entry.Value->rsc_id, quantity});
    }
}

void GuideQuestManager::UpdateManager() {
    guide::reports.UpdateManager([](const std::vector<QuestRecords::Report>& deeds) {
        for (const auto& deed : deeds) QFNetwork::RequestPacketByUnLock<QFReqQuestGuideBeginnerAction>(deed);
    });
}

const std::vector<QuestRecords::Report>& GuideQuestManager::sendWaitingList() {
    return guide::reports.sendWaitingList;
}

void GuideQuestManager::CheckQuestAutoClear() {
    for (const auto& entry : guide::Quests()) {
        const GuideQuestInstance& quest = *entry.Value;
        const auto* known = std::ranges::find(guide::kKnownDeeds, quest.RSC()->QuestType(), &guide::KnownDeed::first);
        if (known == std::end(guide::kKnownDeeds) || !quest.IsOngoing()) continue;
        for (int32_t times = known->second(quest); times > 0; --times) {
            if (heard) heard->emplace_back(known->first, 1);
            guide::reports.Add({quest.rsc_id, 1});
        }
    }
}

void GuideQuestManager::CheckQuestAllClear() {
    const auto isMissing = [](const GuideQuestInstance& quest) {
        return !quest.Is(Type::GUIDE_QUEST_COMPLETE) && !quest.Rewardable();
    };
    if (!QuestRecords::First(guide::Quests(), isMissing)) DoQuest(Type::GUIDE_QUEST_COMPLETE, 1);
}

// --- Questions

bool GuideQuestManager::IsCompleted() {
    return !QuestRecords::First(guide::Quests(), [](const auto& quest) { return quest.rewarded == 0; });
}

int32_t GuideQuestManager::RewardableCount() {
    return QuestRecords::Count(guide::Quests(), [](const auto& quest) { return quest.IsClaimable(); });
}

int32_t GuideQuestManager::TotalCnt() {
    return QuestRecords::Count(guide::Quests(), [](const auto& quest) { return !quest.IsMilestone(); });
}

int32_t GuideQuestManager::TotalCompletedCnt() {
    return QuestRecords::Count(guide::Quests(),
                               [](const auto& quest) { return !quest.IsMilestone() && quest.Rewardable(); });
}

bool GuideQuestManager::IsExistNewQuest() {
    if (guide::Quests().Count() == 0) return false;
    const auto isKnownToServer = [](const auto& row) {
        return row.value.ramify_bit <= Game::backwardCompatibility().ClientBits().ramify_bit;
    };
    return std::ranges::count_if(Game::RSC().guide_quest->dic, isKnownToServer) != guide::Quests().Count();
}

GuideQuestInstance* GuideQuestManager::CurrentQuest() {
    return QuestRecords::First(guide::Quests(),
                               [](const auto& quest) { return !quest.IsMilestone() && quest.IsOngoing(); });
}

GuideQuestInstance* GuideQuestManager::GetQuestByType(Type type) {
    return QuestRecords::First(guide::Quests(), [type](const auto& quest) { return quest.Is(type); });
}

// --- The queue of banners

int32_t GuideQuestManager::ActedQuestQueueCount() {
    return static_cast<int32_t>(guide::actedQuestQueue.size());
}

void GuideQuestManager::EnqueueInQuestQueue(std::shared_ptr<GuideQuestInstance> quest) {
    guide::actedQuestQueue.push_back(std::move(quest));
}

std::shared_ptr<GuideQuestInstance> GuideQuestManager::DequeueInQuestQueue() {
    if (guide::actedQuestQueue.empty()) return nullptr;
    auto first = std::move(guide::actedQuestQueue.front());
    guide::actedQuestQueue.pop_front();
    return first;
}

}  // namespace gh
