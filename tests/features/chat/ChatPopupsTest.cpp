#include <gmock/gmock.h>

#include "app/startup/GameTexts.h"
#include "engine/controls/Control.h"
#include "engine/device/Screen.h"
#include "engine/display/Painter.h"
#include "engine/display/TextView.h"
#include "engine/input/Finger.h"
#include "features/chat/screens/IChatSubPopup.h"
#include "support/ChatTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::IsEmpty;

// One of the chat's popups, and the taps that open it.
struct Opening {
    const char* name;
    std::vector<const char*> taps;

    friend void PrintTo(const Opening& opening, std::ostream* out) { *out << opening.name; }
};

const Opening kOpenings[] = {
    {"Window", {}},
    {"Emoticons", {"Emoticon_Button"}},
    {"Settings", {"Setting_Button"}},
    {"Blocked", {"Setting_Button", "Show"}},
};

// With the environment variable POPUP_PICTURES set to a folder, a picture of each goes there; POPUP_SHAPE=1024x768
// chooses another display.
class ChatPopupsTest : public ChatTest, public testing::WithParamInterface<Opening> {
protected:
    static void Open() {
        while (QFChatUI::IsWindowOpen()) PressBackKey();
        GameUI::HideToastPopup();
        OpenWindow();
        for (const char* tap : GetParam().taps) {
            Tap(tap);
            RunFor(0.5);
        }
    }
    // Of the foremost popup, or of the window.
    static std::vector<Control*> Controls() {
        const IChatSubPopup* front = Chat().FrontPopup();
        const GameObject& root = front ? front->Object() : Chat().Object();
        std::vector<Control*> controls = Finger::ReachableControls();
        std::erase_if(controls, [&](const Control* control) { return !control->Object().IsChildOf(root); });
        return controls;
    }
};

TEST_P(ChatPopupsTest, ShowsAllItsWordsAndTakesTaps) {
    int width = 0, height = 0;
    const char* shape = std::getenv("POPUP_SHAPE");
    if (shape && std::sscanf(shape, "%dx%d", &width, &height) == 2) Screen::SetSize(width, height);
    Step();
    TakeErrors();  // Of the village, which is not there to hear of its new size.
    Open();
    EXPECT_THAT(TextView::Blemishes(), IsEmpty()) << ScreenText();
    if (const char* folder = std::getenv("POPUP_PICTURES"))
        SavePicture(std::filesystem::path(folder) / ("Chat" + std::string(GetParam().name) + ".png"));
    const size_t count = Controls().size();
    EXPECT_GT(count, 0u);
    for (size_t index = 0; index < count; ++index) {
        Open();
        const auto controls = Controls();
        if (index >= controls.size()) continue;
        SCOPED_TRACE(controls[index]->Object().Path());
        Finger::Tap(controls[index]->Object());
        RunFor(0.5);
        EXPECT_THAT(TakeErrors(), IsEmpty());
    }
}

INSTANTIATE_TEST_SUITE_P(All, ChatPopupsTest, testing::ValuesIn(kOpenings),
                         [](const auto& test) { return std::string(test.param.name); });

}  // namespace
}  // namespace gh
