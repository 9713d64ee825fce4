#include "support/PetScreenTest.h"

#include "data/schema/GeneralRows.h"
#include "features/pets/QFPetActor.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/screens/PetGetPopupState.h"
#include "features/pets/screens/PetManageItem.h"
#include "features/pets/screens/PetRepresentPopupState.h"
#include "net/QFNetErrorCode.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::AnyOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class NewPetScreenTest : public PetScreenTest {
protected:
    NewPetScreenTest() : PetScreenTest("novice") {}

    static std::string Card(int index, std::string_view part) {
        return Format("03Canvas/Background/ScrollList/Rows/{0}/{1}", index, part);
    }
};

TEST_F(NewPetScreenTest, KindsAreListedByRarityAndTheSettingsLast) {
    Open(Tab::PET_MANAGE);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Lantern Drake"), HasSubstr("(0/2)"), Not(HasSubstr("Ember Kit"))));
    TapAndWait("02TitleBox/1");
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Ember Kit"), HasSubstr("(1/4)")));
    TapAndWait("00ToggleBtn");
    TapAndWait(Card(0, "01Front/03BackUIButton"));
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("For your heroes: Fire Attackers"), HasSubstr("1 of its heroes")));
    TapAndWait(Card(0, "02Back/BackButton"));
    TapAndWait(Card(0, "01Front/04RelationUnit/0/UnitIcon"));
    EXPECT_EQ(TopPopup(), Game::UNIT_INFO_DETAIL_POPUP_STATE);
    PressBackKey();
    TapAndWait("Show portraits");
    PressBackKey();

    Pets().MyPetFileData.SetPetPartySort(QFPetFileInfo::PET_PARTY_SORT::LV);
    ComeBack();
    EXPECT_EQ(Pets().MyPetFileData.GetPetPartySort(), QFPetFileInfo::PET_PARTY_SORT::LV);
    Open(Tab::PET_MANAGE);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Ember Kit"), HasSubstr("Show figures"), Not(HasSubstr("Ash Mouse"))));
}

TEST_F(PetScreenTest, AKindThatComesOrGrowsIsNewUntilItsCardIsTurned) {
    QFPetFileInfo& file = Pets().MyPetFileData;
    EXPECT_FALSE(file.IsNewPetMenu());
    Pets().MyPetDB.GetQFPetInstanceById(5003)->SetLV(3);
    Pets().SetMarkPet();
    EXPECT_TRUE(file.IsNewPet(30003) && file.IsNewPetByRarity(QFPetEnum::PET_RARITY::LEGEND));
    ComeBack();
    EXPECT_TRUE(Pets().MyPetFileData.IsNewPet(30003));

    PetManagePopupState::OnOpen(Tab::PET_MANAGE, 5003);
    RunFor(0.3);
    EXPECT_TRUE(IsShown("Popup_Pet/02PetManage/02TitleBox/3/New"));
    TapAndWait("Rows/0/01Front/03BackUIButton");
    EXPECT_FALSE(Pets().MyPetFileData.IsNewPetMenu() || IsShown("Popup_Pet/02PetManage/02TitleBox/3/New"));
    EXPECT_THAT(ScreenText(), HasSubstr("Turn back")) << "the card stays turned";
}

// Its lesson goes on when the server answers, and the player may have left.
TEST_F(PetScreenTest, OnceClosedItTurnsNoTab) {
    using enum PetManagePopupState::PET_MANAGE_POPUP_STATE;
    EXPECT_THROW(Game::Popup<PetManagePopupState>().OnTab(EGG_HATCH), NullReferenceError);
}

TEST_F(PetScreenTest, LeadersAreChosenConfirmedAndWalkInTheVillage) {
    const auto tapPet = [](int row) {
        TapAndWait(Format("Popup_PetLeaderSelect/07Canvas/Background/Mask/ScrollList/Rows/{0}", row));
    };
    const auto leaders = [] { return Pets().MyRepresentPet.GetRepresentPet(); };
    const auto walking = [] {
        std::vector<int64_t> ids;
        for (const QFPetActor* actor : GameObject::FindComponentsInScenes<QFPetActor>()) {
            if (actor->GetActorTransition()) ids.push_back(actor->PetInstance()->id);
        }
        return ids;
    };
    Open(Tab::PET_MANAGE);
    TapAndWait("Leaders");
    tapPet(1);  // By rarity: 5004, 5003, 5007, 5002, 5005, 5006, 5001.
    tapPet(3);
    EXPECT_THAT(leaders(), ElementsAre(5001, 5004, 5002)) << "a fourth replaces the third";
    TapAndWait("04PetLeader/0_Frame");
    EXPECT_THAT(leaders(), ElementsAre(5004, 5002, 0));
    TapAndWait("Popup_PetLeaderSelect/Close_Button");
    EXPECT_THAT(leaders(), ElementsAre(5001, 5004, 0));

    TapAndWait("Leaders");
    tapPet(1);
    server.FailNext("QFReqPetBossSetting", QFNetErrorCode::FAILURE_PET_BOSS_LIMIT_EXCESS);
    TapAndWait("Popup_PetLeaderSelect/02Btn");
    EXPECT_THAT(leaders(), ElementsAre(5001, 5004, 0));

    EXPECT_FALSE(Game::IsStackedSubGameState(PetRepresentPopupState::kId));
    TapAndWait("Leaders");
    tapPet(1);
    TapAndWait("Popup_PetLeaderSelect/02Btn");
    EXPECT_THAT(walking(), testing::UnorderedElementsAre(5001, 5004, 5003));
    ComeBack();
    EXPECT_THAT(walking(), testing::UnorderedElementsAre(5001, 5004, 5003));
    ExpectSameAfterLogin();
}

TEST_F(PetScreenTest, MoreLeadersThanTheScreenHasPlacesForAreMarkedInItsList) {
    Game::RSC().general->pet_boss_count = 5;
    Open(Tab::PET_MANAGE);
    TapAndWait("Leaders");
    for (const int row : {0, 1, 2, 3})
        TapAndWait(Format("Popup_PetLeaderSelect/07Canvas/Background/Mask/ScrollList/Rows/{0}", row));
    EXPECT_EQ(Pets().MyRepresentPet.GetRepresentPetCount(), 4);
}

class PetCombinationTest : public PetScreenTest {
protected:
    // 5007 is rare with one copy; 5005 with three and 5006 with two are common.
    static void TapCopy(int row) { TapAndWait(Format("04PetMix/03Canvas/Background/Mask/ScrollList/Rows/{0}", row)); }
    static int32_t Copies(int64_t id) { return Pets().MyPetDB.GetQFPetInstanceById(id)->ExceedCount(); }
};

TEST_F(PetCombinationTest, CopiesOfOneRarityBecomeANewPet) {
    Open(Tab::PET_COMBINE);
    TapCopy(0);
    EXPECT_EQ(ToastText(), LocalizedText::Get("PetCombinePanel_CombineNotEnoughCount"));
    TapCopy(1);
    TapCopy(1);
    EXPECT_THAT(ScreenText(), HasSubstr("Ash Mouse x1")) << "a second tap takes the same pet";
    TapAndWait("Mix/Material_Button_0");
    TapAndWait("Tab_OFF");
    TapCopy(2);
    EXPECT_THAT(ScreenText(), HasSubstr("Chance of a rarer pet: 30%"));
    TapCopy(0);
    EXPECT_EQ(ToastText(), LocalizedText::Get("PetCombinePanel_CombineEnoughMaterial"));

    TapAndWait("Mix/Mix_Button");
    TapAndWait("OK");
    ASSERT_EQ(TopPopup(), PetGetPopupState::kId);
    PressBackKey();
    RunFor(1);
    PressBackKey();
    EXPECT_THAT(Copies(5005) + Copies(5006), AnyOf(2, 3)) << "the new pet may be another copy";
    ExpectSameAfterLogin();
}

TEST_F(PetCombinationTest, ABadLineCostsTheCopiesOnce) {
    for (const bool isArrived : {true, false}) {
        SCOPED_TRACE(isArrived);
        ChangePlayer([](StandIn::Player& player) { player.pets.At(5005).exceeds = 6; });
        Arrive();
        Open(Tab::PET_COMBINE);
        if (!Pets().MyPetFileData.GetPetMaterialAuto()) TapAndWait("Tab_OFF");
        TapCopy(1);
        TapAndWait("Mix/Mix_Button");
        const int32_t copies = Copies(5005) + Copies(5006);
        if (!isArrived) server.FailNext("QFReqPetCombination", QFNetErrorCode::NETWORK_FAIL);
        server.BreakNext(StandInGameServer::Mishap::Empty);
        TapAndWait("OK");
        RunRequests();
        EXPECT_EQ(TopPopup(), isArrived ? PetManagePopupState::kId : PetGetPopupState::kId);
        Game::ClearSubGameState();
        const int32_t left = Copies(5005) + Copies(5006);
        EXPECT_TRUE(left == copies - 3 || left == copies - 2) << left;  // The new pet may be a copy itself.
    }
    ExpectSameAfterLogin();
}

TEST_F(PetCombinationTest, ARefusalEndsInFreshPetsAndAClosedScreen) {
    Open(Tab::PET_COMBINE);
    TapAndWait("Tab_OFF");
    TapCopy(1);
    TapAndWait("Mix/Mix_Button");
    server.FailNext("QFReqPetCombination", QFNetErrorCode::FAILURE_PET_COMBINATION_LACK_EXCEED_COUNT);
    TakeSentApis();
    TapAndWait("OK");
    ConfirmErrorDialog();
    RunRequests();
    EXPECT_THAT(TakeSentApis(), testing::Contains("QFReqPetList"));
    EXPECT_FALSE(Game::IsStackedSubGameState(PetManagePopupState::kId));
    EXPECT_EQ(Copies(5005), 3);
}

}  // namespace
}  // namespace gh
