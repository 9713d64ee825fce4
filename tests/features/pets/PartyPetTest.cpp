#include "engine/controls/ListItemContainer.h"
#include "engine/controls/SpriteText.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDeck.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetInfoPopupstate.h"
#include "features/pets/screens/PetPartySelectPopupState.h"
#include "features/secret/screens/SecretPartySelectPopupState.h"
#include "net/QFNetwork.h"
#include "support/PartyScreenTest.h"
#include "support/SecretDungeons.h"

namespace gh {
namespace {

using testing::HasSubstr;

// The pets 5001 to 5004 rise in rarity and fall in level, and three more are fully grown. The story's party has the
// first.
class PartyPetTest : public PartyScreenTest {
protected:
    PartyPetTest() { Open(); }

    static PetPartySelectPopupState& Choice() { return Game::Popup<PetPartySelectPopupState>(); }
    static void TapPet(int row) {
        const std::string button = Format("Rows/{0}/FrameBox", row);
        Tap(CanTap(button) ? button : button + "_Select");
    }
    static void OpenChoice() {
        Tap("Pet_Button");
        RunFor(0.5);
    }
    static void CloseChoice() { Tap("Popup_PetSelect/Close_Button"); }
};

TEST_F(PartyPetTest, APetIsLeftAtHomeOrTakenAlongAndTheScreenIsTold) {
    Ids told;
    Screen().Deck().SetPetCloseCallBack([&](int64_t pet) { told.push_back(pet); });
    OpenChoice();
    EXPECT_FALSE(Choice().Get<UnitIcon>("03Explanation/02Connection/01Frame/HeroIcon").IsBlinded());
    Tap("Leave at home");
    EXPECT_THAT(ToastText(), HasSubstr("leaves the party"));
    CloseChoice();

    OpenChoice();
    EXPECT_EQ(Choice().GetCurrentPetId(), 5004) << "the rarest is proposed";
    EXPECT_TRUE(Choice().Get<UnitIcon>("03Explanation/02Connection/01Frame/HeroIcon").IsBlinded());
    Tap("02Sort/01");
    RunFor(0.5);
    Tap("02Sort/02");
    TapPet(4);
    EXPECT_EQ(Choice().GetCurrentPetId(), 5003) << "of equal levels, the rarer one";
    CloseChoice();

    OpenChoice();
    TapPet(3);
    Tap("Btn_Select");
    CloseChoice();
    EXPECT_EQ(told, (Ids{0, 0, 5001}));
    constexpr int32_t kKindredSpirits = 11;
    const auto* mission = GuildDataManager::myGuildInfo().GetMissionInfoInstanceByIndex(kKindredSpirits);
    EXPECT_EQ(mission->mission_state, QFGuild::MISSION_STATE::COMPLETED);
}

TEST_F(PartyPetTest, APetServesOneOfAGuildBattlesParties) {
    const std::vector<Ref<PartyDeck>> decks = {NewDeck(Type::GuildBattle_Attack1), NewDeck(Type::GuildBattle_Attack2),
                                               NewDeck(Type::GuildBattle_Attack3)};
    decks[1]->SetPetId(5003);
    PetPartySelectPopupState::OnOpen(decks, PetPartySelectPopupState::BATTLE_TYPE{5});
    RunFor(0.5);
    Tap("Btn_Select");
    EXPECT_THAT(ToastText(), HasSubstr("5 vs 5"));

    Tap("Tab_3VS3");
    TapPet(1);
    EXPECT_THAT(ScreenText(), HasSubstr("(4 vs 4)"));
    Tap("Btn_Select");
    EXPECT_EQ((Ids{decks[0]->GetPetId(), decks[1]->GetPetId(), decks[2]->GetPetId()}), (Ids{5003, 0, 5004}));
    EXPECT_TRUE(Choice().Get("00TapMenu/Tab_4VS4/PartyFull_off").ActiveSelf());
}

TEST_F(PartyPetTest, APetThatRestsCannotJoinASecretDungeon) {
    Game::petManager().MyPetDB.GetQFPetInstanceById(5004)->secretDungeonCooltime =
        QFNetwork::EstimatedCurrentServerTime() + 600;
    Screen().Deck().SetFocedPetId(0);
    SecretPartySelectPopupState::Open(SampleSecretDungeon());
    OpenChoice();
    EXPECT_THAT(ScreenText(), testing::ContainsRegex("00:(10:00|09:59)"));
    TapPet(0);
    EXPECT_EQ(ToastText(), LocalizedText::Get("PetPartyItem_CannotSelectBySecretCooltime"));
    EXPECT_EQ(Choice().GetCurrentPetId(), 0);
    EXPECT_FALSE(CanTap("Btn_Select"));
}

TEST_F(PartyPetTest, ItsAccountTellsWhatThePartyGetsFromIt) {
    const auto pet = QFPetInstance::OfKind(30001, 2);
    const auto friendOfPet = UnitManager::GetUnit(101, kAnyOwner), stranger = UnitManager::GetUnit(102, kAnyOwner);
    const struct {
        std::function<void()> open;
        std::string relation, bonus;
        bool isLit;
    } cases[] = {
        {[] { PetInfoPopupstate::OnOpen(30001); }, pet->RelationSkillAllText(),
         QFPetInstance::OfKind(30001, 1)->PartySkillBuffText(), true},
        {[&] { PetInfoPopupstate::OnOpen(30001, 2, {stranger, friendOfPet}, true); },
         pet->RelationSkillBuffTextBySkillLevel(1), pet->PartySkillBuffText(), true},
        {[&] { PetInfoPopupstate::OnOpen(30001, 2, {stranger}, false); },
         LocalizedText::Get("Common_NotPetRelationUnit"), pet->PartySkillBuffHideText(), false},
    };
    auto& popup = Game::Popup<PetInfoPopupstate>();
    for (const auto& test : cases) {
        test.open();
        RunFor(0.5);
        EXPECT_EQ(popup.RootObj()->GetComponentInChildren<ListItemContainer>()->Get<SpriteText>("01InfoText").Text(),
                  test.relation);
        EXPECT_EQ(popup.Get<SpriteText>("Popup/02Text/Text_02_2").Text(), test.bonus);
        EXPECT_EQ(popup.Get<UnitIcon>("Popup/04RelationUnit/0/UnitIcon").IsBlinded(), !test.isLit);
        Tap("Popup/Close_Button");
    }
    PetInfoPopupstate::OnOpen(0);
    EXPECT_FALSE(popup.IsOpen());
}

}  // namespace
}  // namespace gh
