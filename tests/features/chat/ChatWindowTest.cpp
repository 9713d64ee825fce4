#include <gmock/gmock.h>

#include "app/AtLogout.h"
#include "data/schema/GeneralRows.h"
#include "engine/base/Time.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/TextField.h"
#include "engine/input/Finger.h"
#include "engine/text/Utf.h"
#include "features/chat/ChatHistory.h"
#include "features/chat/Emoticon.h"
#include "features/chat/GameUIChat.h"
#include "features/chat/QFMessenger.h"
#include "features/chat/kinds/PlayerChats.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "features/guild/GuildMissionManager.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/BlockUserDataInfo.h"
#include "features/social/QFSocial.h"
#include "features/social/SocialInfo.h"
#include "features/social/screens/SocialPopupState.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/screens/DungeonGuidePopupState.h"
#include "net/QFNetErrorCode.h"
#include "player/UserCommonData.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "standin/rules/Guild.h"
#include "support/ChatTest.h"
#include "ui/GameUI.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr const char* kMessageField = "Body/01Top/Chattion_Frame/Text_Field";
constexpr const char* kChannelField = "Body/01Top/Channel_Frame/Text_Field";

class ChatWindowTest : public ChatTest {
protected:
    const StandIn::Person& Rowan() { return *chat->People().Find("Rowan"); }
    void Hear(auto... said) {
        chat->Say(said...);
        Step(3);
    }
    static std::string ShownIn(const char* field) { return Chat().Get<TextField>(field).Text(); }
    // Sets the text directly, so it has to run the field's own validator itself, if there is one,
    // on the whole text with the caret at 0. The commit handler is then called by hand, and six
    // frames leave time for the server's answer.
    static void Type(const char* field, std::string_view text) {
        auto& typed = Chat().Get<TextField>(field);
        int caret = 0;
        typed.SetText(typed.validate ? typed.validate(typed, std::string(text), caret) : std::string(text));
        typed.onCommit.Call(typed, typed);
        Step(6);
    }
};

TEST_F(ChatWindowTest, WhatThePlayerWritesIsMendedAndComesBack) {
    EXPECT_THAT(NewLines(), ElementsAre("You are on channel 1 now.", "You have joined your guild's chat."));
    const std::string laughs = "(laugh)(laugh)(laugh)(laugh)(laugh)";  // Shown as blanks.
    const std::string letters(80, 'a');
    // What is typed, what stands after the sender's name, and the toast. A line holds 80: 81
    // letters are cut to 77 plus three dots. The emoji counts for more than one, as 76 + 1 + 3
    // would just fit; the cut at 77 would split it, so it goes whole and 76 letters remain. A
    // sixth emoticon is dropped, while the blanks of the first five survive the trimming.
    const std::tuple<std::string, std::string, std::string> cases[] = {
        {"  Hello! ", "Hello!", ""},
        {"you idiot", "you ***", ""},
        {"one\\two[#FF0000]three", "one?two?three", "The text contains a character that the game cannot show."},
        {laughs + "(laugh) no more", "      no more", "A message can hold up to 5 emoticons."},
        {letters, letters, ""},
        {letters + "b", letters.substr(3) + "...", ""},
        {letters.substr(4) + "\U0001F600bcd", letters.substr(4) + "...", ""},  // No half of a character is left.
    };
    for (const auto& [typed, line, toast] : cases) {
        // The channel takes a line only two seconds after the last one; without this wait the next
        // case would be refused.
        RunFor(2);
        Write(typed);
        EXPECT_THAT(NewLines(), ElementsAre("[Veteran1001] : " + line));
        EXPECT_EQ(ToastText(), toast);
        EXPECT_EQ(ShownIn(kMessageField), "");
        // A toast left standing would be read by the next case, which may expect none.
        GameUI::HideToastPopup();
    }
    RunFor(2);
    // Nothing but blanks is not sent, and the field keeps them, whereas it is emptied after a line
    // that was sent.
    Write("   ");
    EXPECT_EQ(ShownIn(kMessageField), "   ");
    EXPECT_THAT(NewLines(), IsEmpty());
    EXPECT_THAT(ScreenText(), HasSubstr("Say something"));
}

TEST_F(ChatWindowTest, TheFieldTellsHowMuchALineHoldsAndTakesNoMore) {
    OpenWindow();
    Step(2);
    Tap("Say something");
    Step(2);
    EXPECT_THAT(ScreenText(), HasSubstr("up to 80 characters"));
    // Typing by finger meets the limit of the field itself: of 90 letters 80 stay, and the toast
    // tells why. Write gets past this limit, which is why the test above can send 81 and see them
    // shortened.
    Finger::Type(std::string(90, 'a'));
    EXPECT_EQ(ShownIn(kMessageField), std::string(80, 'a'));
    EXPECT_EQ(ToastText(), "No more than 80 characters fit in here.");
}

TEST_F(ChatWindowTest, TwoSecondsLieBetweenTwoLinesOnAChannel) {
    NewLines();
    Write("one");
    Write("two");
    EXPECT_THAT(NewLines(), ElementsAre("[Veteran1001] : one", "You can write again in 2 s."));
    // The button bears the name of the tab that is open, and a tap on it changes to the other one.
    // So this tap on "World" leads to the guild's tab, and the later one on "Guild" leads back.
    Tap("World");
    Write("three");
    EXPECT_THAT(NewLines(), ElementsAre("[Guild][Veteran1001] : three")) << "each channel has its own time";
    // A guild line is shown in both histories, but only the world's marks it with [Guild]. The
    // greeting is still here because this tab has not been read before.
    EXPECT_THAT(NewLines(Tab::GUILD_CHAT), ElementsAre("You have joined your guild's chat.", "[Veteran1001] : three"));
    // Together with the frames that have passed since "one", this completes the two seconds
    // counted from that line.
    RunFor(1.7);
    Tap("Guild");
    Write("four");
    EXPECT_THAT(NewLines(), ElementsAre("[Veteran1001] : four")) << "a refused line does not begin the time anew";
}

TEST_F(ChatWindowTest, AChannelIsChosenByItsNumberAndKept) {
    OpenWindow();
    // Channels run from 1 to 999,999: "0" is raised to 1, and "1234567" ends at the upper bound
    // instead of being cut to six digits. "x" and the empty text leave the channel as it was, so
    // these two rows rely on the row before them.
    for (const auto& [typed, channel] :
         {std::pair("0", 1), {"1234567", 999'999}, {"x", 999'999}, {"", 999'999}, {"7", 7}}) {
        Type(kChannelField, typed);
        EXPECT_EQ(chat->Channel(), channel) << typed;
        EXPECT_EQ(ShownIn(kChannelField), std::to_string(channel)) << typed;
    }
    EXPECT_THAT(NewLines(), Contains("You are on channel 7 now."));
    // The channel has to outlive the running client, so it is checked again after a new start.
    Restart();
    EnterChat();
    EXPECT_EQ(chat->Channel(), 7);

    chat->Refuse(true);
    QFMessenger::Instance()->DisconnectMessenger();
    Type(kChannelField, "8");
    EXPECT_EQ(ToastText(), "You are not connected to the chat yet. Try again in a moment.");
}

TEST_F(ChatWindowTest, OthersAreHeardUnlessTheyAreBlocked) {
    NewLines(), NewLines(Tab::GUILD_CHAT);
    // The line break and the colour tag each become one question mark, so a sender can neither
    // break the line nor colour it.
    Hear(Rowan(), "Good\nmorning [#FF0000]all");
    Hear(Rowan(), "Tea?", ChatType::GuildChat_V2);
    chat->Whisper(Rowan(), "psst");
    Step(3);
    EXPECT_THAT(NewLines(), ElementsAre("[Rowan] : Good?morning ?all", "[Guild][Rowan] : Tea?"));
    // A whisper is shown in the guild's tab alone, while the guild line above is found in both.
    EXPECT_THAT(NewLines(Tab::GUILD_CHAT), ElementsAre("[Rowan] : Tea?", "[Rowan] :  psst"));

    Ref<UserData> account = UserDataManager::CurrentUserData();
    // The block is written to the account directly, and the restart then shows that a newly
    // started client keeps to it.
    account->block_user_data_info->AddBlockUser(Rowan().player.user_id, "Rowan", Time::WallClock());
    Restart();
    EnterChat();
    OpenWindow();
    NewLines(), NewLines(Tab::GUILD_CHAT);
    // Speaks in the three ways a player can be heard, so that the same calls can be made once
    // while blocked and once after.
    const auto speak = [this] {
        Hear(Rowan(), "hello"), Hear(Rowan(), "hello", ChatType::GuildChat_V2);
        chat->Whisper(Rowan(), "hello");
        Step(3);
    };
    speak();
    EXPECT_THAT(NewLines(), IsEmpty());
    EXPECT_THAT(NewLines(Tab::GUILD_CHAT), IsEmpty());

    Tap("Setting_Button");
    RunFor(0.5);
    Tap("Show");
    RunFor(0.5);
    EXPECT_THAT(ScreenTexts(), testing::IsSupersetOf({"1/30", "Rowan", "2026-06-01"}));
    // Unblocking works at once: the count falls from 1 to 0, and the same speech is heard without
    // another restart.
    Tap("Unblock");
    RunFor(0.5);
    EXPECT_THAT(ScreenTexts(), testing::IsSupersetOf({"0/30", "You have blocked nobody."}));
    speak();
    EXPECT_THAT(NewLines(), ElementsAre("[Rowan] : hello", "[Guild][Rowan] : hello"));
}

// Anybody can send anything through the chat server.
TEST_F(ChatWindowTest, AForgedSenderDoesNoMoreThanShowALine) {
    NewLines();
    const auto friendOfPlayer = QFSocial::Instance().getByUsername("Rowan");
    // Gives the friend a known picture and keeps a copy of its address, to tell later whether a
    // message could replace it.
    const std::string photo = friendOfPlayer->GetSocialInfo()->avatar_url = "https://photos.test/rowan";
    NormalChat forged;
    forged.chat_type = ChatType::NormalChat_V2;
    forged.msg = "hi";
    // The ids are those of a real friend, so the client can match the sender to somebody it knows;
    // the values beside them are far out of range.
    forged.user_data = {.user_id = friendOfPlayer->userid,
                        .level = 2'000'000'000,
                        .platform_uid = friendOfPlayer->platform_uid,
                        .nickname = "Row[#FF0000]an" + std::string(500, 'x'),
                        .prev_group = -5,
                        .avatar_url = "https://elsewhere.test/",
                        .boss_unit = {.unit_rsc_id = 10002, .unit_id = 3, .quality_now = 2'000'000'000}};
    Hear(forged);
    constexpr int64_t kStranger = 7;  // The client may meet that player in the arena.
    forged.user_data.platform_uid = kStranger;
    // The second message has an id that belongs to no friend and a unit that does not exist. It
    // must still be shown, but its picture must not be stored for that id.
    forged.user_data.boss_unit.unit_rsc_id = -1;
    Hear(forged);
    // The colour tag shrinks to one question mark, and the overlong name is cut to the limit for
    // nicknames in the game data.
    const std::string name = Utf::Left("Row?an" + std::string(500, 'x'), Game::RSC().general->limit_byte_nickname);
    EXPECT_THAT(NewLines(), ElementsAre("[" + name + "] : hi", "[" + name + "] : hi"));
    EXPECT_EQ(friendOfPlayer->GetSocialInfo()->avatar_url, photo);
    EXPECT_EQ(AmbrelUserDB::Instance().GetUserInfo(kStranger).avatar_url, "");

    // Bodies that do not fit their packet: bare words instead of JSON, a string where user_data
    // should be an object, a list instead of an object. None may add a line, and the connection
    // must outlast them all.
    chat->Send(PACKET_ID_USER_CHAT_NOTIFY, AsBytes("no text"));
    chat->SendText(PACKET_ID_USER_CHAT_NOTIFY, AsBytes("cut"));
    chat->SendText(PACKET_ID_USER_WHISPER_NOTIFY, AsBytes(R"({"language_code":"","msg":"?","user_data":"?"})"));
    chat->SendText(PACKET_ID_SERVER_CHAT_NOTIFY, AsBytes("[]"));
    chat->Send(PACKET_ID_USER_INFO_LIST_RES, StandInChatServer::Packet().Add(int32_t{1}, int32_t{2'000'000'000}).bytes);
    chat->Send(PACKET_ID_PING_RES, StandInChatServer::Packet().Add(int32_t{0x7FFFFFFF}).bytes);
    Step(10);
    EXPECT_THAT(NewLines(), IsEmpty());
    EXPECT_TRUE(chat->HasPlayer());
}

TEST_F(ChatWindowTest, AHistoryKeepsItsNewestLinesAndLetsThePlayerReadOlderOnes) {
    OpenWindow();
    const auto& list = Chat().Get<ScrollList>("Body/ChatHistory");
    for (int i = 0; i < 120; ++i) Chat().AddMessageForLight(std::to_string(i));
    Step();
    // Of the lines "0" to "119" the list keeps the last 101, one more than MaxChatHistoryCount. So
    // "19" is the oldest left, and the greetings are gone too.
    EXPECT_EQ(list.Count(), ChatHistory::MaxChatHistoryCount + 1);
    EXPECT_EQ(list.Item(0)->Object().Get<UIDynamicLabel>("Message").Text(), "19");
    EXPECT_EQ(list.ScrollPosition(), 1);
    // Position 1 is the newest end. Once the player has scrolled up to 0.3, a new line must not
    // pull the list back down.
    Chat().Get<ScrollList>("Body/ChatHistory").SetScrollPosition(0.3f);
    Step();
    Chat().AddMessageForLight("news");
    EXPECT_LT(list.ScrollPosition(), 0.5f);
}

TEST_F(ChatWindowTest, FriendsAndMatesAreFoundOnTheirChannels) {
    const StandIn::Person& briar = *chat->People().Find("Briar");  // Both.
    Game::Push<SocialPopupState>();
    Tap("Friends");
    Settle();
    EXPECT_THAT(ScreenText(), HasSubstr("Channel " + std::to_string(briar.ChatChannel())));

    int calls = 0;
    // One callback serves the whole request: it runs once, although two ids are asked for.
    Chat().SendUserInfoList({briar.PlatformId(), 5}, [&] { ++calls; });
    Step(6);
    EXPECT_EQ(calls, 1);
    const GuildMember* mate = GuildDataManager::myGuildInfo().GetMemberInfoByPlatformId(briar.PlatformId());
    // The member may not be found, so the pointer is tested before the channel is compared.
    EXPECT_TRUE(mate && mate->chat_group_num == briar.ChatChannel());
}

TEST_F(ChatWindowTest, ALogoutLeavesNothing) {
    OpenWindow();
    Write("secret");
    AtLogout::ForgetAll();
    // Checked before any frame runs, so the window and its instance must be gone as soon as
    // ForgetAll returns.
    EXPECT_FALSE(QFChatUI::Instance() || QFChatUI::IsWindowOpen());
    // The server learns of the parting only after some frames.
    Step(3);
    EXPECT_FALSE(chat->HasPlayer());
    EnterChat();
    NewLines();
    EXPECT_THAT(ScreenText(), testing::Not(HasSubstr("secret")));
    // The new window starts on the world's tab, with nothing of the former history.
    EXPECT_EQ(Chat().CurrentChatType(), Tab::NORMAL_CHAT);
}

TEST_F(ChatWindowTest, TheChatButtonClosesFromTheFront) {
    OpenWindow();
    Tap("Setting_Button");
    RunFor(0.5);
    auto& device = UserDataManager::CommonData();
    // The number of floating lines goes from 1 to 3, and the arrow at either end cannot be tapped.
    // One tap up reaches 3, two taps down reach 1.
    Tap("ArrowButton2");
    EXPECT_TRUE(device.chatLine() == 3 && !CanTap("ArrowButton2"));
    Tap("ArrowButton1"), Tap("ArrowButton1");
    EXPECT_TRUE(device.chatLine() == 1 && !CanTap("ArrowButton1"));
    Tap("ChattingMessgeOnOff");
    EXPECT_TRUE(device.chatDisplay());
    Tap("Show");
    RunFor(0.5);
    // One press of the back key closes what is in front and leaves the one behind it: blocked
    // players, then settings, then the chat. The empty text in the last row is found in any
    // screen, so only the closing is checked there.
    for (const auto& [left, gone] :
         {std::pair("Chat settings", "Blocked players"), {"World", "Chat settings"}, {"", "World"}}) {
        EXPECT_THAT(ScreenText(), HasSubstr(gone));
        PressBackKey();
        Step(2);
        EXPECT_THAT(ScreenText(), AllOf(HasSubstr(left), testing::Not(HasSubstr(gone))));
    }
    EXPECT_FALSE(QFChatUI::IsWindowOpen());
}

TEST_F(ChatWindowTest, AnEmoticonIsPickedForTheLine) {
    OpenWindow();
    Tap("Emoticon_Button");
    RunFor(0.3);
    Tap("Emoticon_7");
    Step();
    EXPECT_EQ(ShownIn(kMessageField), Emoticon::GetEmoticonText(Emoticon::EmoticonType::Embarrassed));
    EXPECT_TRUE(Chat().Get<TextField>(kMessageField).HasFocus());
    // The picker closes by itself after a choice, and the focus goes to the field so that the
    // player can write on.
    EXPECT_FALSE(CanTap("Emoticon_7"));
    Finger::Done();
    Step(6);
    EXPECT_THAT(ScreenText(), HasSubstr("Veteran1001: \"(blush)\""));
}

TEST_F(ChatWindowTest, ALessonsPageAndPointerCloseItWithAllThatIsOpenInIt) {
    // Two ways by which a lesson takes over the screen: a page of explanation and a pointer.
    const std::function<void()> lessons[] = {
        [] { GameUI::OpenExplainPopup(EXPLAIN_STATE::TUTO_SOCIAL_MENU); },
        [] { DungeonGuidePopupState::ClickAnywhereGuide(nullptr, 0, 0, DungeonGuidePopupState::IndicatorType::None); },
    };
    for (const auto& teach : lessons) {
        OpenWindow();
        Tap("Emoticon_Button");
        RunFor(0.3);
        teach();
        RunFor(0.3);
        // Neither the window nor the emoticon picker inside it may stay open, since they would lie
        // over the lesson.
        EXPECT_FALSE(QFChatUI::IsWindowOpen() || CanTap("Emoticon_7"));
        // Takes the lesson away, so that the second round opens the chat from the same state as
        // the first.
        Game::ClearSubGameState();
    }
}

TEST_F(ChatWindowTest, EmoticonsCountForTheGuildsMission) {
    constexpr int32_t kSayItWithASmile = 1023;
    // Sets the mission on the server's side before the chat is entered, with a count that one more
    // emoticon is enough to change.
    ChangePlayer([](StandIn::Player& player) {
        player.Of<StandIn::OwnGuild>().known[501].missions.board[0] = {.id = kSayItWithASmile, .done = 2};
    });
    EnterChat();
    const MissionInfoInstance& mission = GuildDataManager::myGuildInfo().mission_info_list[0];
    // The bare word is no emoticon. Only "(smile)", in brackets, counts, and it has to wait two
    // seconds like any other line.
    Write("smile");
    EXPECT_EQ(mission.mission_state, QFGuild::MISSION_STATE::NONE);
    RunFor(2);
    Write("hello (smile)");
    EXPECT_NE(mission.mission_state, QFGuild::MISSION_STATE::NONE);
}

TEST_F(ChatWindowTest, WithoutAGuildThereIsNoGuildChat) {
    OpenWindow();
    Tap("World");
    // Takes the membership away while the guild's tab is open, the one case in which the player
    // could be stuck there. The tap after it leads back, and the next one is refused with a toast.
    GuildDataManager::myGuildInfo().userInfo = {};
    Tap("Guild");
    EXPECT_TRUE(CanTap("World")) << "the way back is open";
    Tap("World");
    EXPECT_EQ(ToastText(), "Join a guild to talk with its members.");
    // Opening the chat by its button compares the channels with the membership, and after some
    // frames the server no longer has the player in a guild channel.
    GameUI::ChattingButton();
    Step(6);
    EXPECT_EQ(chat->Guild(), 0) << "who has left the guild leaves its channel";
    EXPECT_THAT(NewLines(), Contains("You have left your guild's chat."));
}

}  // namespace
}  // namespace gh
