#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "data/schema/QuestRows.h"
#include "engine/base/PerRun.h"
#include "features/achievements/AchievementInstance.h"

namespace gh {

// Reports the player's deeds, which the server counts towards the achievements. The player's records of them lie in
// Game::achievementInstanceDic, in the order in which the server has told them.
class AchievementManager {
public:
    using Purpose = Achievement::PURPOSE_TYPE;
    using Record = std::shared_ptr<AchievementInstance>;

    struct Report {
        int32_t achievementId = 0, quantity = 0;
    };

    static constexpr size_t LimitedCountPerEach = 20;  // Reports in one request.

    static inline bool IsUpdateState = false;  // A new day has begun: the state must be fetched before a deed counts.

    // What every feature calls when the player has done something that an achievement may ask for.
    static void DoAchievement(Purpose purpose, int32_t quantity);
    static void BeginDay();  // The new state is here, and what has waited for it counts.
    static inline std::vector<std::pair<Purpose, int32_t>>* heard = nullptr;  // Where tests collect what is reported.
    // For one that holds the furthest wave: a step more if the player has come further than that.
    static void DoFurthest(Purpose purpose, int32_t wave);
    static void UpdateManager();  // Sends what has gathered; once a second, in the village and in battle.
    static const std::vector<Report>& sendWaitingList();  // What waits to be sent.
    // Reports what the player has had since before the server began to count it (AchievementSync.cpp).
    static void CheckAndSynchronizeNormalAchievement();

    // --- The achievement for finishing all others of the day, or of the week

    static void CheckDailyQuestCompleted() { CheckAllCompleted(Achievement::CATEGORY::DAILY); }
    static void CheckWeeklyQuestCompleted() { CheckAllCompleted(Achievement::CATEGORY::WEEKLY); }
    static bool IsDailyQuestCompleted() { return IsReached(Purpose::COMPLETED_DAILY_ACHIEVEMENT); }
    static bool IsWeeklyQuestCompleted() { return IsReached(Purpose::COMPLETED_WEEKLY_ACHIEVEMENT); }

    // --- Questions

    static bool IsExistNewAchievement();                                // The server has yet to make some records.
    static int32_t CountClaimable();                                    // What the mark in the village tells.
    static AchievementInstance* GetAchievementByType(Purpose purpose);  // The first that is no finished step, or none.
    static AchievementInstance* GetAchievementByRscId(int32_t id);
    static int32_t GetNormalAchievementCompltedCnt(Purpose purpose);  // Finished steps, for the phone's game service.
    static std::optional<std::string> GetAchievementIconByType(Purpose purpose);
    static bool isArenaCleared();

    // --- Those that have just been reached, and wait for their banners

    static void EnqueueInAchievementGuideQueue(Record achievement);
    static Record DequeueInAchievementGuideQueue();  // None when no one waits.
    static int32_t ActedAchievementQueueCount();
    static bool IsExistTypeInQueue(Purpose purpose);

private:
    static void CheckAllCompleted(Achievement::CATEGORY category);
    static bool IsReached(Purpose purpose);
};

inline const ResetAtRunEnd kAchievementManagerReset(AchievementManager::IsUpdateState);

}  // namespace gh
