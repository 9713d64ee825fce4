/*
 * Shows five stages after a battle, with those before the current one already marked as cleared.
 * The current one gets its mark a second later, and from then on the player can leave, which runs
 * the exit callback.
 */
#include "features/dungeons/screens/SkyCastleBattleProgressPopupState.h"

#include "app/Game.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

const PopupClass<SkyCastleBattleProgressPopupState> skyProgress("SkyCastle/Popup_SkyCastleProgress");

constexpr int32_t kSkyStages = 5;

}  // namespace

void SkyCastleBattleProgressPopupState::OpenPopup(int32_t stage, std::function<void()> exit) {
    Game::Push<SkyCastleBattleProgressPopupState>({std::move(exit), stage});
}

void SkyCastleBattleProgressPopupState::Start() {
    // The button and the back key both go through OnConfirm, so neither closes the popup before
    // the mark appears.
    bCanClose = false;
    for (int32_t stage = 1; stage <= kSkyStages; ++stage) {
        // For stage 3, stages 1 and 2 are marked, stage 3 shows its effect, and 4 and 5 show
        // neither.
        SetActive(Format("Popup867x378/Object/Object_{0}/Clear", stage), stage < given.stage);
        SetActive(Format("Popup867x378/Object/Object_{0}/EF", stage), stage == given.stage);
    }
    BindClick("Popup867x378/Confirm_Button", &SkyCastleBattleProgressPopupState::OnConfirm);
    QFSound::PlaySE("General_PopUp_Good");
    StartRoutine(PlayClear());
}

Routine SkyCastleBattleProgressPopupState::PlayClear() {
    co_await Seconds(1);
    SetActive(Format("Popup867x378/Object/Object_{0}/Clear", given.stage), true);
    bCanClose = true;
}

void SkyCastleBattleProgressPopupState::OnConfirm() {
    if (bCanClose) CloseAndRun(given.callbackExit);
}

}  // namespace gh
