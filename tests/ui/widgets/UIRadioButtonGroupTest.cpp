/*
 * Checks how a group of tabs moves its selection and which colour a radio button's caption starts
 * in. Tabs are asked for by index before the group is activated; a default or a tap then selects
 * one, which shows in its child objects and in which button is enabled.
 */
#include "ui/widgets/UIRadioButtonGroup.h"

#include "WidgetTest.h"
#include "engine/controls/Button.h"
#include "engine/controls/SpriteText.h"
#include "ui/widgets/UIRadioButtonEx.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using UIRadioButtonGroupTest = WidgetTest;

TEST_F(UIRadioButtonGroupTest, KeepsOneOfTheTabsThatWereAskedForSelected) {
    auto& group = Show("Tabs off UIRadioButtonGroup row\n  TapButton_{0..3} use=Prefabs/Common/TabButton")
                      .Get<UIRadioButtonGroup>("");
    std::vector<int> told;
    for (const int index : {0, 1, 2}) {
        // Tab 3 is not asked for here, so it must be inactive later, though LastIndex counts it.
        group.GetRadioBtnByIndex(index)->RadioBtn()->OnTap([&told, index] { told.push_back(index); });
    }
    EXPECT_FALSE(group.GetRadioBtnByIndex(4));
    EXPECT_FALSE(group.GetRadioBtnByIndex(-1));
    EXPECT_EQ(group.LastIndex(), 3);
    group.Object().SetActive(true);
    group.OnDefault(2);
    EXPECT_TRUE(group.Get("TapButton_2/Select").ActiveInHierarchy());
    EXPECT_FALSE(group.Get("TapButton_3").ActiveSelf());
    EXPECT_THAT(TakeSounds(), IsEmpty());

    // This drag leaves its button, so it must not count as a tap. As told ends up with only 0,
    // OnDefault(2) called no listener either.
    Finger::Drag(group.Get("TapButton_1/Button"), {0, 200});
    Tap("TapButton_0/Button");
    EXPECT_THAT(told, ElementsAre(0));
    EXPECT_THAT(TakeSounds(), ElementsAre("UI_Button_Click"));
    EXPECT_FALSE(group.Get<Button>("TapButton_0/Button").controlIsEnabled());
    EXPECT_TRUE(group.Get<Button>("TapButton_2/Button").controlIsEnabled());
    EXPECT_TRUE(group.Get("TapButton_2/DeSelect").ActiveSelf());
}

TEST_F(UIRadioButtonGroupTest, ARadioButtonsCaptionStartsInTheColourOfItsValue) {
    // On carries the value and takes defaultColor; Off takes changeColor.
    const GameObject& tabs = Show(R"(
Tabs
  {On,Off}   radio "Tab" radioText=. UIRadioBtnText btnText=Text defaultColor=#FF0000 changeColor=#000000
  On         radio value)");
    Step();
    EXPECT_EQ(tabs.Get<SpriteText>("On/Text").color, Color::Red());
    EXPECT_EQ(tabs.Get<SpriteText>("Off/Text").color, Color::Black());
}

}  // namespace
}  // namespace gh
