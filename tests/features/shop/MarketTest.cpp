#include <algorithm>
#include <regex>
#include <set>

#include "app/Game.h"
#include "app/startup/GameTexts.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/ShopRows.h"
#include "engine/base/Time.h"
#include "features/equipment/EquipmentManager.h"
#include "features/shop/BalckMarketInfoList.h"
#include "features/shop/GameUIShop.h"
#include "features/shop/PointMarketInfoList.h"
#include "features/shop/requests/QFReqMarketBlackMarketBuy.h"
#include "features/shop/requests/QFReqMarketBlackMarketList.h"
#include "features/shop/requests/QFReqMarketPointMarketList.h"
#include "features/shop/screens/BlackMarketPopupState.h"
#include "features/social/PostDB.h"
#include "lobby/FollowUps.h"
#include "lobby/VillageTest.h"
#include "net/QFNetResult.h"
#include "net/QFServerManager.h"
#include "player/UserStat.h"
#include "standin/player/Blocks.h"
#include "standin/player/Refusal.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;
using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

class MarketTest : public SeasonedVillageTest {
protected:
    static constexpr int64_t kHour = 60 * 60;

    MarketTest() { LoadGameTexts("ENG"); }

    static void OpenBlackMarket() {
        GameUI::OpenBlackMarketButton();
        RunRequests();
        RunFor(1);
    }
    static void OpenPointMarket() {
        GameUI::OpenPointMarketButton();
        RunRequests();
        RunFor(1);
    }
    static const MarketItem& Offered(QFGoodsType::Type type) {
        return **std::ranges::find(Game::balckMarketInfoList().itemList, type, &MarketItem::TYPE);
    }
    static void Confirm() {
        RunFor(0.4);  // To read it.
        Tap("BT01_Yes");
        RunRequests();
        RunFor(0.5);
    }
    static void PassTime(int64_t seconds) {
        Time::SetWallClock(Time::WallClock() + seconds);
        RunFor(2);
        RunRequests();
        RunFor(1);
    }
    void ReturnAs(const std::function<void(StandIn::Player&)>& change) {
        ChangePlayer(change);
        LoadGameTexts("ENG");
        Arrive();
    }
    static const UserStat& Mine() { return UserStat::MyStat(); }
};

TEST_F(MarketTest, TheBlackMarketSellsTheVeryThingThatItShows) {
    SetMark(Mark::BlackMarket, 1);
    OpenBlackMarket();
    const MarketItem piece = Offered(EQUIPMENT_APPOINT);
    const int32_t gold = Mine().Gold();
    const int owned = EquipmentManager::GetEquipmentDic(kUserId)->Count();
    Tap(piece.Name());
    EXPECT_THAT(ScreenText(), HasSubstr(Format("x{0:N0}", piece.PRICE)));
    Tap("Buy");
    Confirm();
    EXPECT_EQ(Mine().Gold(), gold - piece.PRICE);
    EXPECT_EQ(EquipmentManager::GetEquipmentDic(kUserId)->Count(), owned + 1);
    Tap("Sold out");
    EXPECT_EQ(TopPopup(), BlackMarketPopupState::kId);
    PressBackKey();
    EXPECT_FALSE(IsShown("07DarkStore/Bubble_New"));
    ExpectSameAfterLogin();
}

TEST_F(MarketTest, AllKindsOfRarityReachThePlayer) {
    std::set<QFGoodsType::Type> bought;
    for (int delivery = 0; delivery < 20; ++delivery) {
        Send<QFReqMarketBlackMarketList>(QFReqMarketBlackMarketList::Paid);
        for (const auto& item : Game::balckMarketInfoList().itemList) {
            if (item->TYPE == NONE || !bought.insert(item->TYPE).second) continue;
            Send<QFReqMarketBlackMarketBuy>(*item);
            item->BUY = true;
        }
    }
    EXPECT_EQ(bought.size(), 11);
    ExpectSameAfterLogin();
}

TEST_F(MarketTest, StarsHaveTheirPriceAndTheAnniversarysGearIsNotForSale) {
    std::set<std::pair<int32_t, int32_t>> starsAndPrices;
    for (int delivery = 0; delivery < 40; ++delivery) {
        Send<QFReqMarketBlackMarketList>(QFReqMarketBlackMarketList::Paid);
        const MarketItem piece = Offered(EQUIPMENT_APPOINT);
        EXPECT_FALSE(Game::RSC().fixed_equipment_info->tDic.ContainsKey(piece.thing->rsc_id));
        starsAndPrices.emplace(Game::RSC().equipment->dic.At(piece.thing->rsc_id).equipment_quality, piece.PRICE);
    }
    EXPECT_EQ(starsAndPrices.size(), 4) << "from three stars to six";
    EXPECT_TRUE(std::ranges::is_sorted(starsAndPrices, {}, &std::pair<int32_t, int32_t>::second));
}

TEST_F(MarketTest, FullSlotsLeadToTheHallAndNoGoldToTheShop) {
    ReturnAs([](StandIn::Player& player) { player.slots.heroes = static_cast<int32_t>(player.heroes.size()) - 1; });
    OpenBlackMarket();
    Tap(Offered(EQUIPMENT_APPOINT).Name());
    Tap("Buy");
    Confirm();
    EXPECT_TRUE(Offered(EQUIPMENT_APPOINT).BUY) << "it needs no room in the hall";
    UserStat::MyStat().SetGold(0);
    Tap(Offered(UNIT_APPOINT).Name());
    Tap("Buy");
    EXPECT_THAT(ScreenText(), HasSubstr("You do not have enough gold."));
    Tap("Yes");
    EXPECT_THAT(ScreenText(), HasSubstr("Purse of Gold"));
    PressBackKey();
    RunFor(0.5);
    UserStat::MyStat().SetGold(1000000);
    Tap("Buy");
    Tap("Yes");
    EXPECT_EQ(TopPopup(), Game::HERO_PUB_UI_POPUP_STATE);
    EXPECT_FALSE(Game::IsStackedSubGameState(Game::UNIT_INFO_POPUP_STATE));
}

TEST_F(MarketTest, CrystalsBringNewGoodsAndAnotherPlace) {
    OpenBlackMarket();
    const int32_t crystals = Mine().Crystal(), former = Offered(JEWEL_APPOINT).ID;
    Tap("Refresh_Button");
    Confirm();
    EXPECT_EQ(Mine().Crystal(), crystals - 20);
    EXPECT_NE(Offered(JEWEL_APPOINT).ID, former);
    EXPECT_THAT(ScreenText(), HasSubstr("Fresh from the harbour"));

    Tap("Rows/0");
    Confirm();
    EXPECT_EQ(Mine().Crystal(), crystals - 120);
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Open a place")));
    Tap("Rows/0");
    Tap("Buy");
    Confirm();
    EXPECT_TRUE(Game::balckMarketInfoList().itemList.front()->BUY);
    ExpectSameAfterLogin();
}

TEST_F(MarketTest, ARefusedRefreshLeavesThePlayerToTheFormerGoods) {
    OpenBlackMarket();
    server.FailNext("QFReqMarketBlackMarketList", StandIn::kBadRequest);
    Tap("Refresh_Button");
    Confirm();
    ConfirmErrorDialog();
    Tap(Offered(JEWEL_APPOINT).Name());
    RunFor(5);  // The list comes by itself.
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Fresh from the harbour")));
    Tap("Buy");
    Confirm();
    EXPECT_TRUE(Offered(JEWEL_APPOINT).BUY);
}

TEST_F(MarketTest, AnOrdinaryPlaceWithoutGoodsSellsNothing) {
    auto& goods = Game::balckMarketInfoList().itemList;
    std::erase_if(goods, [](const auto& item) { return item->IsExtraSlot; });
    *goods.front() = {};
    OpenBlackMarket();
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Open a place")));
    Tap("Rows/0");
    EXPECT_EQ(TopPopup(), BlackMarketPopupState::kId);
}

TEST_F(MarketTest, OneRegionGetsNewGoodsOnlySoOften) {
    QFServerManager::SetServer(QFServerManager::GetChinaServer());
    OpenBlackMarket();
    Tap("Refresh_Button");
    Confirm();
    EXPECT_THAT(ScreenText(), HasSubstr("Today 1 of 30 times"));
    Game::RSC().vorad_summon_limit->GetLimitInfo(VoradSummonLimit::ACTION_TYPE::BLACKMARKET_REFRESH, 0)->count = 30;
    Tap("Refresh_Button");
    EXPECT_EQ(ToastText(), "You cannot get more new goods today.");
}

// A question about goods that are gone would buy something else.
TEST_F(MarketTest, AtZeroNewGoodsComeByThemselves) {
    OpenBlackMarket();
    const int32_t former = Offered(UNIT_APPOINT).ID;
    Tap(Offered(UNIT_APPOINT).Name());
    Tap("Buy");
    EXPECT_EQ(TopPopup(), Game::BUY_REQUEST_POPUP_STATE);
    PassTime(4 * kHour);
    EXPECT_EQ(TopPopup(), BlackMarketPopupState::kId);
    EXPECT_NE(Offered(UNIT_APPOINT).ID, former);
    EXPECT_THAT(ScreenText(), HasSubstr("03:59:")) << "the countdown begins anew";

    Tap("Refresh_Button");
    EXPECT_EQ(TopPopup(), Game::REFRESH_REQUEST_POPUP_STATE);
    server.FailNext("QFReqMarketBlackMarketList", StandIn::kBadRequest);
    PassTime(4 * kHour);
    ConfirmErrorDialog();
    PassTime(2);
    EXPECT_EQ(TopPopup(), BlackMarketPopupState::kId);

    Tap("Close_Button");
    EXPECT_FALSE(IsShown("07DarkStore/Bubble_New"));
    PassTime(4 * kHour);
    EXPECT_TRUE(IsShown("07DarkStore/Bubble_New"));
    OpenBlackMarket();
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Fresh from the harbour"), HasSubstr("03:59:")));
    EXPECT_FALSE(IsShown("07DarkStore/Bubble_New"));
}

// On the first visit the merchant's introduction opens the market before the new goods are there.
TEST_F(MarketTest, NewGoodsAppearInAMarketThatIsAlreadyOpen) {
    const auto goods = [] {
        static const std::regex priced(R"(\[\d+ ([^\]]* x[\d,]+)\])");
        const std::string screen = ScreenText();
        return std::set<std::string>(std::sregex_token_iterator(screen.begin(), screen.end(), priced, 1), {});
    };
    const std::pair<void (*)(), void (*)()> markets[] = {
        {OpenBlackMarket, [] { FollowUps::OpenNewBlackMarket(*Send<QFReqMarketBlackMarketList>()); }},
        {OpenPointMarket, [] { FollowUps::OpenNewPointMarket(*Send<QFReqMarketPointMarketList>()); }},
    };
    for (const auto& [open, ask] : markets) {
        open();
        const auto former = goods();
        Time::SetWallClock(Time::WallClock() + 31 * 24 * kHour);
        ask();
        Step();
        const auto shown = goods();
        EXPECT_NE(shown, former);
        Game::ClearSubGameState(true);
        open();
        EXPECT_EQ(goods(), shown);
        Game::ClearSubGameState(true);
    }
}

TEST_F(MarketTest, AfterARefusalTheMarketsAskOnceMoreAndThenWait) {
    const struct {
        void (*open)();
        std::string_view api;
        int64_t& renewal;
    } cases[] = {{OpenBlackMarket, "QFReqMarketBlackMarketList", Game::balckMarketInfoList().REFRESH_TIME},
                 {OpenPointMarket, "QFReqMarketPointMarketList",
                  Game::pointMarketInfoList().REFRESH_TIME(PointMarketInfoList::Monthly)}};
    const auto count = [this](std::string_view api) { return std::ranges::count(TakeSentApis(), api); };
    for (const auto& [open, api, renewal] : cases) {
        open();
        TakeSentApis();
        server.FailNext(api, StandIn::kBadRequest);
        renewal = 1;
        RunFor(2);
        RunRequests();
        Tap("OK");
        RunFor(10);
        EXPECT_EQ(count(api), 2) << api;
        RunFor(60);
        EXPECT_EQ(count(api), 0) << api;
        Tap("Close_Button");
    }
    OpenPointMarket();
    Game::pointMarketInfoList() = {};
    RunFor(70);
    EXPECT_EQ(count("QFReqMarketPointMarketList"), 0) << "there is nothing to renew";
}

TEST_F(MarketTest, ThePointMarketSellsForHonorOnThreeTabs) {
    OpenPointMarket();
    EXPECT_THAT(ScreenText(), HasSubstr("Today's goods, 18:59:"));
    Tap("Monthly");
    EXPECT_THAT(ScreenText(), HasSubstr("This month's goods"));
    Tap("Rows/4");
    Tap("Buy");
    EXPECT_THAT(ScreenText(), HasSubstr("You need 500 more honor points."));
    Tap("OK");
    Tap("Close");

    Tap("Daily");
    const size_t letters = PostDB::Instance().postList.size();
    for (const std::string_view row : {"Rows/0", "Rows/3", "Rows/4"}) {
        Tap(row);
        Tap("Buy");
        Confirm();
    }
    EXPECT_EQ(Mine().HonorPoint(), 2500 - 50 - 120 - 150);
    EXPECT_EQ(PostDB::Instance().postList.size(), letters + 1);  // The booster.
    EXPECT_EQ(std::ranges::count(Game::pointMarketInfoList().itemList, true, &MarketItem::BUY), 3);
    ExpectSameAfterLogin();
}

TEST_F(MarketTest, TheGoodsOfYesterdayAreNotBoughtAsThoseOfToday) {
    OpenPointMarket();
    Tap("Rows/3");
    Tap("Buy");
    Time::SetWallClock(Time::WallClock() + 24 * kHour);  // The client has not noticed yet.
    Tap("BT01_Yes");
    RunRequests();
    EXPECT_EQ(ErrorDialogText(), "The merchant has new goods now.");
    ConfirmErrorDialog();
    EXPECT_EQ(Mine().HonorPoint(), 2500);
}

TEST_F(MarketTest, WhatTheClientDoesNotSellKeepsItsPlaceAmongTheBought) {
    const auto offer = [](int32_t id, QFGoodsType::Type type) {
        return JSONObject::Object({{"id", id},
                                   {"group", 1},
                                   {"price", 5},
                                   {"point_type", HONORS_POINT},
                                   {"goods_type", type},
                                   {"goods_quantity", 1},
                                   {"goods_rsc_id", 1}});
    };
    constexpr std::string_view kPast = "2020-01-01 00:00:00";
    const auto reply =
        JSONObject::Object({{"daily_goods_update_time", kPast},
                            {"weekly_goods_update_time", kPast},
                            {"monthly_goods_update_time", "soon"},
                            {"daily_goods_list", JSONObject::Array({offer(1, PET_APPOINT), offer(2, CORE_QUAD)})},
                            {"daily_goods_bought_list", JSONObject::Array({1, 0})}});
    QFNetResult result({});
    QFReqMarketPointMarketList::ReqMarketPointMarketList(reply, result);
    const PointMarketInfoList& goods = Game::pointMarketInfoList();
    ASSERT_EQ(goods.itemList.size(), 1);
    EXPECT_FALSE(goods.itemList.front()->BUY);
    EXPECT_TRUE(goods.NEW());
}

TEST_F(MarketTest, GoodsWithoutDetailsLeaveTheListReadable) {
    auto offers = JSONObject::Array();
    for (const auto type : {EQUIPMENT_APPOINT, JEWEL_APPOINT, HATCHING_STONE}) {
        auto offer =
            JSONObject::Object({{"goods_id", 1}, {"goods_type", type}, {"goods_price", 5}, {"goods_bought", 0}});
        if (type != HATCHING_STONE) offer.AddField("goods_detail", JSONObject());
        offers.Add(offer);
    }
    auto reply = JSONObject::Object({{"refresh_time", "2099-01-01 00:00:00"},
                                     {"fixed_goods_list", offers},
                                     {"user_goods_resource_state", JSONObject::Array()}});
    server.WithPlayer([&](StandIn::Player& player) { reply.AddField("user_goods_state", GoodsStateBlock(player)); });
    server.ReplyNext("QFReqMarketBlackMarketList", reply);
    EXPECT_TRUE(Send<QFReqMarketBlackMarketList>()->isSucces);
    EXPECT_EQ(Game::balckMarketInfoList().itemList.size(), 3);
    OpenBlackMarket();
    EXPECT_EQ(TopPopup(), BlackMarketPopupState::kId);
}

}  // namespace
}  // namespace gh
