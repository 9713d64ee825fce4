#include "engine/input/Finger.h"
#include "features/reviews/screens/UnitGradeSimplePopupState.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using BesideTest = SeasonedTest;

TEST_F(BesideTest, AnAccountClosesByATapBesideItButNotOnIt) {
    Game::GameState = Game::PLAY_STATE;
    UnitGradeSimplePopupState::OnOpen(10001);
    RunRequests();
    RunFor(1);
    const auto& popup = Game::Popup<UnitGradeSimplePopupState>();
    Finger::TapAt({640, 175});
    RunFor(1);
    EXPECT_TRUE(popup.IsOpen());
    Finger::TapAt({10, 300});
    RunFor(1);
    EXPECT_FALSE(popup.IsOpen());
}

}  // namespace
}  // namespace gh
