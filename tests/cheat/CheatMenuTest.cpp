/*
 * Opens the developer menus from different screens and checks their buttons and what some of them
 * do. The same menu button leads to a different popup in the village, on the title and in a
 * battle, and a page can also depend on the screen beneath it. Popups are stacked, and the helper
 * reads the one on top, so the order of pushes and clears decides what a check sees. The later
 * tests use the entries themselves on a battle, a weapon and a new hero.
 */
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/squads/BattleSquad.h"
#include "cheat/DeveloperTools.h"
#include "cheat/screens/CheatPopupState.h"
#include "engine/base/Time.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Finger.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "support/StageTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

class CheatMenuTest : public StageTest {
protected:
    // The tools are installed before any screen is entered, as the tests find the menu button
    // right after entering.
    CheatMenuTest() : StageTest("seasoned") { DeveloperTools::Install(); }

    static void EnterVillage() {
        Enter(Game::PLAY_STATE);
        RunFor(0.5);
    }

    // The labels of the buttons on the menu's only open page, and where it is.
    static std::vector<std::string> Labels() {
        // The page's name comes first, so a page with n buttons gives n + 1 strings. With no page
        // open the result is empty, which is what the hero management popup is expected to give.
        std::vector<std::string> labels;
        for (const GameObject* page : Game::SubGameStateOBJECT()->Get("Popup/CheatObj").Children()) {
            if (!page->ActiveSelf()) continue;
            labels.push_back(page->name + ":");
            for (const GameObject* button : page->Children()) labels.push_back(button->Get<SpriteText>("Text").Text());
        }
        return labels;
    }
};

TEST_F(CheatMenuTest, OpensTheMenuOfWhatIsOnTheScreen) {
    EnterVillage();
    Tap("Menu/Button");
    ASSERT_EQ(TopPopup(), Game::CHEAT_POPUP_LOBBY_MAIN_STATE);
    EXPECT_EQ(PopupText("Popup/00Title_Name"), "Cheat - LobbyMain");
    const std::vector<std::string> labels = Labels();
    // One page name and 36 buttons. The buttons are numbered from 0, so the last one is 35Btn.
    ASSERT_EQ(labels.size(), 1 + 36);
    EXPECT_EQ(labels.front(), "LobbyMain:");
    EXPECT_EQ(labels[1], "PVE");
    EXPECT_EQ(labels.back(), "World Raid Data Init");
    const GameObject& last = Game::SubGameStateOBJECT()->Get("Popup/CheatObj/LobbyMain/35Btn");
    EXPECT_EQ(last.localPosition, (Vector3{-91, -318, -5}));

    // This entry opens a second menu on top of the first. Cancel closes only the upper one, and
    // the lobby menu shows again.
    Tap("PlayerSetting");
    EXPECT_EQ(TopPopup(), Game::CHEAT_POPUP_STATE);
    EXPECT_THAT(Labels(), ElementsAre("LobbyMain:", "cheat1", "cheat2", "cheat3", "cheat4", "cheat5", "cheat6"));
    Tap("01Button_Cancel");
    EXPECT_EQ(TopPopup(), Game::CHEAT_POPUP_LOBBY_MAIN_STATE);
    Game::ClearSubGameState();

    // The stack was cleared just before, so the menu opened next belongs to the collection screen
    // and not to the lobby.
    Game::PushSubGameState(Game::COLLECTION_UI_POPUP_STATE);
    RunRequests();
    Tap("Menu/Button");
    EXPECT_THAT(Labels(),
                ElementsAre("Collection:", "PVE", "PVP", "Battle Log", "Open Awaken", "Notice Test", "BossRaid Day"));
}

TEST_F(CheatMenuTest, ItsButtonStaysWhereItIsDraggedTo) {
    EnterVillage();
    const GameObject& button = GameUI::uiCommonUI()->Get("Debug/Menu/Button");
    const Vector2 before = Finger::PointOf(button);
    Finger::Drag(button, {200, -300});
    RunFor(1);
    // SUB_GAME_STATE_MAX stands for no popup at all: a drag that ends on the button must not count
    // as a tap.
    EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX);
    EXPECT_NEAR(Finger::PointOf(button).x, before.x + 200, 2);
    // The tap looks for the button where it is now, so this also shows that the button still works
    // at its new place.
    Tap("Menu/Button");
    EXPECT_EQ(TopPopup(), Game::CHEAT_POPUP_LOBBY_MAIN_STATE);
}

TEST_F(CheatMenuTest, TheToolsAreThereAfterALogout) {
    EnterVillage();
    Game::LogoutSeq(/*autoLogin=*/false, /*platformLogout=*/false);
    // Between the requests of the title the input is locked.
    const auto opensByTap = [] {
        // Called over and over by RunUntil. It taps only when the title is up and the button can
        // be reached, and otherwise just waits for the next try.
        if (Game::GameState == Game::TITLE_STATE && CanTap("Menu/Button")) Tap("Menu/Button");
        return TopPopup() == Game::CHEAT_POPUP_STATE;
    };
    EXPECT_TRUE(RunUntil(opensByTap, 60));
}

TEST_F(CheatMenuTest, ABattleHasMenusOfItsOwn) {
    StartStage(101);
    PlayByItself();
    RunTo(BATTLE_STATE::FIGHTING);
    Tap("Menu/Button");
    ASSERT_EQ(TopPopup(), Game::CHEAT_POPUP_IN_GAME_STATE);
    EXPECT_EQ(Labels().size(), 1 + 26);
    EXPECT_EQ(Labels().back(), "Clear My Pet");
    // Each push covers the menu before it, and Labels reads only the top one. The same
    // CHEAT_POPUP_STATE that has six entries in the lobby offers the speeds here.
    Game::PushSubGameState(Game::CHEAT_POPUP_STATE);
    EXPECT_THAT(Labels(), Contains("Speed 5x"));
    Game::PushSubGameState(Game::CHEAT_POPUP_BOSS_STATE);
    EXPECT_THAT(Labels(), Not(Contains("Speed 5x")));
    EXPECT_EQ(Labels().size(), 1 + 8);
    Game::PushSubGameState(Game::CHEAT_POPUP_HERO_MANAGE_STATE);
    EXPECT_THAT(Labels(), IsEmpty());
}

TEST_F(CheatMenuTest, ABattleCanBeBent) {
    StartStage(101);
    PlayByItself();
    RunTo(BATTLE_STATE::FIGHTING);
    Tap("Menu/Button");
    Tap("Not Die Hero");
    Tap("Speed 20x");
    Tap("Wave Clear");
    Game::ClearSubGameState();
    // Reaching the second wave proves the wave entry. The menu is closed first, so the rest runs
    // in the battle itself.
    EXPECT_TRUE(RunUntil([] { return TheBattle().wave_num == 2 && TheBattle().state == BATTLE_STATE::FIGHTING; }, 30));

    BattleSquadSlot& hero = *TheBattle().heroSquad.Living()[0];
    // HP is set to 1 directly, and a single step must bring it back to the maximum. That is how
    // the entry against dying shows.
    hero.SetHP_DIR(1);
    Step();
    EXPECT_EQ(hero.HP(), hero.MAX_HP());
    // The speed chosen in the first wave must still hold in the second.
    EXPECT_EQ(Time::TimeScale(), 20);
}

TEST_F(CheatMenuTest, TheHallsMenuRaisesTheGearOfItsHero) {
    EnterVillage();
    Game::PushSubGameState(Game::HERO_PUB_UI_POPUP_STATE);
    RunFor(1);
    const auto hero = UnitManager::GetUnit(101, kUserId);
    // The hero has to be selected before the menu is opened, since the entry raises the weapon of
    // the selected hero.
    Game::Popup<HeroPubUIPopupState>().SetSelectedUnit(hero);
    // Read before the tap, because the reply changes this same weapon. The hero must have one
    // equipped.
    const int32_t before = hero->equiped_weapon->powerup_lv;
    Tap("Menu/Button");
    Tap("EquipmentPowerUp");
    RunRequests();
    EXPECT_EQ(hero->equiped_weapon->powerup_lv, before + 1);
}

TEST_F(CheatMenuTest, AHeroIsMadeAsShown) {
    EnterVillage();
    // Counted beforehand, so the check at the end does not depend on how many heroes the saved
    // player owns.
    const auto heroes = UnitManager::UnitCount(kUserId);
    Game::PushSubGameState(Game::CHEAT_UNIT_CREATE_POPUP_STATE);
    Tap("Fully grown");
    EXPECT_EQ(PopupText("Popup/Info/02DefaultInfo/00Level_Num"), "40/40");
    EXPECT_EQ(PopupText("Popup/Info/01HeroInfo/GaugeBar/EXP_TextNum"), "100%");
    EXPECT_THAT(PopupText("Popup/Info/01HeroInfo/Name_Text"), testing::EndsWith("(+5)"));
    Tap("Make");
    // The new hero is there only after the request has been answered, so the count is compared
    // after this.
    RunRequests();
    EXPECT_EQ(UnitManager::UnitCount(kUserId), heroes + 1);
}

}  // namespace
}  // namespace gh
