#include "features/tutorials/GameUITutorial.h"

#include "engine/base/Pending.h"
#include "ui/GameUI.h"

namespace gh {

bool GameUI::IsTutorialLock() {
    return uiCommonUI()->Get("TutorialBlock").ActiveSelf();
}

void GameUI::TutorialLock() {
    uiCommonUI()->Get("TutorialBlock").SetActive(true);
}

void GameUI::TutorialUnlock() {
    uiCommonUI()->Get("TutorialBlock").SetActive(false);
}

void GameUI::OpeningAniUnlock() {
    Pending("GameUI::OpeningAniUnlock");
}

}  // namespace gh
