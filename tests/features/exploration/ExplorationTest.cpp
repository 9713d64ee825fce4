#include <gmock/gmock.h>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/IdsOf.h"
#include "data/RowTexts.h"
#include "engine/base/Time.h"
#include "engine/input/Finger.h"
#include "engine/words/TextView.h"
#include "features/arena/ArenaDefence.h"
#include "features/exploration/Expeditions.h"
#include "features/exploration/ExploreDB.h"
#include "features/exploration/requests/QFReqExploreState.h"
#include "features/exploration/screens/ExploreListPopupState.h"
#include "features/exploration/screens/ExploreResultPopupState.h"
#include "features/exploration/screens/GenericRewardPopupState.h"
#include "features/guild/requests/QFReqGuildMemberState.h"
#include "features/guildbattle/requests/GuildBattleStateRequests.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "features/shop/GameUIShop.h"
#include "net/ServerReturnCodes.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"
#include "standin/player/Blocks.h"
#include "standin/rules/Explorations.h"
#include "standin/rules/Guild.h"
#include "standin/rules/GuildBattle.h"
#include "support/HeroBuilder.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using enum Explore::State;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// The first area takes an hour, and asks for one hero of fire. 101 and 103 belong to the story's party.
class ExplorationTest : public SeasonedTest {
protected:
    ExplorationTest() {
        FillRowTexts(Game::RSC(), "ENG");
        Open();
    }

    static void Open() {
        Enter(Game::PLAY_STATE);
        Game::PushSubGameState(ExploreListPopupState::kId);
        Settle();
    }
    static ExploreListPopupState& Screen() { return Game::Popup<ExploreListPopupState>(); }
    static Explore& Area(int32_t id) { return Game::RSC().explore->Dic().At(id); }
    static ExploreDeck::Members Members(int32_t id) { return ExploreDB::Instance().exploreSet.Find(id)->members; }
    static void TapArea(int row) {
        Tap(Format("01ExploreList/Rows/{0}", row));
        Settle();
    }
    static void TapHero(int64_t id) {
        Screen().Heroes().TapIcon(UnitManager::GetUnit(id, kAnyOwner).get());
        Settle();
    }
    static bool IsDim(int64_t id) { return Screen().Heroes().FindUnitIconInfoByUnitID(id)->bBlind; }
    static void Choose(std::initializer_list<int64_t> heroes) {
        TapArea(0);
        for (const int64_t hero : heroes) TapHero(hero);
    }
    // What the server's next draw takes from a list of ten.
    static constexpr uint32_t kFirst = 5621985, kRare = 3856011237;
    void DrawNext(uint32_t chance) {
        server.WithPlayer([chance](StandIn::Player& player) { player.chance = chance; });
    }
    static void PassTime(int64_t seconds) {
        Time::SetWallClock(Time::WallClock() + seconds);
        Send<QFReqGoodsState>();
        Send<QFReqGuildBattleOffenceState>();  // A guild mate may have attacked meanwhile.
        RunFor(1.1);
    }
};

TEST_F(ExplorationTest, WhatTheLoginCouldNotTellIsAskedForOnOpening) {
    Game::PopSubGameState();
    ExploreDB::Instance().Init();
    Area(1).state = None;
    Open();
    EXPECT_EQ(Area(1).state, Ready);
}

TEST_F(ExplorationTest, WhoComesWhileTheShopLiesOverItIsListedThen) {
    GameUI::OpenShop_MagicStoneTap_Button();
    const auto hero = Build::Hero();
    UnitManager::AddUnit(hero, hero->user_id);
    Game::PopSubGameState();
    EXPECT_THAT(IdsOf(Screen().Heroes().GetUnitList()->things), Contains(hero->id));
}

TEST_F(ExplorationTest, HeroesFillTheChosenAreaUnlessTheyAreNeededElsewhere) {
    TapHero(117);
    EXPECT_THAT(Members(1), ElementsAre(0, 0, 0)) << "no area is chosen";
    EXPECT_THAT(ScreenText(), HasSubstr("Opens at level 60"));

    TapArea(0);
    EXPECT_THAT(ScreenText(), HasSubstr("Luck 1"));
    EXPECT_TRUE(IsDim(102) && IsDim(117) && !IsDim(101) && !IsDim(115));
    TapHero(109);
    EXPECT_EQ(ToastText(), "An arena defender cannot go exploring.");
    const auto order = [] { return IdsOf(Screen().Heroes().GetUnitList()->things); };
    const auto byLevel = order();
    Tap("04Left/02Sort/06");
    RunFor(0.5);
    Tap("04Left/02Sort/05");
    const auto byAge = order();
    EXPECT_NE(byAge, byLevel);
    TapHero(101);
    EXPECT_EQ(order(), byAge);
    EXPECT_FALSE(UnitManager::GetUnit(101, kAnyOwner)->IsPartyMember());
    EXPECT_THAT(ToastText(), HasSubstr("has left all parties"));
    EXPECT_THAT(Members(1), ElementsAre(101, 0, 0));

    UserStat::MyStat().SetEnergy(4);
    Tap("Set out");
    EXPECT_THAT(ScreenText(), HasSubstr("nergy"));
    EXPECT_EQ(Area(1).state, Ready);
    Game::PopSubGameState();
    RunFor(0.5);
    UserStat::MyStat().SetEnergy(300);
    Tap("Set out");
    Settle();
    EXPECT_EQ(Area(1).state, Exploring);
    EXPECT_EQ(UserStat::MyStat().Energy(), 295);
    ExpectSameAfterLogin();
}

TEST_F(ExplorationTest, WhoCannotLeaveAPartyStaysWhereItIs) {
    TapArea(0);
    ExploreDB::Instance().exploreSet.Find(2)->members = {101, 0, 0};
    server.FailNext("QFReqPartyListSetting", ServerReturnCodes::FAILURE_NOT_EXIST_UNIT);
    TakeSentApis();
    TapHero(101);
    EXPECT_THAT(TakeSentApis(), Contains("QFReqPartyListSetting"));
    EXPECT_THAT(Members(1), ElementsAre(0, 0, 0));
    EXPECT_THAT(Members(2), ElementsAre(101, 0, 0));
    EXPECT_TRUE(UnitManager::GetUnit(101, kAnyOwner)->IsPartyMember());
}

TEST_F(ExplorationTest, ADefenderOfAGuildIsFreeOnceThePlayerHasLeftIt) {
    server.WithPlayer([](StandIn::Player& player) { player.parties[StandIn::kGuildSet].members[0] = 115; });
    Send<QFReqPartyList>();
    Choose({115});
    EXPECT_EQ(ToastText(), "A guild battle defender cannot go exploring.");

    server.WithPlayer([](StandIn::Player& player) { player.Of<StandIn::OwnGuild>() = {}; });
    Send<QFReqGuildMemberState>();
    TapHero(115);
    Tap("Set out");
    Settle();
    EXPECT_EQ(Area(1).state, Exploring);
    server.WithPlayer([](StandIn::Player& player) {
        EXPECT_EQ(player.parties[StandIn::kGuildSet].members[0], 0) << "the next guild would call the hero back";
    });
}

TEST_F(ExplorationTest, TheRepresentativeLeavesForAnEmptyArenaDefence) {
    Choose({101});
    TapArea(0);
    for (const auto type : ArenaDefence::kTypes) ArenaDefence::Get(type).Clear();
    ArenaDefence::LetRepresentativeStandIn();
    Settle();
    server.WithPlayer([](StandIn::Player& player) {
        auto& heroes = player.Of<StandIn::ExpeditionRecord>().of[1].heroes;
        EXPECT_THAT(heroes, ElementsAre(0));
        heroes = {109};  // One who was still out then.
    });
    TapArea(1);
    TapHero(111);
    TapArea(1);
    server.WithPlayer([](StandIn::Player& player) {
        EXPECT_THAT(player.Of<StandIn::ExpeditionRecord>().of[2].heroes, ElementsAre(111, 0, 0)) << "he stops others";
    });
}

TEST_F(ExplorationTest, WhoIsCalledBackKeepsThePlaceButNotTheEnergy) {
    Choose({115});
    TakeSentApis();
    Tap("Set out");
    Settle();
    server.FailNext("QFReqExploreStop", ServerReturnCodes::FAILURE_NOT_EXIST_EXPLORE_STATE_INFO);
    TapArea(0);
    Tap("Call back");
    Tap("Yes");
    Settle();
    ConfirmErrorDialog();
    Settle();
    EXPECT_EQ(Area(1).state, Exploring);
    Tap("Call back");
    EXPECT_THAT(ScreenText(), HasSubstr("The energy is lost."));
    Tap("Yes");
    Settle();
    EXPECT_EQ(Area(1).state, Ready);
    EXPECT_THAT(Members(1), ElementsAre(115, 0, 0));
    EXPECT_EQ(UserStat::MyStat().Energy(), 295);
    ExpectSameAfterLogin();
}

TEST_F(ExplorationTest, WhoComesHomeWhileThePlayerIsAskedIsNotCalledBack) {
    Choose({115});
    Tap("Set out");
    Settle();
    TapArea(0);
    Tap("Call back");
    PassTime(3601);
    Tap("Yes");
    Settle();
    EXPECT_EQ(Area(1).state, Reward);
    ExpectSameAfterLogin();
}

TEST_F(ExplorationTest, AChestIsOpenedAndTheSameHeroesGoOutAgain) {
    Choose({115});
    Tap("Set out");
    Settle();
    PassTime(3601);
    EXPECT_EQ(Area(1).state, Reward);
    server.FailNext("QFReqExploreReward", ServerReturnCodes::FAILURE_EXPLORE_NOT_COMPLETED);
    TapArea(0);
    EXPECT_EQ(Area(1).state, Reward);
    TapArea(1);
    DrawNext(kFirst);
    TapArea(0);
    EXPECT_EQ(Area(1).state, Ready);
    EXPECT_FALSE(Screen().CurrentItem()) << "the other area closes";
    EXPECT_THAT(ScreenText(), HasSubstr("Gold"));
    EXPECT_THAT(ScreenText(), HasSubstr("Once more, Energy x5"));
    Tap("Once more");
    Settle();
    EXPECT_EQ(Area(1).state, Exploring);
    EXPECT_FALSE(Area(1).getRewardItem) << "the next tap would take the heroes for idle ones";

    PassTime(3601);
    DrawNext(kRare);
    TapArea(0);
    EXPECT_EQ(TopPopup(), GenericRewardPopupState::kId);
    EXPECT_THAT(ScreenText(), HasSubstr("x30"));
    ExpectSameAfterLogin();
}

TEST_F(ExplorationTest, ADoubleTapThatOpensAnAreaSendsNobodyOut) {
    Choose({115});
    const Vector2 start = *TextView::FindPoint("Set out");
    TapArea(0);
    RunFor(1);
    Finger::TapAt(start);
    Finger::TapAt(start);
    Settle();
    EXPECT_EQ(Area(1).state, Ready);
    Finger::TapAt(start);
    Settle();
    EXPECT_EQ(Area(1).state, Exploring);
}

TEST_F(ExplorationTest, AllChestsAreOpenedAtOnceAndAllWhoAreCompleteSetOut) {
    ExploreDB::Instance().exploreSet.Find(3)->members = {0, 0, 115};
    Choose({115});
    EXPECT_THAT(ToastText(), HasSubstr("is no longer assigned to"));
    TapArea(1);  // Water, light and water, of two stars, one and two.
    for (const int64_t hero : {111, 113, 121, 114}) TapHero(hero);
    EXPECT_THAT(Members(2), ElementsAre(111, 121, 114)) << "material stays at home";
    Tap("SelectHero/Slot_1");
    TapHero(114);
    EXPECT_THAT(Members(2), ElementsAre(114, 121, 0)) << "to the first place that suits";
    TapHero(114);
    TapHero(111);
    EXPECT_THAT(Members(2), ElementsAre(114, 121, 111));
    EXPECT_THAT(ScreenText(), HasSubstr("Luck 2"));
    Tap("Open all and send out");
    Settle();
    EXPECT_TRUE(Area(1).state == Exploring && Area(2).state == Exploring);
    EXPECT_EQ(UserStat::MyStat().Energy(), 285);

    PassTime(7201);
    EXPECT_EQ(Expeditions::In(Reward).size(), 2U);
    EXPECT_THAT(ScreenText(), HasSubstr("x15")) << "the energy for both, which go out again";
    Tap("Open all and send out");
    Settle();
    EXPECT_THAT(ScreenText(), HasSubstr("What came home"));
    EXPECT_TRUE(Area(1).state == Exploring && Area(2).state == Exploring);
    ExpectSameAfterLogin();
}

TEST_F(ExplorationTest, APieceThatIsSoldFromAChestCannotBeSoldAgain) {
    const auto piece = static_cast<int32_t>(QFGoodsType::Type::EQUIPMENT_APPOINT);
    ExploreResultPopupState::Open({{.reward_type = piece, .reward_amount = 1, .reward_id = 1013}});
    RunFor(0.5);
    for (const std::string_view control : {"Rows/0/Touch", "Sell", "Sell", "Rows/0/Touch"}) TapAndSettle(control);
    EXPECT_EQ(TopPopup(), Game::EXPLORE_RESULT_POPUP_STATE);
}

TEST_F(ExplorationTest, ARefusalLeavesTheScreenUsableAndTheAreasAsTheServerHasThem) {
    using Code = ServerReturnCodes;
    Choose({115});
    TapArea(1);
    for (const int64_t hero : {111, 121, 114}) TapHero(hero);
    server.FailNext("QFReqExploreStart", Code::FAILURE_NOT_EXIST_EXPLORE_STATE_INFO);
    TakeSentApis();
    Tap("Open all and send out");
    Settle();
    ConfirmErrorDialog();
    Settle();
    EXPECT_THAT(TakeSentApis(), Contains("QFReqExploreState"));
    EXPECT_TRUE(Area(1).state == Ready && Area(2).state == Ready);
    Tap("Open all and send out");
    Settle();
    EXPECT_TRUE(Area(1).state == Exploring && Area(2).state == Exploring);

    PassTime(7201);
    server.FailNext("QFReqExploreReward", Code::FAILURE_EXPLORE_NOT_COMPLETED);
    Tap("Open all and send out");
    Settle();
    RunFor(1.1);
    EXPECT_EQ(Expeditions::In(Reward).size(), 2U);
    Tap("Open all and send out");
    Settle();
    EXPECT_THAT(ScreenText(), HasSubstr("What came home"));
    ExpectSameAfterLogin();
}

TEST_F(ExplorationTest, NoReplyLeavesAnAreaBetweenTwoStates) {
    const auto replyNext = [this](std::string_view api, std::string_view json) {
        JSONObject reply = JSONObject::Parse(json);
        server.WithPlayer([&](StandIn::Player& player) {
            reply.AddField("user_goods_state", GoodsStateBlock(player));
            reply.AddField("user_goods_resource_state", ResourceStateBlock(player));
        });
        server.ReplyNext(api, std::move(reply));
    };
    Choose({115});
    replyNext("QFReqExploreStart", "{}");
    Tap("Set out");
    Settle();
    EXPECT_EQ(Area(1).state, Exploring);

    PassTime(3601);
    replyNext("QFReqExploreReward",
              R"({"explore_rsc_id": [99, 1], "explore_reward_type": [2, 2], "explore_reward_info": {}})");
    TapArea(0);
    EXPECT_EQ(Area(1).state, Ready);
    EXPECT_FALSE(Area(1).getRewardItem);

    replyNext("QFReqExploreState",
              R"({"explore_state_list": [{"explore_rsc_id": 99}, {"explore_rsc_id": 1, "explore_state_locked": 0,
                  "date_explore_close_time": "2026-01-01 00:00:00"}]})");
    Send<QFReqExploreState>();
    EXPECT_EQ(Area(1).state, Locked);
}

TEST_F(ExplorationTest, AsManySetOutAsTheEnergyPaysFor) {
    const struct {
        int32_t energy;
        Explore::State first, second;
        int32_t left;
    } cases[] = {{4, Ready, Ready, 4}, {14, Exploring, Ready, 9}, {15, Exploring, Exploring, 0}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.energy);
        ChangePlayer([&](StandIn::Player& player) {
            player.purse["action_point"] = each.energy;
            player.Of<StandIn::ExpeditionRecord>().of = {{1, {.heroes = {115}}}, {2, {.heroes = {111, 121, 114}}}};
        });
        Open();
        Tap("Open all and send out");
        Settle();
        EXPECT_EQ(Area(1).state, each.first);
        EXPECT_EQ(Area(2).state, each.second);
        EXPECT_EQ(UserStat::MyStat().Energy(), each.left);
        EXPECT_EQ(CanTap("Yes"), each.first == Ready) << "the shop has more";
    }
    ExpectSameAfterLogin();
}

TEST_F(ExplorationTest, WhoIsNeededElsewhereLeavesIdleAreasOnly) {
    TapArea(1);
    for (const int64_t hero : {111, 121, 114}) TapHero(hero);
    ExploreSet& decks = ExploreDB::Instance().exploreSet;
    bool isDone = false;
    decks.SendDecksSettingRemoveUnit(111, [&] { isDone = true; });
    EXPECT_FALSE(isDone);
    Settle();
    EXPECT_TRUE(isDone);
    EXPECT_EQ(decks.GetInDeck(111), -1);
    EXPECT_EQ(decks.GetInDeck(121), 2);

    Open();
    TapArea(1);
    TapHero(111);
    Tap("Set out");
    Settle();
    TakeSentApis();
    isDone = false;
    decks.SendDecksSettingRemoveUnit(111, [&] { isDone = true; });
    EXPECT_TRUE(isDone);
    EXPECT_TRUE(decks.IsInDeck(111));
    EXPECT_THAT(TakeSentApis(), ElementsAre());
}

}  // namespace
}  // namespace gh
