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
};

}  // namespace gh
