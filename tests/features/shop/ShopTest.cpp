#include "app/Game.h"
#include "app/startup/GameTexts.h"
#include "data/schema/ShopRows.h"
#include "engine/base/Time.h"
#include "engine/io/ScriptedPhone.h"
#include "features/growth/screens/AdvancesFarmingPointSalePopupState.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFTicketManager.h"
#include "features/packages/PackageInstance.h"
#include "features/shop/GameUIShop.h"
#include "features/shop/Offers.h"
#include "features/shop/ShopOffer.h"
#include "features/shop/requests/QFReqShopGoodsBuyMulti.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "net/QFServerManager.h"
#include "player/PlayerInfo.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "standin/player/Refusal.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using Tab = ShopUIPopupState::TOP_MENU_TAP_STATE;
using SubTab = ShopUIPopupState::TOP_MENU_SUBTAP_STATE;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class ShopTest : public PlayerTest {
protected:
    static constexpr int32_t kBooster = 201, kJewelPouches = 206, kGrandSummon = 302, kFeastHero = 311,
                             kEggOfTheDay = 316, kMossyEgg = 318, kEggOfTheMoon = 324, kFirstMossyEgg = 328;
    static constexpr int64_t kDay = 24 * 60 * 60;

    explicit ShopTest(std::string_view player = "seasoned") : PlayerTest(player) { LoadGameTexts("ENG"); }

    // The whole way from the offer, through the question, to the reply.
    static void Buy(int32_t offer) {
        ShopOffer(*FindOffer(offer)).Buy();
        RunRequests();
        RunFor(0.4);  // To read the question.
        if (TopPopup() == Game::SHOP_POPUP) Tap("BT01_Yes");
        RunRequests();
    }
    static std::string Notice(int32_t offer) { return ShopOffer(*FindOffer(offer)).Notice(); }
    static std::vector<int32_t> Ids(const std::vector<const Shop*>& offers) {
        std::vector<int32_t> ids;
        for (const Shop* offer : offers) ids.push_back(offer->id);
        return ids;
    }
    void PassTime(int64_t seconds) {
        Time::SetWallClock(Time::WallClock() + seconds);
        Restart();
        LoadGameTexts("ENG");
    }
    static const UserStat& Mine() { return UserStat::MyStat(); }
};

class NewPlayerShopTest : public ShopTest {
protected:
    NewPlayerShopTest() : ShopTest("novice") {}
};

TEST_F(NewPlayerShopTest, TheShopListsWhatThereIsAndSellsGold) {
    ShopUIPopupState::OpenPopup(Tab::GACHA, SubTab::HERO);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Friendly Summon"), HasSubstr("Grand Summon"), HasSubstr("Free")));
    Tap("Button_Equip");
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Gilded Chest"), Not(HasSubstr("Friendly Summon"))));
    Tap("Button_Pet");
    EXPECT_THAT(ScreenText(), HasSubstr("From level 15 on"));
    Tap("Rows/2/Buy_Button");
    EXPECT_EQ(ToastText(), "You can buy this from level 15 on.");

    Tap("02TopMenu/2");
    const int32_t gold = Mine().Gold();
    Tap("Rows/1/Buy_Button");
    Tap("BT01_Yes");
    RunRequests();
    EXPECT_EQ(Mine().Gold(), gold + 25000);
    EXPECT_EQ(ToastText(), "You have bought Purse of Gold.");
    ExpectSameAfterLogin();
}

TEST_F(NewPlayerShopTest, WhatIsTooDearLeadsToTheCrystals) {
    ChangePlayer([](StandIn::Player& player) { player.Spend({StandIn::CRYSTAL, player.Amount(StandIn::CRYSTAL)}); });
    LoadGameTexts("ENG");
    ShopUIPopupState::OpenPopup(Tab::ETC, SubTab::HERO);
    Tap("Rows/0/Buy_Button");
    Tap("Yes");
    EXPECT_THAT(ScreenText(), HasSubstr("Handful of Crystals"));
}

TEST_F(ShopTest, EachShortcutLeadsToItsGoods) {
    const std::pair<void (*)(), std::string> shortcuts[] = {
        {GameUI::OpenShop_EnergyTap_Button, "Energy Flask"},
        {GameUI::OpenShop_GoldTap_Button, "Purse of Gold"},
        {GameUI::OpenShop_MagicStoneTap_Button, "Handful of Crystals"},
        {GameUI::OpenShop_FarmingPointTap_Button, "Ring of Dungeon Keys"},
        {GameUI::OpenShop_AutoRepeatPointTap_Button, "Auto-repeat Points"},
        {GameUI::OpenShop_BattlePointTap_Button, "Bundle of Battle Points"},
        {GameUI::OpenShop_PetEggTab_Button, "Speckled Egg"},
    };
    for (const auto& [open, goods] : shortcuts) {
        open();
        EXPECT_EQ(TopPopup(), ShopUIPopupState::kId);
        EXPECT_THAT(ScreenText(), HasSubstr(goods));
    }
    Game::PushSubGameState(Game::BATTLE_PAUSE_POPUP);
    GameUI::TopShopButtonLock = true;
    GameUI::OpenShop_GoldTap_Button();
    EXPECT_FALSE(Game::IsStackedSubGameState(ShopUIPopupState::kId));
}

TEST_F(ShopTest, AListShowsOneOfferForEachPlaceAndEndsAtAGap) {
    EXPECT_THAT(Ids(Offers::ListOf(Offers::Group::Summon, 0, 5)),
                ElementsAre(kFeastHero, 313, 301, kGrandSummon, 303, 305));
    EXPECT_THAT(Ids(Offers::ListOf(Offers::Group::Summon, 13)),
                ElementsAre(315, kEggOfTheDay, 317, kMossyEgg, 319, 320, 323, kEggOfTheMoon));

    // Once the feast's hero has come, the next place is the first.
    Buy(kFeastHero);
    EXPECT_EQ(Offers::ListOf(Offers::Group::Summon, 0, 5).front()->id, 313);
    auto& rows = Game::RSC().shop->list;
    std::erase_if(rows, [](const Shop& row) { return row.id == 301; });
    EXPECT_THAT(Ids(Offers::ListOf(Offers::Group::Summon, 0, 5)), ElementsAre(313));

    // A place for which the client has no kind of row is passed over.
    const size_t limited = Offers::ListOf(Offers::Group::Limited).size();
    for (const size_t place : {limited, limited + 1}) {
        rows.push_back(*FindOffer(kBooster));
        rows.back().list_index = static_cast<int32_t>(place);
    }
    EXPECT_EQ(Offers::ListOf(Offers::Group::Limited).size(), limited);
}

TEST_F(ShopTest, OneRegionGetsTicketsAndAnotherNoGoldForCrystals) {
    QFServerManager::SetServer(QFServerManager::GetChinaServer());
    EXPECT_THAT(Ids(Offers::ListOf(Offers::Group::Summon, 0, 5)), ElementsAre(kFeastHero, 313, 301, 332, 333, 335));
    const int32_t scrolls = QFTicketManager::GetUnitTicketbyCount(2);
    Buy(333);
    EXPECT_EQ(QFTicketManager::GetUnitTicketbyCount(2), scrolls + 10);
    EXPECT_EQ(ToastText(), "What you bought lies in the storehouse.");
    RunFor(10);
    EXPECT_EQ(ToastText(), "");
    const auto uses = [](int32_t offer) -> int32_t& {
        using Action = VoradSummonLimit::ACTION_TYPE;
        return Game::RSC().vorad_summon_limit->GetLimitInfo(Action::SUMMON_AT_STORE, offer)->count;
    };
    uses(332) = 50;
    Buy(332);  // For nothing, which no limit forbids.
    EXPECT_EQ(QFTicketManager::GetUnitTicketbyCount(2), scrolls + 11);
    EXPECT_EQ(ToastText(), "What you bought lies in the storehouse.");
    RunFor(10);
    Buy(332);
    EXPECT_EQ(QFTicketManager::GetUnitTicketbyCount(2), scrolls + 11);

    constexpr int32_t kTenScrolls = 335;
    Buy(kTenScrolls);
    EXPECT_EQ(QFTicketManager::GetUnitTicketbyCount(2), scrolls + 21);
    EXPECT_EQ(uses(kTenScrolls), 1);

    QFServerManager::SetServer(QFServerManager::GetJapanServer());
    QFServerManager::CountryCode = COUNTRY_TYPE::JAPAN;
    EXPECT_EQ(Offers::ListOf(Offers::Group::Currency).at(1)->id, 115);
}

TEST_F(ShopTest, OneRegionReadsToWhomItsPurchasesBelongAndWhatIsABonus) {
    ShopUIPopupState::OpenPopup(Tab::CURRENCY, SubTab::HERO);
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Bonus")));
    Tap("Close_Button");
    QFServerManager::SetServer(QFServerManager::GetChinaServer());
    QFServerManager::CountryCode = COUNTRY_TYPE::CHINA;
    UserDataManager::CommonData().currentLanguage.Set("CHI");
    ShopUIPopupState::OpenPopup(Tab::CURRENCY, SubTab::HERO);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("What you buy here belongs to this account alone."), HasSubstr("Bonus")));
}

TEST_F(ShopTest, MembersOfTheCrestMarketSeeWhatTheyHaveThere) {
    PhoneScript().Answer("GetMarket", static_cast<int32_t>(InAppInfo::MarketType::Crest));
    PhoneScript().Answer("GetCrestBalance", int64_t{1250});
    PlayerInfo::isGuestPlay = true;
    ShopUIPopupState::OpenPopup(Tab::GACHA, SubTab::HERO);
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Crest")));
    PlayerInfo::isGuestPlay = false;
    Game::Popup<ShopUIPopupState>().UpdateGoods(/*isDataUpdated=*/false);
    EXPECT_THAT(ScreenText(), HasSubstr("Crests  1,250 C"));
}

TEST_F(ShopTest, AFreeSummonComesBackAndThePaidOneWorksMeanwhile) {
    const int32_t heroes = UnitManager::UnitCount(kUserId), crystals = Mine().Crystal();
    const int32_t points =
        Mine().GetStateResourceCount(QFGoodsType::Type::GACHA_POINT, UserStat::SUMMON_UNIT_3_6_POINT);
    EXPECT_EQ(Notice(kGrandSummon), "");
    Buy(kGrandSummon);
    EXPECT_EQ(Mine().Crystal(), crystals);
    EXPECT_THAT(Notice(kGrandSummon), HasSubstr("Free again in"));
    Game::ClearSubGameState();
    Buy(kGrandSummon);
    EXPECT_EQ(Mine().GetStateResourceCount(QFGoodsType::Type::GACHA_POINT, UserStat::SUMMON_UNIT_3_6_POINT),
              points + 20);
    EXPECT_EQ(Mine().Crystal(), crystals - 100);
    EXPECT_EQ(UnitManager::UnitCount(kUserId), heroes + 2);

    PassTime(kDay);
    EXPECT_THAT(Notice(kGrandSummon), HasSubstr("Free again in"));
    PassTime(kDay);
    EXPECT_EQ(Notice(kGrandSummon), "");
    constexpr int32_t kFreeSummons = 51;
    UserStat::MyStat().packageDic.Remove(kFreeSummons);
    EXPECT_EQ(ShopOffer(*FindOffer(kGrandSummon)).Deal()->id, kGrandSummon) << "a server need not give free ones";
}

TEST_F(ShopTest, LimitedGoodsCountUpOrHaveToBeWaitedFor) {
    for (int bought = 0; bought < 3; ++bought) {
        EXPECT_EQ(Notice(kJewelPouches), Format("Bought {0}/3", bought));
        Buy(kJewelPouches);
    }
    EXPECT_THAT(Notice(kJewelPouches), HasSubstr("Again in"));
    Buy(kJewelPouches);
    EXPECT_EQ(ToastText(), "You have bought all that there are for now.");

    Buy(kBooster);
    EXPECT_EQ(Notice(kBooster), "Again in 3 d");
    Buy(kBooster);
    EXPECT_EQ(ToastText(), "You can buy this again in 3 d.");
    ExpectSameAfterLogin();
}

TEST_F(ShopTest, TheFirstEggOfTheDayIsCheaperAndPetPointsAreWonInTheDungeon) {
    EXPECT_EQ(ShopOffer(*FindOffer(kMossyEgg)).Deal()->id, kFirstMossyEgg);
    const int32_t crystals = Mine().Crystal();
    Buy(kMossyEgg);
    Buy(kMossyEgg);
    EXPECT_EQ(Mine().Crystal(), crystals - 300);
    PassTime(kDay);
    EXPECT_EQ(ShopOffer(*FindOffer(kMossyEgg)).Deal()->id, kFirstMossyEgg);

    ChangePlayer([](StandIn::Player& player) { player.Spend({StandIn::PET_POINT, 2900}); });
    LoadGameTexts("ENG");
    Buy(kEggOfTheDay);
    EXPECT_THAT(ScreenText(), HasSubstr("Go to the pet dungeon?"));
}

TEST_F(ShopTest, WhatIsSoldByTheMonthStaysOnTheListIntoTheNextOne) {
    ShopUIPopupState::OpenPopup(Tab::GACHA, SubTab::PET);
    for (int i = 0; i < 3; ++i) Buy(kEggOfTheMoon);
    EXPECT_THAT(Notice(kEggOfTheMoon), HasSubstr("Again in"));
    Tap("Close");
    PackageInstance::GetPackageInstance(kEggOfTheMoon)->endTime = 0;
    Game::Popup<ShopUIPopupState>().GameLoop();
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Moonlit Mossy Egg"), HasSubstr("Bought 0/3")));
    EXPECT_EQ(Notice(kEggOfTheMoon), "Bought 0/3");
}

TEST_F(ShopTest, WhatHasRunOutWhileTheShopWasOpenIsAskedForAnew) {
    PackageInstance& package = *PackageInstance::GetPackageInstance(kJewelPouches);
    package.endTime = package.startTime;
    TakeSentApis();
    ShopOffer(*FindOffer(kJewelPouches)).Buy();
    RunRequests();
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqShopPackageDiamondState"));
    EXPECT_NE(TopPopup(), Game::SHOP_POPUP);
    Buy(kJewelPouches);
    EXPECT_EQ(Notice(kJewelPouches), "Bought 1/3");
}

TEST_F(ShopTest, WhatIsNotCountedByPeriodsOpensWhateverTheTime) {
    constexpr int32_t kFreeSummon = 322, kSecondLevelUp = 603;
    PackageInstance::GetPackageInstance(kFreeSummon)->endTime = 1;
    PackageInstance::GetPackageInstance(kBooster)->endTime = 1;
    for (const int32_t offer : {kGrandSummon, kBooster}) {
        ShopOffer(*FindOffer(offer)).Buy();
        RunRequests();
        EXPECT_EQ(TopPopup(), Game::SHOP_POPUP) << offer;
        Game::ClearSubGameState();
    }
    PackageInstance::GetPackageInstance(kSecondLevelUp)->endTime = 1;
    TakeSentApis();
    ShopOffer(*FindOffer(kSecondLevelUp)).Buy();
    RunRequests();
    EXPECT_THAT(TakeSentApis(), testing::IsEmpty());
}

TEST_F(ShopTest, EntriesToTheDungeonOfSoulsAreExchangedForPoints) {
    constexpr int32_t kSoulDungeonEntry = 30011;
    Shop entry = *FindOffer(kSoulDungeonEntry);
    entry.group = static_cast<int32_t>(Offers::Group::Etc);
    ShopOffer(entry).Buy();
    EXPECT_EQ(TopPopup(), AdvancesFarmingPointSalePopupState::kId);
}

TEST_F(ShopTest, SomeOfManySummonsAreBlessed) {
    constexpr int32_t kFirstGained = 1'000'001;
    Send<QFReqShopGoodsBuyMulti>(kGrandSummon, 100);
    server.WithPlayer([](const StandIn::Player& player) {
        EXPECT_TRUE(std::ranges::any_of(
            player.heroes, [](const StandIn::OwnedHero& hero) { return hero.id >= kFirstGained && hero.bless > 0; }));
    });
    ExpectSameAfterLogin();
}

// It may have been granted all the same.
TEST_F(ShopTest, ARefusedPurchaseShowsWhatThePlayerReallyHas) {
    ShopUIPopupState::OpenPopup(Tab::GACHA, SubTab::HERO);
    EXPECT_THAT(ScreenText(), HasSubstr("700/100"));
    server.WithPlayer([](StandIn::Player& player) { player.Grant({StandIn::GACHA_POINT, 100, 101}); });
    server.FailNext("QFReqShopGoodsBuyMulti", StandIn::kBadRequest);
    Send<QFReqShopGoodsBuyMulti>(kGrandSummon, 2);
    Tap("OK");
    RunRequests();
    EXPECT_THAT(ScreenText(), HasSubstr("800/100"));
}

}  // namespace
}  // namespace gh
