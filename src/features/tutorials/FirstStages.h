#pragma once

#include "features/tutorials/TutorialType.h"

// The two stages in which a new player learns to fight, First_Clear and Second_Clear.
namespace gh::FirstStages {

bool IsOne(TutorialType lesson);
// Whoever has lost the second stage may fight the first again, where neither lesson has a word to say.
bool IsElsewhere(TutorialType lesson);

// Starts the lesson and loads the battle in which it is taught.
void Enter(TutorialType lesson);
void EnterFromVillage(TutorialType lesson);  // For one that was lost or left. It waits until the village stands.

}  // namespace gh::FirstStages
