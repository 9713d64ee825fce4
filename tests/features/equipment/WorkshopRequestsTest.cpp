#include <gmock/gmock.h>

#include "data/schema/EquipmentRows.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/requests/QFReqEquipmentExtraction.h"
#include "features/equipment/requests/QFReqEquipmentList.h"
#include "features/equipment/requests/QFReqEquipmentProduction.h"
#include "features/equipment/requests/QFReqEquipmentTranscend.h"
#include "features/equipment/screens/EquipmentDestroyPopupState.h"
#include "features/equipment/screens/EquipmentExtractionPopupState.h"
#include "features/equipment/screens/EquipmentExtractionResultPopupState.h"
#include "features/equipment/screens/EquipmentProductionPopupState.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/equipment/screens/EquipmentTranscendPopupState.h"
#include "features/equipment/screens/EquipmentTreatPopupState.h"
#include "features/equipment/screens/EquipmentTreatSellAndExtractionPopupState.h"
#include "features/equipment/screens/WarningPopupState.h"
#include "features/items/ItemScrollList.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/HeroScreensTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

class WorkshopRequestsTest : public HeroScreensTest {
protected:
    using Extraction = EquipmentExtractionPopupState::EXTRACTION_TYPE;

    static auto PieceOf(int64_t id) { return EquipmentManager::GetEquipment(id, kAnyOwner); }
    static int32_t Cores() { return UserStat::MyStat().GetCoreAmountByGoodsType(QFGoodsType::Type::CORE_QUAD); }

    // Two swords at their highest level, which differ in an option. The second may hold a jewel.
    void GrowTwoSwords(int64_t jewel = 0) {
        ChangePlayer([jewel](StandIn::Player& player) {
            player.equipment.At(1009).powerup = 15;
            StandIn::OwnedEquipment twin = player.equipment.At(1009);
            twin.id = 1900;
            twin.options = {{21, 12}};
            twin.sockets.at(1).jewel = jewel;
            player.equipment.push_back(twin);
        });
    }
};

TEST_F(WorkshopRequestsTest, ExtractsFromTheHallWithAShowThatATouchSkips) {
    ChangePlayer([](StandIn::Player& player) { player.artifacts[21] = 5; });  // Five more cores a piece.
    const int32_t before = Cores();
    EquipmentExtractionPopupState::Open({PieceOf(1014), PieceOf(1016)}, Extraction::HERO_PUB_EXTRACTION);
    TapAndSettle("Confirm_Button");
    EXPECT_FALSE(PieceOf(1014) || PieceOf(1016));
    EXPECT_TRUE(EquipmentTabPanel::extractionAni);
    RunFor(3);
    EXPECT_EQ(Game::TopSubGameState(), EquipmentExtractionResultPopupState::kId);
    EXPECT_GE(Cores(), before + 2 + 2 * 5);
    TapAndSettle("Confirm_Btn");
    EXPECT_FALSE(EquipmentTabPanel::extractionAni);
    ExpectSameAfterLogin();
}

TEST_F(WorkshopRequestsTest, ExtractsNeitherWornNorLockedNorCheapGear) {
    for (const int64_t id : {1001, 1010, 1003}) {
        const auto request =
            Send<QFReqEquipmentExtraction>(std::vector<int64_t>{1014, id}, Extraction::HERO_PUB_NORMAL_EXTRACION, 0);
        EXPECT_FALSE(request->isSucces) << id;
        TapAndSettle("OK");
        EXPECT_TRUE(PieceOf(1014) && PieceOf(1001)->isMounted) << id;
    }
}

TEST_F(WorkshopRequestsTest, AsksAgainWhenSomethingPreciousIsAmongSeveral) {
    const int32_t gold = UserStat::MyStat().Gold();
    EquipmentTreatPopupState::OpenPopupWithMultipleSell({PieceOf(1004), PieceOf(1016)});
    TapAndSettle("Confirm_Button");
    EXPECT_EQ(Game::TopSubGameState(), WarningPopupState::kId);
    TapAndSettle("BT01_Yes");
    EXPECT_FALSE(PieceOf(1004) || PieceOf(1016));
    EXPECT_GT(UserStat::MyStat().Gold(), gold);
    EXPECT_FALSE(Game::IsStackedSubGameState(EquipmentTreatPopupState::kId));
    ExpectSameAfterLogin();
}

TEST_F(WorkshopRequestsTest, NamesTheOneThingThatIsToBeSold) {
    const std::pair<std::shared_ptr<QFElementSO>, const char*> things[] = {
        {PieceOf(1004), "Sell Copper Sword?"},
        {JewelManager::GetJewel(2003, kAnyOwner), "Sell Round Ruby?"},
        {RuneManager::GetRune(3002, kAnyOwner), "Sell River Rune?"},
    };
    for (const auto& [thing, question] : things) {
        EquipmentTreatPopupState::OpenPopup(EquipmentTreatPopupState::TREAT_TYPE::SELL, thing, Hero(101));
        EXPECT_EQ(Words("Text_EquipName"), question);
        TapAndSettle("Cancel_Button");
    }
}

TEST_F(WorkshopRequestsTest, TakesAWornPieceOffBeforeItIsSold) {
    EquipmentTreatSellAndExtractionPopupState::OnOpen(PieceOf(1002), nullptr);
    TapAndSettle("Sell_Button");
    TapAndSettle("Yes");
    EXPECT_FALSE(PieceOf(1002));
    EXPECT_FALSE(Hero(103)->GetEquipment(Equipment::EQUIPMENT_TYPE::ARMOR));
    EXPECT_FALSE(Game::IsStackedSubGameState(EquipmentTreatSellAndExtractionPopupState::kId));

    // One with a jewel, which is lost with it.
    EquipmentTreatPopupState::OpenPopup(EquipmentTreatPopupState::TREAT_TYPE::SELL, PieceOf(1001), Hero(101));
    TapAndSettle("Confirm_Button");
    EXPECT_EQ(Game::TopSubGameState(), EquipmentDestroyPopupState::kId);
    EXPECT_TRUE(IsSeen("Anchor/1") && !IsSeen("Anchor/2"));
    TapAndSettle("BT01_Yes");
    TapAndSettle("Yes");
    EXPECT_TRUE(PieceOf(1001)->isMounted) << "the jewels are told of again before gold is paid";
    TapAndSettle("Yes");
    EXPECT_FALSE(PieceOf(1001) || JewelManager::GetJewel(2001, kAnyOwner));
    EXPECT_FALSE(Game::IsStackedSubGameState(EquipmentTreatPopupState::kId));
    ExpectSameAfterLogin();
}

TEST_F(WorkshopRequestsTest, AFailedTranscendenceRaisesTheChanceOfTheNext) {
    GrowTwoSwords();
    const auto sword = PieceOf(1009);
    const auto request = Send<QFReqEquipmentTranscend>(1009, 1900, 0);
    ASSERT_TRUE(request->isSucces) << request->retCode;
    EXPECT_EQ(PieceOf(1900), nullptr);
    EXPECT_EQ(PieceOf(1009), sword);
    const bool success = sword->transcend_count == 1;
    EXPECT_EQ(sword->transcend_option.size(), success ? 1 : 0);
    EXPECT_EQ(UserStat::MyStat().EquipTrascendBonusRate(1), success ? 0 : 50000);
    ExpectSameAfterLogin();
}

TEST_F(WorkshopRequestsTest, TranscendsWithTheChosenPieceAndStones) {
    GrowTwoSwords(/*jewel=*/2003);
    Enter(Game::PLAY_STATE);
    UserDataManager::CommonData().IsEquipmentTranscendTutorial.Set(true);
    EquipmentTranscendPopupState::OpenPopup(PieceOf(1009));
    Settle();
    TapAndSettle("04Button/Button_On");
    EXPECT_EQ(ToastText(), "Choose a piece to join.");
    const auto look = [&] {
        Shown("01ItemList").Get<ItemScrollList>("").TapIcon(PieceOf(1900).get());
        Settle();
    };
    look();
    PressBackKey();
    EXPECT_EQ(Words("05ExpectInfo/01Text_Notice"), "Choose a piece to join.");
    look();
    TapAndSettle("OK_Button");
    TapAndSettle("BT01_Yes");  // Its jewel comes out first.
    TapAndSettle("03Button/CheckMark");
    TapAndSettle("04Button/Button_On");
    EXPECT_TRUE(GameUI::IsLockedInput());
    RunFor(7);
    EXPECT_FALSE(GameUI::IsLockedInput());
    EXPECT_FALSE(PieceOf(1900));
    EXPECT_FALSE(IsSeen("01ItemList"));
    Game::Popup<EquipmentTranscendPopupState>().OnPressBackKey();
    EXPECT_EQ(Game::Popup<EquipmentTranscendPopupState>().State(),
              EquipmentTranscendPopupState::TRANSCEND_UI_STATE::CHOICE_MATERIAL);
    ExpectSameAfterLogin();
}

TEST_F(WorkshopRequestsTest, MakesAPieceFromCores) {
    const int32_t before = EquipmentManager::EquipmentCount(UserStat::MyStat().Userid);
    ASSERT_TRUE(Send<QFReqEquipmentProduction>(1)->isSucces);
    EXPECT_EQ(EquipmentManager::EquipmentCount(UserStat::MyStat().Userid), before + 1);
    EXPECT_TRUE(StoreHousePopupState::storeHouseAni);
    RunFor(3);
    TapAndSettle("ClassUp_Button");
    EXPECT_FALSE(StoreHousePopupState::storeHouseAni);
    ExpectSameAfterLogin();
}

TEST_F(WorkshopRequestsTest, WhatTheListLacksIsGoneUnlessItIsWorn) {
    ASSERT_TRUE(PieceOf(1001)->isMounted && PieceOf(1003));
    server.WithPlayer([](StandIn::Player& player) {
        player.equipment.remove_if([](const auto& piece) { return piece.id == 1001 || piece.id == 1003; });
    });
    Send<QFReqEquipmentList>();
    EXPECT_TRUE(PieceOf(1001));
    EXPECT_FALSE(PieceOf(1003));
}

}  // namespace
}  // namespace gh
