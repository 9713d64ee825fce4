#pragma once

// GameUI's covers that keep touches away while a tutorial or an animation runs.
namespace gh::GameUI {

bool IsTutorialLock();
void TutorialLock();
void TutorialUnlock();
void OpeningAniUnlock();

}  // namespace gh::GameUI
