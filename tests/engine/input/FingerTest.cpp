#include "engine/input/Finger.h"

#include "engine/controls/Button.h"
#include "engine/controls/ScrollList.h"
#include "support/ControlsTest.h"

namespace gh {
namespace {

using FingerTest = ControlsTest;

TEST_F(FingerTest, TellsWhyItCannotReachAControl) {
    const std::pair<const char*, const char*> cases[] = {
        {"Root\n A button 200x100 at=0,0\n B button 190x100 at=-10,0", ""},
        {"Root\n A button at=700,0", ""},
        {"Root\n A sprite", "has no control"},
        {"Root off\n A button", "is switched off with Root"},
        {"Root\n A button hidden", "is hidden"},
        {"Root\n A button enabled=false", "is disabled"},
        {"Root\n A button collider stopped", "has no touch area"},
        {"Root scale=0\n A button", "has no size"},
        {"Root\n A button layer=MODELESS", "is on a layer that takes no touches"},
        {"Root\n A button at=10000,0", "is off screen"},
        {"Root stack\n A button\n B button 500x500", "is covered by Root/B"},
    };
    for (const auto& [text, obstacle] : cases) {
        GameObject& root = Make(text);
        EXPECT_EQ(Finger::Look(root.Get("A")).obstacle, obstacle) << text;
        root.DestroyImmediate();
    }

    ui.blockInput = true;
    EXPECT_THAT([] { Finger::Tap(Make("OK button")); },
                testing::ThrowsMessage<UnreachableError>("OK is locked: all input is blocked"));
}

TEST_F(FingerTest, ScrollsARowIntoViewWhenAsked) {
    ScrollList& list = Make("List list 400x200").Get<ScrollList>("");
    for (int i = 0; i < 30; ++i) list.Append(Make("Row item 400x100\n  Buy button"));
    const auto buy = [&](int row) { return &list.Item(row)->Object().Get<Button>("Buy"); };
    EXPECT_THAT(Finger::ReachableControls(), testing::ElementsAre(&list, buy(0), buy(1)));

    bool bought = false;
    buy(20)->OnTap([&] { bought = true; });
    EXPECT_EQ(Finger::Look(*buy(20)).obstacle, "is scrolled out of view");
    Finger::Tap(*buy(20), Finger::Scroll::IntoView);
    EXPECT_TRUE(bought);
}

}  // namespace
}  // namespace gh
