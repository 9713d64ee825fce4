#pragma once

#include <cstdint>

#include "data/schema/QuestRows.h"
#include "engine/base/Pending.h"

namespace gh {

// Counts the player's deeds towards the guide quests.
class GuideQuestManager {
public:
    static void DoQuest(GuideQuest::QUEST_TYPE type, int32_t quantity) {
        Pending("GuideQuestManager::DoQuest", type, quantity);
    }
    static void UpdateManager() { Pending("GuideQuestManager::UpdateManager"); }
    static void CheckQuestAutoClear() { Pending("GuideQuestManager::CheckQuestAutoClear"); }
    static void CheckQuestAllClear() { Pending("GuideQuestManager::CheckQuestAllClear"); }
    static int32_t RewardableCount() {
        Pending("GuideQuestManager::RewardableCount");
        return 0;
    }
    static bool IsCompleted() {
        Pending("GuideQuestManager::IsCompleted");
        return false;
    }
};

}  // namespace gh
