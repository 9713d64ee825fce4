// The seasoned player's books: a hero collection and the events are complete, one mission is claimed, one is complete,
// and the two others lack a hero each.

#include <gmock/gmock.h>

#include "data/schema/CollectionRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Time.h"
#include "features/collection/requests/CollectHeroRequests.h"
#include "features/collection/screens/UnitCollectPopupState.h"
#include "features/events/RestartPrice.h"
#include "features/items/requests/QFReqTicketChange.h"
#include "features/social/requests/QFReqMessageList.h"
#include "net/QFNetErrorCode.h"
#include "player/UserStat.h"
#include "standin/player/Mailbox.h"
#include "standin/rules/SummonMissions.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using Category = CollectionManager::COLLECTION_CATEGORY;
using StandIn::Player;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class CollectionScreenTest : public SeasonedTest {
protected:
    CollectionScreenTest() { OpenBooks(); }

    static void OpenBooks() {
        EnterVillage();
        RunRequests();
        RunFor(2);
        UnitCollectPopupState::OnOpen();
        RunFor(1);
    }
    void PlayAs(const std::function<void(Player&)>& change) {
        ChangePlayer(change);
        OpenBooks();
    }
    static void TapAndWait(std::string_view control) { TapAndSettle(control, 1); }
    static bool StandsBefore(const char* one, const char* other) {
        return ScreenText().find(one) < ScreenText().find(other);
    }
    std::vector<StandIn::GoodsType> LettersSince(size_t before) {
        std::vector<StandIn::GoodsType> goods;
        server.WithPlayer([&](Player& player) {
            for (const auto& letter : player.Of<StandIn::Mailbox>().letters) goods.push_back(letter.goods.type);
        });
        goods.erase(goods.begin(), goods.begin() + std::min(before, goods.size()));
        return goods;
    }
};

TEST_F(CollectionScreenTest, WhatCanBeClaimedComesFirstAndLiesInTheMail) {
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Missions ! (chosen)"), HasSubstr("Claimed: 1 of 4")));
    const size_t before = LettersSince(0).size();
    TapAndWait("Heroes");
    EXPECT_THAT(ScreenText(), HasSubstr("Complete: 3 of 5"));
    EXPECT_TRUE(StandsBefore("Blessed Flames", "Legends of the Coast"));
    EXPECT_TRUE(StandsBefore("Legends of the Coast", "The Founders"));
    TapAndWait(OnRowOf("Legends of the Coast", "Button_Disable"));
    EXPECT_EQ(ToastText(), "Something is still missing here.");
    TapAndWait(OnRowOf("Blessed Flames", "Button"));
    EXPECT_EQ(TopPopup(), Game::UNIT_COLLECTION_REWARD_POPUP_STATE);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Hexa Core x5"), HasSubstr("Gilded Hero Scroll x1")));
    Tap("OK");
    RunFor(1);
    EXPECT_FALSE(CanTap(OnRowOf("Blessed Flames", "Button")));

    TapAndWait("Events");
    TapAndWait(OnRowOf("Moonlit Reunion", "Button"));
    Tap("OK");
    EXPECT_THAT(LettersSince(before), ElementsAre(StandIn::CORE_HEXA, StandIn::UNIT_TICKET, StandIn::UNIT_TICKET));
    ExpectSameAfterLogin();
}

TEST_F(CollectionScreenTest, ACollectionAsksForNobodyWhomItDoesNotShow) {
    constexpr size_t kPlaces = 5;
    for (const auto& [category, collections] : Game::RSC().collection_info->dic) {
        for (const CollectionInfoData& row : collections) EXPECT_LE(row.goods_data.size(), kPlaces) << row.id;
    }
}

TEST_F(CollectionScreenTest, AnEventThatEndsUnderTheEyesLeavesAndPaysByMail) {
    TapAndWait("Events");
    const std::string claim = OnRowOf("The Last Lanterns", "Button");
    const size_t before = LettersSince(0).size();
    Time::SkipRealtime(3 * DateTime::kSecondsPerDay);
    RunFor(1);
    EXPECT_THAT(ScreenText(), HasSubstr("Left: over"));
    TapAndWait(claim);
    EXPECT_EQ(ToastText(), "This event is over.");
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Moonlit Reunion"), Not(HasSubstr("Last Lanterns"))));
    Send<QFReqEventCollectHeroState>();
    EXPECT_THAT(LettersSince(before), ElementsAre(StandIn::GOLD));
}

TEST_F(CollectionScreenTest, BooksThatARefusedRefreshHasLeftUnreadAreAskedForAgain) {
    Game::ClearSubGameState();
    server.FailNext("QFReqEventCollectHeroState", QFNetErrorCode::FAILURE_NOT_ENOUGH_GOLD);
    Game::collectionManager().SendRefreshPacket(false);
    RunRequests();
    ConfirmErrorDialog();
    server.SetDelay(5);
    UnitCollectPopupState::OnOpen();
    for (const char* tab : {"Heroes", "Pets", "Missions"}) {
        GameTest::Tap(tab);
        EXPECT_THAT(ScreenText(), HasSubstr("Loading...")) << tab;
    }
    RunRequests();
    RunFor(1);
    EXPECT_THAT(ScreenText(), HasSubstr("Claimed: 1 of 4"));
}

TEST_F(CollectionScreenTest, ASummonedHeroMeetsAMissionAndPointsMeetAnother) {
    // Any hero whom the scroll can bring is asked for once.
    PlayAs([](Player& player) {
        auto& wishes = player.Of<StandIn::SummonMissions>().missions.At(3).wishes;
        wishes.clear();
        for (int32_t stars = 1; stars <= 3; ++stars) {
            for (int32_t element = 1; element <= 5; ++element)
                wishes.push_back({.type = 3, .quality = stars, .attribute = element});
        }
    });
    Send<QFReqTicketChange>(std::vector<int64_t>{7001});
    while (TopPopup() != UnitCollectPopupState::kId) Game::PopSubGameState(true);
    RunFor(1);
    EXPECT_THAT(ScreenText(), HasSubstr("(1/15)"));

    const int32_t points = UserStat::MyStat().Gacha_Unit_Advance();
    Tap("Rows/1/Collect/Image_3");
    RunFor(1);
    EXPECT_THAT(ScreenText(), HasSubstr("Pay 30 Advance Points"));
    TapAndWait("OK");
    EXPECT_EQ(UserStat::MyStat().Gacha_Unit_Advance(), points - 30);
    EXPECT_THAT(ScreenText(), HasSubstr("(5/5)"));
    ExpectSameAfterLogin();
}

TEST_F(CollectionScreenTest, WithoutThePointsAPlaceLeadsToTheShop) {
    PlayAs([](Player& player) { player.purse["gacha_point_unit_advances"] = 10; });
    Tap("Rows/1/Collect/Image_3");
    RunFor(1);
    EXPECT_THAT(ScreenText(), HasSubstr("You lack 20 Advance Points"));
    TapAndWait("OK");
    EXPECT_EQ(TopPopup(), Game::SHOP_UI_POPUP_STATE);
}

TEST_F(CollectionScreenTest, NobodyPaysForAMissionWhoseTimeIsOver) {
    PlayAs([](Player& player) { player.Of<StandIn::SummonMissions>().begun = player.now - 30 * 24 * 60 * 60 + 10; });
    const int32_t points = UserStat::MyStat().Gacha_Unit_Advance();
    const size_t letters = LettersSince(0).size();
    RunFor(10);
    TapAndWait("Rows/1/Collect/Image_3");
    TapAndWait("OK");
    EXPECT_THAT(ScreenText(), HasSubstr("This event is not running."));
    ConfirmErrorDialog();
    RunRequests();
    EXPECT_THAT(ScreenText(), HasSubstr("Claimed: 0 of 4")) << "new ones have come";
    EXPECT_EQ(UserStat::MyStat().Gacha_Unit_Advance(), points);
    EXPECT_EQ(LettersSince(letters).size(), 2) << "for the mission that was complete";
    Send<QFReqMessageList>();
    ExpectSameAfterLogin();
}

TEST_F(CollectionScreenTest, AfterAllMissionsComesTheirRewardAndThenABeginningAnew) {
    PlayAs([](Player& player) {
        for (auto& mission : player.Of<StandIn::SummonMissions>().missions) {
            for (auto& wish : mission.wishes) wish.met = player.now;
            if (mission.id < 4) mission.rewarded = player.now;
        }
        player.purse["diamond"] = 199;
    });
    TapAndWait("TreasureboxIcon/HelpButton");
    EXPECT_THAT(ScreenText(), HasSubstr("Legend Scroll"));
    TapAndWait("Close_Button");
    TapAndWait(OnRowOf("The reward for all missions", "Button"));
    EXPECT_THAT(ScreenText(), HasSubstr("You have completed all missions!"));
    TapAndWait("OK");
    EXPECT_EQ(TopPopup(), Game::RANDOMBOX_GACHA_DISPLAY_POPUP_STATE);
    Game::PopSubGameState(true);
    RunFor(1);

    const int32_t crystals = UserStat::MyStat().Crystal();
    TapAndWait("New missions");
    TapAndWait("Button_Reset_1");
    EXPECT_EQ(ToastText(), "You do not have enough diamonds.");
    TapAndWait("Button_Reset_2");
    EXPECT_THAT(ScreenText(), HasSubstr("Pay Crystal 2,000 to begin anew?"));
    TapAndWait("Yes");
    EXPECT_EQ(ToastText(), "New missions have come.");
    EXPECT_EQ(TopPopup(), UnitCollectPopupState::kId);
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals - 2000);
    EXPECT_THAT(ScreenText(), HasSubstr("Claimed: 0 of 4"));
    ExpectSameAfterLogin();
}

TEST_F(CollectionScreenTest, TooFewCrystalsForNewMissionsLeadToTheShop) {
    PlayAs([](Player& player) {
        for (auto& mission : player.Of<StandIn::SummonMissions>().missions) mission.rewarded = player.now;
        player.purse["crystal_free"] = 499, player.purse["crystal_cash"] = 0;
    });
    TapAndWait("New missions");
    TapAndWait("Button_Reset_2");
    TapAndWait("Yes");
    EXPECT_EQ(TopPopup(), Game::SHOP_UI_POPUP_STATE);
}

TEST_F(CollectionScreenTest, NewMissionsComeForNothingOnceTheirTimeIsOverButOnlyIfTheServerAgrees) {
    PlayAs([](Player& player) {
        for (auto& mission : player.Of<StandIn::SummonMissions>().missions) mission.rewarded = player.now;
        player.Of<StandIn::SummonMissions>().begun = player.now - 30 * 24 * 60 * 60 + 20;
    });
    RunFor(30);
    server.FailNext("QFReqEventSummonMissionState", QFNetErrorCode::FAILURE_NOT_ENOUGH_GOLD);
    TapAndWait("New missions");
    EXPECT_EQ(ToastText(), "");
    Game::PopSubGameState(true);
    RunFor(1);
    TapAndWait("New missions");
    EXPECT_EQ(ToastText(), "New missions have come.");
    EXPECT_THAT(ScreenText(), HasSubstr("Claimed: 0 of 4"));
}

TEST_F(CollectionScreenTest, NewMissionsCostNothingOnceTheirTimeIsOverWhileThePlayerIsAsked) {
    PlayAs([](Player& player) {
        for (auto& mission : player.Of<StandIn::SummonMissions>().missions) mission.rewarded = player.now;
        player.Of<StandIn::SummonMissions>().begun = player.now - 30 * 24 * 60 * 60 + 20;
    });
    const int32_t crystals = UserStat::MyStat().Crystal();
    TapAndWait("New missions");
    TapAndWait("Button_Reset_2");
    EXPECT_THAT(ScreenText(), HasSubstr("Pay Crystal 500 to begin anew?"));
    RunFor(30);
    TapAndWait("Yes");
    EXPECT_EQ(TopPopup(), UnitCollectPopupState::kId);
    EXPECT_THAT(ScreenText(), HasSubstr("Claimed: 0 of 4"));
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals);
}

TEST_F(CollectionScreenTest, MissionsThatNobodyCompletesGiveWayAtTheFirstLookAfterTheirTime) {
    PlayAs([](Player& player) {
        auto& round = player.Of<StandIn::SummonMissions>();
        for (auto& mission : round.missions) mission.rewarded = player.now;
        round.missions.front().rewarded = round.missions.back().rewarded = 0;
        round.begun = player.now - 30 * 24 * 60 * 60 + 20;
    });
    EXPECT_THAT(ScreenText(), HasSubstr("Claimed: 3 of 4"));
    RunFor(30);
    Game::PopSubGameState(true);
    UnitCollectPopupState::OnOpen();
    Settle();
    EXPECT_THAT(ScreenText(), HasSubstr("Claimed: 0 of 4"));
}

TEST(RestartPriceTest, ItFallsWithTheDaysThatPass) {
    constexpr int64_t kDay = 24 * 60 * 60;
    const int32_t cases[][2] = {{1, 500},   {2, 700},   {5, 1200},  {10, 1800},
                                {15, 2400}, {20, 2700}, {25, 3000}, {31, 3000}};
    for (const auto& [days, crystals] : cases) {
        const auto price = RestartPrice::For(days * kDay + 100);
        EXPECT_EQ(price.crystals, crystals) << days;
        EXPECT_EQ(price.diamonds, crystals / 10) << days;
    }
    EXPECT_EQ(RestartPrice::For(5).crystals, 500);
}

}  // namespace
}  // namespace gh
