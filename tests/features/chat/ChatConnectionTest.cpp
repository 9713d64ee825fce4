#include <gmock/gmock.h>

#include <algorithm>
#include <limits>
#include <set>
#include <string>
#include <utility>

#include "app/Game.h"
#include "engine/base/Time.h"
#include "engine/scene/Frame.h"
#include "features/chat/QFMessenger.h"
#include "net/QFNetErrorCode.h"
#include "standin/rules/Guild.h"
#include "support/ChatTest.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

class ChatConnectionTest : public ChatTest {
protected:
    // With a village that looks after the connection once a second.
    bool IsBackWithin(int seconds) {
        // Stops at the first greeting of channel 1, which marks a finished login. A false is
        // useful too: on a working connection it shows that no new login took place in that time.
        // The lines read on the way are gone for later checks.
        for (; seconds > 0; --seconds) {
            QFMessenger::Instance()->Reconnect();
            RunFor(1);
            for (const std::string& line : NewLines()) {
                if (line == "You are on channel 1 now.") return true;
            }
        }
        return false;
    }
};

TEST_F(ChatConnectionTest, ThePlayerReadsWhyTheServerEndsItAndIsSoonBack) {
    // An empty reason means that the connection ends without a line for the player.
    const std::pair<ChatError, std::string> cases[] = {
        {ChatError::ERROR_SAME_USER_CONNECT, "You have entered the chat from another device."},
        {ChatError::ERROR_INVALID_USER, "The chat server does not know you. You will be signed in anew."},
        {ChatError::ERROR_INVALID_SERVER_ID, ""},
        {ChatError::ERROR_MAX_USER, "The chat is full. You will be let in when there is room."},
        {ChatError::ERROR_MANY_CHAT_MSG, "You have said too much at once. You will be back in a moment."},
    };
    for (const auto& [error, reason] : cases) {
        NewLines();
        chat->Dismiss(error);
        Step(4);
        EXPECT_EQ(NewLines(), reason.empty() ? std::vector<std::string>() : std::vector{reason});
        EXPECT_FALSE(QFMessenger::Instance()->IsConnected());
        EXPECT_TRUE(IsBackWithin(30));
    }
}

TEST_F(ChatConnectionTest, ASilentServerIsLeftAndAnUnansweredLoginGivenUp) {
    NewLines();
    chat->isFrozen = true;
    RunFor(45);
    EXPECT_THAT(NewLines(), ElementsAre("The connection to the chat is lost. It will come back by itself."));
    // The server is still frozen, so each new login stays without an answer and no greeting can
    // come.
    EXPECT_FALSE(IsBackWithin(60)) << "it takes the connection, but never answers";
    chat->isFrozen = false;
    EXPECT_TRUE(IsBackWithin(60));
    EXPECT_FALSE(IsBackWithin(60)) << "the connection lasts as long as the server answers";
}

// It would connect later, when nobody is there to log in.
TEST_F(ChatConnectionTest, AnAttemptThatIsGivenUpLeavesNoConnection) {
    QFMessenger& messenger = *QFMessenger::Instance();
    messenger.DisconnectMessenger();
    // The attempt begins while the server refuses and is given up before it lets anybody in. One
    // left running would get through in the 5 seconds after Refuse(false), and either side would
    // then show a connection.
    chat->Refuse(true);
    messenger.ConnectMessenger(0);
    RunFor(1);
    messenger.DisconnectMessenger();
    chat->Refuse(false);
    RunFor(5);
    EXPECT_FALSE(messenger.IsConnected() || chat->HasPlayer());
    EXPECT_TRUE(IsBackWithin(30));
}

TEST_F(ChatConnectionTest, ALoginWithoutAnAnswerDoesNotEndTheNextConnection) {
    NewLines();
    QFMessenger& messenger = *QFMessenger::Instance();
    RunFor(15);
    chat->isFrozen = true;
    messenger.DisconnectMessenger();
    EXPECT_FALSE(IsBackWithin(24)) << "It is connected again, but nobody answers.";
    ASSERT_TRUE(messenger.IsConnected());
    // Replaces the server while a login is still waiting for its answer. If that wait went on into
    // the next connection, it would end it, and a second greeting would turn up in the 40 seconds
    // below.
    chat.emplace(server).isQuiet = true;  // The former one ends without a word.
    EXPECT_TRUE(IsBackWithin(20));
    EXPECT_FALSE(IsBackWithin(40)) << "It stays.";
}

TEST_F(ChatConnectionTest, AGuildTellsOnceThatItHasTakenThePlayer) {
    // Each count covers only the lines since the last reading, so a welcome told twice in one
    // stretch gives 2 and one from an earlier stretch does not count.
    const auto countTold = [this](double seconds) {
        RunFor(seconds);
        return std::ranges::count_if(NewLines(), [](const std::string& line) {
            return line.ends_with("Your guild has taken you in. Welcome!");
        });
    };
    chat->isQuiet = false;
    server.WithPlayer([](StandIn::Player& player) { player.Of<StandIn::OwnGuild>().is_news = true; });
    QFMessenger::Instance()->DisconnectMessenger();
    ASSERT_TRUE(IsBackWithin(30));
    EXPECT_EQ(countTold(65), 1) << "while the player was away";
    server.WithPlayer([](StandIn::Player& player) {
        auto& own = player.Of<StandIn::OwnGuild>();
        // Takes the player out of the guild and turns that guild into one asked a day (86400
        // seconds) ago. std::exchange reads the id and clears it in one step, so the request keeps
        // the old id while own.id becomes 0.
        own.asked = {{std::exchange(own.id, 0), player.now - 86400}};
    });
    EXPECT_EQ(countTold(125), 1) << "while the player is there";
}

TEST_F(ChatConnectionTest, ThePeopleTalkOfTheDayAndAllHaveTheirSay) {
    // 90 turns of 120 seconds move the clock by three hours at most. The check for Tuesday's text
    // below needs the whole run to stay on Monday.
    constexpr int kTurn = 120, kMostTurns = 90;  // The history keeps some more.
    chat->isQuiet = false;
    QFMessenger::Instance()->DisconnectMessenger();
    NewLines();
    ASSERT_TRUE(IsBackWithin(30));
    std::set<std::string> people, talk;
    const int64_t monday = Time::WallClock();
    for (int turn = 0, repeated = 0; turn < kMostTurns && repeated == 0; ++turn) {
        Time::SetWallClock(monday + turn * kTurn);
        for (int second = 0; second < 60; ++second) StepFrame(1);
        for (const std::string& line : NewLines()) {
            // Splits a line into speaker and text at "] : ". Lines without it and those of the
            // guild are left out.
            const size_t end = line.find("] : ");
            if (end == std::string::npos || line.starts_with("[Guild]")) continue;
            people.insert(line.substr(0, end));
            // The insert fails for a text that was there before, which adds 1 and ends the loop
            // after this turn. So talk holds the different texts up to the first repetition.
            repeated += !talk.insert(line.substr(end)).second;
        }
    }
    EXPECT_GE(people.size(), 10u);
    EXPECT_GE(talk.size(), 40u) << "before the first comes again";
    EXPECT_THAT(talk, Contains(HasSubstr("Colossus")));
    EXPECT_THAT(talk, Not(Contains(HasSubstr("Kraken")))) << "It comes on Tuesday.";
}

TEST_F(ChatConnectionTest, WhileTheLineIsDownItAsksOnceAndLeavesTheDialogInReach) {
    NewLines();
    QFMessenger::Instance()->DisconnectMessenger();
    OpenWindow();
    Tap("Setting_Button");
    server.BreakNext(StandInGameServer::Mishap::Drop);
    EXPECT_FALSE(IsBackWithin(150));
    // IsBackWithin has called Reconnect 150 times by now, yet the one request that broke is still
    // the only one waiting.
    EXPECT_EQ(QFNetwork::PacketQueue.size(), 1u);
    ASSERT_TRUE(ErrorDialogText());
    // The chat window and its settings are open, so this also shows that the dialog can be reached
    // above them.
    ConfirmErrorDialog();
    EXPECT_TRUE(IsBackWithin(30));
}

TEST_F(ChatConnectionTest, TheOperatorsTextsRollOverTheGame) {
    const auto banner = [](const char* name) -> std::string {
        // Gives the text of the whole screen and not only of the banner, which is why the checks
        // search for a part of it.
        const GameObject& body = QFMessenger::Instance()->Get(std::string(name) + "/Body");
        return body.ActiveSelf() ? ScreenText() : "";
    };
    Game::PushSubGameState(Game::SOCIAL_POPUP_STATE);
    // The 2 also sets the time for "Second", in spite of its 9. After the popup has gone, "First"
    // is up at 1 second, "Second" at 3, and at 6 both are over.
    chat->Announce("First", 2);
    RunFor(3);
    EXPECT_EQ(banner("SystemNotice"), "") << "A screen can be read undisturbed.";
    Game::PopSubGameState();
    chat->Announce("Second", 9);
    RunFor(1);
    EXPECT_THAT(banner("SystemNotice"), testing::HasSubstr("First"));
    RunFor(2);
    EXPECT_THAT(banner("SystemNotice"), testing::HasSubstr("Second"));
    RunFor(3);
    EXPECT_EQ(banner("SystemNotice"), "") << "each is seen as long as the first";

    const auto event = [](std::string_view language, std::string_view text, std::string_view start,
                          std::string_view end) {
        return JSONObject::Object({{"delay", 1},
                                   {"market", ""},
                                   {"version", ""},
                                   {"language", language},
                                   {"msg", JSONObject::Array({"", text})},
                                   {"datetime_start", start},
                                   {"datetime_end", end}});
    };
    // The reply has to be in place before AnnounceNewEvents makes the client ask for the list.
    server.ReplyNext("QFReqNoticeEventList",
                     JSONObject::Object(
                         {{"notice_event_list",
                           JSONObject::Array({event("ENG", "Over", "2000-01-01 00:00:00", "2001-01-01 00:00:00"),
                                              event("ENG", "Now", "2001-01-01 00:00:00", "2099-01-01 00:00:00"),
                                              event("KOR", "Korean", "2001-01-01 00:00:00", "2099-01-01 00:00:00"),
                                              event("ENG", "Late", "2001-01-01 00:00:00", "2099-01-01 00:00:00")})}}));
    chat->AnnounceNewEvents();
    RunFor(11);
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqNoticeEventList"));
    std::vector<std::string> seen;
    for (int second = 0; second < 8; ++second) {
        QFMessenger::Instance()->UpdateCampaignNotify();
        RunFor(1);
        const std::string text = banner("CampaignNotice");
        for (const char* word : {"Over", "Now", "Korean", "Late"}) {
            // Notes a word only when it differs from the last one, so a text that stays up for
            // several seconds counts once.
            if (text.find(word) != std::string::npos && (seen.empty() || seen.back() != word)) seen.push_back(word);
        }
    }
    EXPECT_THAT(seen, ElementsAre("Now")) << "one in another language ends the list";
}

TEST_F(ChatConnectionTest, AnAnnouncementGoesOnAfterAChangeOfScene) {
    SystemMessageStruct news;
    news.delay = 3;
    news.msgList = {"The fair opens", "The fair is open"};
    news.end_time = std::numeric_limits<int64_t>::max();
    // Plays the arrival in the village: the list is emptied and the same news is added again. How
    // far it has been told must survive this.
    const auto enterVillage = [&] {
        Game::GameState = Game::PLAY_STATE;
        QFMessenger::Instance()->SetEventNoticeEmpty();
        QFMessenger::Instance()->AddCampaignNotifyMessageList(news);
    };
    const auto shownAfter = [](double seconds) {
        QFMessenger::Instance()->UpdateCampaignNotify();
        RunFor(seconds);
        const std::string screen = ScreenText();
        return screen.find("The fair opens") != screen.npos     ? 1
               : screen.find("The fair is open") != screen.npos ? 2
                                                                : 0;
    };
    enterVillage();
    // With a delay of 3 the first text is up at 1 second and the second at 4.5. The load of a
    // scene hides it, the next visit goes on with the second, and after that the news stays silent
    // even when it is added again.
    EXPECT_EQ(shownAfter(1), 1);
    EXPECT_EQ(shownAfter(3.5), 2);
    Game::GameState = Game::SCENELOAD_STATE;
    EXPECT_EQ(shownAfter(5), 0);
    enterVillage();
    EXPECT_EQ(shownAfter(1), 2);
    EXPECT_EQ(shownAfter(2), 0);
    enterVillage();
    EXPECT_EQ(shownAfter(1), 0) << "It has been told.";
}

}  // namespace
}  // namespace gh
