/*
 * Opens each popup of the chat with lists that are filled, looks for flaws in its display, then
 * taps every control it offers and writes down what each tap brings. The whole description is
 * compared with a stored text. Open brings the popup up from a closed window, Controls finds what
 * can be tapped in it, and Answer taps and reports. News remembers in seen_ all that has been on
 * view during the test, so the description tells each thing only when it first appears.
 */
#include <gmock/gmock.h>

#include <regex>
#include <set>
#include <string>

#include "app/startup/GameTexts.h"
#include "data/RowTexts.h"
#include "engine/base/Time.h"
#include "engine/controls/Control.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/TextField.h"
#include "engine/device/Screen.h"
#include "engine/display/Painter.h"
#include "engine/input/Finger.h"
#include "engine/text/Strings.h"
#include "engine/words/TextView.h"
#include "features/chat/screens/IChatSubPopup.h"
#include "features/social/BlockUserDataInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "standin/chat/ChatNews.h"
#include "support/AsWritten.h"
#include "support/Blemishes.h"
#include "support/ChatTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::IsEmpty;

// One of the chat's popups, and the taps that open it.
struct Opening {
    const char* name;
    std::vector<const char*> taps;
    int news = -1;  // The line that is touched first (StandIn::MakeChatNews).

    // Lets GoogleTest print the name of a popup where it would otherwise show the bytes of the
    // struct.
    friend void PrintTo(const Opening& opening, std::ostream* out) { *out << opening.name; }
};

const Opening kOpenings[] = {
    {"Window", {}},
    {"Emoticons", {"Emoticon_Button"}},
    {"Settings", {"Setting_Button"}},
    {"Blocked", {"Setting_Button", "Show"}},
    {"Guild", {"ChatMode_Button"}},
    {"Hero", {}, 0},
    {"Grades", {"Review_Button"}, 0},
    {"Piece", {}, 1},
    {"Jewel", {}, 2},
    {"Rune", {}, 4},
    {"Pet", {}, 5},
    {"Player", {}, 6},
    {"Card", {}, 7},
};

// With the environment variable POPUP_PICTURES set to a folder, a picture of each goes there; POPUP_SHAPE=1024x768
// chooses another display.
class ChatPopupsTest : public ChatTest, public testing::WithParamInterface<Opening> {
protected:
    // With something on every list.
    ChatPopupsTest() {
        FillRowTexts(Game::RSC(), "ENG");
        auto& blocked = *UserDataManager::CurrentUserData()->block_user_data_info;
        // The turn goes up only for people who are there, so twelve of them speak, each with the
        // next kind of news. MakeChatNews may have none for a turn, and then nothing is said.
        for (int turn = 0; const StandIn::Person* person : chat->People().All()) {
            if (turn >= 12) break;
            if (person->isAway) continue;
            chat->Say(*person, "Anybody up for the tower tonight? The last floor is a hard one (smile)");
            chat->Say(*person, "Tea is ready, and the lanterns are lit. (happy)", ChatType::GuildChat_V2);
            if (const auto news = StandIn::MakeChatNews(*person, turn++)) chat->Say(*news);
            // The offset keeps the blocked ids apart from those of the speakers, whose lines are
            // needed in the window.
            blocked.AddBlockUser(person->player.user_id + 1'000'000, person->player.nickname, Time::WallClock());
        }
        Step(60);
    }
    // Has to give the same view at each call, as the test opens the popup again before every tap.
    // So it closes what is open, goes back to the normal chat and empties the text field.
    void Open() {
        while (QFChatUI::IsWindowOpen()) PressBackKey();
        GameUI::HideToastPopup();
        OpenWindow();
        Chat().OnNormalChat();
        Chat().Get<TextField>("Body/01Top/Chattion_Frame/Text_Field").SetText("");
        if (GetParam().news >= 0) {
            // The same news is said at each Open, so the window's note of the previous one is
            // cleared first.
            Chat().prev_recv_notify_info = {};
            chat->Say(*StandIn::MakeChatNews(*chat->People().Find("Maple"), GetParam().news));
            Step(4);
            // Called only to mark what is on view as seen; the result is not needed.
            News();
            TouchNewestLine();
            RunFor(0.5);
        }
        for (const char* tap : GetParam().taps) {
            News();
            Tap(tap);
            RunFor(0.5);
        }
    }
    // What can be seen for the first time, but for clocks.
    std::string News() {
        static const std::regex clock(R"(\d+:\d\d:\d\d)");
        const std::string view = std::regex_replace(TextView::DescribeWithPictures(), clock, "");
        std::string news;
        for (const std::string& thing : Strings::Split(Strings::Replace(view, "\n", "  "), "  ")) {
            // The insert succeeds only for a thing that is new to seen_, so a second call on an
            // unchanged screen gives an empty text.
            if (seen_.insert(thing).second) news += "  " + thing;
        }
        return news;
    }
    // What a tap brings. Of another popup that is only its heading, as it has a file of its own.
    std::string Answer(const GameObject& tapped) {
        const IChatSubPopup* before = Chat().FrontPopup();
        // Marks the view before the tap as seen, so that the News below tells only what the tap
        // has changed.
        News();
        Finger::Tap(tapped);
        RunFor(0.5);
        const IChatSubPopup* front = Chat().FrontPopup();
        // The popup from before the tap is asked here even if the tap has closed it, so its object
        // has to outlive the closing.
        if (!QFChatUI::IsWindowOpen() || (before && !before->IsOpen())) return "  closes" + News();
        if (!front || front == before) return News();
        const bool hasWords = front->Object().GetComponentInChildren<SpriteText>();
        return "  opens " + front->Object().name + (hasWords ? ": " + TextView::Texts().front() : "");
    }
    // Of the foremost popup, or of the window.
    static std::vector<Control*> Controls() {
        const IChatSubPopup* front = Chat().FrontPopup();
        const GameObject& root = front ? front->Object() : Chat().Object();
        std::vector<Control*> controls = Finger::ReachableControls();
        std::erase_if(controls, [&](const Control* control) { return !control->Object().IsChildOf(root); });
        return controls;
    }

private:
    std::set<std::string> seen_;
};

TEST_P(ChatPopupsTest, ShowsAllItsWordsAndTakesTaps) {
    int width = 0, height = 0;
    const char* shape = std::getenv("POPUP_SHAPE");
    // Both numbers must be read; otherwise the display keeps its size.
    if (shape && std::sscanf(shape, "%dx%d", &width, &height) == 2) Screen::SetSize(width, height);
    Step();
    TakeErrors();  // Of the village, which is not there to hear of its new size.
    Open();
    EXPECT_THAT(Blemishes(), IsEmpty()) << ScreenText();
    std::string shown = TextView::DescribeWithPictures();
    if (const char* folder = std::getenv("POPUP_PICTURES"))
        SavePicture(std::filesystem::path(folder) / ("Chat" + std::string(GetParam().name) + ".png"));
    const size_t count = Controls().size();
    EXPECT_GT(count, 0u);
    for (size_t index = 0; index < count; ++index) {
        // The last tap may have closed or changed anything, so the popup is opened anew and its
        // controls are fetched again. They can be fewer than at first, and an index beyond them is
        // passed over.
        Open();
        const auto controls = Controls();
        if (index >= controls.size()) continue;
        SCOPED_TRACE(controls[index]->Object().Path());
        // The name is copied before Answer taps, since the tap may do away with the control.
        const std::string name = controls[index]->Object().name, answer = Answer(controls[index]->Object());
        if (!answer.empty()) shown += "--- " + name + answer + "\n";
        EXPECT_THAT(TakeErrors(), IsEmpty());
    }
    // The stored text belongs to the usual display, so with another shape only the flaws and
    // errors are checked.
    if (!shape) ExpectAsWritten(shown);
}

// The names become part of the test names, so they must differ and hold only letters, digits or
// underscores.
INSTANTIATE_TEST_SUITE_P(, ChatPopupsTest, testing::ValuesIn(kOpenings),
                         [](const auto& test) { return std::string(test.param.name); });

}  // namespace
}  // namespace gh
