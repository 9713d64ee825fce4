#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/items/StoreHouseInfoList.h"
#include "features/items/TicketSummonManager.h"
#include "features/summons/requests/QFReqMarketSummonMarketBuy.h"
#include "features/summons/screens/FragmentSummonDisplayPopupState.h"
#include "player/UserStat.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

class SummonMarketTest : public SeasonedTest {
protected:
    // As the storehouse does it.
    static void Make(QFGoodsType::Type type, int32_t count) {
        const auto& offers = Game::storeHouseInfoList().itemList;
        const StoreHouseItem offer = *std::ranges::find(offers, type, &StoreHouseItem::TYPE);
        ASSERT_TRUE(Send<QFReqMarketSummonMarketBuy>(offer.ID, count)->isSucces);
        UserStat& stat = UserStat::MyStat();
        stat.SetFragment(type, offer.RSC_ID, stat.GetFragment(type, offer.RSC_ID) - count * offer.QUANTITY);
    }
};

TEST_F(SummonMarketTest, FragmentsMakeHeroesOfWhomTheFirstIsShown) {
    const int32_t before = UnitManager::UnitCount(UserStat::MyStat().Userid);
    Make(UNIT_FRAGMENT, 2);
    EXPECT_EQ(UnitManager::UnitCount(UserStat::MyStat().Userid), before + 2);
    ASSERT_EQ(TopPopup(), Game::FRAGMENT_SUMMON_DISPLAY_POPUP_STATE);
    const int64_t first = Game::Popup<FragmentSummonDisplayPopupState>().given.summon_id;
    EXPECT_TRUE(UnitManager::GetUnit(first + 1, kAnyOwner));
    ExpectSameAfterLogin();
}

TEST_F(SummonMarketTest, FragmentsOfScrollsMakeScrollsThatAreUsedAtOnce) {
    Make(UNIT_TICKET_FRAGMENT, 3);
    RunRequests();
    EXPECT_EQ(TopPopup(), Game::CLASS_UP_UI_POPUP_STATE);
    EXPECT_EQ(Game::ticketSummonManager().MaxCount(), 3);
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
