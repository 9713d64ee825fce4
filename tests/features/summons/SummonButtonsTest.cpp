#include "app/Game.h"
#include "data/GeneralData.h"
#include "data/RowTexts.h"
#include "data/schema/ShopRows.h"
#include "features/summons/GameUISummons.h"
#include "player/UserStat.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::HasSubstr;

class SummonButtonsTest : public SeasonedTest {
protected:
    static Shop Offer(Shop::CurrencyType currency, float price, QFGoodsType::Type brings, int32_t amount) {
        Shop offer;
        offer.id = 999999;
        offer.currency_type = static_cast<int32_t>(currency);
        offer.currency_amount = price;
        offer.itemList.resize(1);
        offer.itemList[0].product_type = static_cast<int32_t>(brings);
        offer.itemList[0].product_amount = amount;
        return offer;
    }
};

TEST_F(SummonButtonsTest, WhatIsShortIsToldBeforeThePurchase) {
    FillRowTexts(Game::RSC(), "ENG");
    using enum QFGoodsType::Type;
    const auto crystals = static_cast<float>(UserStat::MyStat().Crystal());
    const Shop dear = Offer(Shop::CurrencyType::Crystal, crystals + 1, UNIT_APPOINT, 1);
    const Shop payable = Offer(Shop::CurrencyType::Crystal, crystals + 0.9f, UNIT_APPOINT, 1);  // Cut to whole ones.
    const Shop points = Offer(Shop::CurrencyType::GachaPoint, 1e6, JEWEL_APPOINT, 1);
    const Shop many =
        Offer(Shop::CurrencyType::Crystal, 1, UNIT_APPOINT, GeneralData::GetGeneralData().max_hero_total_slot);

    GameUI::RareGachaButton(&dear);
    EXPECT_THAT(ScreenText(), HasSubstr("not have enough crystals"));
    PressBackKey();
    GameUI::FriendshipGachaButton(&points);
    EXPECT_EQ(ToastText(), "You need more hearts.");
    GameUI::JewelGacha_6_6_Button(&points);
    EXPECT_EQ(ToastText(), "You need more Jewel Summon Points.");
    GameUI::RareGachaButton(&many);
    EXPECT_THAT(ScreenText(), HasSubstr("no room for the heroes"));
    PressBackKey();
    GameUI::RareGachaButton(&payable);
    EXPECT_EQ(TopPopup(), Game::SHOP_POPUP);
}

}  // namespace
}  // namespace gh
