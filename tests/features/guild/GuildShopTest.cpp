#include <gmock/gmock.h>

#include "app/Game.h"
#include "engine/base/Time.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/GuildMarketRequests.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/social/PostDB.h"
#include "net/QFNetErrorCode.h"
#include "net/QFNetResult.h"
#include "player/UserStat.h"
#include "standin/player/Player.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::HasSubstr;
using testing::Not;

class GuildShopTest : public SeasonedTest {
protected:
    void Open() {
        EnterVillage();
        Game::PushSubGameState(GuildPopupState::kId);
        Settle();
        TapAndSettle("Shop");
    }
    static void Buy(std::string_view price) {
        Tap(price);
        TapAndSettle("BT01_Yes");
    }
    static const UserStat& Mine() { return UserStat::MyStat(); }
};

TEST_F(GuildShopTest, APurchaseCountsAndAnOnceOnlyOfferIsGone) {
    Open();
    const int32_t points = Mine().GuildPoint(), gold = Mine().Gold();
    Tap("x100");
    EXPECT_THAT(ScreenText(), HasSubstr("Gold x20,000?"));
    TapAndSettle("BT01_Yes");
    EXPECT_EQ(Mine().GuildPoint(), points - 100);
    EXPECT_EQ(Mine().Gold(), gold + 20000);
    EXPECT_THAT(ScreenText(), HasSubstr("Today: 1 of 5 bought"));

    ASSERT_THAT(ScreenText(), HasSubstr("Welcome Gift"));
    Buy("x150");
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Welcome Gift")));
    ExpectSameAfterLogin();
}

TEST_F(GuildShopTest, WhatCannotBeBoughtSaysWhy) {
    Open();
    const size_t letters = PostDB::Instance().postList.size();
    Buy("x200");
    EXPECT_EQ(PostDB::Instance().postList.size(), letters + 1);  // The booster.
    const std::pair<std::string_view, std::string_view> kRefusals[] = {
        {"x200", "You can buy this again in"},
        {"Guild Point x3,000", "You need more guild points."},
    };
    for (const auto& [price, reason] : kRefusals) {
        Tap(price);
        EXPECT_THAT(ToastText(), HasSubstr(reason));
        EXPECT_EQ(TopPopup(), GuildPopupState::kId);
    }
    GuildDataManager::myGuildInfo().guildInfo.guild_experience = 0;
    Tap("x90");
    EXPECT_THAT(ToastText(), HasSubstr("Your guild must reach level 2 first."));
}

TEST_F(GuildShopTest, APurchaseThatFillsTheBagIsTheLastAndThenTheHeroHallIsOffered) {
    ChangePlayer([](StandIn::Player& player) { player.slots.jewels = 54; });
    Open();
    Buy("x240");
    EXPECT_EQ(Mine().GuildPoint(), 1260);
    TapAndSettle("x240");
    EXPECT_THAT(ScreenText(), HasSubstr("too little room for more jewels"));
    TapAndSettle("Yes");
    EXPECT_EQ(TopPopup(), Game::HERO_PUB_UI_POPUP_STATE);
}

TEST_F(GuildShopTest, TheServerRefusesTheSame) {
    for (const int32_t id : {9, 12}) {
        Send<QFReqMarketGuildMarketList>();
        const auto& offers = GuildDataManager::guildMarketInfoList().itemList;
        const GuildMarketItem offer = *std::ranges::find(offers, id, &GuildMarketItem::goods_id);
        EXPECT_FALSE(Send<QFReqMarketGuildMarketBuy>(offer)->isSucces) << id;
        if (id == 9) ConfirmErrorDialog();
    }
}

// A server that refuses the second try does not tell what came, but a login does.
TEST_F(GuildShopTest, APurchaseWhoseReplyIsLostIsPaidOnce) {
    Open();
    for (const bool isRefused : {false, true}) {
        server.BreakNext(StandInGameServer::Mishap::Empty);
        Buy("x80");
        if (isRefused) server.FailNext("QFReqMarketGuildMarketBuy", QFNetErrorCode::FAILURE_NOT_ENOUGH_GUILD_POINT);
        ConfirmErrorDialog();  // It tries again.
        RunRequests();
        EXPECT_EQ(ScreenText().find("return to the title") != std::string::npos, isRefused);
        const int32_t paid = isRefused ? 160 : 80;
        server.WithPlayer(
            [&](const StandIn::Player& player) { EXPECT_EQ(player.Amount(StandIn::GUILD_POINT), 1500 - paid); });
    }
}

// The offers are those of another day by then.
TEST_F(GuildShopTest, AfterMidnightATapOnlyAsksForTheNewGoods) {
    Open();
    for (int32_t time = 0; time < 3; ++time) Buy("x80");
    EXPECT_THAT(ScreenText(), HasSubstr("Today: 3 of 3 bought"));
    Time::SetWallClock(Time::WallClock() + 86400);
    RunFor(1);
    TapAndSettle("x80");
    EXPECT_EQ(TopPopup(), GuildPopupState::kId);
    EXPECT_THAT(ScreenText(), HasSubstr("Today: 0 of 3 bought"));
}

}  // namespace
}  // namespace gh
