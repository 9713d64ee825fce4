#pragma once

#include "features/tutorials/ExplainState.h"

// GameUI's covers that keep touches away while a tutorial or an animation runs, and the way past the first lessons.
namespace gh::GameUI {

bool IsTutorialLock();
void TutorialLock();  // One unlock ends any number of them.
void TutorialUnlock();
extern bool bOpeningAniLock;
void OpeningAniLock();
void OpeningAniUnlock();
void OpenExplainPopup(EXPLAIN_STATE page);

// The village's button that ends the lessons on the way to the first party. Showing it does nothing in any other
// lesson.
void ShowTutorialSkipButton(bool show);

}  // namespace gh::GameUI
