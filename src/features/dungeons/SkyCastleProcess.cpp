/*
 * Opens the explain page that the table gives for the current step; a step without a row opens
 * none. The base class's Process() runs last, whatever the step.
 */
#include "features/dungeons/SkyCastleProcess.h"

#include "app/Game.h"
#include "features/tutorials/ExplainState.h"
#include "features/tutorials/GameUITutorial.h"

namespace gh {

namespace {

constexpr struct {
    int32_t step;
    EXPLAIN_STATE page;
    // The guide popup is popped before the page opens.
    bool closesPointer = false;
} kSkyPages[] = {
    {1, EXPLAIN_STATE::SKYCASTLE_INTRO_1},       {2, EXPLAIN_STATE::SKYCASTLE_INTRO_2},
    {7, EXPLAIN_STATE::SKYCASTLE_INTRO_4, true}, {9, EXPLAIN_STATE::SKYCASTLE_INTRO_6, true},
    {10, EXPLAIN_STATE::SKYCASTLE_INTRO_5},      {13, EXPLAIN_STATE::SKYCASTLE_MENU_1},
    {15, EXPLAIN_STATE::SKYCASTLE_MENU_2, true},
};

}  // namespace

void SkyCastleProcess::Process(int index) {
    for (const auto& [step, page, closesPointer] : kSkyPages) {
        if (step != Step) continue;
        if (closesPointer) Game::PopSubGameState(Game::DUNGEON_GUIDE_POPUP, true);
        GameUI::OpenExplainPopup(page);
    }
    LetGo(Until::NextStep);
    if (Step == 4) Hold([](bool isLocked) { isLocked ? GameUI::TutorialLock() : GameUI::TutorialUnlock(); });
    // The last step has no page: it only pops the guide and calls StepProcess(). Init() sets Step
    // to 18, one past it, so nothing here matches until Step is set back.
    if (Step == kTotalSteps) {
        Game::PopSubGameState(Game::DUNGEON_GUIDE_POPUP, true);
        StepProcess();
    }
    AbstractTutorialProcess::Process(index);
}

}  // namespace gh
