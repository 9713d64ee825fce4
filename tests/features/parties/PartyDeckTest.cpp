#include "features/parties/DeckHeroes.h"
#include "features/parties/PartyDeck.h"

#include "battle/hero/QFUnitInstance.h"
#include "engine/input/Finger.h"
#include "features/heroes/UnitManager.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/secret/screens/SecretPartySelectPopupState.h"
#include "features/tower/screens/TowerDungeonPartySelectPopupState.h"
#include "net/QFNetwork.h"
#include "support/PartyScreenTest.h"
#include "support/SecretDungeons.h"

namespace gh {
namespace {

// The party screen's deck, turned to the parties of other screens.
class PartyDeckTest : public PartyScreenTest {
protected:
    PartyDeckTest() { Open(); }

    static PartyDeck& Deck() { return Screen().Deck(); }
    static QFUnitInstance& Hero(int64_t id) { return *UnitManager::GetUnit(id, kAnyOwner); }

    static void Edit(Type type, const Ids& members) {
        Deck().SetServerParty(type);
        Deck().ExcludeAllMember(true);
        for (const int64_t id : members) Deck().IncludeMember(Hero(id), 5);
        Deck().UpdateParty(5);
    }
    static void RankByPower(const Ids& strongestFirst) {
        for (const auto& hero : DeckHeroes::Mine()) hero->UncryptedBattlePowerValue = 0;
        for (int32_t power = 1000; const int64_t id : strongestFirst) Hero(id).UncryptedBattlePowerValue = power--;
    }
};

TEST_F(PartyDeckTest, ARestrictionJudgesEachHero) {
    Edit(Type::NormalDungeon, {101, 102});
    const std::tuple<int32_t, int64_t, bool> cases[] = {
        {1, 104, true},  {1, 106, false}, {1, 112, false},  // Four or five stars.
        {2, 109, true},  {2, 102, false},                   // Fire.
        {3, 101, true},  {3, 103, true},  {3, 109, false},  // All different.
        {4, 103, true},  {4, 101, false},                   // Defenders.
        {5, 101, false},                                    // The player's level is too high.
        {99, 101, true},
    };
    for (const auto& [restriction, hero, passes] : cases) {
        Stage stage;
        stage.restriction = restriction;
        EXPECT_EQ(PartyDeck::CheckRestriction(&stage, *Deck().CurrentEditParty(), Hero(hero)), passes)
            << restriction << " on " << hero;
    }
}

TEST_F(PartyDeckTest, TheRuneDungeonGetsTheStrongestUnusedHeroOfEachClass) {
    Edit(Type::Rune, {});
    RankByPower({113, 109, 101, 103, 102});
    Hero(109).IsUsedRuneDungeon = true;
    Deck().AutoSelectionForRuneDungeon();
    EXPECT_EQ(Formation(), (Ids{103, 0, 0, 102, 0, 0, 101}));
}

TEST_F(PartyDeckTest, TheSecretDungeonGetsTheStrongestWhoHaveRestedAndFitTogether) {
    Edit(Type::Secret, {});
    const Ref<PartyDeck> deck = Deck();
    SecretPartySelectPopupState::Open(SampleSecretDungeon());
    RankByPower({107, 108, 101, 106, 109, 102, 103, 104});
    for (const int64_t id : {101, 102, 103, 104}) Hero(id).secretDungeonCooltime = 0;
    const QFPetDB& pets = Game::petManager().MyPetDB;
    for (const auto& pet : pets.GetOwnPetInstanceArray()) pet->UncryptedBattlePowerValue = 0;
    pets.GetQFPetInstanceById(5004)->UncryptedBattlePowerValue = 2;
    pets.GetQFPetInstanceById(5003)->UncryptedBattlePowerValue = 1;
    Hero(109).secretDungeonCooltime = pets.GetQFPetInstanceById(5004)->secretDungeonCooltime =
        QFNetwork::EstimatedCurrentServerTime() + 60;

    deck->AutoSelectionForSecretDungeon();
    EXPECT_EQ(Formation(), (Ids{107, 101, 102, 103, 104}));
    EXPECT_EQ(deck->GetPetId(), 5003);
}

TEST_F(PartyDeckTest, ADispatchedHeroKeepsItsEntryWhereverItIsDragged) {
    Edit(Type::GuildBattle_Attack1, {101});
    Deck().IncludeMember(Hero(902001), 3, 902);
    Deck().UpdateParty(3);
    Finger::DragOnto(Slot(2), Slot(7));
    const Party& party = *Deck().CurrentEditParty();
    ASSERT_EQ(party.dispatch_party_info.size(), 1);
    EXPECT_EQ(party.dispatch_party_info[0].position, 7);
    EXPECT_FALSE(party.IsExistFriendUnit());
    Finger::Tap(Slot(7));
    EXPECT_FALSE(party.IsDispatchUnit());
}

TEST_F(PartyDeckTest, TheLastDefenderStaysAndAnyOtherTouchEndsARun) {
    Edit(Type::Arena_Defence2, {101});
    Finger::Tap(Slot(1));
    EXPECT_EQ(ToastText(), LocalizedText::Get("Common_AlertMemberCountZero"));
    EXPECT_EQ(Formation(), Ids{101});

    BattleInfo::Instance().SetAutoRepeatPlay(Repeat::Reserve);
    RunFor(0.5);
    EXPECT_EQ(BattleInfo::Instance().AutoRepeatPlay(), Repeat::Reserve);
    Finger::Tap(Slot(9));
    EXPECT_EQ(BattleInfo::Instance().AutoRepeatPlay(), Repeat::None);
}

TEST_F(PartyDeckTest, ASaveThatMeetsAResetTowerLeavesItsPartyScreen) {
    Close();
    Game::Push<TowerDungeonPartySelectPopupState>();
    const Ref<PartyDeck> deck = NewDeck(Type::TreasureTower_Hell);
    deck->IncludeMember(Hero(101), 5);
    server.FailNext("QFReqPartyListSetting", 6291);
    Game::Instance()->StartRoutine(deck->SendPartySettingCoroutine());
    RunFor(1);
    ConfirmErrorDialog();
    RunFor(2);
    EXPECT_THAT(TakeSentApis(), testing::Contains("QFReqTowerState"));
    EXPECT_FALSE(Game::IsStackedSubGameState(TowerDungeonPartySelectPopupState::kId));
}

}  // namespace
}  // namespace gh
