/*
 * Checks what the player reads from the battle's HUD and when it changes: arena controls, tower
 * rewards, turn counts, bonus counters, skill hints, reserved icons and pet effects. Which HUD is
 * shown depends on the dungeon category, so a test sets that before it starts the fight. It then
 * attacks, presses a part or changes a limit directly, and looks at the parts by their path.
 * Several checks depend on elapsed time, and the one for skill hints counts real seconds at any
 * game speed.
 */
#include "app/Game.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleScoreboard.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/ReserveSkillIcon.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/BonusMobCounter.h"
#include "battle/presentation/EFInfo.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/presentation/hud/BattleSkillGuide.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PetRows.h"
#include "data/schema/TowerRows.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/controls/Button.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Finger.h"
#include "features/parties/PartyDB.h"
#include "features/pets/QFPetManager.h"
#include "support/BattleTest.h"

namespace gh {

namespace {

class BattleHUDTest : public BattleTest {
protected:
    // The path is searched in the HUD of the current kind of battle and must exist there, because
    // the result is dereferenced at once.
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
    // The box is not switched off but moved far above the screen, so its position tells whether it
    // is shown.
    EXPECT_EQ(TheBattle().hud.arenaBuffInfoBoxObject->localPosition.y, 10000);
}

TEST_F(BattleHUDTest, TheArenaOffersADrawWhenItsTurnsAreUsedUp) {
    category = DUNGEON_CATEGORY::PVP;
    Fight({{}}, {{}});
    // With two turns allowed, the first attack leaves one and brings no offer; the second uses up
    // the limit and the button can be tapped.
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
    floor.reward_qty = 2000, floor.reward_type_1 = floor.reward_type;
    // These quantities let the sum tell which parts were added: six stars get 1, five stars get 1
    // + 20 = 21, and three stars get 1 + 20 + 300 = 321. The base quantity of 2000 has its own
    // text and stays the same for all.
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
    // The monster at place 1 has one turn, so its counter goes after its first attack. The one at
    // place 0 has two, so its counter stays after the first attack and goes after the second.
    for (const int place : {1, 0, 0}) {
        const BonusMobCounter& counter = *Enemy(place).counters.BMUI();
        EXPECT_EQ(counter.Object().localPosition.x, 0);
        Attack(Enemy(place));
        RunFor(0.5);
        // Holds in both directions: the counter slides left of its place when nothing remains, and
        // must not move while a turn is left.
        EXPECT_EQ(counter.Object().localPosition.x < 0, counter.GetRemainCount() == 0);
    }
}

TEST_F(BattleHUDTest, TheLastTwentyTurnsAreCountedInRed) {
    category = DUNGEON_CATEGORY::GUILD;
    Fight({{}}, {{}});
    const struct {
        int32_t left;
        const char *shownOn, *text;
    } cases[] = {{21, "Text_num", "21"}, {20, "Text_num_count", "20"}, {-1, "Text_num_count", "20"}};
    // The order of the cases matters. A limit of -1 writes no new number, so the 20 from the case
    // before it must still be on show.
    for (const auto& c : cases) {
        TheBattle().global_turn_limit_per_wave = c.left;
        TheBattle().scoreboard.ShowLeftCount();
        const auto& count = Part("05Turn/Turn").Get<SpriteText>(c.shownOn);
        EXPECT_TRUE(count.Object().ActiveSelf()) << c.left;
        EXPECT_EQ(count.Text(), c.text);
        // Exactly one of the two texts is active, whichever it is.
        EXPECT_NE(Part("05Turn/Turn/Text_num").ActiveSelf(), Part("05Turn/Turn/Text_num_count").ActiveSelf());
    }
}

TEST_F(BattleHUDTest, ArrowsPointAtSkillsThatLieUnusedForFiveRealSeconds) {
    const Fighter caster{.speed = 1, .skills = {SkillOf(kFrontEnemy, kPlainHit, 100)}};
    Fight({caster, caster}, {{.speed = 1}});
    const auto points = [](int column) {
        return TheBattle().ATB.heroPanel.GetFrameTrans(column)->Get("touchArrow").ActiveSelf();
    };
    TheBattle().SetState(BATTLE_STATE::FIGHTING);
    TheBattle().speed.SetGameSpeed(3);
    // At triple speed these 4.5 real seconds are 13.5 seconds of battle, so an arrow that followed
    // battle time would already be visible.
    RunFor(4.5);
    EXPECT_FALSE(points(0));

    TheBattle().speed.SetGameSpeed(BattleSpeed::kStopped);
    RunFor(2);
    // Called by hand while the battle is still stopped, so that the guide has met the pause before
    // the check. By the clock 6.5 seconds have passed, but only 4.5 of them count; one more second
    // makes 5.5 and brings the arrows.
    BattleSkillGuide::Update();
    TheBattle().speed.SetGameSpeed(3);
    EXPECT_FALSE(points(0)) << "a pause does not count";
    RunFor(1);
    EXPECT_TRUE(points(0) && points(1));

    Hero(1).KillUnit();
    // Gives the guide time to notice the death, which removes the arrow of that hero's column and
    // leaves the other.
    Step(2);
    EXPECT_TRUE(points(0) && !points(1));
}

TEST_F(BattleHUDTest, TheIconsOfChosenSkillsLeaveOneByOneAndDarkenTheMap) {
    Fight({{.skills = {SkillOf(kFrontEnemy, kPlainHit, 100)}}}, {{}});
    BSUIInfo& bar = *Hero(0).BSUI_INFO();
    // The map starts undarkened, so the last check can only be met by the icons leaving.
    TheBattle().bundle.ChangeMapSkillOff();
    for (int chosen = 0; chosen < 2; ++chosen) ReserveSkillIcon::StartReserveSkillIconUnit(bar, &Hero(0).SkillAt(0));
    RunFor(1);

    for (const int left : {1, 0}) {
        EXPECT_TRUE(bar.SKILL_ICON_PS()->IsPlaying());
        ReserveSkillIcon::DoReserveSkillIconUnit(&Hero(0));
        RunFor(1);
        // One child stays here that is no reserved icon, so two chosen skills leave 2 children
        // after the first has gone and 1 after the second.
        EXPECT_EQ(bar.SKILL_ICON_TRANS()->ChildCount(), 1 + left);
    }
    EXPECT_FALSE(bar.SKILL_ICON_PS()->IsPlaying());
    EXPECT_TRUE(TheBattle().bundle.IsChangeMapSkillOn());
}

TEST_F(BattleHUDTest, APetsSkillIsShownOnTheSquadThatItReaches) {
    using Range = AwakenedSkill::RANGE_TYPE;
    constexpr int32_t kPet = 30001, kPetId = 7;
    // Links the player's pet 7 to the content row 30001. The party names its pet by the first
    // number, and the skills are found through the second.
    Game::petManager().MyPetDB.SetJsonToQFPetInstance(JSONObject::Object({{"pet_id", kPetId}, {"pet_rsc_id", kPet}}));
    const auto plays = [](const GameObject* effect) { return effect->GetComponent<ParticleSystem>()->IsPlaying(); };

    for (const Range range : {Range::WHOLE, Range::WHOLE_OPPONENT}) {
        Fight({{}}, {{}});
        TheBattle().BattleParty().pet_id = kPetId;
        Pet& pet = Game::RSC().pet_info->dic.At(kPet);
        // The pet's skill is tied to a unit, so the hero in this fight is entered as that unit;
        // the skill's range then decides which squad shows the effect.
        pet.relation_unit_rsc_id = {Hero(0).rsc_id};
        pet.relation_skill_lv = {Build::AwakenedRow({.range = static_cast<int32_t>(range)}).awakened_skill_rsc_id};
        Game::SetTimeScale(1);

        TheBattle().hud.PetEffect();
        RunFor(0.7);
        // Each pass checks both sides, so an effect that also played on the wrong squad would
        // fail.
        EXPECT_EQ(plays(Hero(0).EF_INFO()->effectPetBuff), range == Range::WHOLE);
        EXPECT_EQ(plays(Enemy(0).EF_INFO()->effectPetDebuff), range == Range::WHOLE_OPPONENT);
    }
}

}  // namespace

}  // namespace gh
