/*
 * Checks the chat lines that float over the game outside the window. Tell hands lines to the chat
 * and lets them appear, and Floating reads the texts back from the popups in the common frame. How
 * many are shown and whether they stay comes from the player's shared settings, which the tests
 * change on the way.
 */
#include <gmock/gmock.h>

#include "features/chat/ChatNotifyPopup.h"
#include "features/chat/GameUIChat.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "support/ChatTest.h"
#include "ui/GameUI.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class FloatingNoticesTest : public ChatTest {
protected:
    FloatingNoticesTest() { RunFor(11); }  // Until what the chat has said at the start is gone.

    static void Tell(std::initializer_list<const char*> lines) {
        for (const char* line : lines) Chat().NotifyMessage(line);
        RunFor(0.6);
    }
    static std::vector<std::string> Floating() {
        std::vector<std::string> lines;
        const GameObject& frame = GameUI::uiCommonUI()->Get("NoticePopupFrame");
        for (const auto* line : frame.GetComponentsInChildren<ChatNotifyPopup>())
            lines.push_back(line->Get<UIDynamicLabel>("UI_NoticeBox540x32/Text").Text());
        return lines;
    }
};

TEST_F(FloatingNoticesTest, TheNewestFloatForAWhileAsManyAsThePlayerWants) {
    Tell({"one", "two", "three"});
    // Two lines are shown unless the player chooses otherwise, so the third pushes out the first.
    EXPECT_THAT(Floating(), ElementsAre("two", "three"));
    RunFor(7.6);
    EXPECT_THAT(Floating(), ElementsAre("three")) << "They leave one by one.";
    RunFor(1.6);
    EXPECT_THAT(Floating(), IsEmpty());

    UserDataManager::CommonData().chatLine.Set(3);
    UserDataManager::CommonData().chatDisplay.Set(true);
    // With chatDisplay on, lines do not run out: after 30 seconds the newest three still stand.
    Tell({"one", "two", "three", "four"});
    RunFor(30);
    EXPECT_THAT(Floating(), ElementsAre("two", "three", "four"));
    UserDataManager::CommonData().chatLine.Set(1);
    // Setting the value alone is not relied on; the chat is told to apply it, which drops the
    // older lines.
    Chat().RefreshChatLine();
    UserDataManager::CommonData().chatDisplay.Set(false);
    Chat().SetDisplayChatLine();
    Step();
    EXPECT_THAT(Floating(), ElementsAre("four"));
    RunFor(10);
    EXPECT_THAT(Floating(), IsEmpty());
}

TEST_F(FloatingNoticesTest, TheyWaitBehindAFullScreenForAsLongAsTheyAreNews) {
    Tell({"before"});
    Game::PushSubGameState(Game::SOCIAL_POPUP_STATE);
    Tell({"meanwhile"});
    EXPECT_THAT(Floating(), IsEmpty());
    Game::PopSubGameState();
    RunFor(0.6);
    EXPECT_THAT(Floating(), ElementsAre("before", "meanwhile"));

    Game::PushSubGameState(Game::SOCIAL_POPUP_STATE);
    // Longer than a line floats, so what was hidden has grown old by the time the screen closes.
    RunFor(11);
    Game::PopSubGameState();
    RunFor(0.6);
    EXPECT_THAT(Floating(), IsEmpty());
}

TEST_F(FloatingNoticesTest, ATouchOpensTheChat) {
    Tell({"hello"});
    Tap("UI_NoticeBox540x32");
    EXPECT_TRUE(QFChatUI::IsWindowOpen());
}

}  // namespace
}  // namespace gh
