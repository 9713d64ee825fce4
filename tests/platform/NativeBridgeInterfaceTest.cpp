/*
 * Checks the questions the game puts to the phone through the native bridge, and what it makes of
 * the answers: time zones, folders, keyboard, vibration and the safe area of the screen. The
 * phone's side is scripted, while screen size and insets are set through Screen. SafetyArea turns
 * the insets into a notch test and into areas for a camera.
 */
#include "platform/NativeBridgeInterface.h"

#include "engine/device/Application.h"
#include "engine/device/Screen.h"
#include "engine/io/ScriptedPhone.h"
#include "engine/view/Camera.h"
#include "platform/AndroidKeyboard.h"
#include "platform/SafetyArea.h"
#include "support/GameTest.h"

namespace gh {
namespace {

class NativeBridgeInterfaceTest : public GameTest {
protected:
    NativeInterface& bridge = NativeBridgeInterface::getInstance();
};

TEST_F(NativeBridgeInterfaceTest, KnowsTheOffsetsOfTheServersZones) {
    bridge.setServerTimeZone("Asia/Seoul");
    bridge.setLocalServerTimeZone("America/Los_Angeles");
    // The starts of January and July 2024 in UTC. Los Angeles has summer time, so the offset has
    // to be worked out for the moment asked about and not once for the zone; Seoul is nine hours
    // ahead.
    const int64_t january = 1'704'067'200, july = 1'719'792'000;
    EXPECT_EQ(bridge.getTimeUtcToServer(july), 9 * 3600);
    EXPECT_EQ(bridge.getTimeUtcToLocalServer(january), -8 * 3600);
    EXPECT_EQ(bridge.getTimeUtcToLocalServer(july), -7 * 3600);
}

TEST_F(NativeBridgeInterfaceTest, DoesNotAskWhetherAnEmptyPathExists) {
    PhoneScript();
    // Must be answered without a call to the phone; the second question shows that a real folder
    // is still found.
    EXPECT_FALSE(bridge.IsExistDir(""));
    EXPECT_THAT(PhoneScript().Calls(), testing::IsEmpty());
    EXPECT_TRUE(bridge.IsExistDir(bridge.GetInternalMemoryPath()));
}

TEST_F(NativeBridgeInterfaceTest, OpensThePhonesKeyboardAndReadsWhatWasTyped) {
    PhoneScript().Answer("isDone", true);
    PhoneScript().Answer("getText", std::string("Mira"));

    AndroidKeyboard::Open("Mi", "Your name", 6, "en");

    const AndroidCall open = PhoneScript().CallsOf("open").at(0);
    EXPECT_THAT(open.target, testing::EndsWith(".AndroidKeyboard"));
    // The phone receives the arguments by position, so their order and types are part of the
    // agreement with its side.
    EXPECT_EQ(open.arguments,
              (std::vector<AndroidValue>{std::string("Mi"), std::string("Your name"), 6, std::string("en")}));
    EXPECT_TRUE(AndroidKeyboard::IsDone());
    EXPECT_FALSE(AndroidKeyboard::IsCanceled());
    EXPECT_EQ(AndroidKeyboard::Text(), "Mira");
}

TEST_F(NativeBridgeInterfaceTest, VibratesByItselfOnlyWhenThePhoneDoesNot) {
    // The phone answers whether it has vibrated itself. On true nothing more may happen, and on
    // false the game vibrates once in its place.
    for (const bool phoneVibrates : {true, false}) {
        PhoneScript().Answer("DeviceVibrate", phoneVibrates);
        bridge.DeviceVibrate();
        EXPECT_EQ(Application::VibrationCount(), phoneVibrates ? 0 : 1);
    }
}

// A wide screen counts left and right, a tall one top and bottom. Thus 90 at the top is a notch at
// 1080x2280 but not at 2280x1080. A square has no longer axis, so insets on all four sides still
// make no notch.
TEST_F(NativeBridgeInterfaceTest, ANotchCountsOnlyAtTheEndsOfTheLongerAxis) {
    const struct {
        int width, height;
        Screen::Insets insets;
        bool isNotch;
    } cases[] = {
        {2280, 1080, {.top = 90}, false},  {1080, 2280, {.top = 90}, true}, {2280, 1080, {.right = 80}, true},
        {1080, 2280, {.left = 80}, false}, {900, 900, {9, 9, 9, 9}, false},
    };
    for (const auto& screen : cases) {
        Screen::SetSize(screen.width, screen.height);
        Screen::SetSafeInsets(screen.insets);
        EXPECT_EQ(SafetyArea::IsNotchDesign(), screen.isNotch) << screen.width << "x" << screen.height;
    }
}

TEST_F(NativeBridgeInterfaceTest, ConvertsTheSafeAreaToACamerasPixels) {
    Screen::SetSize(2280, 1080);
    Screen::SetSafeInsets({.top = 10, .left = 80, .bottom = 20, .right = 60});
    auto& camera = GameObject::Create("Half").AddComponent<Camera>();
    camera.viewport = {0, 0, 0.5f, 0.5f};

    // The width is 2280 - 80 - 60 = 2140 and the height 1080 - 10 - 20 = 1050. The area starts at
    // 80, 20, so its y is counted from the bottom.
    EXPECT_EQ(SafetyArea::safeArea(SafetyArea::safeAreaInsets()), (Rect{80, 20, 2140, 1050}));
    // The camera covers half the screen in both directions, so all values are halved: the top
    // inset 10 becomes 5, and the width 2140 becomes 1070.
    EXPECT_EQ(SafetyArea::convertedArea(&camera), (ConvertedArea{5, 40, 10, 30, 40, 10, 1070, 525}));
    // Without a camera the result is the full screen, with no insets taken off.
    EXPECT_EQ(SafetyArea::convertedArea(nullptr), (ConvertedArea{.Width = 2280, .Height = 1080}));

    // An answer that cannot be read gives insets of zero and not those of the screen set above.
    PhoneScript().Answer("GetSafetyArea", "rubbish");
    EXPECT_EQ(SafetyArea::safeAreaInsets(), EdgeInsets());
}

}  // namespace
}  // namespace gh
