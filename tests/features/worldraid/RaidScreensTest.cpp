#include <gmock/gmock.h>

#include "data/schema/GhRSC.h"
#include "data/schema/RaidRows.h"
#include "engine/base/Time.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/Toggle.h"
#include "engine/input/Finger.h"
#include "features/parties/SimplePartyUI.h"
#include "features/social/UserDB.h"
#include "features/worldboss/screens/WorldBossDungeonSelectPopupState.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "features/worldraid/screens/WorldRaidGroupPartyInfoPopupState.h"
#include "features/worldraid/screens/WorldRaidOpenNoticePopupState.h"
#include "features/worldraid/screens/WorldRaidPartySelectUIPopupState.h"
#include "features/worldraid/screens/WorldRaidRankRewardOpenPopupState.h"
#include "features/worldraid/screens/WorldRaidRewardPopupState.h"
#include "features/worldraid/screens/WorldRaidRewardTypeSelectPopupState.h"
#include "features/worldraid/screens/WorldRaidUIPopupState.h"
#include "standin/people/Person.h"
#include "standin/rules/WorldRaid.h"
#include "support/DeedWatch.h"
#include "support/PlayerTest.h"
#include "ui/rows/RecordView.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using enum SUB_GAME_STATE;

// The seasoned player, who has had the last raid's reward.
class RaidScreensTest : public SeasonedTest {
protected:
    RaidScreensTest() {
        ChangePlayer([](StandIn::Player& player) { player.Of<StandIn::WorldRaid>() = {.week = player.now}; });
        Send<QFReqRaidUserState>();
    }

    static WorldRaidManager& Raid() { return Game::worldRaidManager(); }
    static void PassDays(int32_t days) {
        constexpr int32_t kDay = 24 * 3600;
        Time::SetWallClock(Time::WallClock() + days * kDay);
        Time::SkipRealtime(days * kDay);
    }
    static JSONObject TellRaid() {
        JSONObject reply;
        QFNetwork::RequestPacket<QFReqRaidUserState>()->delSuccessCallback = [&](QFNetResult& result) {
            reply = *result.ReceivedJSONData()["retdata"];
        };
        RunRequests();
        return reply;
    }
    static SUB_GAME_STATE Open() {
        WorldRaidUIPopupState::OnOpen();
        Settle();
        return TopPopup();
    }
    static SUB_GAME_STATE Touch() {
        Finger::TapAt({10, 10});
        RunFor(1);
        return TopPopup();
    }
};

// --- The raid's home

TEST_F(RaidScreensTest, TheNextRaidOpensOnceTheLastOneIsPaid) {
    ChangePlayer([](StandIn::Player& player) {
        player.Of<StandIn::WorldRaid>().owed = {.group_rank = 2, .rank = 1, .reward_type = WorldRaidUserInfo::kRival};
    });
    WorldBossDungeonSelectPopupState::OnOpen();
    Settle();
    TapAndSettle("Take the reward");
    ASSERT_EQ(TopPopup(), WorldRaidRankRewardOpenPopupState::kId);
    RunFor(1);
    Touch();
    RunFor(3);
    Touch();
    ASSERT_EQ(TopPopup(), WorldBossDungeonSelectPopupState::kId);
    RunFor(1);
    EXPECT_TRUE(Game::worldRaidManager().worldRaidTimeDB.IsNoticeWorldRaidOpen());
    TapAndSettle("EquipDungeonListItem2/04Button/Button_On");
    EXPECT_EQ(TopPopup(), WorldRaidUIPopupState::kId);
    EXPECT_FALSE(Game::worldRaidManager().worldRaidTimeDB.IsNoticeWorldRaidOpen());
    ExpectSameAfterLogin();
}

TEST_F(RaidScreensTest, AServerThatIsStillAtTheLastDayIsAskedOnce) {
    const JSONObject stale = TellRaid();
    PassDays(1);
    TakeSentApis();
    server.ReplyNext("QFReqRaidUserState", stale);
    EXPECT_NE(Open(), WorldRaidUIPopupState::kId);
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqRaidUserState"));
    EXPECT_THAT(ToastText(), HasSubstr("wait a moment"));
    EXPECT_EQ(Open(), WorldRaidUIPopupState::kId);
}

TEST_F(RaidScreensTest, ANewRaidForgetsTheGroupsOfTheLastOne) {
    Open();
    ASSERT_TRUE(Raid().worldRaidGroupDB.IsInit());
    Send<QFReqRaidUserState>();
    EXPECT_TRUE(Raid().worldRaidGroupDB.IsInit());
    PassDays(7);
    Send<QFReqRaidUserState>();
    EXPECT_FALSE(Raid().worldRaidGroupDB.IsInit());
    EXPECT_EQ(Raid().worldRaidGroupInfo.group_score, 0);
}

TEST_F(RaidScreensTest, TheRankingLeadsToTheMembersOfAGroup) {
    ASSERT_EQ(Open(), WorldRaidUIPopupState::kId);
    TapAndSettle("Ranking");
    const auto group = Raid().worldRankDB.RankList.front();
    TapAndSettle(OnRowOf(group->groupName + "'s group", "04Button"));
    ASSERT_EQ(TopPopup(), WORLD_RAID_GROUP_MEMBER_INFO_POPUP_STATE);
    for (const auto& member : group->groupMembers) EXPECT_THAT(ScreenTexts(), Contains(member->username));
}

TEST_F(RaidScreensTest, OnceTheRaidIsOverItsControlsLeadOut) {
    ASSERT_EQ(Open(), WorldRaidUIPopupState::kId);
    PassDays(7);
    Tap("To battle");
    EXPECT_FALSE(Game::IsStackedSubGameState(WorldRaidUIPopupState::kId));
    EXPECT_EQ(ToastText(), "This world raid is over.");
}

TEST_F(RaidScreensTest, TheKindOfRewardIsAskedForOnce) {
    Open();
    TapAndSettle("To battle");
    ASSERT_EQ(TopPopup(), WorldRaidRewardTypeSelectPopupState::kId);
    Tap("Rival/Button");
    Tap("Cancel");
    EXPECT_EQ(TopPopup(), WorldRaidRewardTypeSelectPopupState::kId);
    Tap("Rival/Button");
    TapAndSettle("OK");
    EXPECT_EQ(Raid().worldRaidUserInfo.reward_type, WorldRaidUserInfo::kRival);
    WorldRaidRewardTypeSelectPopupState::OnOpen();
    EXPECT_NE(TopPopup(), WorldRaidRewardTypeSelectPopupState::kId);
    ExpectSameAfterLogin();
}

TEST_F(RaidScreensTest, ANewDayBringsNewBattlesToTheOpenPartyScreen) {
    EnterVillage();
    Raid().worldRaidUserInfo.reward_type = WorldRaidUserInfo::kRival;
    Open();
    TapAndSettle("To battle");
    ASSERT_EQ(TopPopup(), WorldRaidPartySelectUIPopupState::kId);
    PassDays(1);
    TakeSentApis();
    RunFor(2);
    EXPECT_THAT(TakeSentApis(), Contains("QFReqRaidUserState"));
}

// --- The battles of a member

TEST_F(RaidScreensTest, ThePlayerDecidesWhetherTheGroupSeesTheParties) {
    server.WithPlayer([](StandIn::Player& player) {
        player.Of<StandIn::WorldRaid>().battles.push_back(
            {.score = 700, .waves = 2, .party = StandIn::RaidPartyLog(player, 29)});
    });
    Open();
    const auto look = [] {
        WorldRaidGroupPartyInfoPopupState::OnOpen(kUserId, UserDB::MyServerId());
        Settle();
    };
    look();
    ASSERT_EQ(TopPopup(), WorldRaidGroupPartyInfoPopupState::kId);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("700 points, wave 3"), HasSubstr("Not fought yet")));

    TakeSentApis();
    TapAndSettle("Save");
    EXPECT_THAT(TakeSentApis(), testing::IsEmpty()) << "nothing has changed";
    Tap("CheckMark");
    Tap("03Close_Button");
    EXPECT_THAT(ScreenText(), HasSubstr("Leave without saving?"));
    Tap("Cancel");
    TapAndSettle("Save");
    Tap("03Close_Button");
    EXPECT_EQ(TopPopup(), WorldRaidUIPopupState::kId);
    look();
    EXPECT_FALSE(
        Game::Popup<WorldRaidGroupPartyInfoPopupState>().Get<Toggle>("05SelectViewParty/03Contents/CheckMark").IsOn());
}

TEST_F(RaidScreensTest, PartiesThatAreNotSharedShowQuestionMarks) {
    Open();
    for (const bool isShared : {true, false}) {
        SCOPED_TRACE(isShared);
        const auto& members = Raid().worldRaidGroupDB.worldRaidGroupMembers;
        members.front()->open_state_log = isShared;
        TapAndSettle(OnRowOf(members.front()->username, "04Button"));
        const auto& screen = Game::Popup<WorldRaidGroupPartyInfoPopupState>();
        EXPECT_EQ(screen.Get<SimplePartyUI>("01GroupPartyInfo/Party").GetUnitList().empty(), !isShared);
        EXPECT_EQ(screen.Get("01GroupPartyInfo/Party/02PartySlot/5/Question").ActiveSelf(), !isShared);
        EXPECT_FALSE(CanTap("Save"));
        Tap("03Close_Button");
    }
}

// --- The rewards

TEST_F(RaidScreensTest, ThePreviewMarksWhatThePlayerWouldGet) {
    Open();
    for (const int32_t type : {WorldRaidUserInfo::kNotChosen, WorldRaidUserInfo::kRival, WorldRaidUserInfo::kFixed}) {
        SCOPED_TRACE(type);
        Raid().worldRaidUserInfo.reward_type = type;
        const ObjectPart shares(Game::Push<WorldRaidRewardPopupState>().Get("04GroupReward"));
        std::vector<std::string> marked;
        for (GameObject* row : shares.Get<RecordView>("RivalRate/Places").Rows()) {
            if (row->Get("Select").ActiveSelf()) marked.push_back(row->Get<SpriteText>("Text_Rank").PlainText());
        }
        using Texts = std::vector<std::string>;
        const Texts place = {Format("Rank 4: {0}%", Game::RSC().reward_world_raid_group->rival_group[3].bonus_scale)};
        EXPECT_EQ(marked, type == WorldRaidUserInfo::kRival ? place : Texts());
        EXPECT_EQ(shares.Get("FixedRate/Grade1/Select").ActiveSelf(), type == WorldRaidUserInfo::kFixed);
        Tap("Close_Button");
    }
}

TEST_F(RaidScreensTest, ABoxPaysTheLastRaid) {
    using enum QFGoodsType::Type;
    const struct {
        int32_t grade, myRank;
        WorldRaidUserInfo::REWARD_TYPE type;
        DeedWatch::Deeds deeds;
    } cases[] = {
        {1, 4, WorldRaidUserInfo::kRival, {Achievement::PURPOSE_TYPE::WORLDRAID_REWARD_GROUP_BY_3}},
        {5, 1, WorldRaidUserInfo::kFixed, {Achievement::PURPOSE_TYPE::WORLDRAID_RANK_BY_TOP3}},
    };
    DeedWatch deeds;
    const RewardWorldRaidGroupProtocol& shares = *Game::RSC().reward_world_raid_group;
    for (const auto& [grade, myRank, type, expected] : cases) {
        SCOPED_TRACE(grade);
        const auto& table = type == WorldRaidUserInfo::kRival ? shares.rival_group : shares.fixed_group;
        const int32_t share = table[std::min<size_t>(myRank, table.size()) - 1].bonus_scale;
        WorldRaidRankRewardOpenPopupState::OnOpen({.grade = grade,
                                                   .groupRank = 1,
                                                   .rewardType = type,
                                                   .myRank = myRank,
                                                   .rewards = {{CRYSTAL, 100}},
                                                   .bonuses = {{GOLD, 5000}}});
        Touch();
        EXPECT_THAT(ScreenText(), Not(HasSubstr("x100"))) << "the box is still coming";
        Touch();
        RunFor(2);
        EXPECT_THAT(ScreenText(),
                    AllOf(HasSubstr("x100"), HasSubstr("x5,000"), HasSubstr(Format("Bonus {0}%", share))));
        EXPECT_NE(Touch(), WorldRaidRankRewardOpenPopupState::kId);
        EXPECT_EQ(deeds.Take(), expected);
    }
}

TEST_F(RaidScreensTest, TheNoticeClosesByItselfAndGoesOn) {
    bool hasGoneOn = false;
    WorldRaidOpenNoticePopupState::OpenPopup([&] { hasGoneOn = true; });
    PressBackKey();
    RunFor(1);
    EXPECT_EQ(TopPopup(), WorldRaidOpenNoticePopupState::kId);
    EXPECT_FALSE(hasGoneOn);
    RunFor(2);
    EXPECT_NE(TopPopup(), WorldRaidOpenNoticePopupState::kId);
    EXPECT_TRUE(hasGoneOn);
}

}  // namespace
}  // namespace gh
