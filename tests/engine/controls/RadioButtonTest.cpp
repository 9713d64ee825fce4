/*
 * Checks that turning one radio button on turns off the others of its group, by code or by tap.
 * Chosen lists the names that are on, inactive ones included.
 */
#include "engine/controls/RadioButton.h"

#include "support/ControlsTest.h"

namespace gh {
namespace {

class RadioButtonTest : public ControlsTest {
protected:
    std::string Chosen() const {
        std::string names;
        for (const RadioButton* radio : root.GetComponentsInChildren<RadioButton>(Inactive::Included)) {
            if (radio->Value()) names += radio->Object().name;
        }
        return names;
    }

    // Buttons without a group share one with their siblings, so a and b belong together. The
    // number 1000 joins c and d across parents.
    GameObject& root = Make(R"(
        Root
          Tabs/a   radio value at=-200,0
          Tabs/b   radio
          Tabs/c   radio group=1000 at=200,0 enabled=false
          Sort/d   radio group=1000 value off
          Sort/e   radio value at=0,200)");
};

TEST_F(RadioButtonTest, OnlyOneOfAGroupIsOn) {
    root.Get<RadioButton>("Tabs/b").OnTap([] { FAIL() << "no tap"; });
    root.Get<RadioButton>("Tabs/b").SetValue(true);
    EXPECT_EQ(Chosen(), "bde");
    root.Get<RadioButton>("Tabs/c").SetValue(true);
    EXPECT_EQ(Chosen(), "bce");
    root.Get<RadioButton>("Tabs/c").SetValue(false);
    // A group may be left with none on.
    EXPECT_EQ(Chosen(), "be");

    root.Get<RadioButton>("Tabs/b").SetGroup(root);
    root.Get<RadioButton>("Sort/e").SetGroup(root);
    EXPECT_EQ(Chosen(), "e");
}

TEST_F(RadioButtonTest, IsOnAfterItsTapHandlers) {
    RadioButton& radio = root.Get<RadioButton>("Tabs/b");
    std::string seen;
    radio.OnTap([&] { seen += Chosen() + " "; });
    radio.onChange.Add([&] { seen += Chosen() + " "; });
    Finger::Tap(radio);
    Finger::Tap(radio);
    // The tap handler still sees a on, the change handler already b. The second tap changes
    // nothing and runs only the tap handler.
    EXPECT_EQ(seen, "ade bde bde ");
    EXPECT_EQ(radio.Look(), RadioLook::Chosen);
}

}  // namespace
}  // namespace gh
