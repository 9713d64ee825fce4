// The publisher's events, their icon in the village and what the chat tells of them. The seasoned player's next feast
// begins two hours after the first login.

#include <gmock/gmock.h>

#include "app/startup/GameTexts.h"
#include "engine/base/Time.h"
#include "engine/controls/SpriteText.h"
#include "engine/io/ScriptedPhone.h"
#include "features/chat/ChatUserInfo.h"
#include "features/chat/kinds/PlayerNotices.h"
#include "features/events/requests/QFReqCommonInfoNoti.h"
#include "lobby/VillageTest.h"
#include "platform/CinnabarManager.h"
#include "platform/ModuleBuilder.h"
#include "support/ChatTest.h"

namespace gh {
namespace {

using namespace testing;

constexpr int64_t kHour = 3600;

void PassTime(int64_t seconds) {
    Time::SetWallClock(Time::WallClock() + seconds);
}

class WebEventIconTest : public VillageTest {
protected:
    WebEventIconTest() : VillageTest("seasoned") {
        PhoneScript();
        LoadGameTexts("ENG");
        ModuleBuilder::instance()->buildModule(ModuleBuilder::CINNABAR, true);
        Send<QFReqCommonInfoNoti>();
        Arrive();
        RunFor(2);
    }

    static std::string Countdown() {
        return Hud("MainHUD/LeftSideIconGroup/CinnabarIcon/Text_InApp").Get<SpriteText>("").Text();
    }
    static bool HasBadge() { return Hud("MainHUD/LeftSideIconGroup/CinnabarIcon/New_Icon").ActiveSelf(); }
    static auto OpenedPages() { return PhoneScript().CallsOf("OpenWithURLStringAndSizeAndParam"); }
};

TEST_F(WebEventIconTest, CountsDownToItsEventAndThenOpensThePage) {
    EXPECT_THAT(Countdown(), HasSubstr("01:59"));
    Tap("CinnabarIcon");
    EXPECT_EQ(ToastText(), "The event has yet to begin. Its sign counts hours and minutes.");
    EXPECT_THAT(OpenedPages(), IsEmpty());
    EXPECT_FALSE(HasBadge());

    PassTime(2 * kHour);
    RunFor(2);
    Tap("CinnabarIcon");
    ASSERT_THAT(OpenedPages(), SizeIs(1));
    EXPECT_THAT(OpenedPages()[0].Text(0), EndsWith("/300005"));
    EXPECT_THAT(OpenedPages()[0].Text(3), HasSubstr(R"("company":"velmora")"));

    RunFor(3);
    EXPECT_THAT(Countdown(), HasSubstr("D-"));
    PassTime(72 * kHour);
    RunFor(3);
    RunRequests();
    EXPECT_THAT(Countdown(), HasSubstr("23:")) << "the next feast is known";
}

class WebEventNoticesTest : public ChatTest {
protected:
    WebEventNoticesTest() {
        LoadGameTexts("ENG");
        NewLines();
        chat->TakeSaid();
    }
};

TEST_F(WebEventNoticesTest, TheChatTellsOnceADayWhatIsNew) {
    PassTime(3 * kHour);
    Send<QFReqCommonInfoNoti>();
    Step(5);
    EXPECT_TRUE(CinnabarManager::IsEventBadge);
    EXPECT_THAT(NewLines(),
                ElementsAre("The lantern feast has begun!", EndsWith("has won the golden lantern of the day!"),
                            "The lantern feast has a gift for you today."));
    EXPECT_THAT(chat->TakeSaid(), IsEmpty()) << "The village is not there yet.";

    Game::GameState = Game::BATTLE_STATE;
    Step(5);
    EXPECT_THAT(NewLines(), ElementsAre(HasSubstr("has come to the lantern feast!")));

    Send<QFReqCommonInfoNoti>();
    Step(5);
    EXPECT_THAT(NewLines(), IsEmpty());
    EXPECT_FALSE(CinnabarManager::IsEventBadge);
}

}  // namespace
}  // namespace gh
