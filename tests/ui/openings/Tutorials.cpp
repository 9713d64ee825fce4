#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/screens/DungeonGuidePopupState.h"
#include "features/tutorials/screens/TutorialOpenDisplayPopupState.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

// Over a screen that fills the display.
const SampleOpening page(Game::EXPLAIN_POPUP, [] {
    Game::PushSubGameState(Game::HERO_PUB_UI_POPUP_STATE);
    GameUI::OpenExplainPopup(EXPLAIN_STATE::TUTO_SUMMON_HOUSE);
});
const SampleOpening pointer(DungeonGuidePopupState::kId, [] {
    Game::PushSubGameState(Game::HERO_PUB_UI_POPUP_STATE);
    DungeonGuidePopupState::TargetClickGuide(Game::SubGameStateOBJECT()->RootObj(), 0, 0,
                                             DungeonGuidePopupState::IndicatorType::Arrow);
});
const SampleOpening openedFeature(TutorialOpenDisplayPopupState::kId,
                                  [] { TutorialOpenDisplayPopupState::OpenPopup(TutorialOpenType::Artifact, {}); });

}  // namespace
}  // namespace gh
