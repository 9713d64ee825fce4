#include "app/Game.h"
#include "data/RowTexts.h"
#include "data/schema/ShopRows.h"
#include "features/heroes/UnitManager.h"
#include "features/shop/Offers.h"
#include "features/shop/screens/ShopBuyPopupState.h"
#include "features/shop/screens/ShopPopupState.h"
#include "features/social/PostDB.h"
#include "player/UserStat.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using BuyType = ShopPopupState::SHOP_BUY_TYPE;
using testing::Contains;
using testing::IsSupersetOf;

class PurchaseTest : public SeasonedTest {
protected:
    static constexpr int32_t kPurseOfGold = 111, kCrystalsForMoney = 101, kExperienceBooster = 401, kFreeSummon = 322,
                             kGrandSummon = 302, kJewelPouch = 205, kTenSwornHeroes = 305, kEggOfTheDay = 316,
                             kFeastHero = 311;

    std::vector<std::string> Buy(int32_t offer, BuyType type) {
        TakeSentApis();
        ShopPopupState::OpenPopup(FindOffer(offer), type);
        RunFor(0.4);  // To read it.
        Tap("BT01_Yes");
        RunRequests();
        return TakeSentApis();
    }
    static const UserStat& Mine() { return UserStat::MyStat(); }
};

TEST_F(PurchaseTest, GoldIsBoughtForCrystalsOnceThePlayerAgrees) {
    const int32_t crystals = Mine().Crystal(), gold = Mine().Gold();
    FillRowTexts(Game::RSC(), "ENG");
    ShopPopupState::OpenPopup(FindOffer(kPurseOfGold), BuyType::NORMAL_ITEM);
    EXPECT_THAT(ScreenTexts(), IsSupersetOf({"Would you like to buy Purse of Gold?", "Crystal x50"}));
    Tap("Cancel");
    RunRequests();
    EXPECT_EQ(Mine().Crystal(), crystals);

    Buy(kPurseOfGold, BuyType::NORMAL_ITEM);
    EXPECT_EQ(Mine().Crystal(), crystals - 50);
    EXPECT_EQ(Mine().Gold(), gold + 25000);
    EXPECT_EQ(ToastText(), "Thank you for your purchase.");
    ExpectSameAfterLogin();
}

TEST_F(PurchaseTest, MoneyIsAskedForAsMoneyAndBoostersComeByMail) {
    ShopPopupState::OpenPopup(FindOffer(kCrystalsForMoney), BuyType::NORMAL_ITEM);
    EXPECT_THAT(ScreenTexts(), Contains("$0.99"));
    Tap("Cancel");

    const size_t letters = PostDB::Instance().postList.size();
    EXPECT_THAT(Buy(kExperienceBooster, BuyType::NORMAL_ITEM), Contains("QFReqMessageList"));
    EXPECT_EQ(PostDB::Instance().postList.size(), letters + 1);
    ExpectSameAfterLogin();
}

TEST_F(PurchaseTest, AFreeSummonBringsAHeroAndHasToWaitThen) {
    const int32_t heroes = UnitManager::UnitCount(kUserId), crystals = Mine().Crystal();
    ShopPopupState::OpenPopup(FindOffer(kFreeSummon), BuyType::RARE_GACHA_FREE);
    EXPECT_THAT(ScreenTexts(), Contains("(Free)"));
    Buy(kFreeSummon, BuyType::RARE_GACHA_FREE);
    EXPECT_EQ(UnitManager::UnitCount(kUserId), heroes + 1);
    Buy(kFreeSummon, BuyType::RARE_GACHA_FREE);
    Tap("OK");  // The server's refusal.
    Buy(kGrandSummon, BuyType::RARE_GACHA_PAID);
    EXPECT_EQ(UnitManager::UnitCount(kUserId), heroes + 2);
    EXPECT_EQ(Mine().Crystal(), crystals - 100);
    ExpectSameAfterLogin();
}

TEST_F(PurchaseTest, EachOfferIsBoughtInItsOwnWay) {
    const struct {
        int32_t offer;
        BuyType type;
        std::string_view request, state;
    } cases[] = {
        {kJewelPouch, BuyType::JEWEL_TICKET_PAID, "QFReqShopPackageDiamondBuy", "QFReqShopPackageDiamondState"},
        {201, BuyType::BOOSTER_PAID, "QFReqShopPackageCooltimePaidBuy", "QFReqShopPackageCooltimePaidState"},
        {kTenSwornHeroes, BuyType::RARE_GACHA_CASH, "QFReqShopPackageSpecialBuy", "QFReqShopPackageSpecialState"},
        {kEggOfTheDay, BuyType::PET_RARE_PET_POINT, "QFReqShopPackagePetBuy", "QFReqShopPackagePetState"},
        {kFeastHero, BuyType::EVENT_LEGEND_UNIT_GACHA, "QFReqShopPackageLimitedBuy", "QFReqShopPackageLimitedState"},
        {701, BuyType::COSTUME_POINT, "QFReqShopGoodsBuy", "QFReqShopGoodsBuy"},
    };
    for (const auto& [offer, type, request, state] : cases)
        EXPECT_THAT(Buy(offer, type), testing::AllOf(Contains(request), Contains(state))) << offer;
    EXPECT_THAT(Buy(kPurseOfGold, BuyType::JEWEL_TICKET_PAID), testing::IsEmpty());  // It belongs to no package.
    ExpectSameAfterLogin();
}

TEST_F(PurchaseTest, WhatWasBoughtIsListedOnceForEachKind) {
    using enum QFGoodsType::Type;
    Shop offer;
    for (const int32_t amount : {100, 23}) {
        ShopItem& goods = offer.itemList.emplace_back();
        goods.product_type = static_cast<int32_t>(BOOSTER_GOLD);
        goods.product_amount = amount;
        goods.product_rsc_id = 1;
    }
    ShopBuyPopupState::OpenPopup(&offer);
    EXPECT_THAT(ScreenText(), testing::AllOf(testing::HasSubstr("123"), testing::Not(testing::HasSubstr("100"))));
    Tap("Popup/Button");
    EXPECT_EQ(TopPopup(), Game::MESSAGE_POPUP) << "boosters lie in the mailbox";
}

// A server may sell what came into the game after this client's data.
TEST_F(PurchaseTest, WhatTheDataDoNotKnowYetIsShownLikeAnythingBought) {
    const struct {
        std::string_view bought;
        bool hasReveal;
    } cases[] = {
        {R"({"unit_list": [{"unit_id": 90001, "unit_rsc_id": 99999}]})", true},
        {R"({"equipment_list": [{"equipment_id": 90002, "equipment_rsc_id": 99999}]})", true},
        {R"({"jewel_list": [{"jewel_id": 90003, "jewel_rsc_id": 99999}]})", true},
        {R"({"rune_list": [{"rune_id": 90004, "rune_rsc_id": 99999}]})", false},
        {R"({"card_list": [{"card_id": 90005, "unit_rsc_id": 99999}]})", false},
        {R"({"pet_list": [{"pet_id": 90006, "pet_rsc_id": 99999}]})", false},
        {R"({"ticket_list": [{"ticket_type": 32, "ticket_id": 90007, "ticket_rsc_id": 99999}]})", false},
    };
    for (const auto& [bought, hasReveal] : cases) {
        SCOPED_TRACE(bought);
        server.ReplyNext("QFReqShopGoodsBuy", JSONObject::Object({{"currency_id", kFeastHero},
                                                                  {"goods_take_info", JSONObject::Parse(bought)}}));
        server.ReplyNext("QFReqUnitCollectionSetting", JSONObject::Object());
        Buy(kFeastHero, BuyType::RARE_GACHA_PAID);
        RunFor(8);
        EXPECT_EQ(TopPopup() != Game::SUB_GAME_STATE_MAX, hasReveal);
        for (; TopPopup() != Game::SUB_GAME_STATE_MAX; RunFor(3)) PressBackKey();
    }
    EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr("Hero Object is null")));
}

}  // namespace
}  // namespace gh
