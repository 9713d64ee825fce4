/*
 * Plays the battles that the cheat screens set up and checks who stands in them. A test opens a
 * screen, fills the enemy deck by taps or calls, starts the fight, looks at the squads and then
 * comes back through WinAndComeBack, which also checks that no battle request was sent. The own
 * side comes from the friendly match party, or on the deck screen from the decks chosen there. The
 * last test skips the screens and looks at the wave data itself.
 */
#include "app/startup/GameTexts.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/squads/BattleSquad.h"
#include "cheat/EnemyDeck.h"
#include "cheat/EnemyInfoList.h"
#include "cheat/OwnDecks.h"
#include "data/schema/GeneralRows.h"
#include "engine/input/Finger.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/PartyDB.h"
#include "features/social/QFSocial.h"
#include "support/StageTest.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

using testing::Each;
using testing::HasSubstr;
using testing::Not;

class CheatBattleTest : public StageTest {
protected:
    CheatBattleTest() : StageTest("seasoned") {
        LoadGameTexts(LocalizedText::GetLanguageCode());
        Enter(Game::PLAY_STATE);
        // The friendly match party is the one that fights on the own side, so it is filled from
        // the normal dungeon party before any test runs.
        QFSocial::Friendly_match_party().CopyParty(
            PartyDB::Instance().partySet.GetPartyByPartyType(PartySet::ServerParty::Type::NormalDungeon));
        RunRequests();
        // Throws away what was sent while entering the game, so that the later look for battle
        // requests sees only what the test itself caused.
        TakeSentApis();
    }

    static void Open(SUB_GAME_STATE screen) {
        Game::PushSubGameState(screen);
        RunFor(0.5);
    }
    static EnemyDeck& Deck() { return *EnemyDeck::Instance(); }
    static void Choose(int64_t heroId) {
        // The deck screen keeps its hero list at a longer path than the other screens, so the path
        // is chosen by the state on top. The screen must already be open when this is called.
        Game::SubGameStateOBJECT()
            ->RootObj()
            ->Get<UnitScrollList>(Game::TopSubGameState() == Game::CHEAT_GB_POPUP_STATE
                                      ? "PartySelectUI/03Left/01Left_Normal/04UnitList/Background/ScrollList"
                                      : "Heroes")
            .TapIcon(UnitManager::GetUnit(heroId, kAnyOwner).get());
        RunFor(0.1);
    }

    // Up to the screen where the battle began.
    void WinAndComeBack(SUB_GAME_STATE screen) {
        PlayByItself();
        ASSERT_TRUE(RunUntil(
            [] {
                // Runs again until the result message appears, so the enemies of a later wave are
                // killed too as soon as its fighting begins.
                if (TheBattle().state == BATTLE_STATE::FIGHTING) TheBattle().enemySquad.KillUnitAll();
                return TopPopup() == Game::MESSAGE_POPUP;
            },
            240))
            << ScreenText();
        Tap("OK");
        AwaitVillage();
        RunFor(1);
        EXPECT_EQ(TopPopup(), screen) << ScreenText();
        // The sent requests are taken, not just read: a second call would see only newer ones.
        EXPECT_THAT(TakeSentApis(), Each(Not(HasSubstr("QFReqBattle"))));
    }
};

TEST_F(CheatBattleTest, SixEnemiesFillAWaveAndAreFoughtWithoutTheServer) {
    Open(Game::CHEAT_PVE_UI_POPUP_STATE);
    const std::string kind = EnemyInfoList::Instance().Kinds(CheatKind::Type::ENEMY).front().Name();
    // The taps go one past the limit. The seventh leaves the count at min(7, 6) = 6 and opens the
    // message checked below.
    for (int count = 1; count <= 7; ++count) {
        Tap(OnRowOf(kind, "Btn_Select"));
        EXPECT_EQ(Deck().EditPartyMemberCount(), std::min(count, 6));
    }
    EXPECT_EQ(TopPopup(), Game::MESSAGE_POPUP) << "the seventh is refused";
    Tap("OK");

    Tap("02PartySlot/1/HeroIcon");  // An enemy leaves, and the next takes the free place.
    EXPECT_EQ(Deck().GetAvailableSlot(), Deck().GetPartySlotByIndex(0));
    Tap(OnRowOf(kind, "02Level/Btn_Up"));
    Tap(OnRowOf(kind, "Btn_Select"));
    Tap("Equipment");
    Tap(OnRowOf(EnemyInfoList::Instance().Kinds(CheatKind::Type::EQUIPMENT).front().Name(), "Btn_Select"));

    // Adds a second wave. The enemy tapped after it goes there, so the waves hold six enemies and
    // one.
    Tap("Tabs/Add");
    EXPECT_EQ(EnemyInfoList::Instance().tStage.waves.size(), 2);
    Tap("Enemies");
    Tap(OnRowOf(kind, "Btn_Select"));
    // A copy, not a reference, since the original is emptied on the next line and filled again
    // from this one.
    const Party party = QFSocial::Friendly_match_party();
    QFSocial::Friendly_match_party().Clear();
    // With an empty party this tap must start nothing and must show the message about the chosen
    // party instead.
    Tap("Fight");
    EXPECT_THAT(ScreenText(), HasSubstr("My party (chosen)")) << "that is where somebody lacks";
    QFSocial::Friendly_match_party().CopyParty(party);
    Tap("Fight");
    AwaitBattle();
    EXPECT_EQ(TheBattle().CurrentStage().wave_cnt, 2);
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 60);
    // Six shows that the first wave is on the field, as the second has a single enemy.
    EXPECT_EQ(TheBattle().enemySquad.SquadCount(), 6);
    EXPECT_EQ(TheBattle().enemySquad.squad[0]->Unit()->lv, 35);
    EXPECT_TRUE(TheBattle().enemySquad.squad[0]->Unit()->IsEquipEquipment());
    WinAndComeBack(Game::CHEAT_PVE_UI_POPUP_STATE);
    ExpectSameAfterLogin();
}

TEST_F(CheatBattleTest, AnEnemyCopiesAHeroWithItsGearWhichStaysTheHeros) {
    Open(Game::CHEAT_PVP_UI_POPUP_STATE);
    const auto hero = UnitManager::GetUnit(101, kAnyOwner);
    Choose(101);
    const auto enemy = Deck().GetPartySlotByIndex(0)->GetEnemyUnit();
    EXPECT_TRUE(enemy->lv == hero->lv && enemy->powerup_lv == hero->powerup_lv);
    // The enemy holds the very same weapon object and not a copy. The next line makes sure that
    // the weapon still names the hero as its bearer, so equipping the enemy must not go the usual
    // way of handing a weapon over.
    EXPECT_TRUE(hero->equiped_weapon && enemy->equiped_weapon == hero->equiped_weapon);
    EXPECT_EQ(hero->equiped_weapon->parentUnit.lock(), hero);

    // The names of the slots on the screen count from 1 while GetPartySlotByIndex counts from 0,
    // so the drag from 1 to 5 moves the hero from index 0 to index 4.
    Finger::DragOnto(Deck().Get("02PartySlot/1/HeroIcon"), Deck().Get("02PartySlot/5/HeroIcon"));
    EXPECT_TRUE(Deck().GetPartySlotByIndex(0)->rsc_id == 0 && Deck().GetPartySlotByIndex(4)->unit_id == 101);
    Tap("Fight");
    AwaitBattle();
    WinAndComeBack(Game::CHEAT_PVP_UI_POPUP_STATE);
}

TEST_F(CheatBattleTest, ARaidHasALimitOfTurns) {
    Open(Game::CHEAT_WORLD_RAID_POPUP_STATE);
    // Puts the enemy in without tapping. The last argument is the index of the slot, as the next
    // check shows.
    Deck().IncludeMember(EnemyInfoList::Instance().Kinds(CheatKind::Type::ENEMY).back().rscId, 20, 4);
    EXPECT_GT(Deck().GetPartySlotByIndex(4)->rsc_id, 0);
    Tap("Fight");
    AwaitBattle();
    EXPECT_EQ(TheBattle().global_turn_limit_per_wave, Game::RSC().general->turn_limit_world_boss_raid);
    WinAndComeBack(Game::CHEAT_WORLD_RAID_POPUP_STATE);
}

TEST_F(CheatBattleTest, AnyBuffCanBeCastInABattle) {
    StartStage(101);
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 60);
    Open(Game::CHEAT_BUFF_LIST_POPUP_STATE);
    Tap(OnRowOf("Attack up", "Heroes"));
    Game::PopSubGameState();
    PlayByItself();
    const BattleSquadSlot* hero = TheBattle().heroSquad.Living()[0];
    // The buff need not be there at once, so the battle is given up to 20 seconds to put it on the
    // hero.
    EXPECT_TRUE(RunUntil([&] { return !hero->buffDish.buffs.empty(); }, 20));
}

TEST_F(CheatBattleTest, TheOwnDecksFightEachOther) {
    GuildVirtualBattleData& practice = GuildDataManager::guildBattleInfo().guild_virtual_battle;
    // Saved before the deck screen is opened. The last check of the test looks for this 110 again,
    // to show that the fight with own decks did not overwrite the practice party.
    practice.GetVirtualBattleDeck(0)->partySlotList[2].unit_id = 110;
    practice.SaveVirtualBattleDeck();
    Open(Game::CHEAT_GB_POPUP_STATE);
    const std::string_view tabs[] = {"Tab_DEFENCE_3VS3", "Tab_DEFENCE_4VS4", "Tab_DEFENCE_5VS5"};
    int64_t hero = 101;
    // Fills six decks with one hero each: 101 to 103 in the first round, then 104 to 106 after the
    // switch button. The button is tapped only between the rounds, so the second group of decks is
    // still showing when the attacker is chosen.
    for (const bool attack : {true, false}) {
        for (const std::string_view tab : tabs) {
            Tap(tab);
            Choose(hero++);
        }
        if (attack) Tap("SwitchBtn");
    }
    Choose(101);  // He attacks.
    Tap("Fight");
    AwaitBattle();
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 60);
    EXPECT_EQ(TheBattle().heroSquad.SquadCount(), 1);
    // Hero 104 was the first one chosen after the switch. He took the first place of his deck,
    // index 0, and an enemy's rows are turned around, so he is found at index 6.
    EXPECT_EQ(TheBattle().enemySquad.squad[6]->Unit()->rsc_id, UnitManager::GetUnit(104, kAnyOwner)->rsc_id)
        << "who stands in front among heroes stands behind among enemies";
    WinAndComeBack(Game::CHEAT_GB_POPUP_STATE);
    EXPECT_EQ(practice.GetVirtualBattleDeck(0)->partySlotList[2].unit_id, 110) << "the own practice party is gone";
}

TEST_F(CheatBattleTest, AnOwnPartyBecomesAWaveWithAllThatItWears) {
    Party party;
    party.InitSlots();
    party.partySlotList[0].unit_id = 101;
    party.partySlotList[4].unit_id = 103;
    party.partySlotList[8].unit_id = 105;
    // The second party has no members, and it still yields a wave, with an empty list.
    const JSONObject waves = OwnDecks::AsWaves(std::array{party, Party()});
    const JSONRef wave = waves[0];
    EXPECT_EQ(waves[1]["unit_info_list"].Count(), 0);
    std::vector<int32_t> places;
    for (const JSONRef place : wave["unit_info_list"]) places.push_back(place["pos"].Int32());
    // The rows are swapped front to back and the positions count from 1: index 0 becomes 6 and is
    // written as 7, index 4 stays and is written as 5, and index 8 becomes 2 and is written as 3.
    EXPECT_THAT(places, testing::ElementsAre(7, 5, 3));

    const auto hero = UnitManager::GetUnit(101, kAnyOwner);
    const JSONRef record = wave["unit_state_list"][0];
    // A hero without a weapon is written with id 0.
    EXPECT_EQ(record["atk_equipment_id"].Int64(), hero->equiped_weapon ? hero->equiped_weapon->id : 0);
    EXPECT_EQ(record["level_now"].Int32(), hero->lv);
}

}  // namespace
}  // namespace gh
