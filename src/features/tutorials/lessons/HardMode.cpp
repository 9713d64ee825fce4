// The hard and the hell mode of the world map, once the story has been told.

#include "app/Game.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UIDungeon.h"
#include "features/tutorials/Acts.h"

namespace gh::lessons {
namespace {

void OpenModes() {
    Game::Popup<WorldMapUIPopupState>().OnDifficultButton();
}

void ChooseHard() {
    Game::Popup<WorldMapUIPopupState>().OnHardButton();
}

const Lesson HardModeProcess(
    {.type = HardMode, .kind = Non_Forced, .total = 6, .start = FromResult},
    {{1, Announce(TutorialOpenType::HardMode)},
     {2, Explain(TUTO_HARD_HELL_MODE)},
     {3, Lock, Open(WORLD_MAP_UI_POPUP_STATE), UIDungeon::DungeonSelectedClear, AwaitTop(WORLD_MAP_UI_POPUP_STATE),
      Explain(TUTO_HARD_HELL_MODE_COMPLETED)},
     {4, PointAt(InPopup(WORLD_MAP_UI_POPUP_STATE, "CommonUI/Button_Difficult/DifficultButton/Normal"))},
     {5, OpenModes,
      PointAt(InPopup(WORLD_MAP_UI_POPUP_STATE, "CommonUI/Button_Difficult/Button/02"), {Indicator::TouchArrow})},
     {6, AwaitClear(HardMode), ChooseHard, RunOn}});

}  // namespace
}  // namespace gh::lessons
