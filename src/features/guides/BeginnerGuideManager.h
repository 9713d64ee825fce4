#pragma once

#include <cstdint>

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
};

}  // namespace gh
