#pragma once

#include "data/schema/QuestRows.h"

// From a quest to the screen, the tab or the button where it is done. Quests that only count others lead nowhere.
namespace gh::QuestShortcuts {

void Follow(GuideQuest::QUEST_TYPE quest);
void Follow(BeginnerQuest::QUEST_TYPE quest);

}  // namespace gh::QuestShortcuts
