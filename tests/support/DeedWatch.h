#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "core/QFDictionary.h"
#include "data/schema/GhRSC.h"
#include "features/achievements/AchievementManager.h"
#include "features/guides/GuideQuestInstance.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildMissionManager.h"

namespace gh {

// Tells which deeds the client reports. From its making on there is an open achievement for every purpose,
// and an open guide quest of every type, up to its end.
//
//     DeedWatch deeds;
//     Tap("Power up");
//     EXPECT_EQ(deeds.Take(), DeedWatch::Deeds{Achievement::PURPOSE_TYPE::UNIT_POWERUP_COMPLETE});
class DeedWatch {
public:
    using Purpose = Achievement::PURPOSE_TYPE;
    using Deeds = std::vector<Purpose>;
    using Quest = GuideQuest::QUEST_TYPE;
    using Quests = std::vector<Quest>;
    using Missions = std::vector<QFGuild::MISSION_TYPE>;

    DeedWatch() {
        GuildMissionManager::heard = &missions_;
        for (int32_t purpose = 1; purpose <= static_cast<int32_t>(Purpose::EQUIPMENT_TRANSCEND); ++purpose) {
            const int32_t id = kFirst + 2 * purpose;  // With gaps, as neighbours may be steps of a chain.
            Game::RSC().achievement->dic.Set(id, {.achievement_id = id,
                                                  .category = static_cast<int32_t>(Achievement::CATEGORY::NORMAL),
                                                  .type = purpose,
                                                  .count = INT32_MAX});
            const auto record = std::make_shared<AchievementInstance>();
            record->rsc_id = id;
            Game::achievementInstanceDic().Add(id, record);
        }
        if (!Game::RSC().guide_quest) return;
        for (int32_t type = 1; type <= static_cast<int32_t>(Quest::GUIDE_QUEST_COMPLETE); ++type) {
            const int32_t id = kFirst + type;
            Game::RSC().guide_quest->dic.Set(id, {.id = id, .type = type, .count = 1});
            const auto record = std::make_shared<GuideQuestInstance>();
            record->rsc_id = id;
            record->locked = IGuideInstance::kOpen;
            Game::guidequestInstanceDic().Add(id, record);
        }
    }

    ~DeedWatch() {
        GuildMissionManager::heard = nullptr;
        for (int32_t id = kFirst; id < kFirst + 1000; ++id) {
            Game::achievementInstanceDic().Remove(id);
            Game::guidequestInstanceDic().Remove(id);
        }
    }

    // Those since the last call, in their order.
    Deeds Take() {
        const auto& reports = AchievementManager::sendWaitingList();
        Deeds deeds;
        for (; seen_ < reports.size(); ++seen_) {
            if (reports[seen_].achievementId > kFirst)
                deeds.push_back(Purpose{(reports[seen_].achievementId - kFirst) / 2});
        }
        return deeds;
    }

    // The same for the guide quests.
    Quests TakeQuests() {
        const auto& reports = GuideQuestManager::sendWaitingList();
        Quests quests;
        for (; seenQuests_ < reports.size(); ++seenQuests_) {
            if (reports[seenQuests_].questId > kFirst) quests.push_back(Quest{reports[seenQuests_].questId - kFirst});
        }
        return quests;
    }

    // And for the guild's missions, whether the guild has such a one or not.
    Missions TakeMissions() { return std::exchange(missions_, {}); }

private:
    static constexpr int32_t kFirst = 900'000;

    size_t seen_ = AchievementManager::sendWaitingList().size();
    Missions missions_;
    size_t seenQuests_ = GuideQuestManager::sendWaitingList().size();
};

}  // namespace gh
