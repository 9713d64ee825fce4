#include "../../ui/SampleOpening.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "net/ServerReturnCodes.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"
#include "support/HeroScreensTest.h"

namespace gh {
namespace {

class WayToTheShopTest : public HeroScreensTest {
protected:
    static void Open(SUB_GAME_STATE id) {
        Game::ClearSubGameState();
        const auto sample = SampleOpening::All().find(id);
        sample != SampleOpening::All().end() ? sample->second() : Game::PushSubGameState(id);
        Settle();
    }
    static void ExpectShopOver(SUB_GAME_STATE id) {
        EXPECT_EQ(TopPopup(), ShopUIPopupState::kId) << "over " << Game::GetSubGSO(id)->PrefabName();
        PressBackKey();
        EXPECT_EQ(TopPopup(), id);
    }
};

TEST_F(WayToTheShopTest, TheGoodsBarLeadsThereFromEveryScreen) {
    for (const SUB_GAME_STATE screen :
         {Game::JEWEL_MANAGEMENT_POPUP_STATE, Game::RUNE_POWER_UP_POPUP_STATE, Game::RUNE_SPACE_POPUP_STATE,
          Game::EQUIP_POWERUP_DISPLAY_POPUP_STATE, Game::EQUIP_TRANSCEND_POPUP_STATE}) {
        Open(screen);
        TapAndSettle("GoldGroup/Button");
        ExpectShopOver(screen);
    }
}

TEST_F(WayToTheShopTest, APriceKnowsWhatThePlayerHasBought) {
    UserStat::MyStat().SetGold(0);
    Open(Game::JEWEL_MANAGEMENT_POPUP_STATE);
    const auto color = [] { return Shown("03PowerUp_Button/CurrencyText/Text").Get<SpriteText>("").color; };
    const Color isShort = color();
    TapAndSettle("GoldGroup/Button");
    UserStat::MyStat().SetGold(25000);
    PressBackKey();
    EXPECT_NE(color(), isShort);
}

TEST_F(WayToTheShopTest, AnAcceptedOfferLeadsThereFromTheDialogThatAsked) {
    for (const SUB_GAME_STATE dialog : {Game::SKILL_ENHANCE_POPUP_STATE, Game::SKY_CASTLE_BUY_TRY_COUNT_POPUP_STATE,
                                        Game::JEWEL_ALLUNMOUNT_CONFIRM_POPUP_STATE}) {
        Open(dialog);
        UserStat::MyStat().SetGold(0);
        UserStat::MyStat().SetCrystal(0);
        EXPECT_FALSE(CanTap("GoldGroup/Button")) << "the dialog comes first";
        TapAndSettle("BT01_Yes");
        TapAndSettle("Yes");
        ExpectShopOver(dialog);

        server.FailNext("QFReqGoodsState", ServerReturnCodes::FAILURE_NOT_ENOUGH_ACTION_POINT);
        Send<QFReqGoodsState>();
        RunFor(0.5);
        TapAndSettle("GoldGroup/Button");
        EXPECT_FALSE(Game::IsStackedSubGameState(ShopUIPopupState::kId)) << "the answer comes first";
        ConfirmErrorDialog();
        Settle();
        ExpectShopOver(dialog);
    }
}

}  // namespace
}  // namespace gh
