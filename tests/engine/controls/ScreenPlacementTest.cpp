/*
 * Checks where a placed object lands at the start, and that a new screen size moves it only on
 * request or when it becomes active again.
 */
#include "engine/controls/ScreenPlacement.h"

#include "engine/device/Screen.h"
#include "support/ControlsTest.h"

namespace gh {
namespace {

using ScreenPlacementTest = ControlsTest;

TEST_F(ScreenPlacementTest, PlacesItsObjectWhenItStarts) {
    // The screen is 1280x720 around the origin: right with offset -40 gives 640 - 40 = 600, top
    // with -60 gives 360 - 60 = 300. An axis set to none keeps its own coordinate.
    const std::pair<const char*, Vector3> cases[] = {
        {"", {0, 0, 3}},
        {"horizontal=right vertical=top offset=-40,-60", {600, 300, 3}},
        {"horizontal=left vertical=none", {-640, 2, 3}},
        {"horizontal=none vertical=bottom ignoreDepth=false offset=0,0,10", {1, -360, -990}},
        {"stopped", {1, 2, 3}},
    };
    for (const auto& [words, place] : cases) {
        const GameObject& menu = Make(std::string("Menu at=1,2,3 placement ") + words);
        Step();
        EXPECT_EQ(menu.Position(), place) << words;
    }
}

TEST_F(ScreenPlacementTest, MovesAgainOnlyWhenToldOrBackOnAnotherScreen) {
    GameObject& hud = Make("Hud placement\n  Menu placement horizontal=right");
    Step();
    Screen::SetSize(1440, 720);
    Step();
    // Still the edge of the old width; the new one would be 720.
    EXPECT_EQ(hud.Get("Menu").Position().x, 640);
    hud.Get<ScreenPlacement>("").PlaceWithAllBelow();
    EXPECT_EQ(hud.Get("Menu").Position().x, 720);

    hud.SetActive(false);
    Screen::SetSize(960, 720);
    Step();
    hud.SetActive(true);
    EXPECT_EQ(hud.Get("Menu").Position().x, 480);
}

}  // namespace
}  // namespace gh
