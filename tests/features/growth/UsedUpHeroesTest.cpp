#include <gmock/gmock.h>

#include "features/growth/GrowthSubTab.h"
#include "features/growth/requests/QFReqUnitEvolution.h"
#include "features/growth/screens/SalePopupState.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "lobby/VillageUnitManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "support/GrowthTest.h"

namespace gh {
namespace {

using testing::HasSubstr;
using testing::IsSupersetOf;

class UsedUpHeroesTest : public GrowthTest {};

TEST_F(UsedUpHeroesTest, ASoldHeroLeavesTheVillageAndThePartiesWithItsGear) {
    Begin([](StandIn::Player& player) {
        player.village_heroes = {101, 105};
        player.heroes.At(105).weapon = 1005, player.heroes.At(105).costume = 6001;
        player.heroes.At(112).costume = 0;
    });
    const int32_t gold = UserStat::MyStat().Gold(), price = Hero(105)->sellPrice();
    OpenHall(105);
    TapAndSettle("Sell_Button");
    EXPECT_EQ(PopupText("Text_Money/Text"), Format("x{0:N0}", price));
    EXPECT_THAT(PopupText("Text_Name"), HasSubstr("one of your parties"));
    TapAndSettle("BT02_Sale");
    ASSERT_EQ(TopPopup(), UnitDestroyPopupState::kId);
    TapAndSettle("Cancel");
    EXPECT_EQ(TopPopup(), SalePopupState::kId);
    EXPECT_FALSE(Hall().callbackAction) << "a sale given up would be drawn after the next request";

    TakeSentApis();
    TapAndSettle("BT02_Sale");
    TapAndSettle("OK");
    Settle();
    EXPECT_THAT(TakeSentApis(), IsSupersetOf({"QFReqUnitBossSetting", "QFReqPartyListSetting", "QFReqUnitSale"}));
    EXPECT_EQ(UserStat::MyStat().Gold(), gold + price);
    EXPECT_FALSE(Hero(105) || PlayerInfo::villageUnit.IsInVillageUnit(105));
    EXPECT_EQ(TopPopup(), HeroPubUIPopupState::kId);
    EXPECT_TRUE(Hall().SelectedUnit());
    ExpectSameAfterLogin();
}

TEST_F(UsedUpHeroesTest, OfTwoMixedHeroesOneGrowsOrANewOneComes) {
    struct Case {
        GachaType type;
        int64_t material;
        int32_t quality, level;
        bool isNew;
    };
    const Case cases[] = {{GachaType::Mix, 145, 5, 1, false},
                          {GachaType::RandomMix, 145, 5, 1, true},
                          {GachaType::Mix, 113, 6, 30, false}};
    for (const Case& given : cases) {
        Begin([](StandIn::Player& player) {
            for (const int64_t id : {120, 145}) {
                StandIn::OwnedHero* hero = player.heroes.Find(id);
                if (!hero) hero = player.heroes.Find(player.Grant({StandIn::UNIT_APPOINT, 1, 10003})), hero->id = id;
                hero->quality = 4, hero->powerup = 5;
                player.SetLevel(*hero, 30);
            }
        });
        std::shared_ptr<QFUnitInstance> grown;
        Game::Push<HeroPubUIPopupState>().callbackAction = [&](const std::any& result) {
            grown = std::any_cast<std::shared_ptr<QFUnitInstance>>(result);
        };
        Send<QFReqUnitEvolution>(given.type, given.quality, 120, given.material);
        ASSERT_TRUE(grown);
        EXPECT_EQ(grown, Hero(grown->id));
        EXPECT_EQ(grown->quality_now, given.quality);
        EXPECT_EQ(grown->lv, given.level);
        EXPECT_EQ(grown->id != 120, given.isNew);
        EXPECT_FALSE(Hero(given.material));
        EXPECT_EQ(Hero(120) == nullptr, given.isNew);
        EXPECT_EQ(DifferencesAfterLogin(), "");
    }
}

TEST_F(UsedUpHeroesTest, AReplyAboutAHeroWhoIsGoneShowsNothing) {
    OpenTab(GrowthSubTab::kPowerUp);
    TapHeroes({104, 110});
    TapAndSettle("Powerup_Button");
    Tap("One success");
    UnitManager::RemoveUnit(104);
    Settle();
    ASSERT_EQ(TopPopup(), HeroPubUIPopupState::kId) << ScreenText();
    EXPECT_FALSE(Hero(110) || IsSeen("02Info"));
}

}  // namespace
}  // namespace gh
