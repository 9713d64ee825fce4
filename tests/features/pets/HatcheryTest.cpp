#include "data/schema/GeneralRows.h"
#include "data/schema/ShopRows.h"
#include "engine/base/Time.h"
#include "features/items/QFTicketManager.h"
#include "features/pets/HatchPrices.h"
#include "features/pets/QFPetActor.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/requests/HatchingRequests.h"
#include "features/pets/screens/PetEggBuyConfirmPopupState.h"
#include "features/pets/screens/PetGetPopupState.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/shop/Offers.h"
#include "lobby/VillageTest.h"
#include "net/QFNetErrorCode.h"
#include "player/UserStat.h"
#include "standin/rules/Hatchery.h"
#include "support/PetScreenTest.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using testing::HasSubstr;
using testing::Not;
using enum QFPetHatch::HATCH_STATE;

class HatcheryTest : public PetScreenTest {
protected:
    using PetScreenTest::PetScreenTest;

    static const QFPetHatch& Slot(int32_t index) { return *Pets().MyHatchDB.GetHatchByIndex(index); }
    static void TapSlot(int32_t index) {
        TapAndWait(Format("03PetEgg/ScrollList/Rows/{0}/FrameButton/FrameButton_normal", index - 1));
    }
    static void HatchEgg(int row) {
        TapAndWait(Format("EggList/ScrollList/Rows/{0}/FrameButton", row));
        TapAndWait("03Button_Buy");
    }
};

class NewHatcheryTest : public HatcheryTest {
protected:
    NewHatcheryTest() : HatcheryTest("novice") {}
};

TEST_F(NewHatcheryTest, ThePriceFallsWhileThePlayerIsThinking) {
    Open(Tab::EGG_HATCH);
    HatchEgg(0);
    TapSlot(1);
    const int32_t price = Slot(1).GetEggForcedFinishCostByCrystal();
    EXPECT_THAT(ScreenText(), HasSubstr(Format("x{0}", price)));
    Time::SkipRealtime(3 * 60 * 60);
    RunFor(1);
    EXPECT_LT(Slot(1).GetEggForcedFinishCostByCrystal(), price);
    EXPECT_THAT(ScreenText(), HasSubstr(Format("x{0}", Slot(1).GetEggForcedFinishCostByCrystal())));
}

TEST_F(NewHatcheryTest, AnEggHatchesAcrossARestartAndCrystalsFinishIt) {
    EXPECT_FALSE(IsShown(kVillageMark));
    Open(Tab::EGG_HATCH);
    HatchEgg(0);
    EXPECT_EQ(Slot(1).hatch_state, STATE_HATCHING);
    EXPECT_THAT(ScreenText(), HasSubstr("You have no egg"));
    const std::string before = Slot(1).RemainTimeText();
    RunFor(3);
    EXPECT_LT(Slot(1).RemainTimeText(), before);
    EXPECT_THAT(ScreenText(), Not(HasSubstr(before)));

    const int64_t end = Slot(1).date_end_time;
    ComeBack();
    EXPECT_EQ(Slot(1).date_end_time, end);
    Open(Tab::EGG_HATCH);
    TapSlot(1);
    TapAndWait("01Btn");
    EXPECT_EQ(ToastText(), LocalizedText::Get("PetEggHatchForcedPopupState_NotEnoughHatchingStone"));
    const int32_t crystals = UserStat::MyStat().Crystal(), price = Slot(1).GetEggForcedFinishCostByCrystal();
    TapAndWait("02Btn");
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals - price);
    EXPECT_TRUE(IsShown("Popup_Pet/01TopMenu/02/Flag_NEW"));
    PressBackKey();
    EXPECT_TRUE(IsShown(kVillageMark));
    Open(Tab::EGG_HATCH);

    // A pet of a kind that the player has makes that one grow.
    const auto growth = [] {
        int32_t sum = 0;
        for (const auto& pet : Pets().MyPetDB.GetOwnPetInstanceArray())
            sum += 1 + QFPetManager::GetTotalExperienceByLv(pet->Rarity(), pet->LV()) + pet->Exp + pet->ExceedCount();
        return sum;
    };
    const int32_t grown = growth();
    constexpr std::string_view kTitle = "InfoUIGroup/UItitle";
    EXPECT_TRUE(IsShown(kTitle));
    TapSlot(1);
    ASSERT_EQ(TopPopup(), PetGetPopupState::kId);
    EXPECT_THAT(ScreenText(), HasSubstr("An egg hatches"));
    RunFor(3);
    EXPECT_THAT(ScreenText(), HasSubstr("You have got"));
    EXPECT_FALSE(IsShown(kTitle)) << "the bar of the pet screen would cover the show";
    EXPECT_GT(growth(), grown);
    PressBackKey();
    EXPECT_EQ(TopPopup(), PetManagePopupState::kId);
    EXPECT_EQ(Slot(1).hatch_state, STATE_EMPTY);
    ExpectSameAfterLogin();
}

TEST_F(NewHatcheryTest, AnEggThatRunsOutInABattleLightsTheVillage) {
    ChangePlayer([](StandIn::Player& player) {
        player.Of<StandIn::Hatchery>().slots = {{STATE_HATCHING, 1, player.now, player.now + 30}};
    });
    Arrive();
    EXPECT_FALSE(IsShown(kVillageMark));
    StartStage(101);
    const std::string news = LocalizedText::Get("NoticeGuildManger_NewEggHatch");
    RunFor(35);
    EXPECT_THAT(ScreenText(), Not(HasSubstr(news))) << "It does not concern the battle.";
    WinByForce();
    TheBattle().GoToResultState();
    EXPECT_TRUE(RunUntil([&] { return ScreenText().find(news) != std::string::npos; }, 15)) << ScreenText();
    ShowWholeResult();
    Tap("Village");
    AwaitVillage();
    EXPECT_TRUE(IsShown(kVillageMark));
}

// Of the seasoned player's five slots the second is empty, and two are locked.
TEST_F(HatcheryTest, WithAllSlotsFullTheNextEggOffersAnotherSlot) {
    Open(Tab::EGG_HATCH);
    HatchEgg(0);
    EXPECT_EQ(Slot(2).hatch_state, STATE_HATCHING);
    HatchEgg(0);
    TapAndWait("One more slot");
    const int32_t price = Pets().MyHatchDB.GetHatchOpenCost(), crystals = UserStat::MyStat().Crystal();
    EXPECT_THAT(ScreenText(), HasSubstr(std::to_string(price)));
    UserStat::MyStat().SetCrystal(price - 1);
    TapAndWait("Confirm_Button");
    RunFor(0.5);
    TapAndWait("Yes");
    EXPECT_EQ(TopPopup(), Game::SHOP_UI_POPUP_STATE);
    Game::ClearSubGameState();

    UserStat::MyStat().SetCrystal(crystals);
    Open(Tab::EGG_HATCH);
    TapSlot(5);
    TapAndWait("Confirm_Button");
    EXPECT_EQ(Slot(4).hatch_state, STATE_EMPTY) << "the first locked slot is sold, whichever is tapped";
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals - price);
    TapSlot(5);
    TapAndWait("Confirm_Button");
    HatchEgg(0);
    HatchEgg(0);
    ChangePlayer([](StandIn::Player& player) { player.Grant({StandIn::PET_TICKET, 1, 1}); });
    Arrive();
    Open(Tab::EGG_HATCH);
    HatchEgg(0);
    EXPECT_THAT(ScreenText(), HasSubstr(LocalizedText::Get("PetEggInfoPopupState_NotLockHatch")));
    ExpectSameAfterLogin();
}

TEST_F(HatcheryTest, ASlotInAnUnknownStateShowsNone) {
    const JSONObject reply = JSONObject::Parse(R"({"slots":[{"hatching_index":1,"hatching_state":9}]})");
    Pets().MyHatchDB.SetJsonToData(reply, "slots");
    Open(Tab::EGG_HATCH);
    EXPECT_EQ(TopPopup(), PetManagePopupState::kId);
}

TEST_F(HatcheryTest, ARefusalReadsTheSlotsAnewAndShowsThem) {
    Open(Tab::EGG_HATCH);
    server.FailNext("QFReqTicketChange", QFNetErrorCode::FAILURE_PET_HATCHING_SLOT_ALREADY_FULL);
    TakeSentApis();
    HatchEgg(0);
    EXPECT_EQ(ToastText(), LocalizedText::Get("QFNetError_FAILURE_PET_HATCHING_SLOT_ALREADY_FULL"));
    ConfirmErrorDialog();
    RunRequests();
    EXPECT_THAT(TakeSentApis(), testing::Contains("QFReqPetHatchingState"));
    EXPECT_EQ(TopPopup(), PetManagePopupState::kId) << "the error dialog has closed it";
    EXPECT_EQ(Game::Popup<PetManagePopupState>().CurrentPopupState(), Tab::EGG_HATCH);

    const auto codeOf = [](const QFNetResultPtr& request) { return request->retCode; };
    Open(Tab::PET_MANAGE);
    EXPECT_EQ(codeOf(Send<QFReqPetHatchingComplete>(2)), QFNetErrorCode::FAILURE_PET_HATCHING_CANNOT_COMPLETE);
    EXPECT_EQ(Game::Popup<PetManagePopupState>().CurrentPopupState(), Tab::EGG_HATCH);
    EXPECT_EQ(codeOf(Send<QFReqPetHatchingSlotBuy>(2)), QFNetErrorCode::FAILURE_PET_HATCHING_SLOT_ALREADY_OPENED);
    EXPECT_EQ(codeOf(Send<QFReqPetHatchingSlotBuy>(5)),
              QFNetErrorCode::FAILURE_PET_HATCHING_NEED_TO_OPEN_PREVIOUS_SLOT);
    constexpr auto kStone = QFGoodsType::Type::HATCHING_STONE;
    EXPECT_EQ(codeOf(Send<QFReqPetHatchingForcedFinish>(1, kStone)),
              QFNetErrorCode::FAILURE_PET_HATCHING_ALREADY_STATE_FINISHED);
}

TEST_F(HatcheryTest, ABoughtEggCanBeBoughtAgainAndLeadsToTheHatchery) {
    constexpr int32_t kEggForPetPoints = 317;
    const Shop* offer = FindOffer(kEggForPetPoints);
    ASSERT_TRUE(offer);
    PetEggBuyConfirmPopupState::OpenPopup(*offer, true);
    EXPECT_FALSE(CanTap("01Btn"));
    PetEggBuyConfirmPopupState::OpenPopup(*offer, false);
    const int32_t points = UserStat::MyStat().PetP();
    const int32_t eggs = QFTicketManager::GetPetTicketbyCount(1);
    TapAndSettle("01Btn");
    ASSERT_EQ(TopPopup(), PetEggBuyConfirmPopupState::kId) << "the next purchase offers it again";
    EXPECT_EQ(UserStat::MyStat().PetP(), points - 200);
    constexpr int32_t kTwoADay = 316;
    PetEggBuyConfirmPopupState::OpenPopup(*FindOffer(kTwoADay), false);
    for (const bool isLast : {false, true}) {
        TapAndSettle("01Btn", 1);
        EXPECT_EQ(ScreenText().find("One more, Pet Point x300 (not now)") != std::string::npos, isLast) << ScreenText();
    }
    TapAndWait("02Btn");
    EXPECT_EQ(Game::Popup<PetManagePopupState>().CurrentPopupState(), Tab::EGG_HATCH);
    EXPECT_EQ(TopPopup(), PetManagePopupState::kId);
    EXPECT_EQ(QFTicketManager::GetPetTicketbyCount(1), eggs + 1) << "it lies there";
}

TEST(HatchPricesTest, TheFullTimeIsDearestAndSlotsGetDearerUpToALimit) {
    GeneralProtocol rules;
    rules.hatch_time_max = 24, rules.hatch_time_balance_A = 100, rules.hatch_time_balance_B = 500;
    rules.hatch_slot_balance_A = 200, rules.hatch_slot_balance_B = 1000;
    constexpr std::pair<int64_t, int32_t> kTimes[] = {{86400, 500}, {37800, 490}, {1, 450}, {86400 * 10, 0}};
    for (const auto& [seconds, price] : kTimes) EXPECT_EQ(HatchPrices::ToFinish(rules, seconds), price) << seconds;
    constexpr std::pair<int64_t, int32_t> kSlots[] = {{1, 0}, {2, 200}, {3, 400}, {7, 1000}};
    for (const auto& [open, price] : kSlots) EXPECT_EQ(HatchPrices::OfSlot(rules, 2, open), price) << open;
}

}  // namespace
}  // namespace gh
