#include <gmock/gmock.h>

#include "app/Game.h"
#include "engine/input/Finger.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/GuildBoardRequests.h"
#include "features/guild/screens/GuildBoardPopupState.h"
#include "features/guild/screens/GuildPopupState.h"
#include "lobby/GameUIVillage.h"
#include "standin/rules/Guild.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::HasSubstr;
using testing::Not;

class GuildBoardTest : public SeasonedTest {
protected:
    void Open() {
        EnterVillage();
        Game::PushSubGameState(GuildPopupState::kId);
        Settle();
    }
    static void Commit(std::string_view text) {
        Finger::Type(text);
        Finger::Done();
        Settle();
    }
};

TEST_F(GuildBoardTest, APostIsWrittenChangedAndDeleted) {
    Open();
    EXPECT_EQ(GuildBoardPopupState::NewDataCount(), 3);
    EXPECT_TRUE(Game::Popup<GuildPopupState>()
                    .Find("GuildUI/03Middle_SubPanel/3_MISSION/Contents/Button_GuildBoard/Icon_New")
                    ->ActiveSelf());
    TapAndSettle("Button_GuildBoard");
    EXPECT_EQ(GuildBoardPopupState::NewDataCount(), 0);
    EXPECT_THAT(ScreenText(), HasSubstr("Who lends me a healer?"));

    TapAndSettle("Button_Write");
    Commit("The gate is open");
    EXPECT_THAT(ScreenText(), HasSubstr("The gate is open"));
    TapAndSettle("Change");
    Commit(" again");
    EXPECT_THAT(ScreenText(), HasSubstr("The gate is open again"));
    TapAndSettle("Delete");
    EXPECT_THAT(ScreenText(), Not(HasSubstr("The gate is open")));
    TapAndSettle("Posts by leaders");
    EXPECT_THAT(ScreenText(), Not(HasSubstr("The bell is rung")));
    ExpectSameAfterLogin();
}

TEST_F(GuildBoardTest, TheEleventhPostWaitsBehindMore) {
    ChangePlayer([](StandIn::Player& player) {
        auto& posts = player.Of<StandIn::OwnGuild>().known[501].posts;
        while (posts.size() < 11) posts.push_back({.id = player.NewId(), .written = player.now, .text = "Hello"});
    });
    Open();
    TapAndSettle("Button_GuildBoard");
    ASSERT_TRUE(CanTap("More"));
    TapAndSettle("More");
    EXPECT_FALSE(CanTap("More"));
}

TEST_F(GuildBoardTest, OnlyLeadersDeleteThePostsOfOthers) {
    EXPECT_FALSE(Send<QFReqBoardGuildEdit>(9001, "Mine")->isSucces);
    ConfirmErrorDialog();
    EXPECT_TRUE(Send<QFReqBoardGuildDelete>(9001)->isSucces);
    ChangePlayer([](StandIn::Player& player) { player.Of<StandIn::OwnGuild>().rank = StandIn::GuildRank::JUNIOR; });
    EXPECT_FALSE(Send<QFReqBoardGuildDelete>(9003)->isSucces);
}

TEST_F(GuildBoardTest, WhoHasLostTheGuildLosesItsBoard) {
    Open();
    TapAndSettle("Button_GuildBoard");
    server.WithPlayer([](StandIn::Player& player) { player.Of<StandIn::OwnGuild>() = {}; });
    TapAndSettle("Button_Write");
    Commit("Hello?");
    EXPECT_EQ(ToastText(), "This guild is gone, or you belong to it no longer.");
    EXPECT_FALSE(Game::IsStackedSubGameState(GuildPopupState::kId));
    EXPECT_FALSE(GuildDataManager::myGuildInfo().userInfo.IsMember());
}

// The next account may belong to no guild, and then nothing tells it of such a reward.
TEST_F(GuildBoardTest, ALogoutForgetsTheRewardForTakingPart) {
    GuildDataManager::myGuildInfo().userInfo.SetMissionStreakDone();
    GuildDataManager::Clear();
    EXPECT_FALSE(GuildDataManager::myGuildInfo().userInfo.isMissionStreakRewarded());
}

}  // namespace
}  // namespace gh
