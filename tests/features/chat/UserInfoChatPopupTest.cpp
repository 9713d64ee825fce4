#include <gmock/gmock.h>

#include "engine/base/Time.h"
#include "features/chat/ChatUserInfo.h"
#include "features/chat/FromPeer.h"
#include "features/chat/kinds/PlayerChats.h"
#include "features/chat/screens/UserInfoChatPopup.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitManager.h"
#include "features/social/BlockUserDataInfo.h"
#include "features/social/QFSocial.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "standin/chat/ChatNews.h"
#include "standin/people/People.h"
#include "standin/rules/Guild.h"
#include "support/ChatTest.h"

namespace gh {
namespace {

using testing::Contains;
using testing::HasSubstr;

// The popup behind a touched line of somebody who is no friend of the player's.
class UserInfoChatPopupTest : public ChatTest {
protected:
    UserInfoChatPopupTest() {
        OpenWindow();
        StandIn::People people(*Game::ghRSC);
        for (const StandIn::Person* person : people.All()) {
            const bool isFriend = QFSocial::Instance().getByUID(person->player.user_id) != nullptr;
            if (isFriend || person->guild || person->isAway) continue;
            stranger_ = FromJSON<CommonChat::UserData>(StandIn::PersonBlock(*person, Time::WallClock()));
            break;
        }
        Popup().OpenPopup(FromPeer::Sender(stranger_));
        server.TakeSeen();
    }
    static UserInfoChatPopup& Popup() { return *Chat().SubPopup<UserInfoChatPopup>(); }
    static void Press(std::string_view button) {
        Tap(button);
        RunRequests();
        Step(4);
    }

    CommonChat::UserData stranger_;
};

TEST_F(UserInfoChatPopupTest, AStrangerIsAskedAsAFriend) {
    chat->TakeSaid();
    Press("Ask as friend");
    EXPECT_EQ(ToastText(), "You have asked.");
    EXPECT_FALSE(Popup().IsOpen());
    const auto said = chat->TakeSaid();
    ASSERT_EQ(said.size(), 1u);
    EXPECT_EQ(said.front().message->chat_type, ChatType::FriendRequest_V2);
    EXPECT_THAT(said.front().recipients, testing::ElementsAre(stranger_.platform_uid));

    Popup().OpenPopup(FromPeer::Sender(stranger_));
    RunRequests();
    Press("Ask as friend");
    EXPECT_EQ(ToastText(), "You have asked this player already.");
}

TEST_F(UserInfoChatPopupTest, WhateverSomebodyTellsNamesTheGuildThatNeedsNoInvitation) {
    StandIn::People people(*Game::ghRSC);
    for (int turn = 0; turn < 10; ++turn) {
        const JSONObject news = JSONObject::Parse(StandIn::MakeChatNews(*people.Find("Maple"), turn)->GetJson());
        if (!news["user_data"].IsNull()) EXPECT_EQ(news["guild_user_data"]["guild_name"].Str(), "Lanternwatch") << turn;
    }
}

TEST_F(UserInfoChatPopupTest, WhoHasJoinedThePlayersGuildSpeaksForIt) {
    server.WithPlayer([this](StandIn::Player& player) {
        player.Of<StandIn::OwnGuild>().known[501].mates.push_back({.id = stranger_.user_id});
    });
    NewLines();
    chat->Say(chat->People().At(stranger_.user_id), "hello");
    Step(4);
    Popup().OnClose();
    ASSERT_TRUE(TouchNewestLine());
    EXPECT_THAT(ScreenText(), HasSubstr("Lanternwatch"));
}

TEST_F(UserInfoChatPopupTest, AStrangerIsVisitedFromTheVillageAlone) {
    Game::GameState = Game::BATTLE_STATE;
    Press("Visit");
    EXPECT_EQ(ToastText(), "You cannot do this during a battle.");
    EXPECT_THAT(TakeSentApis(), testing::Not(Contains("QFReqFriendVisit")));
}

TEST_F(UserInfoChatPopupTest, WhatABlockedPlayerSaysIsNotShown) {
    NewLines();
    NormalChat line;
    line.chat_type = ChatType::NormalChat_V2;
    line.msg = "hello";
    line.user_data = stranger_;
    Press("Block");
    EXPECT_THAT(ToastText(), HasSubstr(stranger_.nickname));
    chat->Say(line);
    Step(4);
    EXPECT_THAT(NewLines(), testing::IsEmpty());
    Press("Unblock");
    chat->Say(line);
    Step(4);
    EXPECT_THAT(NewLines(), testing::ElementsAre(HasSubstr("hello")));

    auto& blocked = *UserDataManager::CurrentUserData()->block_user_data_info;
    for (int64_t id = 1; id <= 30; ++id) blocked.AddBlockUser(id, "somebody", 0);
    Press("Block");
    EXPECT_EQ(ToastText(), "You can block no more players. Unblock somebody in the chat settings first.");
}

// No packet proves its sender, so what it tells must not replace what is known.
TEST_F(UserInfoChatPopupTest, AForgedSenderChangesNothingAboutAFriend) {
    const auto known = QFSocial::Instance().Friends().front();
    const auto hero = UnitManager::GetUnit(known->representer.unit_id, known->userid);
    const std::string picture = known->Avatar_Url();
    CommonChat::UserData forged;
    forged.user_id = known->userid;
    forged.platform_uid = known->platform_uid;
    forged.nickname = known->username;
    forged.avatar_url = "http://example.org/forged.png";
    forged.boss_unit = {.unit_rsc_id = 10001, .unit_id = 77, .quality_now = 2'000'000'000, .level_now = 1};
    Popup().OpenPopup(FromPeer::Sender(forged));
    EXPECT_EQ(known->Avatar_Url(), picture);
    EXPECT_FALSE(UnitManager::IsExist(77, known->userid));
}

}  // namespace
}  // namespace gh
