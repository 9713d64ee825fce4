#include "features/shop/ShopManager.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/ShopRows.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "player/QFGoodsTypeInstance.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

class ShopManagerTest : public SeasonedTest {
protected:
    static QFGoodsTypeInstance Of(QFGoodsType::Type type, std::shared_ptr<QFElementSO> thing) {
        QFGoodsTypeInstance goods(type, 1);
        goods.GoodsElement = std::move(thing);
        return goods;
    }

    ShopManager& shop = Game::shopManager();
    const Shop& good = Game::RSC().shop->list.front();
};

TEST_F(ShopManagerTest, HeroesAddTheirSummonPointsOneByOne) {
    const auto hero = UnitManager::GetUnit(107, kAnyOwner);
    const int32_t points = hero->UnitMazePoint();
    ASSERT_GT(points, 0);
    shop.Init({Of(UNIT_APPOINT, hero), {GOLD, 500}, Of(UNIT_APPOINT, hero)}, &good, 100);
    EXPECT_EQ(shop.MaxCount(), 2);
    for (const int32_t total : {100 + points, 100 + 2 * points}) {
        shop.NextAction();
        const HeroArrival& arrival = Game::Popup<ClassUpUIPopupState>().given;
        EXPECT_EQ(arrival.unitMazePoint, total);
        EXPECT_EQ(arrival.addUnitMazePoint, points);
        EXPECT_EQ(arrival.good, &good);
    }
    EXPECT_TRUE(shop.IsCompleted());
}

TEST_F(ShopManagerTest, EachThingHasItsDisplayAndBoughtScrollsHaveNone) {
    const auto scroll = std::make_shared<QFUnitTicketInstance>();
    scroll->rsc_id = 1;
    const auto piece = EquipmentManager::GetEquipment(1010, kAnyOwner);
    shop.Init({{GOLD, 500}}, &good, 0);
    shop.NextAction();
    EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX);
    shop.Init({Of(UNIT_TICKET, scroll), Of(EQUIPMENT_APPOINT, piece)}, &good, 0);
    EXPECT_FALSE(shop.IsSeries());
    shop.NextAction();
    EXPECT_EQ(TopPopup(), Game::EQUIP_GACHA_DISPLAY_POPUP_STATE);
    shop.Init({Of(UNIT_TICKET, scroll), Of(EQUIPMENT_APPOINT, piece)}, nullptr, 0);
    shop.NextAction();
    EXPECT_EQ(TopPopup(), Game::UNIT_TICKET_CHNAGE_GACHA_DISPLAY_POPUP_STATE);
    shop.NextAction();
    EXPECT_EQ(TopPopup(), Game::EQUIP_GACHA_DISPLAY_POPUP_STATE);
}

// After a summon for crystals, the price of one more stands beside its button.
TEST_F(ShopManagerTest, GearIsOfferedOnceMore) {
    Shop summon;
    summon.currency_type = static_cast<int32_t>(Shop::CurrencyType::Crystal);
    summon.currency_amount = 250;
    for (const auto& gain : {Of(JEWEL_APPOINT, JewelManager::GetJewel(2003, kAnyOwner)),
                             Of(EQUIPMENT_APPOINT, EquipmentManager::GetEquipment(1010, kAnyOwner))}) {
        Game::ClearSubGameState();
        shop.Init({gain}, &summon, 0);
        shop.NextAction();
        RunFor(1.5);
        EXPECT_THAT(ScreenText(), testing::HasSubstr("250"));
        Tap("One more");
        EXPECT_EQ(TopPopup(), Game::SHOP_POPUP);
    }
}

}  // namespace
}  // namespace gh
