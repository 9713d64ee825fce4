#include <gmock/gmock.h>

#include "app/Game.h"
#include "engine/base/Time.h"
#include "engine/controls/TextField.h"
#include "engine/controls/UIManager.h"
#include "engine/input/Finger.h"
#include "engine/text/Format.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/GuildMembershipRequests.h"
#include "features/guild/requests/QFReqGuildMemberState.h"
#include "features/guild/screens/GuildLeaderManagePopupState.h"
#include "features/guild/screens/GuildOptionPopupState.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/social/QFSocial.h"
#include "features/social/requests/QFReqFriendList.h"
#include "features/social/requests/QFReqMessageList.h"
#include "player/UserStat.h"
#include "standin/rules/Guild.h"
#include "support/OneTruth.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::HasSubstr;
using JoinState = GuildState::GUILD_JOIN_STATE;
using JoinType = GuildState::GUILD_JOIN_TYPE;

// Somebody without a guild.
class GuildMembershipTest : public PlayerTest {
protected:
    explicit GuildMembershipTest(std::string_view startingPoint = "novice") : PlayerTest(startingPoint) {}

    void OpenAfter(const std::function<void(StandIn::Player&)>& change) {
        ChangePlayer(change);
        Open();
    }
    static void Open() {
        Enter(Game::PLAY_STATE);
        Game::PushSubGameState(GuildPopupState::kId);
        Settle();
        CloseExplanation();
    }
    void PassDays(double days) {
        Time::SetWallClock(Time::WallClock() + static_cast<int64_t>(days * 86400));
        Restart();
    }
    static void CloseExplanation() {
        while (TopPopup() != GuildPopupState::kId) Game::PopSubGameState();
    }
    static void Write(std::string_view field, std::string_view text) {
        Tap(field);
        UIManager::Instance().Focus()->SetText("");
        Finger::Type(text);
        Finger::Done();
        Settle();
    }
    static MyGuildInfo& Guild() { return GuildDataManager::myGuildInfo(); }
    static JoinState Rank() { return Guild().userInfo.join_state; }
};

// Could lead a guild, but has none.
class GuildFounderTest : public GuildMembershipTest {
protected:
    GuildFounderTest() : GuildMembershipTest("outsider") {}

    static void Found(JoinType joining) {
        GuildInfo guild;
        guild.guild_name = "Emberglow";
        guild.member_join_type = joining;
        Send<QFReqGuildManageCreate>(guild);
    }
};

// Leads fourteen others. The guild takes sixteen.
class GuildLeaderTest : public GuildMembershipTest {
protected:
    GuildLeaderTest() : GuildMembershipTest("seasoned") {}

    static void Manage(std::string_view name, std::string_view deed) {
        TapAndSettle(OnRowOf(name, "Button_Setting"));
        Tap(deed);
        TapAndSettle("Apply");
        if (CanTap("OK")) TapAndSettle("OK");
    }
};

TEST_F(GuildMembershipTest, AGuildIsFoundedForHonorPoints) {
    Open();
    TapAndSettle("Found a guild");
    TapAndSettle("Found it");
    EXPECT_THAT(ToastText(), HasSubstr("You need 1,000 more honor points."));

    OpenAfter([](StandIn::Player& player) { player.Grant({StandIn::HONORS_POINT, 1200}); });
    TapAndSettle("Found a guild");
    Write("GuildName/Field", "Lantern Watch");
    EXPECT_THAT(ScreenText(), HasSubstr("no blanks"));
    TapAndSettle("OK");
    Write("GuildName/Field", "Hearthside");
    TapAndSettle("Found it");
    EXPECT_EQ(ToastText(), "Another guild has this name.");
    RunFor(3);

    Write("GuildName/Field", "Emberglow");
    Write("Introduction/Field", "Warm {hands}");
    EXPECT_EQ(ToastText(), "Some characters cannot be used here.");
    TapAndSettle("JoinCondition/Button_R");
    TapAndSettle("Found it");
    EXPECT_EQ(Rank(), JoinState::LEADER);
    EXPECT_EQ(Guild().guildInfo.guild_introduce, "Warm hands");
    EXPECT_EQ(Guild().guildInfo.member_join_type, GuildState::GUILD_JOIN_TYPE::LEVEL_00);
    EXPECT_EQ(UserStat::MyStat().HonorPoint(), 200);
    CloseExplanation();
    EXPECT_TRUE(CanTap("Applicants"));
    ExpectSameAfterLogin();
}

TEST_F(GuildFounderTest, AFoundedGuildGrowsUntilItTakesPartInEverything) {
    Found(JoinType::LEVEL_00);
    Send<QFReqGuildRequestGuildSend>(int64_t{935}, int64_t{8000935});
    PassDays(1);
    EXPECT_TRUE(Guild().GetMemberInfoByUserId(935)) << "Foxglove was invited";
    ExpectOneTruth(RunRequests);
    Send<QFReqGuildManageMember>(GuildState::GUILD_MANAGE_TYPE::MEMBER_TAKE, int64_t{935}, int64_t{8000935});
    Send<QFReqGuildRequestGuildSend>(int64_t{935}, int64_t{8000935});
    PassDays(0.9);
    EXPECT_FALSE(Guild().GetMemberInfoByUserId(935)) << "Whoever was expelled may not come back at once.";
    PassDays(5.1);
    EXPECT_EQ(Guild().MemberList.size(), 16);
    EXPECT_EQ(GuildDataManager::guildBattleInfo().GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE::ATTACK),
              QFGuild::GUILD_BATTLE_DETAIL_STATE::BATTLE);
    ExpectOneTruth(RunRequests);
    Send<QFReqMessageList>();  // The last missions have paid.
    ExpectSameAfterLogin();
}

TEST_F(GuildFounderTest, AGuildThatChoosesItsMembersIsAsked) {
    Found(JoinType::LEVEL_NONE);
    EXPECT_EQ(Guild().mission_info_list.front().mission_goal_count, 1) << "Nobody else is there to help.";
    PassDays(6);
    Send<QFReqGuildRequestGuildRecvList>();
    EXPECT_EQ(Guild().MemberList.size(), 1);
    EXPECT_EQ(GuildDataManager::recvGuildInfo().RecvUserList.size(), 15);
}

TEST_F(GuildFounderTest, AGuildThatWasAskedTakesThePlayerWithinADay) {
    Send<QFReqGuildRequestUserSend>(501, std::vector<int64_t>());
    EXPECT_EQ(Rank(), JoinState::NONE);
    PassDays(1);
    EXPECT_EQ(Rank(), JoinState::JUNIOR);
    ExpectSameAfterLogin();
}

TEST_F(GuildMembershipTest, WhoAsksGetsThePlaceOfALeaderWhoIsAway) {
    OpenAfter([](StandIn::Player& player) {
        player.Of<StandIn::OwnGuild>().id = 503;
        player.Of<StandIn::OwnGuild>().rank = JoinState::JUNIOR;
    });
    EXPECT_FALSE(CanTap("Applicants"));
    TapAndSettle("Members");
    EXPECT_FALSE(CanTap(OnRowOf("Clover", "Button_Setting")));
    TapAndSettle(OnRowOf("Bramble", "Button_Setting"));
    TapAndSettle("Ask to lead it");
    TapAndSettle("OK");
    EXPECT_EQ(Rank(), JoinState::LEADER);
    TapAndSettle("OK");  // That the player's place has changed.
    CloseExplanation();
    EXPECT_TRUE(CanTap("Applicants"));
    ExpectSameAfterLogin();

    PassDays(6);
    Send<QFReqGuildRequestGuildRecvList>();
    EXPECT_FALSE(GuildDataManager::recvGuildInfo().RecvUserList.empty()) << "Players find it again.";
}

TEST_F(GuildMembershipTest, WhoLeavesPaysAndMayNotComeBackAtOnce) {
    const auto join = [](StandIn::Player& player) {
        player.Of<StandIn::OwnGuild>().id = 501;
        player.Of<StandIn::OwnGuild>().rank = JoinState::SENIOR;
        player.exp = 124000;
    };
    OpenAfter(join);
    TapAndSettle("Members");
    Game::Push<GuildLeaderManagePopupState>();
    TapAndSettle("Ask to lead it");
    EXPECT_THAT(ToastText(), HasSubstr("Days left to wait: 7"));
    TapAndSettle("Close");
    TapAndSettle("Leave the guild");
    TapAndSettle("OK");
    EXPECT_EQ(ToastText(), "You need more guild points.");

    OpenAfter([](StandIn::Player& player) {
        player.Grant({StandIn::GUILD_POINT, 150});
        player.Of<StandIn::OwnGuild>().known[501].missions.took_part = true;
    });
    EXPECT_TRUE(Guild().userInfo.isMissionStreakRewarded());
    TapAndSettle("Members");
    TapAndSettle("Leave the guild");
    TapAndSettle("OK");
    EXPECT_EQ(Rank(), JoinState::NONE);
    EXPECT_EQ(UserStat::MyStat().GuildPoint(), 50);
    EXPECT_GT(Guild().GetGuildRejoinLimitTime(501), 86000);
    TapAndSettle("OK");
    CloseExplanation();
    EXPECT_TRUE(CanTap("Found a guild"));
    ExpectSameAfterLogin();
}

TEST_F(GuildLeaderTest, WhoReturnsFindsWhatTheGuildHasDoneMeanwhile) {
    ChangePlayer([](StandIn::Player& player) {
        auto& own = player.Of<StandIn::OwnGuild>();
        own.rank = JoinState::SENIOR;
        own.known[own.id].join_type = JoinType::LEVEL_00;
    });
    const int32_t guild = Guild().guildInfo.guild_id;
    StandIn::PlayerRecord before;
    server.WithPlayer([&](const StandIn::PlayerRecord& player) { before = player; });
    const int64_t start = Time::WallClock();

    std::vector<std::string> found;
    for (const bool leaves : {false, true}) {
        Time::SetWallClock(start);
        ChangePlayer([&](StandIn::Player& player) { player.StartOver(before); });
        if (leaves) Send<QFReqGuildMemberWithdraw>();
        PassDays(2);
        if (leaves) Send<QFReqGuildRequestUserSend>(guild, std::vector<int64_t>());
        Send<QFReqGuildMemberState>();
        std::string& kept = found.emplace_back(Format("experience {0}", Guild().guildInfo.guild_experience));
        server.WithPlayer([&](StandIn::Player& player) {
            const StandIn::KnownGuild& known = player.Of<StandIn::OwnGuild>().known[501];
            for (const auto& mission : known.missions.board) kept += Format(", mission {0}", mission.id);
            for (const auto& day : known.battles.days)
                kept += Format(", day {0}: {1} flags", day.day, StandIn::AttackMap(player, day).Flags());
        });
    }
    EXPECT_EQ(found.at(1), found.at(0));
}

TEST_F(GuildLeaderTest, TheFirstLoginOfANewBoardTellsWhatTheMatesHaveDoneForIt) {
    PassDays(10);
    const int32_t told = Guild().guildInfo.guild_experience;
    Restart();
    EXPECT_EQ(Guild().guildInfo.guild_experience, told);
}

TEST_F(GuildLeaderTest, SettingsAreSentTogetherOnceTheTextsAreFit) {
    Open();
    TapAndSettle("Options");
    TapAndSettle("Apply");
    EXPECT_EQ(TopPopup(), GuildPopupState::kId);
    EXPECT_EQ(ToastText(), "") << "nothing has changed";

    TapAndSettle("Options");
    Game::Popup<GuildOptionPopupState>().Get<TextField>("Popup/Notice/Field").SetText(std::string(81, 'a'));
    TapAndSettle("JoinCondition/Button_L");
    TapAndSettle("Emblem/Button");
    TapAndSettle("02EmblemList/Rows/5");
    TapAndSettle("Button_Apply");
    TapAndSettle("Button_Save");
    EXPECT_THAT(ToastText(), HasSubstr("up to 80 characters"));
    EXPECT_EQ(TopPopup(), GuildOptionPopupState::kId);
    TapAndSettle("Button_Save");
    EXPECT_EQ(ToastText(), "The guild's settings have been changed.");
    const GuildInfo& guild = Guild().guildInfo;
    EXPECT_EQ(guild.guild_notice, std::string(77, 'a') + "...");
    EXPECT_EQ(guild.member_join_type, GuildState::GUILD_JOIN_TYPE::LEVEL_30);
    EXPECT_NE(guild.guild_mark, 3);

    TapAndSettle("Options");
    TapAndSettle("Disband the guild");
    EXPECT_EQ(ToastText(), "A guild with other members cannot be disbanded.");
    ExpectSameAfterLogin();
}

TEST_F(GuildLeaderTest, ApplicantsAreTakenUntilTheGuildIsFull) {
    Open();
    TapAndSettle("Applicants");
    TapAndSettle(OnRowOf("Foxglove", "Button_Accept"));
    TapAndSettle("OK");
    EXPECT_EQ(Guild().MemberList.size(), 16);
    EXPECT_EQ(GuildDataManager::GetGuildMemberFromAll(UserDB::MyServerId(), 935).size(), 1);
    EXPECT_EQ(GuildDataManager::GetGuildMemberFromAll(UserDB::MyServerId() + 1, 935).size(), 0);
    EXPECT_THAT(ScreenText(), HasSubstr("Accept (not now)"));
    TapAndSettle(OnRowOf("Gravel", "Button_Accept"));
    EXPECT_EQ(ToastText(), "Your guild is full.");
    TapAndSettle("Refuse players");
    for (const auto* name : {"Gravel", "Ivory"}) {
        TapAndSettle(OnRowOf(name, "Button_Delete"));
        TapAndSettle("OK");
    }
    EXPECT_THAT(ScreenText(), HasSubstr("Nobody wants to join at the moment."));
    ExpectSameAfterLogin();
}

TEST_F(GuildLeaderTest, AnApplicantMayHaveWithdrawn) {
    Open();
    TapAndSettle("Applicants");
    server.WithPlayer([](StandIn::Player& player) { player.Of<StandIn::OwnGuild>().known[501].applicants.clear(); });
    TapAndSettle(OnRowOf("Foxglove", "Button_Accept"));
    TapAndSettle("OK");
    EXPECT_EQ(ToastText(), "This player could not be found.");
    TapAndSettle("Refuse players");
    TapAndSettle(OnRowOf("Ivory", "Button_Delete"));
    TapAndSettle("OK");
    EXPECT_EQ(ToastText(), "The request has been refused.");
    ExpectSameAfterLogin();
}

TEST_F(GuildLeaderTest, MembersAreManaged) {
    Open();
    Send<QFReqGuildMemberState>();
    TapAndSettle("Members");
    EXPECT_TRUE(CanTap(OnRowOf("Maple", "Button_Battle"))) << "Maple's defence is ready";
    TapAndSettle(OnRowOf("Maple", "Button_Setting"));
    TapAndSettle("Apply");
    EXPECT_EQ(ToastText(), "Choose first what shall become of this member.");
    TapAndSettle("Cancel");
    Send<QFReqGuildRequestGuildSend>(int64_t{902}, int64_t{8000902});
    EXPECT_THAT(ToastText(), HasSubstr("already")) << "Maple is a member";
    Manage("Maple", "Make deputy");
    Manage("Alder", "Make deputy");
    EXPECT_EQ(Guild().SeniorCount(), 3);
    Manage("Cobweb", "Make deputy");
    EXPECT_EQ(ToastText(), "A guild has up to 3 deputies.");
    Manage("Alder", "Make ordinary member");
    Manage("Briar", "Expel");
    EXPECT_EQ(Guild().SeniorCount(), 2);
    EXPECT_EQ(Guild().MemberList.size(), 14);
    Send<QFReqFriendList>();
    EXPECT_EQ(QFSocial::Instance().getByUID(906)->guildInfo.guild_id, 0) << "Briar's friends see it, too";
    Manage("Maple", "Make guild master");
    EXPECT_EQ(Rank(), JoinState::JUNIOR);
    TapAndSettle("OK");
    EXPECT_FALSE(CanTap("Applicants"));
    ExpectSameAfterLogin();
}

TEST_F(GuildLeaderTest, WhoWasTakenIsAMemberAlsoWhenTheReplyIsLost) {
    Open();
    TapAndSettle("Applicants");
    TapAndSettle(OnRowOf("Foxglove", "Button_Accept"));
    server.BreakNext(StandInGameServer::Mishap::Empty);
    TapAndSettle("OK");
    ConfirmErrorDialog();  // It tries again.
    Settle();
    EXPECT_EQ(Guild().MemberList.size(), 16);
    ExpectSameAfterLogin();
}

TEST_F(GuildLeaderTest, WhoIsAloneDisbandsTheGuild) {
    OpenAfter([](StandIn::Player& player) {
        auto& own = player.Of<StandIn::OwnGuild>();
        own.known.clear();
        own.known[own.id].id = own.id;
        own.known[own.id].name = "Alone";
    });
    TapAndSettle("Options");
    TapAndSettle("Disband the guild");
    TapAndSettle("OK");
    EXPECT_EQ(Rank(), JoinState::NONE);
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
