#include <gmock/gmock.h>

#include "engine/text/JSONObject.h"
#include "features/collection/CollectionInfoInstance.h"
#include "features/collection/CollectionManager.h"
#include "features/growth/AdvancesConditionDB.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/growth/screens/AdvancesFarmingPointSalePopupState.h"
#include "features/growth/screens/AdvancesSoulExchangeAddPopupState.h"
#include "features/growth/screens/AdvancesSoulExchangeDisplayPopupState.h"
#include "features/growth/screens/AdvancesSoulExchangeNoticePopupState.h"
#include "features/growth/screens/AdvancesTutoPopupState.h"
#include "features/growth/screens/AdvancesUnitNoticePopupState.h"
#include "features/heroes/UnitScrollList.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/shop/GameUIShop.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"
#include "support/GrowthTest.h"
#include "support/PurseWatch.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::HasSubstr;
using enum QFGoodsType::Type;

class AdvanceTest : public GrowthTest {
protected:
    static constexpr int32_t kTamsin =
        12001;  // Takes souls of embers, wandering ones, and a Tamsin Ashgrove each time.

    static void OpenStoreHouse(bool hasSeenGuide = true) {
        UserDataManager::CommonData().IsAdvancesUnitTutorial.Set(hasSeenGuide);
        GameUI::OpenStoreHouseButton();
        RunFor(0.5);
    }
    static void OpenAdvanceTab() {
        OpenStoreHouse();
        TapAndSettle("Tap_04Advance");
    }
    static int32_t Souls(int32_t kind) { return UserStat::MyStat().advances_soul_info->GetAdvancesSoulAmount(kind); }
    static bool IsInHeroBook(int32_t hero) {
        using enum CollectionManager::COLLECTION_CATEGORY;
        for (const auto& book : Game::collectionManager().GetCollectionInfoByCollectionCategory(UNIT)) {
            const auto& heroes = book->GetData()->goods_data;
            const auto found = std::ranges::find(heroes, hero, &CollectionData::rsc_id);
            if (found != heroes.end()) return found->state == 1;
        }
        return false;
    }
    static int32_t StepsDone() {
        return Game::advancesConditionDB().GetAdvancesConditionInstanceByRscId(kTamsin)->CurrentStep;
    }
};

TEST_F(AdvanceTest, StepByStepAnAdvancedHeroComes) {
    Begin([](StandIn::Player& player) {
        player.village_heroes = {101, 112};  // The first who is used up also fights in a party.
        player.parties.at(1).members[0] = 112;
        player.heroes.At(112).bless = 1;
    });
    OpenAdvanceTab();
    TapAndSettle("Tamsin Cindercrown");
    TapAndSettle("03Summon/03Button_Ok");
    EXPECT_THAT(ToastText(), HasSubstr("Choose the hero"));
    for (int step = 1; step <= 3; ++step) {
        SCOPED_TRACE(step);
        const int32_t gold = UserStat::MyStat().Gold(), embers = Souls(20021);
        TapAndSettle("02Material/3/Icon");
        const auto heroes = Game::advancesConditionDB().GetAdvancesConditionInstanceByRscId(kTamsin)->ConditionUnits();
        ASSERT_FALSE(heroes.empty());
        auto& list = Shown("08Advence_HeroSelect/04UnitList").Get<UnitScrollList>("");
        const int64_t usedUp = list.GetUnitAt(0)->id;
        list.TapIconAt(0);
        Settle();
        TapAndSettle("Btn_Ok");
        if (TopPopup() != StoreHousePopupState::kId) TapAndSettle("OK");
        if (step == 1) EXPECT_THAT(ToastText(), HasSubstr("fights in one of your parties"));
        TapAndSettle("03Summon/03Button_Ok");
        ASSERT_EQ(TopPopup(), AdvancesUnitNoticePopupState::kId) << ScreenText();
        EXPECT_THAT(ScreenText(), HasSubstr(", Tamsin Ashgrove Lv.")) << "is used up, and named without a colour";
        TapAndSettle("03Button_Ok");
        EXPECT_TRUE(StoreHousePopupState::storeHouseAni);
        if (step == 1) {  // Left midway, it closes nothing to the player.
            Game::ClearSubGameState();
            EXPECT_FALSE(StoreHousePopupState::storeHouseAni);
            OpenAdvanceTab();
            TapAndSettle("Tamsin Cindercrown");
        }
        RunFor(4);
        EXPECT_FALSE(StoreHousePopupState::storeHouseAni);
        EXPECT_EQ(StepsDone(), step);
        EXPECT_EQ(UserStat::MyStat().Gold(), gold - step * 100000);
        EXPECT_EQ(Souls(20021), embers - step * 10);
        EXPECT_FALSE(Hero(usedUp));
    }
    ASSERT_EQ(TopPopup(), ClassUpUIPopupState::kId) << ScreenText();
    EXPECT_EQ(Game::Popup<ClassUpUIPopupState>().given.m_resultUnit->rsc_id, kTamsin);
    Game::PopSubGameState();
    Settle();
    EXPECT_EQ(Words("05Title_Name/Text_Star"), "★★★★★★");
    EXPECT_THAT(ScreenText(), HasSubstr("The hero is yours."));
    EXPECT_TRUE(IsInHeroBook(kTamsin));
    ExpectSameAfterLogin();
}

TEST_F(AdvanceTest, SoulsAreExchangedAndOnceMore) {
    OpenAdvanceTab();
    TapAndSettle("Notice");
    TapAndSettle("Soul of Tides");
    EXPECT_THAT(ToastText(), HasSubstr("takes 10"));
    TapAndSettle("Faint Soul");
    TapAndSettle("Popup05_Advence_Exchange/03Button_Ok");
    for (const int32_t left : {190, 180}) {
        ASSERT_EQ(TopPopup(), AdvancesSoulExchangeNoticePopupState::kId) << ScreenText();
        TapAndSettle("Button_Yes");
        ASSERT_EQ(TopPopup(), AdvancesSoulExchangeDisplayPopupState::kId) << ScreenText();
        EXPECT_EQ(Souls(1), left);
        PressBackKey();
        Step(2);
        EXPECT_EQ(Words("11TicketInfo/Amount"), Format("x{0}", left)) << "the back key ends the opening";
        TapAndSettle("09Button_OneMore/ClassUp_Button");
    }
    TapAndSettle("Button_No");
    ExpectSameAfterLogin();
}

TEST_F(AdvanceTest, ABoxTurnsIntoSoulsOfEachKind) {
    const auto& kinds = Game::RSC().advances_soul->dic;
    UserStat& player = UserStat::MyStat();
    const int32_t boxes = static_cast<int32_t>(kinds.Count());
    server.WithPlayer([=](StandIn::Player& owner) {
        owner.Grant({StandIn::GoodsType{ADVANCES_SOUL_BOX}, boxes, UserStat::ADVANCES_SOUL_BOX});
    });
    Send<QFReqGoodsState>();
    const int32_t owned = player.GetStateResourceCount(ADVANCES_SOUL_BOX, UserStat::ADVANCES_SOUL_BOX);
    OpenStoreHouse();
    for (const auto& [id, kind] : kinds) {
        const int32_t souls = Souls(id);
        TapAndSettle("Soul Casket");
        TapAndSettle(kind.field_name);
        ASSERT_EQ(TopPopup(), AdvancesSoulExchangeAddPopupState::kId) << ScreenText();
        TapAndSettle("BT02_No");
        ASSERT_EQ(TopPopup(), AdvancesSoulExchangeDisplayPopupState::kId) << ScreenText();
        EXPECT_EQ(Souls(id), souls + 100);
        RunFor(2);
        TapAndSettle("OK");
    }
    EXPECT_EQ(player.GetStateResourceCount(ADVANCES_SOUL_BOX, UserStat::ADVANCES_SOUL_BOX), owned - boxes);
    ExpectSameAfterLogin();
}

TEST_F(AdvanceTest, AJarRevealsItsSouls) {
    OpenStoreHouse();
    TapAndSettle("Soul Jar");
    TapAndSettle("Popup02_Summon/03Button_Buy");
    ASSERT_EQ(TopPopup(), AdvancesSoulExchangeDisplayPopupState::kId) << ScreenText();
    RunFor(2);
    EXPECT_EQ(Words("11TicketInfo/Amount"), "x0");
    TapAndSettle("OK");
    ExpectSameAfterLogin();
}

TEST_F(AdvanceTest, PointsPayForEntries) {
    OpenStoreHouse();
    const int32_t entries = UserStat::MyStat().UnitAdvanceFarmingP();
    TapAndSettle("Advance Points");
    ASSERT_EQ(TopPopup(), AdvancesFarmingPointSalePopupState::kId) << ScreenText();
    PurseWatch purse(server);
    TapAndSettle("Get 1");
    EXPECT_EQ(purse.TakeUntold(), "");
    EXPECT_EQ(UserStat::MyStat().UnitAdvanceFarmingP(), entries + 1);
    EXPECT_EQ(UserStat::MyStat().Gacha_Unit_Advance(), 0);
    EXPECT_EQ(TopPopup(), StoreHousePopupState::kId);
    TapAndSettle("Advance Points");
    EXPECT_FALSE(IsSeen("03Button_Ok"));
    ExpectSameAfterLogin();
}

TEST_F(AdvanceTest, TheFirstVisitExplainsItOnTwoPages) {
    OpenStoreHouse(/*hasSeenGuide=*/false);
    TapAndSettle("Tap_04Advance");
    ASSERT_EQ(TopPopup(), AdvancesTutoPopupState::kId);
    TapAndSettle("Next");
    PressBackKey();
    EXPECT_EQ(TopPopup(), StoreHousePopupState::kId);
    TapAndSettle("Tap_04Advance");
    EXPECT_EQ(TopPopup(), StoreHousePopupState::kId);
}

TEST_F(AdvanceTest, AReplyTellsTheStepsOfAllHeroes) {
    AdvancesConditionDB heroes;
    heroes.SetJsonToData(JSONObject::Parse(R"([{"rsc_id": 12001, "step": 3}, {"rsc_id": 77, "step": 1}])"));
    const auto* done = heroes.GetAdvancesConditionInstanceByRscId(kTamsin);
    EXPECT_TRUE(done->GetAdvancesCondition().condition_list.empty() && !done->IsAdvancesUnitCreate());
    EXPECT_FALSE(heroes.GetAdvancesConditionInstanceByRscId(77));
    heroes.SetJsonToData(JSONRef());
    EXPECT_TRUE(heroes.GetAdvancesConditionInstanceByRscId(kTamsin)->IsAdvancesUnitCreate());
    int32_t& step = Game::RSC().advances_condition->dic.Find(kTamsin)->front().step;
    step = 9;  // The rows lack the first.
    EXPECT_FALSE(heroes.GetAdvancesConditionInstanceByRscId(kTamsin)->IsAdvancesUnitCreate());
    step = 1;
    for (const auto& hero : heroes.GetAdvancesConditionInstanceByRscId(kTamsin)->ConditionUnits()) hero->isLock = true;
    EXPECT_FALSE(heroes.GetAdvancesConditionInstanceByRscId(kTamsin)->IsAdvancesUnitCreate());
}

}  // namespace
}  // namespace gh
