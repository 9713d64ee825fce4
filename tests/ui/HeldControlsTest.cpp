#include "app/startup/GameTexts.h"
#include "engine/base/Time.h"
#include "engine/controls/SpriteControl.h"
#include "engine/controls/UIManager.h"
#include "engine/device/Screen.h"
#include "engine/display/Painter.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "support/PlayerTest.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

// Those without a picture too, such as the village's buildings. Backdrops and rows that only scroll are no controls to
// the player.
std::vector<SpriteControl*> ControlsToHold() {
    std::vector<SpriteControl*> controls;
    for (Control* control : Finger::ReachableControls()) {
        auto* pictured = dynamic_cast<SpriteControl*>(control);
        if (pictured && control->Collider()->WorldBounds().size.x < Screen::Room().x * 0.8f)
            controls.push_back(pictured);
    }
    return controls;
}

class HeldControlsTest : public SeasonedTest {
protected:
    HeldControlsTest() {
        LoadGameTexts(LocalizedText::GetLanguageCode());
        Screen::SetSize(480, 270);  // Enough to tell two pictures apart, and painted fast.
        Enter(Game::PLAY_STATE);
    }

    // Nothing else may move meanwhile. The map begins with a notice that closes by itself.
    static void ExpectEachToShowIt() {
        RunFor(4);
        Time::SetTimeScale(0);
        const std::vector<SpriteControl*> controls = ControlsToHold();
        ASSERT_GT(controls.size(), 5u);
        controls.front()->refusal = [] {};  // What is closed takes touches too, to tell why.
        const Image still = Painter().Paint();
        Step();
        EXPECT_EQ(Painter().Paint(), still);
        for (const SpriteControl* control : controls) {
            const Image before = Painter().Paint();
            Finger::Press(*control);
            EXPECT_NE(Painter().Paint(), before) << control->Object().Path();
            InputQueue::CancelTouch();
            Step();
        }
        controls.front()->refusal = nullptr;
        Time::SetTimeScale(1);
    }
};

TEST_F(HeldControlsTest, AnyControlShowsAtOnceThatItIsHeld) {
    ExpectEachToShowIt();
    for (const SUB_GAME_STATE screen :
         {SUB_GAME_STATE{Game::WORLD_MAP_UI_POPUP_STATE}, HeroPubUIPopupState::kId, Game::OPTION_POPUP_STATE}) {
        Game::PushSubGameState(screen);
        ExpectEachToShowIt();
        Game::ClearSubGameState();
    }
}

}  // namespace
}  // namespace gh
