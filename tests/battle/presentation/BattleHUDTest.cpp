#include "app/Game.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/presentation/BonusMobCounter.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/GhRSC.h"
#include "data/schema/TowerRows.h"
#include "engine/controls/Button.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Finger.h"
#include "features/parties/PartyDB.h"
#include "support/BattleTest.h"

namespace gh {

namespace {

class BattleHUDTest : public BattleTest {
protected:
    static GameObject& Part(std::string_view path) { return *TheBattle().display.FindInKindHUD(path); }
};

TEST_F(BattleHUDTest, TheArenasBuffHasOneIconAndTellsItselfWhileItIsPressed) {
    category = DUNGEON_CATEGORY::PVP;
    Fight({{}}, {{}});
    TheBattle().display.HideUpperHUD_ByBattleType(true);
    EXPECT_FALSE(CanTap("Button_Pause"));
    TheBattle().display.HideUpperHUD_ByBattleType(false);
    EXPECT_TRUE(CanTap("Button_Pause"));
    EXPECT_EQ(Part("TeamBattleUI/arenaBuff/buff1/icon").ChildCount(), 1);

    Finger::Press(Part("TeamBattleUI/arenaBuff/buff1/button"));
    EXPECT_EQ(TheBattle().hud.arenaBuffInfoBoxObject->localPosition.x, 480);
    Finger::Lift();
    EXPECT_EQ(TheBattle().hud.arenaBuffInfoBoxObject->localPosition.y, 10000);
}

TEST_F(BattleHUDTest, TheArenaOffersADrawWhenItsTurnsAreUsedUp) {
    category = DUNGEON_CATEGORY::PVP;
    Fight({{}}, {{}});
    TheBattle().global_turn_limit_per_wave = 2;
    for (const bool offered : {false, true}) {
        Attack(Hero(0));
        RunFor(0.5);
        EXPECT_EQ(CanTap("VS/Draw"), offered);
    }
}

TEST_F(BattleHUDTest, AFreshTowerFloorPromisesMoreFragmentsToAWeakerParty) {
    category = DUNGEON_CATEGORY::TOWER_OF_TREASURE;
    PartyDB::Instance().partySet.currentType = PartySet::ServerParty::Type::TreasureTower;
    TowerReward& floor = Game::RSC().tower_reward_info->dic.Find(1101)->at(0);
    floor.reward_type_1 = floor.reward_type;
    floor.reward_qty_1 = 1, floor.reward_qty_2 = 20, floor.reward_qty_3 = 300;

    for (const auto& [stars, fragments] : {std::pair(6, "x1"), {5, "x21"}, {3, "x321"}}) {
        Begin({{.row = {.quality = stars}}}, {{{}}});
        EXPECT_EQ(Part("TowerBattleUIGroup_R/Text_RewardNumber1").Get<SpriteText>("").Text(), fragments);
        EXPECT_EQ(Part("TowerBattleUIGroup_R/Text_RewardNumber2").Get<SpriteText>("").Text(), "x2000");
        EXPECT_FALSE(Part("TowerBattleUIGroup_R/Frame").ActiveSelf());
    }
}

TEST_F(BattleHUDTest, EachBonusMonstersCounterGoesWithItsLastTurn) {
    Fight({{}}, {{.bonusTurns = 2}, {.bonusTurns = 1}});
    for (const int place : {1, 0, 0}) {
        const BonusMobCounter& counter = *Enemy(place).counters.BMUI();
        EXPECT_EQ(counter.Object().localPosition.x, 0);
        Attack(Enemy(place));
        RunFor(0.5);
        EXPECT_EQ(counter.Object().localPosition.x < 0, counter.GetRemainCount() == 0);
    }
}

}  // namespace

}  // namespace gh
