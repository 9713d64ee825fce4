#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/IdsOf.h"
#include "engine/input/Finger.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFTicketManager.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/items/TicketSummonManager.h"
#include "features/items/requests/QFReqTicketChange.h"
#include "features/shop/ShopManager.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "features/summons/screens/ContinualGachaResultPopupState.h"
#include "features/summons/screens/UnitdetailinfoState.h"
#include "player/QFGoodsTypeInstance.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::HasSubstr;

constexpr int32_t kGildedScroll = 2;

class HeroRevealTest : public SeasonedTest {
protected:
    HeroRevealTest() {
        ChangePlayer([](StandIn::Player& player) {  // Four are left.
            for (int64_t id = 7015; id <= 7051; ++id) {
                if (id != 7024) player.Discard(id);
            }
        });
    }

    void OpenScrolls(size_t count) {
        std::vector<int64_t> ids = IdsOf(QFTicketManager::GetUnitTicketsByRSCID(kGildedScroll));
        ids.resize(count);
        Send<QFReqTicketChange>(ids);
        ASSERT_EQ(TopPopup(), ClassUpUIPopupState::kId);
    }
    static void CutRevealShort() {
        PressBackKey();
        ASSERT_EQ(TopPopup(), UnitdetailinfoState::kId);
    }
    static const HeroPresentation& Shown() { return Game::Popup<UnitdetailinfoState>().given; }
};

TEST_F(HeroRevealTest, ASeriesOfHeroesGoesOnOneByOneAndAddsUpTheirPoints) {
    OpenScrolls(3);
    ASSERT_TRUE(RunUntil([] { return TopPopup() == UnitdetailinfoState::kId; }, 6)) << "it ends by itself";
    int32_t points = 100;
    for (const char* place : {"1 of 3", "2 of 3", "3 of 3"}) {
        EXPECT_THAT(ScreenText(), HasSubstr(place));
        points += Shown().unit->UnitMazePoint();
        EXPECT_EQ(Shown().unitMazePoint, points);
        if (!CanTap("Next")) break;
        Tap("Next");
        CutRevealShort();
    }
    Tap("00Close_Button");
    ASSERT_EQ(TopPopup(), ContinualGachaResultPopupState::kId);
    EXPECT_EQ(Game::Popup<ContinualGachaResultPopupState>().given.itemList.size(), 3u);
    Tap("OK");
    ExpectSameAfterLogin();
}

TEST_F(HeroRevealTest, ASkipListsTheHeroesThatWereNotPresented) {
    OpenScrolls(3);
    CutRevealShort();
    Tap("Skip");
    ASSERT_EQ(TopPopup(), ContinualGachaResultPopupState::kId);
    EXPECT_EQ(Game::Popup<ContinualGachaResultPopupState>().given.itemList.size(), 3u);
    EXPECT_FALSE(Game::Popup<UnitdetailinfoState>().IsOpen());
}

TEST_F(HeroRevealTest, AnAdvancedHeroBelongsToNoSeries) {
    const auto hero = UnitManager::GetUnit(112, kUserId);
    QFGoodsTypeInstance bought(QFGoodsType::Type::UNIT_APPOINT, 1);
    bought.GoodsElement = hero;
    Game::shopManager().Init({bought, bought}, nullptr, 0);
    ClassUpUIPopupState::PlayGachaSuccess({hero, GachaType::AdvancedHero});
    CutRevealShort();
    EXPECT_FALSE(CanTap("Next") || CanTap("Skip"));
}

TEST_F(HeroRevealTest, OneMoreIsOfferedWhileThereAreScrolls) {
    for (int left = QFTicketManager::GetUnitTicketbyCount(kGildedScroll) - 1; left >= 0; --left) {
        OpenScrolls(1);
        CutRevealShort();
        RunFor(0.4);
        Tap("Button_SummonMore/Button_Ok");
        if (left > 0) {
            EXPECT_EQ(TopPopup(), Game::SHOP_POPUP);
            Game::PopSubGameState();
        } else {
            EXPECT_EQ(ToastText(), "You have no more of these scrolls.");
        }
        PressBackKey();
        EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX);
    }
}

TEST_F(HeroRevealTest, AHeroSaysItsLinesInTurnAndATapBesideTheControlsClosesIt) {
    UnitdetailinfoState::InitTextTable();
    UnitdetailinfoState::OpenPopup({.unit = UnitManager::GetUnit(101, kUserId), .preventClosing = 3});
    const std::string lines[] = {"I follow smoke the way others follow roads.",
                                 "Stay close. I know which coals still bite.", "A quiet fire is the one to watch."};
    for (int i = 0; i < 4; ++i) {
        RunFor(0.6);
        EXPECT_THAT(ScreenText(), HasSubstr(lines[i % 3].substr(0, 12)));
        Tap("10UnitActor/Touch");
    }
    UnitdetailinfoState::OpenPopup({.unit = UnitManager::GetUnit(102, kUserId), .preventClosing = 3});
    RunFor(0.6);
    EXPECT_THAT(ScreenText(), HasSubstr("The marsh gives back"));
    Finger::TapAt({5, 5});
    EXPECT_TRUE(Game::Popup<UnitdetailinfoState>().IsOpen());
    RunFor(3);
    Finger::TapAt({5, 5});
    EXPECT_FALSE(Game::Popup<UnitdetailinfoState>().IsOpen());
}

TEST_F(HeroRevealTest, TheFirstBlessedHeroOfADeviceOffersToExplainBlessings) {
    for (const bool isFirst : {true, false}) {
        ClassUpUIPopupState::PlayGachaSuccess({UnitManager::GetUnit(112, kUserId), GachaType::RandomMix});
        CutRevealShort();
        PressBackKey();
        EXPECT_EQ(Game::Popup<UnitdetailinfoState>().IsOpen(), isFirst);
        RunFor(1.2);
        if (isFirst) {
            ASSERT_EQ(TopPopup(), Game::MESSAGE_TWOBUTTON_POPUP);
            Tap("No");
            PressBackKey();
        }
    }
}

}  // namespace
}  // namespace gh
