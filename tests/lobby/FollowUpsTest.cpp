#include "lobby/FollowUps.h"

#include "data/schema/HeroRows.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/StoreHouseItem.h"
#include "lobby/VillageTest.h"
#include "net/QFNetResult.h"

namespace gh {
namespace {

using Goods = QFGoodsType::Type;

TEST_F(SeasonedVillageTest, AFullHallIsOpenedAboveTheShopAndNewGoodsLoseTheirMark) {
    Game::PushSubGameState(Game::HERO_PUB_UI_POPUP_STATE);
    Game::PushSubGameState(Game::SHOP_UI_POPUP_STATE);
    FollowUps::OpenHeroHallAfterSummon();
    EXPECT_EQ(TopPopup(), Game::HERO_PUB_UI_POPUP_STATE);
    EXPECT_EQ(Game::CountSubGameStateStack(), 2);
    const auto& hall = Game::Popup<HeroPubUIPopupState>();
    EXPECT_EQ(hall.CurrentTabPanel(), hall.GetTabPanelByIndex(HeroPubUIPopupState::TAB_PANEL_TYPE::POWERUP_PANEL));

    QFNetResult listed({});
    SetMark(Mark::BlackMarket, 1);
    SetMark(Mark::PointMarket, 1);
    FollowUps::OpenNewBlackMarket(listed);
    EXPECT_TRUE(!IsShown("07DarkStore/Bubble_New") && IsShown("09PointStore/Bubble_New"));
    FollowUps::OpenNewPointMarket(listed);
    EXPECT_FALSE(IsShown("09PointStore/Bubble_New"));
}

TEST_F(VillageTest, TheStorehouseBeginsWithWhatCanBeMadeThenMaterialsThenTheBest) {
    const auto hero = [](int32_t purpose, int32_t quality, int32_t attribute) {
        Unit row;
        row.purpose = purpose;
        row.quality = quality;
        row.attribute = attribute;
        return row;
    };
    const Unit inOrder[] = {hero(1, 1, 1),  hero(12, 1, 1), hero(10, 1, 1), hero(11, 1, 1), hero(16, 1, 1),
                            hero(17, 1, 1), hero(1, 5, 2),  hero(1, 4, 1),  hero(1, 4, 2)};
    std::vector<StoreHouseItem> rows;
    for (const Unit& row : inOrder)
        rows.push_back(
            {.TYPE = Goods::UNIT_FRAGMENT, .RSC_ID = 99, .QUANTITY = rows.empty() ? 0 : 50, .UNIT_RSC = &row});
    for (size_t i = 1; i < rows.size(); ++i)
        EXPECT_TRUE(FollowUps::IsFragmentBefore(rows[i - 1], rows[i]) &&
                    !FollowUps::IsFragmentBefore(rows[i], rows[i - 1]))
            << i;
    EXPECT_TRUE(FollowUps::IsRowBefore({.RSC_ID = 2, .sortOrder = 1}, {.RSC_ID = 1, .sortOrder = 2}));
}

}  // namespace
}  // namespace gh
