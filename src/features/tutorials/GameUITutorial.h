#pragma once

#include "features/tutorials/ExplainState.h"

// GameUI's covers that keep touches away while a tutorial or an animation runs.
namespace gh::GameUI {

bool IsTutorialLock();
void TutorialLock();
void TutorialUnlock();
extern bool bOpeningAniLock;
void OpeningAniLock();
void OpeningAniUnlock();
void OpenExplainPopup(EXPLAIN_STATE page);

}  // namespace gh::GameUI
