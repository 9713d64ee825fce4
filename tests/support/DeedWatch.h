#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "features/achievements/AchievementManager.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildMissionManager.h"

namespace gh {

// Hears of each deed that the client counts for a feat, a quest or a mission of the guild, whether the player has such
// a goal or not.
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

    // A few deeds are only counted for a feat or a guide quest that is open. Where no village runs, which would send
    // them to the server, there can be one of every kind, up to the watch's end.
    enum class OpenGoals { OfThePlayer, OfEveryKind };

    explicit DeedWatch(OpenGoals goals = OpenGoals::OfThePlayer);
    ~DeedWatch();
    DeedWatch(const DeedWatch&) = delete;
    DeedWatch& operator=(const DeedWatch&) = delete;

    Deeds Take();         // Those for feats since the last call, in their order.
    Quests TakeQuests();  // The same for the guide quests.

    // All, by the numbers of their types, with how many at once, and with what the guild's missions are told:
    //      +feat51 x200 +quest3 +mission9{18:15 23:2 24:200} +mission1{hero:10003 18:5}
    std::string TakeText();

private:
    std::vector<std::pair<Purpose, int32_t>> feats_;
    std::vector<std::pair<Quest, int32_t>> quests_;
    std::vector<std::pair<BeginnerQuest::QUEST_TYPE, int32_t>> beginnerQuests_;
    GuildMissionManager::Deeds missions_;
};

}  // namespace gh
