#include "features/guides/BeginnerGuideManager.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guides/QuestRecords.h"
#include "features/guides/requests/QuestRequests.h"
#include "features/heroes/UnitManager.h"
#include "net/QFNetwork.h"
#include "net/ReportQueue.h"
#include "player/UserStat.h"

namespace gh {
namespace {
namespace beginner {

using Category = BeginnerQuest::CATEGORY;
using Type = BeginnerQuest::QUEST_TYPE;
using enum BeginnerQuest::QUEST_TYPE;

constexpr Category kTabs[] = {Category::GuideQuest, Category::HeroGrowing, Category::JewelDungeon,
                              Category::EquipmentDungeon};

constexpr std::pair<Category, Type> kLastOfChain[] = {{Category::HeroGrowing, HERO_GROWING_COMPLETE},
                                                      {Category::EquipmentDungeon, EQUIPDUNGEON_COMPLETE},
                                                      {Category::JewelDungeon, JEWELDUNGEON_COMPLETE}};

ReportQueue<QuestRecords::Report> reports;

Game::RecordsById<BeginnerGuideInstance>& Quests() {
    return Game::beginnerguideInstanceDic();
}

auto In(Category category) {
    return [category](const BeginnerGuideInstance& quest) { return quest.RSC()->Category() == category; };
}

int32_t CountPacks(auto matches) {
    return static_cast<int32_t>(
        std::ranges::count_if(Game::RSC().beginner_pack->dic, [&](const auto& row) { return matches(row.value); }));
}

// --- What a hero of the player may have reached before the quest opened

bool HasJewelSkill(const QFUnitInstance& hero) {
    return hero.AwakeningSkillCount(/*bOnlyEquipment=*/true) > 0;
}

constexpr std::pair<Type, bool (*)(const QFUnitInstance&)> kKnownDeeds[] = {
    {GOT_FERMATA, [](const QFUnitInstance&) { return true; }},
    {GOT_FALCON, [](const QFUnitInstance&) { return true; }},
    {POWERUP_FERMATA_5STAR_PLUS5,
     [](const QFUnitInstance& hero) { return hero.quality_now >= 5 && hero.powerup_lv == 5; }},
    {ADVANCESKILL_FALCON, [](const QFUnitInstance& hero) { return hero.IsAdvanced(); }},
    {ADVANCESKILL_TART, [](const QFUnitInstance& hero) { return hero.IsAdvanced(); }},
    {EVOLVE_TART_6STAR, [](const QFUnitInstance& hero) { return hero.quality_now == 6; }},
    {AWAKENSKILL_OPEN_FERMATA, HasJewelSkill},
    {AWAKENSKILL_OPEN_FALCON, HasJewelSkill},
    {AWAKENSKILL_OPEN_TART, HasJewelSkill},
    {AWAKENSKILL_OPEN_LAVAGT, HasJewelSkill},
    {EVOLVE_LAVAGT_5STAR, [](const QFUnitInstance& hero) { return hero.quality_now >= 5; }},
};

}  // namespace beginner
}  // namespace

// --- Reporting

void BeginnerGuideManager::DoQuest(Type type, int32_t quantity, int32_t ignoreCondition) {
    if (heard) heard->emplace_back(type, quantity);
    for (const auto& entry : beginner::Quests()) {
        const BeginnerGuideInstance& quest = *entry.Value;
        const bool isMet = ignoreCondition == 1 || quest.ConditionCompleted();
        if (quest.RSC()->QuestType() == type && quest.IsOngoing() && isMet)
            beginner::reports.Add({quest.rsc_id, quantity});
    }
}

void BeginnerGuideManager::DoQuestOf(const QFUnitInstance& hero, Category category, std::initializer_list<Type> types,
                                     int32_t awakenedSkillId) {
    BeginnerGuideInstance* quest = CurrentGuide(category);
    if (!quest || std::ranges::count(types, quest->RSC()->QuestType()) == 0) return;
    quest->ConditionCheckInit();
    quest->ConditionCheck(hero.rsc_id, 0, awakenedSkillId, 0);
    DoQuest(quest->RSC()->QuestType(), 1, 0);
}

void BeginnerGuideManager::UpdateManager() {
    beginner::reports.UpdateManager([](const std::vector<QuestRecords::Report>& deeds) {
        for (const auto& deed : deeds) QFNetwork::RequestPacketByUnLock<QFReqQuestBeginnerAction>(deed);
    });
}

void BeginnerGuideManager::CheckQuestAutoClear() {
    for (const auto& entry : beginner::Quests()) {
        const BeginnerQuest& row = *entry.Value->RSC();
        const auto* known = std::ranges::find(beginner::kKnownDeeds, row.QuestType(),
                                              &std::pair<Type, bool (*)(const QFUnitInstance&)>::first);
        if (known == std::end(beginner::kKnownDeeds) || !entry.Value->IsOngoing()) continue;
        const auto heroes = UnitManager::GetUnitListByRSC(row.condition_unit_rsc_id_1);
        if (std::ranges::any_of(heroes, [known](const auto& hero) { return known->second(*hero); }))
            DoQuest(row.QuestType(), 1, 1);
    }
}

void BeginnerGuideManager::CheckQuestAllClear() {
    for (const auto& [category, last] : beginner::kLastOfChain) {
        const auto isMissing = [category, last](const BeginnerGuideInstance& quest) {
            return beginner::In(category)(quest) && quest.RSC()->QuestType() != last && !quest.Rewardable();
        };
        if (!QuestRecords::First(beginner::Quests(), isMissing)) DoQuest(last, 1, 0);
    }
}

// --- Questions

BeginnerGuideInstance* BeginnerGuideManager::CurrentGuide(Category category) {
    return QuestRecords::First(beginner::Quests(), [category](const auto& quest) {
        return beginner::In(category)(quest) && quest.IsOngoing();
    });
}

BeginnerGuideInstance* BeginnerGuideManager::GetQuestByType(Category category, Type type) {
    return QuestRecords::First(beginner::Quests(), [=](const auto& quest) {
        return beginner::In(category)(quest) && quest.RSC()->QuestType() == type;
    });
}

int32_t BeginnerGuideManager::TotalCnt(Category category) {
    return category == Category::GuideQuest ? Game::guidequestInstanceDic().Count()
                                            : QuestRecords::Count(beginner::Quests(), beginner::In(category));
}

int32_t BeginnerGuideManager::RewardableCount(std::optional<Category> category) {
    if (!category) {
        int32_t sum = 0;
        for (const Category tab : beginner::kTabs) sum += RewardableCount(tab);
        return sum;
    }
    if (*category == Category::GuideQuest) return GuideQuestManager::RewardableCount();
    if (*category == Category::SupportBeginner)
        return beginner::CountPacks(
            [](const BeginnerPack& pack) { return !pack.bGet && pack.level <= UserStat::MyStat().Level(); });
    return QuestRecords::Count(
        beginner::Quests(), [&](const auto& quest) { return beginner::In(*category)(quest) && quest.IsClaimable(); });
}

bool BeginnerGuideManager::IsCompleted(Category category) {
    if (category == Category::GuideQuest) return GuideQuestManager::IsCompleted();
    if (category == Category::SupportBeginner)
        return beginner::CountPacks([](const BeginnerPack& pack) { return !pack.bGet; }) == 0;
    return !QuestRecords::First(beginner::Quests(), [category](const auto& quest) {
        return beginner::In(category)(quest) && quest.rewarded == 0;
    });
}

BeginnerQuest::CATEGORY BeginnerGuideManager::GetDefaultTab() {
    const auto* first = std::ranges::find_if(beginner::kTabs, [](Category tab) { return RewardableCount(tab) > 0; });
    return first == std::end(beginner::kTabs) ? Category::GuideQuest : *first;
}

}  // namespace gh
