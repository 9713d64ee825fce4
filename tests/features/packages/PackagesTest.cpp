#include "app/Game.h"
#include "app/startup/GameTexts.h"
#include "data/schema/PlayerRows.h"
#include "data/schema/ShopRows.h"
#include "engine/base/Time.h"
#include "engine/input/Finger.h"
#include "engine/words/TextView.h"
#include "features/costumes/CostumeManager.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/screens/PackageCostumePopupState.h"
#include "features/shop/Offers.h"
#include "features/shop/ShopOffer.h"
#include "features/social/PostDB.h"
#include "lobby/InterruptActionManager.h"
#include "player/UserStat.h"
#include "standin/player/Blocks.h"
#include "standin/player/Refusal.h"
#include "standin/rules/Shop.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using enum PackageInfoPopupState::PACKAGE_UI_TYPE;
using testing::AllOf;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

class PackagesTest : public PlayerTest {
protected:
    explicit PackagesTest(std::string_view player = "seasoned") : PlayerTest(player) { LoadGameTexts("ENG"); }

    static void Open(int32_t package) { PackageInfoPopupState::OpenPopup(package); }
    static void Buy(int32_t place) {
        RunFor(0.4);  // To see the price.
        Tap(Format("PackageGoodsItemContainer_{0}/04Button/FrameButton_normal", place));
        RunRequests();
    }
    static const PackageInstance& Package(int32_t id) { return *Mine().packageDic[id]; }
    static UserStat& Mine() { return UserStat::MyStat(); }
    void ReachLevel(int32_t level) {
        ChangePlayer([level](StandIn::Player& player) {
            player.exp = player.tables.user_level->list.at(level - 1).exp_floor_this_level;
        });
        LoadGameTexts("ENG");
    }
    void Return(int64_t later = 0) {
        Time::SetWallClock(Time::WallClock() + later);
        Restart();
        LoadGameTexts("ENG");
    }
};

class NewPlayerPackagesTest : public PackagesTest {
protected:
    NewPlayerPackagesTest() : PackagesTest("novice") {}
};

TEST_F(PackagesTest, OnePackageGreetsThePlayerUntilItIsNotWantedToday) {
    const auto greeting = [] {
        Enter(Game::PLAY_STATE);
        InterruptActionManager::IsFirstLogin = true;
        RunFor(5);
        if (TopPopup() != Game::COMBINE_ATTENDANCE_POPUP_STATE) return TopPopup();
        PressBackKey();  // A new day's rewards go first.
        RunFor(5);
        return TopPopup();
    };
    EXPECT_EQ(greeting(), Game::PACKAGE_STEPUP_POPUP_STATE);
    Tap("Toggle_ListItem");
    EXPECT_FALSE(PackageInfoPopupState::IsOpen(STEP_UP_PACKAGE));

    Return();
    EXPECT_EQ(greeting(), Game::PACKAGE_THRIFTY_POPUP_STATE);
    constexpr int64_t kDay = 24 * 60 * 60;
    Return(kDay);
    EXPECT_EQ(greeting(), Game::PACKAGE_STEPUP_POPUP_STATE);
}

TEST_F(PackagesTest, EachStepOpensTheNextAndThenThePackageGoes) {
    Open(STEP_UP_PACKAGE);
    Buy(1);
    EXPECT_EQ(ToastText(), "First buy the one before.");
    const int32_t crystals = Mine().Crystal();
    for (const int32_t step : {0, 1}) Buy(step);
    EXPECT_EQ(Mine().Crystal(), crystals + 850);
    Buy(0);
    EXPECT_EQ(ToastText(), "You have bought all that there are for now.");

    EXPECT_TRUE(Mine().packageDic[STEP_UP_PACKAGE]->IsShowSideIcon());
    Buy(2);
    EXPECT_FALSE(PackageInfoPopupState::IsOpen(STEP_UP_PACKAGE));
    EXPECT_FALSE(Mine().packageDic[STEP_UP_PACKAGE]->IsShowSideIcon());
    Open(STEP_UP_PACKAGE);
    EXPECT_FALSE(PackageInfoPopupState::IsOpen(STEP_UP_PACKAGE));
    ExpectSameAfterLogin();
}

TEST_F(NewPlayerPackagesTest, ALevelUpPackagePaysAtOnceAndAtEachOfItsLevels) {
    const int32_t crystals = Mine().Crystal();
    Open(LEVELUP1);
    Buy(0);
    EXPECT_EQ(Mine().Crystal(), crystals + 500);
    const auto marks = [] {
        return std::ranges::count_if(Package(LEVELUP1).subPackageList.front().subShopItemInfoList,
                                     [](const auto& goods) { return goods.count > 0; });
    };
    EXPECT_EQ(marks(), 1);
    EXPECT_TRUE(PackageInfoPopupState::IsOpen(LEVELUP1)) << "it still owes eight gifts";

    const size_t letters = PostDB::Instance().postList.size();
    ReachLevel(11);
    EXPECT_EQ(marks(), 3);
    EXPECT_EQ(PostDB::Instance().postList.size(), letters + 2);
    ExpectSameAfterLogin();
}

TEST_F(PackagesTest, CrystalsComeEveryDayForAMonth) {
    Open(RETENTION_30DAY_CRYSTAL);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("x1,200"), HasSubstr("x2,400")));
    const int32_t crystals = Mine().Crystal();
    Buy(0);
    EXPECT_EQ(Mine().Crystal(), crystals + 330);
    EXPECT_FALSE(PackageInfoPopupState::IsOpen(RETENTION_30DAY_CRYSTAL));
    const auto packageLetters = [] {
        return std::ranges::count(PostDB::Instance().postList, RETENTION_30DAY_CRYSTAL,
                                  [](const auto& letter) { return letter->package_id; });
    };
    const auto letters = packageLetters();
    constexpr int64_t kDay = 24 * 60 * 60;
    Return(2 * kDay);
    EXPECT_EQ(packageLetters(), letters + 6) << "crystals, diamonds and energy for two days";
    Open(RETENTION_30DAY_CRYSTAL);
    EXPECT_FALSE(PackageInfoPopupState::IsOpen(RETENTION_30DAY_CRYSTAL));
    Return(31 * kDay);
    Open(RETENTION_30DAY_CRYSTAL);
    EXPECT_TRUE(PackageInfoPopupState::IsOpen(RETENTION_30DAY_CRYSTAL));
}

TEST_F(PackagesTest, ADoubleTapOnThePriceBuysOnce) {
    Open(SPECIAL_GOLD);
    RunFor(1);
    const auto price = TextView::FindPoint("/PackageGoodsItemContainer_0/04Button/FrameButton_normal");
    ASSERT_TRUE(price) << ScreenText();
    for (const int32_t times : {1, 2}) {
        for (int tap = 0; tap < 2; ++tap) Finger::TapAt(*price), RunFor(0.2);
        EXPECT_EQ(Package(SPECIAL_GOLD).purchase_count, times);
        RunFor(0.8);
    }
}

// Only some replies name the offer.
TEST_F(PackagesTest, GoodsArriveWithoutTheNameOfTheirOffer) {
    Open(SPECIAL_GOLD);
    auto reply = JSONObject::Object({{"package_id", SPECIAL_GOLD}, {"user_goods_resource_state", JSONObject::Array()}});
    server.WithPlayer([&](StandIn::Player& player) {
        player.Grant({StandIn::GOLD, 500});
        reply.AddField("user_goods_state", GoodsStateBlock(player));
    });
    const int32_t gold = Mine().Gold();
    server.ReplyNext("QFReqShopPackageSpecialBuy", reply);
    Buy(0);
    EXPECT_EQ(ErrorDialogText(), std::nullopt);
    EXPECT_EQ(Mine().Gold(), gold + 500);
    EXPECT_EQ(ToastText(), "Bought! What you don't have yet waits in your mailbox.");
}

TEST_F(PackagesTest, ARefusedPurchaseIsShownOnlyWhenItWasGrantedAllTheSame) {
    const struct {
        int32_t package, offer;
        std::string_view api;
    } cases[] = {{LEVELUP1, 602, "QFReqShopPackageLevelBuy"}, {MONEY_WITH_SEAL, 531, "QFReqShopPackageThriftyBuy"}};
    for (const auto& [package, offer, api] : cases) {
        for (const bool isGranted : {false, true}) {
            Open(package);
            if (isGranted)
                server.WithPlayer([id = offer](StandIn::Player& player) {
                    player.Of<StandIn::Purchases>().of[id] = {1, player.now, player.Level()};
                });
            server.FailNext(api, StandIn::kBadRequest);
            Buy(0);
            Tap("OK");
            RunRequests();
            EXPECT_EQ(ToastText(), isGranted ? "Bought! What you don't have yet waits in your mailbox." : "")
                << package;
            EXPECT_EQ(ScreenText().find("$9.99") == std::string::npos, isGranted) << "it is not offered again";
            Game::ClearSubGameState();
            RunFor(5);
        }
    }
}

TEST_F(PackagesTest, SupportIsOfferedAnewAtTheNextStage) {
    for (PackageItem& item : Game::RSC().shop_package_detail->list) item.purchase_limit = 3;  // No matter for it.
    Open(MASTERLEVEL_SUPPORT);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Jewel Box x3"), Not(HasSubstr("Royal Jewel Box x5"))));
    Buy(1);
    Buy(1);
    EXPECT_EQ(ToastText(), "You have bought all that there are for now.");
    ReachLevel(60);
    EXPECT_TRUE(Mine().packageDic[MASTERLEVEL_SUPPORT]->IsShowSideIcon());
    Open(MASTERLEVEL_SUPPORT);
    EXPECT_THAT(ScreenText(), HasSubstr("Royal Jewel Box x5"));
    Buy(1);
    EXPECT_EQ(Package(MASTERLEVEL_SUPPORT).CurrentPurchaseCount(), 1);
}

TEST_F(PackagesTest, ACostumeIsBoughtOnceAndAskedAboutWithoutItsHero) {
    Open(COSTUME_PACKAGE);
    Buy(0);
    EXPECT_EQ(ToastText(), "You own this costume already.");
    Tap("TapButton_3/Button");
    Buy(3);
    EXPECT_EQ(ToastText(), "You have one of these costumes already.");

    Game::ClearSubGameState();
    constexpr int32_t kRobe = 3, kRobeOffer = 514;
    Game::Popup<PackageCostumePopupState>().SetDefaultCostume(kRobeOffer);
    Open(COSTUME_PACKAGE);
    EXPECT_THAT(ScreenText(), HasSubstr("Midwinter Robe"));
    Tap("SkillPreview");
    RunFor(4);
    EXPECT_EQ(TopPopup(), Game::SKILL_PREVIEW_POPUP_STATE);
    Tap("X");
    RunFor(1);
    Buy(2);
    EXPECT_TRUE(PackageInstance::OwnsCostume(kRobe));
    ExpectSameAfterLogin();
}

TEST_F(NewPlayerPackagesTest, TheSetOfAllCostumesComesLastWhereverItsRowStands) {
    auto& costumes = std::ranges::find(Game::RSC().shop_package->list, COSTUME_PACKAGE, &Package::id)->itemList;
    std::ranges::rotate(costumes, costumes.end() - 1);
    costumes.pop_back();
    Open(COSTUME_PACKAGE);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Harvest Fair Coat"), Not(HasSubstr("All 3 costumes"))));
    Tap("TapButton_3/Button");
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("All 3 costumes"), HasSubstr("Midwinter Robe")));
}

TEST_F(NewPlayerPackagesTest, ACostumeForAMissingHeroIsBoughtOnlyWhenThePlayerInsists) {
    Open(COSTUME_PACKAGE);
    Tap("TapButton_2/Button");
    Buy(2);
    EXPECT_EQ(TopPopup(), Game::MESSAGE_TWOBUTTON_POPUP);
    EXPECT_FALSE(PackageInstance::OwnsCostume(3));
    RunFor(0.5);
    Tap("Confirm_Button");
    RunRequests();
    EXPECT_TRUE(PackageInstance::OwnsCostume(3));
}

TEST_F(PackagesTest, WhenItsWeekIsOverASpecialPackageAsksOnceForTheNext) {
    Enter(Game::PLAY_STATE);
    Open(SPECIAL_GOLD);
    Mine().packageDic[SPECIAL_GOLD]->purchase_count = 2;
    Mine().packageDic[SPECIAL_GOLD]->endTime = 1;
    TakeSentApis();
    RunFor(5);
    EXPECT_EQ(std::ranges::count(TakeSentApis(), "QFReqShopPackageSpecialState"), 1);
    EXPECT_THAT(ScreenText(), HasSubstr("Left to buy: 3"));
}

TEST_F(PackagesTest, TheTermsStandBelowAPackageWhereTheLawAsksForThem) {
    LocalizedText::Init("kor");
    Open(SPECIAL_GOLD);
    EXPECT_TRUE(CanTap("ShopPackage_Notification/button")) << ScreenText();
}

// All that the packages sell, from the price to the purse.
TEST_F(PackagesTest, EveryOfferOfEveryPackageArrives) {
    ChangePlayer(
        [](StandIn::Player& player) { player.slots.heroes = player.slots.equipment = player.slots.jewels = 900; });
    int32_t bought = 0;
    for (const int32_t id : Mine().packageDic.Keys()) {
        if (!PackageInfoPopupState::HasPopup(id) || id == COSTUME_PACKAGE) continue;
        const auto offers = Package(id).subPackageList.size();
        for (size_t place = 0; place < offers; ++place) {
            Open(id);
            if (!PackageInfoPopupState::IsOpen(id)) continue;  // Of those that come every day, one at a time.
            const int32_t before = Package(id).purchase_count;
            Buy(static_cast<int32_t>(place));
            EXPECT_EQ(Package(id).purchase_count, before + 1) << id << ", offer " << place << ": " << ToastText();
            ++bought;
            Game::ClearSubGameState();
        }
    }
    EXPECT_GT(bought, 60);
    ExpectSameAfterLogin();
}

TEST_F(NewPlayerPackagesTest, TheShopListsThirteenPackagesAndSaysFromWhichLevelOn) {
    const auto packages = Offers::ListOf(Offers::Group::PackageInShop);
    EXPECT_EQ(packages.size(), 13u);
    EXPECT_EQ(ShopOffer(*packages[4]).Notice(), "From level 20 on");
    ShopOffer(*packages[4]).Buy();
    EXPECT_EQ(ToastText(), "You can buy this from level 20 on.");

    const Shop& gold = *packages[11];
    EXPECT_EQ(ShopOffer(gold).Notice(), "Bought 0/3");
    for (const int32_t times : {1, 2, 3}) {
        ShopOffer(gold).Buy();
        EXPECT_TRUE(PackageInfoPopupState::IsOpen(SPECIAL_GOLD)) << times;
        Buy(0);
    }
    EXPECT_FALSE(PackageInfoPopupState::IsOpen(SPECIAL_GOLD));
    EXPECT_THAT(ShopOffer(gold).Notice(), HasSubstr("Again in"));
    ShopOffer(gold).Buy();
    EXPECT_EQ(ToastText(), "You have bought all that there are for now.");
}

}  // namespace
}  // namespace gh
