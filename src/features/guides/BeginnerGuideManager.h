#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <utility>
#include <vector>

#include "data/schema/QuestRows.h"

namespace gh {

class BeginnerGuideInstance;
class QFUnitInstance;

// The three chains of quests for growing heroes and for the jewel and the equipment dungeon. The player's records of
// them lie in Game::beginnerguideInstanceDic. Its questions also answer for the guide quests and the beginner's packs,
// the two other categories.
class BeginnerGuideManager {
public:
    using Category = BeginnerQuest::CATEGORY;
    using Type = BeginnerQuest::QUEST_TYPE;

    // What a feature calls when the player has done something that a quest may ask for. Unless ignoreCondition is 1,
    // the quest must have seen the heroes and skills that it names:
    //     if (auto* quest = CurrentGuide(HeroGrowing)) quest->ConditionCheck(hero.rsc_id, 0, 0, 0);
    static void DoQuest(Type type, int32_t quantity, int32_t ignoreCondition);
    // For a deed that is done at once, and needs only this hero. What the next quest has seen stays unless it is one of
    // these: a hero whom a battle pays joins before the win is judged.
    static void DoQuestOf(const QFUnitInstance& hero, Category category, std::initializer_list<Type> types,
                          int32_t awakenedSkillId = 0);
    static inline std::vector<std::pair<Type, int32_t>>* heard = nullptr;  // Where tests collect what is reported.
    static void UpdateManager();        // Sends what has gathered; once a second, in the village and in battle.
    static void CheckQuestAutoClear();  // Reports what the player had already reached when the quest opened.
    static void CheckQuestAllClear();   // Reports the last quest of each chain whose others are finished.

    static BeginnerGuideInstance* CurrentGuide(Category category);  // The first that is open and unfinished, or none.
    static BeginnerGuideInstance* GetQuestByType(Category category, Type type);
    static int32_t TotalCnt(Category category);
    static int32_t RewardableCount(std::optional<Category> category = {});  // Rewards that wait; of all but the packs.
    static bool IsCompleted(Category category);                             // Every reward has been taken.
    static Category GetDefaultTab();                                        // The first where a reward waits.
};

}  // namespace gh
