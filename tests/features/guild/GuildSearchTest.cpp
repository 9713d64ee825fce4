#include <gmock/gmock.h>

#include "app/Game.h"
#include "engine/input/Finger.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/screens/GuildInfoPopupUI.h"
#include "features/guild/screens/GuildPopupState.h"
#include "net/ServerReturnCodes.h"
#include "standin/rules/Guild.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::HasSubstr;
using testing::Not;

// Somebody without a guild, whom one has invited.
class GuildSearchTest : public PlayerTest {
protected:
    static void Open() {
        Enter(Game::PLAY_STATE);
        Game::PushSubGameState(GuildPopupState::kId);
        Settle();
        Settle();
    }
    static void Search(std::string_view name) {
        Tap("SearchField");
        Finger::Type(name);
        Finger::Done();
        Settle();
    }
    static int32_t GuildId() { return GuildDataManager::myGuildInfo().userInfo.guild_id; }
};

TEST_F(GuildSearchTest, AnInvitationIsAccepted) {
    Open();
    Search("Stillharbor");
    EXPECT_EQ(PopupText("Popup/Text_Bottom"), "You join at once.");
    TapAndSettle("Close");
    TapAndSettle("Details");
    server.FailNext("QFReqGuildRequestUserAccept", ServerReturnCodes::FAILURE_GUILD_ALREADY_MAX_MEMBER_COUNT);
    TapAndSettle("Popup/Button_Join");
    EXPECT_THAT(ScreenText(), HasSubstr("Stillharbor")) << "It still stands";
    TapAndSettle("Join");
    EXPECT_EQ(GuildId(), 504);
    EXPECT_TRUE(GuildDataManager::findGuildInfo().guilds.empty());
    TapAndSettle("OK");  // That the player's place has changed.
    EXPECT_TRUE(GuildPopupState::IsUpdateUI(GuildPopupState::GUILD_TAB::MISSION));
    ExpectSameAfterLogin();
}

TEST_F(GuildSearchTest, OneGuildTakesThePlayerAtOnceAndAnotherIsAsked) {
    Open();
    Search("Lanternwatch");
    EXPECT_THAT(ScreenText(), HasSubstr("Members: 14 of 16"));
    EXPECT_THAT(ScreenText(), HasSubstr("The guild decides within a day whether you may join."));
    TapAndSettle("Popup/Button_Join");
    EXPECT_THAT(ToastText(), HasSubstr("You have asked to join this guild."));
    EXPECT_EQ(GuildId(), 0);
    TapAndSettle("Recommended");
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Hearthside"), Not(HasSubstr("Lanternwatch"))));
    TapAndSettle("Find a guild");

    Search("hearth");
    EXPECT_EQ(PopupText("Popup/Text_Bottom"), "You join at once.");
    TapAndSettle("Popup/Button_Join");
    EXPECT_EQ(GuildId(), 503);
    ExpectSameAfterLogin();
}

TEST_F(GuildSearchTest, TheMembersOfARecommendedGuildComeWithTheFirstLook) {
    Open();
    TapAndSettle("Recommended");
    for (int32_t look = 0; look < 2; ++look) {
        server.TakeSeen();
        TapAndSettle("Details");
        EXPECT_EQ(server.TakeSeen().empty(), look > 0);
        EXPECT_THAT(ScreenText(), HasSubstr("Members: 5 of 16"));
        TapAndSettle("Close");
    }
}

TEST_F(GuildSearchTest, AGuildIsSoughtOnlyByANameThatItMayHave) {
    Open();
    Search("  ");
    EXPECT_EQ(ToastText(), "");
    Search("a");
    EXPECT_THAT(ToastText(), HasSubstr("at least 2"));
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Name of a guild")));  // The letter stays.
    Search("bcdefghijklmnopqr");
    EXPECT_THAT(ToastText(), HasSubstr("2 to 16"));
    EXPECT_THAT(ScreenText(), HasSubstr("Name of a guild"));
    Search("What?!");
    EXPECT_THAT(ScreenText(), HasSubstr("only letters and digits"));
    TapAndSettle("OK");
    Search("moderator");
    EXPECT_THAT(ScreenText(), HasSubstr("forbidden word"));
    TapAndSettle("OK");
    Search("Nobodies");
    EXPECT_THAT(ToastText(), HasSubstr("guild"));
}

TEST_F(GuildSearchTest, AnAnswerLeavesTheNameThatIsBeingWritten) {
    Enter(Game::PLAY_STATE);
    server.SetDelay(3);
    Game::PushSubGameState(GuildPopupState::kId);
    RunFor(1);
    Tap("SearchField");
    Finger::Type("Lantern");
    RunFor(15);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Lantern"), HasSubstr("Stillharbor")));
}

// Who left a guild may not return for a day.
TEST_F(GuildSearchTest, WhoHasLeftAGuildCannotReturnAtOnce) {
    ChangePlayer([](StandIn::Player& player) { player.Of<StandIn::OwnGuild>().left[504] = player.now - 10; });
    Open();
    const auto expectCountdown = [](std::string_view place) {
        const std::string notice = PopupText(place);
        EXPECT_THAT(notice, HasSubstr("You may return in 23:59:"));
        RunFor(3);
        EXPECT_NE(PopupText(place), notice) << "it runs on";
    };
    Tap("Join");
    expectCountdown("Popup/Text_Notice");
    TapAndSettle("OK");
    TapAndSettle("Details");
    expectCountdown("Popup/Text_Bottom");
    EXPECT_EQ(GuildId(), 0);
}

}  // namespace
}  // namespace gh
