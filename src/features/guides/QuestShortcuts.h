#pragma once

#include "data/schema/QuestRows.h"

// From a quest to the screen, the tab or the button where it is done. Quests that only count others lead nowhere.
namespace gh::QuestShortcuts {

void Follow(GuideQuest::QUEST_TYPE quest);
void Follow(const BeginnerQuest& quest);  // The hall then shows the hero whom it is about.
void FollowAnniversary(int32_t day);      // To what the gift of that day is good for.

}  // namespace gh::QuestShortcuts
