#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "data/schema/QuestRows.h"
#include "features/guides/QuestRecords.h"

namespace gh {

class GuideQuestInstance;

// The quests that lead a new player through the game's features. The player's records of them lie in
// Game::guidequestInstanceDic.
class GuideQuestManager {
public:
    using Type = GuideQuest::QUEST_TYPE;

    static constexpr int32_t kPackLevel = 5;  // A quest asks for the beginner's pack of that level.

    // What every feature calls when the player has done something that a quest may ask for.
    static void DoQuest(Type type, int32_t quantity);
    static inline std::vector<std::pair<Type, int32_t>>* heard = nullptr;  // Where tests collect what is reported.
    static void UpdateManager();  // Sends what has gathered; once a second, in the village and in battle.
    static const std::vector<QuestRecords::Report>& sendWaitingList();  // What waits to be sent.
    static void CheckQuestAutoClear();  // Reports what the player had already reached when the quest opened.
    static void CheckQuestAllClear();   // Reports the quest for finishing all others.

    // --- Questions

    static bool IsCompleted();                  // Every reward has been taken.
    static int32_t RewardableCount();           // Rewards that wait.
    static int32_t TotalCnt();                  // Without the milestones,
    static int32_t TotalCompletedCnt();         // and how many of these are finished.
    static bool IsExistNewQuest();              // The server has yet to make some records.
    static GuideQuestInstance* CurrentQuest();  // The first that is open and unfinished, or none.
    static GuideQuestInstance* GetQuestByType(Type type);

    // --- Those that have just been finished, and wait for their banners

    static int32_t ActedQuestQueueCount();
    static void EnqueueInQuestQueue(std::shared_ptr<GuideQuestInstance> quest);
    static std::shared_ptr<GuideQuestInstance> DequeueInQuestQueue();  // None when no one waits.
};

}  // namespace gh
