#include "engine/controls/Toggle.h"

#include "engine/base/Missing.h"
#include "support/ControlsTest.h"

namespace gh {
namespace {

using testing::ElementsAre;

class ToggleTest : public ControlsTest {
protected:
    ToggleTest() {
        toggle.onChange.Add([this] { seen.push_back(toggle.StateName()); });
    }

    Toggle& toggle = Make("Sound toggle states=ON,OFF state=OFF").Get<Toggle>("");
    std::vector<std::string> seen;
};

TEST_F(ToggleTest, TapHandlersSeeTheOldStateAndChangeHandlersTheNew) {
    toggle.OnTap([&] { seen.push_back("tap " + toggle.StateName()); });
    Finger::Tap(toggle);
    Finger::Tap(toggle);
    EXPECT_THAT(seen, ElementsAre("tap OFF", "ON", "tap ON", "OFF"));
}

TEST_F(ToggleTest, SettingAStateAlwaysTellsAndShowingOneNever) {
    toggle.SetState("OFF");
    toggle.ShowState(0);
    toggle.SetState("Off");
    toggle.SetState(2);
    EXPECT_THAT(seen, ElementsAre("OFF"));
    EXPECT_TRUE(toggle.IsOn());
    EXPECT_THAT(Missing::Take(), ElementsAre("Sound: toggle state Off"));
}

TEST_F(ToggleTest, AChangeHandlerMaySetItBack) {
    toggle.onChange.Add([&] {
        if (toggle.IsOn()) toggle.SetOn(false);
    });
    Finger::Tap(toggle);
    EXPECT_THAT(seen, ElementsAre("ON", "OFF"));
    EXPECT_FALSE(toggle.IsOn());
}

}  // namespace
}  // namespace gh
