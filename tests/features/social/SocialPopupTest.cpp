#include <gmock/gmock.h>

#include "core/UtilTime.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Time.h"
#include "engine/controls/TextField.h"
#include "features/social/QFSocial.h"
#include "features/social/requests/QFReqFriendRequestRecvList.h"
#include "features/social/screens/SocialPopupState.h"
#include "net/QFNetErrorCode.h"
#include "net/QFNetwork.h"
#include "player/PlayerInfo.h"
#include "standin/rules/Friends.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class SocialPopupTest : public SeasonedTest {
protected:
    SocialPopupTest() { Open(); }

    static void Open() {
        Enter(Game::PLAY_STATE);
        Game::PushSubGameState(SocialPopupState::kId);
        Settle();
    }
    static void Search(std::string_view name) {
        Tap("Search/SearchField");
        Game::GetSubGSO(SocialPopupState::kId)
            ->Get<TextField>("SocialUI/04Middle_LookFriend/Search/SearchField")
            .SetText(name);
        TapAndSettle("Search_Button");
    }
};

TEST_F(SocialPopupTest, AnEmptyListThatCameBehindAnotherTabIsNoLongerLoading) {
    Tap("TopButton04");
    TapAndSettle("TopButton01");
    QFSocial::InvitedList().Clear();
    TapAndSettle("TopButton04");
    EXPECT_THAT(ScreenText(), HasSubstr("Nobody owes you an answer."));
}

TEST_F(SocialPopupTest, RequestsAreAnsweredWhileThereArePlaces) {
    Game::RSC().general->friend_common_max_limit = 4;
    EXPECT_TRUE(CanTap(OnRowOf("Alder", "Button_Accept"))) << ScreenText();
    TapAndSettle(OnRowOf("Alder", "Button_Accept"));
    EXPECT_EQ(ToastText(), "Alder is your friend now.");
    EXPECT_FALSE(CanTap(OnRowOf("Alder", "Button_Accept"))) << "the others stay where they are";
    EXPECT_THAT(ScreenText(), HasSubstr("Accept (not now)"));
    TapAndSettle(OnRowOf("Cobweb", "Button_Accept"));
    EXPECT_THAT(ToastText(), HasSubstr("only 4 friends above level 25"));
    TapAndSettle(OnRowOf("Ivory", "Button_Accept"));
    TapAndSettle(OnRowOf("Cobweb", "Button_Refuse"));
    server.FailNext("QFReqFriendRequestRecvDelete", QFNetErrorCode::FAILURE_NOT_EXIST_FRIEND_REQUEST_RECV);
    TapAndSettle("Refuse all");
    EXPECT_EQ(QFSocial::ReceivedList().Count(), 2) << "a refused answer changes nothing";
    while (TopPopup() != SocialPopupState::kId) Game::PopSubGameState();
    Settle();  // The list comes anew.
    TapAndSettle("Refuse all");
    EXPECT_EQ(QFSocial::ReceivedList().Count(), 0);

    TapAndSettle("TopButton01");
    const auto isNew = [](std::string_view name) {
        return Game::GetSubGSO(SocialPopupState::kId)
            ->Get("SocialUI/03Middle_FriendGame/People/" + OnRowOf(name, "Flag_NEW"))
            .ActiveSelf();
    };
    EXPECT_TRUE(isNew("Alder") && isNew("Ivory") && !isNew("Maple"));
    ExpectSameAfterLogin();
}

TEST_F(SocialPopupTest, WhoAsksAnewIsNoFriendAnyMore) {
    server.WithPlayer([](StandIn::Player& player) {
        auto& friends = player.Of<StandIn::Friends>();
        friends.received.push_back({friends.list.front().id});
    });
    UserDB& people = UserDB::Instance();
    people.SetExist(UserDB::SubDB::FriendList);
    server.TakeSeen();
    Send<QFReqFriendRequestRecvList>();
    EXPECT_TRUE(people.IsbNeedUpdate(UserDB::SubDB::FriendList));
    EXPECT_THAT(TakeSentApis(), Contains("QFReqSecretStageList"));
}

TEST_F(SocialPopupTest, ASearchSaysWhyAndFindsWhomToAsk) {
    TapAndSettle("TopButton02");
    const std::pair<std::string, const char*> cases[] = {
        {PlayerInfo::username, "That is your own nickname."},
        {"Maple", "That player is your friend already."},
        {"Nobody", "There is no such player."},
    };
    for (const auto& [name, answer] : cases) {
        Search(name);
        EXPECT_EQ(ToastText(), answer);
        RunFor(3);
    }
    Search(" kestrel ");
    TapAndSettle("OK");
    EXPECT_EQ(ToastText(), "You have asked.");
    TapAndSettle("TopButton04");
    TapAndSettle(OnRowOf("Kestrel", "Button_TakeBack"));
    EXPECT_EQ(QFSocial::InvitedList().Count(), 2);
    ExpectSameAfterLogin();
}

TEST_F(SocialPopupTest, FacebookNeedsAnAccountAndALogin) {
    TapAndSettle("TopButton02");
    PlayerInfo::isGuestPlay = false;
    TapAndSettle("Invite on Facebook");
    EXPECT_EQ(ToastText(), LocalizedText::Get("Common_FailFacebookAutth")) << ScreenText();
    TapAndSettle("OK");
    PlayerInfo::isGuestPlay = true;
    TapAndSettle("Invite on Facebook");
    EXPECT_THAT(ScreenText(), HasSubstr("You are playing as a guest."));
}

TEST_F(SocialPopupTest, FriendsGetOneGiftADayAndCanBeLeft) {
    TapAndSettle("TopButton01");
    TapAndSettle("Send gifts");
    EXPECT_EQ(ToastText(), "Gifts sent: 1");
    RunFor(3);
    TapAndSettle("Send gifts");
    EXPECT_THAT(ToastText(), HasSubstr("The next one is due in"));
    TapAndSettle(OnRowOf("Rowan", "Button_Delete"));
    TapAndSettle("OK");
    EXPECT_FALSE(QFSocial::Instance().getByUsername("Rowan"));
    TapAndSettle(OnRowOf("Maple", "UnitIcon"));
    EXPECT_EQ(TopPopup(), Game::UNIT_INFO_POPUP_STATE);
    ExpectSameAfterLogin();
}

TEST_F(SocialPopupTest, AfterMidnightATapSendsTheNextGifts) {
    TapAndSettle("TopButton01");
    TapAndSettle("Send gifts");
    Time::SkipRealtime(Util::GetRemainTimeToTodayMidnight(QFNetwork::LocalServerTimeWithTimeZone()));
    RunFor(3);
    TapAndSettle("Send gifts");
    EXPECT_EQ(ToastText(), "Gifts sent: 2");
}

TEST_F(SocialPopupTest, AVisitShowsTheFriendsVillageAndEndsOnTheFriendsScreen) {
    TapAndSettle("TopButton02");
    const int64_t recommended = QFSocial::RecommendRefreshTime;
    TapAndSettle("TopButton01");
    TapAndSettle(OnRowOf("Maple", "Button_Visit"));
    EXPECT_FALSE(QFSocial::isHome);
    EXPECT_THAT(ScreenText(), HasSubstr("Maple"));
    TapAndSettle("VisitUIGroup/01Friend Button");
    RunFor(4);
    EXPECT_TRUE(QFSocial::isHome);
    EXPECT_EQ(TopPopup(), SocialPopupState::kId);
    EXPECT_EQ(QFSocial::RecommendRefreshTime, recommended);

    Game::PopSubGameState();
    Game::PushSubGameState(SocialPopupState::kId);
    Settle();
    EXPECT_TRUE(CanTap(OnRowOf("Alder", "Button_Accept"))) << "requests wait";
}

}  // namespace
}  // namespace gh
