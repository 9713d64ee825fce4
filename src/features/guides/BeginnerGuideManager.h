#pragma once

#include <cstdint>

#include <optional>
#include "data/schema/QuestRows.h"
#include "engine/base/Pending.h"

namespace gh {

class BeginnerGuideInstance;

// Counts the player's deeds towards the beginner quests.
class BeginnerGuideManager {
public:
    static BeginnerGuideInstance* CurrentGuide(BeginnerQuest::CATEGORY category) {
        Pending("BeginnerGuideManager::CurrentGuide", category);
        return nullptr;
    }
    static void DoQuest(BeginnerQuest::QUEST_TYPE type, int32_t quantity, int32_t target) {
        Pending("BeginnerGuideManager::DoQuest", type, quantity, target);
    }
    static void UpdateManager() { Pending("BeginnerGuideManager::UpdateManager"); }
    static void CheckQuestAutoClear() { Pending("BeginnerGuideManager::CheckQuestAutoClear"); }
    static void CheckQuestAllClear() { Pending("BeginnerGuideManager::CheckQuestAllClear"); }
    static int32_t RewardableCount(std::optional<BeginnerQuest::CATEGORY> category = {}) {
        Pending("BeginnerGuideManager::RewardableCount", category);
        return 0;
    }
    static bool IsCompleted(BeginnerQuest::CATEGORY category) {
        Pending("BeginnerGuideManager::IsCompleted", category);
        return false;
    }
    static BeginnerQuest::CATEGORY GetDefaultTab() {
        Pending("BeginnerGuideManager::GetDefaultTab");
        return BeginnerQuest::CATEGORY::GuideQuest;
    }
};

}  // namespace gh
