/*
 * Checks the buffs a unit holds during a battle: which casts it accepts, how buffs drive each
 * other out, how their turns pass, how they are dispelled and how their icons are laid out. Most
 * tests set up a fight, fill the first hero's dish with Hold and then play turns or call the dish
 * directly. Spell only judges and queues a cast; StartBuffs turns what is queued into held buffs.
 * Many effects are played out later, so Settle has to run before hit points or events are
 * compared.
 */
#include "battle/buffs/BuffDish.h"

#include "app/Game.h"
#include "battle/buffs/BuffTraits.h"
#include "battle/squads/BattleLogManager.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/text/Format.h"
#include "support/BattleTest.h"
#include "support/TestBuffs.h"

namespace gh {
namespace {

using Build::Bane;
using Build::Boon;

class BuffDishTest : public BattleTest {
protected:
    using enum SkillPatternInfo::PATTERN;
    using Ids = std::vector<int32_t>;

    static BuffDish& Dish() { return Hero(0).buffDish; }
    static int32_t TurnsOf(int32_t buff) { return Dish().GetDurationByBuff_RSC_ID(buff); }
    static Ids Held() {
        Ids ids;
        for (const auto& buff : Dish().buffs) ids.push_back(buff->rsc_id);
        return ids;
    }
    void Hold(const Ids& buffs) {
        // Empties the dish first, so that the cases of a table do not meet each other's buffs. The
        // caster is the first enemy, so a fight must have been set up before.
        Dish().InitBuffs();
        for (const int32_t buff : buffs) GiveBuff(Hero(0), buff, &Enemy(0));
    }
    void Duel() { Fight({{.hp = 100'000}}, {{.hp = 100'000}}); }
};

TEST_F(BuffDishTest, TicksUseTheShieldLetASleeperSleepAndEndOnTimeButABlowWakesIt) {
    Fight({{}}, {{.atk = 30}});
    // A strength of 50 makes a shield of 500, half of the hero's 1000 hit points. The poison ends
    // before the other two.
    const int32_t shield = Boon(SHIELD, 9, 50), sleep = Bane(SLEEP, 9), poison = Bane(POISON, 2, 10);
    Hold({shield, sleep, poison});
    ASSERT_EQ(Hero(0).SHIELD(), 500);

    Turn(Hero(0));
    const int32_t tick = 500 - Hero(0).SHIELD();
    EXPECT_NEAR(tick, 100, 20) << "a tenth of its hit points, less what its defence stops";
    // The poison's second and last tick. The third turn adds none, which is why the shield has
    // lost exactly two ticks.
    Turn(Hero(0));
    EXPECT_EQ(Held(), Ids({shield, sleep}));
    Turn(Hero(0));
    EXPECT_EQ(Hero(0).SHIELD(), 500 - 2 * tick);
    EXPECT_EQ(Enemy(0).HP(), 1000) << "it has slept through its turns";

    // The shield takes the whole blow of 30 and the hit points stay at 1000, yet being struck is
    // enough to end the sleep.
    EXPECT_EQ(Attack(Enemy(0)), Events({"E0 attacks", "H0 shield -30", Format("H0 loses {0}", sleep)}));
    EXPECT_EQ(Hero(0).HP(), 1000);
    EXPECT_FALSE(Hero(0).IsStunning());
}

TEST_F(BuffDishTest, EverySampleBuffHasAnIconAndATextAndEndsInItsTime) {
    constexpr int32_t kLongest = 5;
    Fight({{}, {}}, {{.hp = 1'000'000}});
    for (const auto& [id, row] : Game::RSC().buff->dic) {
        SCOPED_TRACE(id);
        // The row before may have killed the hero or wounded either of the two, so both are
        // restored for each buff.
        Hero(0).RebirthStatic(1, 1);
        for (BattleSquadSlot* hero : {&Hero(0), &Hero(1)}) hero->SetHP(1000);
        Hold({id});
        ASSERT_EQ(Held(), Ids{id});
        EXPECT_FALSE(Dish().buffs[0]->icon->GetComponent<Sprite>()->hidden);
        EXPECT_TRUE(Game::RSC().skill_invocation->dic.Find(row.Pattern()));
        // Buffs with a longer duration are checked for their icon and text only, which keeps the
        // test short.
        if (row.duration > kLongest) continue;
        // A buff may kill its holder before its time is over. The loop then stops early, and the
        // buff must be gone all the same.
        for (int32_t turn = 0; turn < row.duration && Hero(0).IsLivingUnit(); ++turn) Turn(Hero(0));
        EXPECT_EQ(TurnsOf(id), 0);
    }
}

TEST_F(BuffDishTest, SomeSumsGrowWithWoundsMatesAndOpponents) {
    Fight({{.row = {.attribute = 1}}, {.row = {.attribute = 2}}}, {{}, {}, {}});
    // With 750 of 1000 hit points lost, a strength of 40 gives 30. Two heroes of different
    // attributes make 2 * 40 = 80, and three enemies 3 * 40 = 120. The last case has its pattern
    // add nothing to the sum it is asked for.
    Hero(0).SetHP(250);
    const struct {
        const PatternSum& sum;
        int32_t pattern;
        float expected;
    } cases[] = {
        {PatternSys::GetPatternValue_Atk, ATK_UP_BY_LOSS_HP, 30},
        {PatternSys::GetPatternValue_Speed, ATK_DEF_SPD_UP_BY_ATTRIBUTE_COUNT, 80},
        {PatternSys::GetPatternValue_Damage_Reduce_Rate, DAMAGE_REDUCE_RATE_UP_BY_REMAIN_ENEMY, 120},
        {PatternSys::GetPatternValue_Final_Damage_Attack_Rate, FINAL_DAMAGE_ATTACK_BY_REMAIN_EMEMY, 120},
        {PatternSys::GetPatternValue_Damage_Reduce_Rate, DAMAGE_REDUCE_RATE_DOWN, -40},
        {PatternSys::GetPatternValue_Heal_Increase_Rate, HEAL_INCREASE_RATE_DOWN, 0},
    };
    for (const auto& [sum, pattern, expected] : cases) {
        Hold({Boon(pattern, 3, 40)});
        EXPECT_EQ(Dish().Sum(sum), expected) << pattern;
    }
}

TEST_F(BuffDishTest, ImmunitiesRefuseWhatTheyName) {
    Duel();
    // The names of the patterns do not tell the whole rule. The guard named after bleed, burn and
    // frostbite stops a poison and lets a frostbite through, and the whole immunity stops harmful
    // buffs but not helpful ones. The last three guards refuse even a helpful buff.
    const struct {
        int32_t guard, cast;
        bool passes;
    } cases[] = {
        {Boon(STUN_IMMUNE), Bane(STUN), false},
        {Boon(STUN_IMMUNE), Bane(SLEEP), true},
        {Boon(IMMUNE_SLEEP_AND_CONFUSION_AND_STUN), Bane(SKILL_SEALED), true},
        {Boon(IMMUNE_BLEED_AND_BURN_AND_FROSTBITE), Bane(POISON), false},
        {Boon(IMMUNE_BLEED_AND_BURN_AND_FROSTBITE), Bane(FROSTBITE), true},
        {Boon(WEAKEN_IMMUNE), Bane(ATK_DOWN), false},
        {Boon(GROGGY_AND_CONT_DNG_IMMUNE), Bane(BURN), false},
        {Boon(WHOLE_IMMUNE), Bane(TIME_BOMB), false},
        {Boon(WHOLE_IMMUNE), Boon(ATK_UP), true},
        {Bane(BUFF_IMMUNE), Boon(ATK_UP), false},
        {Boon(BLESSING_OF_PHOENIX), Boon(ATK_UP), false},
        {Boon(CURE_AFTER_BLESSING), Boon(ATK_UP), false},
    };
    for (const auto& [guard, cast, passes] : cases) {
        Hold({guard});
        EXPECT_EQ(Dish().Spell({.buff_rsc_id = cast}), passes)
            << BuffRow(guard).Pattern() << " " << BuffRow(cast).Pattern();
        EXPECT_EQ(Held(), Ids{guard}) << "what is queued is not held yet";
    }
}

TEST_F(BuffDishTest, ABossRefusesADreamEvenWhenItIsCastDirectly) {
    Fight({{}}, {{.row = {.purpose = static_cast<int32_t>(Unit::PurposeType::TOWER_HELL_BOSS)}}});
    EXPECT_FALSE(Enemy(0).buffDish.SpellDirect({.buff_rsc_id = Bane(DREAM)}));
    // The same way in is open to a stun, so the boss refuses the dream in particular.
    EXPECT_TRUE(Enemy(0).buffDish.SpellDirect({.buff_rsc_id = Bane(STUN)}));
}

TEST_F(BuffDishTest, SomeBuffsAnswerACastWithHealingDamageOrATurnOfTheirOwn) {
    Fight({{.atk = 200}}, {{}});
    Hero(0).SetHP(500);
    Hold({Boon(DEBUFF_IMMUNE_AND_CURE, 3, 10)});
    // The refused stun is answered by healing a tenth of the 1000 hit points, which takes the hero
    // from 500 to 600.
    EXPECT_FALSE(Dish().Spell({.buff_rsc_id = Bane(STUN)}));
    Hero(0).PlayNumbers();
    EXPECT_EQ(Settle(), Events({"H0 +100"}));

    // The second of two casts in one turn replaces the first, and does not hurt again.
    Hold({Bane(BUFF_APPLY_AND_DAMAGE, 3, 25)});
    const int32_t strength = Boon(DEF_UP);
    Dish().Spell({.buff_rsc_id = strength});
    GiveBuff(Hero(0), strength);
    // One hit of 50, a quarter of the attack of 200, takes the hero from 600 to 550. A second one
    // would leave 500.
    EXPECT_EQ(Hero(0).HP(), 550);

    const int32_t seeds = Boon(SEEDS_OF_LIFE, 2);
    Hold({seeds});
    // Each refusal uses up one of the seeds' two turns, so the third cast gets through.
    for (const bool passes : {false, false, true}) {
        EXPECT_EQ(Dish().Spell({.buff_rsc_id = Bane(STUN), .bSeedOfLifeBuff = true}), passes);
    }
}

TEST_F(BuffDishTest, ANewBuffReplacesYieldsOrDrivesOutItsRivals) {
    Duel();
    enum Stays { kOld, kNew, kBoth };
    // Between two buffs of the same pattern the duration decides, not the strength: 5 for 3 turns
    // replaces 50 for 3 turns, and holds out against 50 for 2 turns. Among related patterns a
    // fixed rank decides, so BLESSING_CURE wins over BLESSING in either order.
    // DEBUFF_APPLY_AND_CURE is an exception and stays beside a shorter one of its own kind.
    const struct {
        int32_t old, added;
        Stays stays;
    } cases[] = {
        {Boon(ATK_UP, 3, 50), Boon(ATK_UP, 3, 5), kNew},
        {Boon(ATK_UP, 3, 5), Boon(ATK_UP, 2, 50), kOld},
        {Boon(ATK_UP), Boon(DEF_UP), kBoth},
        {Bane(DREAM), Bane(CRACK), kNew},
        {Boon(GROGGY_IMMUNE), Boon(GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL), kNew},
        {Boon(DIE_AFTER_BLESSING), Boon(CURE_AFTER_BLESSING), kOld},
        {Boon(BLESSING, 3, 1), Boon(BLESSING_CURE, 3, 1), kNew},
        {Boon(BLESSING_CURE, 3, 1), Boon(BLESSING, 3, 1), kOld},
        {Boon(BLESSING_CURE, 3, 1), Boon(BLESSING_IMMUNE, 3, 1), kNew},
        {Boon(DEBUFF_APPLY_AND_CURE), Boon(DEBUFF_IMMUNE_AND_CURE), kNew},
        {Boon(DEBUFF_IMMUNE_AND_CURE), Boon(DEBUFF_APPLY_AND_CURE), kOld},
        {Boon(DEBUFF_APPLY_AND_CURE, 3), Boon(DEBUFF_APPLY_AND_CURE, 2), kBoth},
    };
    for (const auto& [old, added, stays] : cases) {
        Hold({old, added});
        EXPECT_EQ(Held(), stays == kBoth ? Ids({old, added}) : Ids{stays == kOld ? old : added})
            << BuffRow(old).Pattern() << " then " << BuffRow(added).Pattern();
    }
}

TEST_F(BuffDishTest, TheHoldersResistanceAndTheCastersChoiceSetTheDuration) {
    // The hero takes one turn off weakening buffs and adds two to helpful ones. A weakness of 3
    // turns thus lasts 2, and one of 1 turn with 3 added lasts 1 + 3 - 1 = 3. A variable duration
    // of 3 replaces the row's 5 before the cut, which leaves 2. The stun is not a weakening buff
    // and keeps its 3.
    Fight({{.awakened = {{.apply_value = 1, .apply_pattern = WEAK_DURATION_RATE_DOWN},
                         {.apply_value = 2, .apply_pattern = BUFF_DURATION_RATE_UP}}}},
          {{}});
    const struct {
        BuffCast cast;
        int32_t turns;
    } cases[] = {
        {{.buff_rsc_id = Bane(ATK_DOWN, 3)}, 2},
        {{.buff_rsc_id = Bane(ATK_DOWN, 1)}, 0},
        {{.buff_rsc_id = Bane(ATK_DOWN, 1), .addBuffDuration = 3}, 3},
        {{.buff_rsc_id = Bane(ATK_DOWN, 5), .variable_buff_duration = 3}, 2},
        {{.buff_rsc_id = Bane(STUN, 3)}, 3},
        {{.buff_rsc_id = Boon(ATK_UP, 3)}, 5},
    };
    for (const auto& [cast, turns] : cases) {
        Hold({});
        Dish().Spell(cast);
        Dish().StartBuffs();
        Settle();
        EXPECT_EQ(TurnsOf(cast.buff_rsc_id), turns);
        // A buff whose duration is cut to 0 must not enter the dish at all.
        EXPECT_EQ(Held().size(), turns > 0 ? 1u : 0u);
    }
}

TEST_F(BuffDishTest, OnlyTheHoldersOwnTurnsPassAndStacksNeverRunOut) {
    Fight({{.hp = 100'000, .skills = {SkillOf(kFrontEnemy, kPlainHit, 100)}}}, {{.hp = 100'000}});
    const int32_t weakness = Bane(ATK_DOWN, 2), stacked = Boon(ATK_UP, 1, 10, {.stack = 1, .stack_max = 3});
    Hold({weakness, stacked, stacked, stacked, stacked});
    // Four casts meet a limit of three stacks, so the sum is 3 * 10. The weakness belongs to
    // another sum.
    EXPECT_EQ(Dish().Sum(PatternSys::GetPatternValue_Atk), 30);

    // The enemy's turn, the hero's cast and the hero's attack leave the weakness at 2. The two
    // full turns further down use it up, while the stacked buff stays although its row gives it
    // only 1 turn.
    Turn(Enemy(0));
    Cast(Hero(0));
    EXPECT_EQ(TurnsOf(weakness), 2);
    Attack(Hero(0));
    EXPECT_EQ(TurnsOf(weakness), 2) << "one that came during the holder's action keeps that turn";
    Turn(Hero(0));
    EXPECT_EQ(TurnsOf(weakness), 1);
    Turn(Hero(0));
    EXPECT_EQ(Held(), Ids{stacked});
}

TEST_F(BuffDishTest, DispelsTakeTheirKindUnlessTheHolderIsImmune) {
    Duel();
    const int32_t ward = Boon(UNSPELL_BUFF_IMMUNE), shield = Boon(SHIELD, 3, 10), stun = Bane(STUN), burn = Bane(BURN);
    Hold({ward, stun, shield, burn});
    {
        // Fixes the random draw for this block only. The choice is among the helpful buffs, the
        // ward and the shield, so the number 1 picks the second of them.
        const Build::Draws lastFirst({1});
        const BuffDish::List drawn = Dish().GetBuffListRandomN(1);
        ASSERT_EQ(drawn.size(), 1u);
        EXPECT_EQ(drawn[0]->rsc_id, shield);
    }
    // With true as its first argument the dispel respects the ward and takes nothing; with false,
    // below, even the ward goes. Damage over time is removed by a call of its own, which is why
    // only the stun is left.
    EXPECT_FALSE(Dish().UnspellAllBuff(true, true));
    EXPECT_EQ(Dish().UnspellCONT_DMG(), 1);
    EXPECT_TRUE(Dish().UnspellAllBuff(false, true));
    EXPECT_EQ(Held(), Ids{stun});
    EXPECT_EQ(Hero(0).SHIELD(), 0);
    EXPECT_TRUE(Dish().UnspellAllDebuf(true, true));
    // The result tells whether anything was taken, and the dish is empty by now.
    EXPECT_FALSE(Dish().UnspellAllDebuf(true, true));
}

TEST_F(BuffDishTest, TheRuneBossKeepsItsClockAgainstDispels) {
    category = DUNGEON_CATEGORY::RUNE;
    Fight({{}}, {{.row = {.purpose = static_cast<int32_t>(Unit::PurposeType::RUNE_BOSS)}}});
    const int32_t clock = Game::RSC().general->runedungeon_buff_id;
    GiveBuff(Enemy(0), clock);
    GiveBuff(Enemy(0), Boon(ATK_UP));
    // Takes the attack boon, which shows that the dispel did work, and leaves the buff named in
    // the general row.
    Enemy(0).UnSpellBuff();
    ASSERT_EQ(Enemy(0).buffDish.buffs.size(), 1u);
    EXPECT_EQ(Enemy(0).buffDish.buffs[0]->rsc_id, clock);
}

TEST_F(BuffDishTest, AChangeOfDurationsWaitsForTheLastHitAndPassesOverWhatHasGone) {
    Fight({{}}, {{}});
    Hero(0).SetHP(100);
    // Each buff stands for one outcome of a cut by 2 turns: 5 turns become 3, a buff of 2 turns
    // ends, and two more are removed before the cut takes effect.
    const int32_t lasting = Boon(ATK_UP, 5), brief = Boon(DEF_UP, 2), gone = Boon(HP_UP, 1);
    const int32_t seeds = Boon(SEEDS_OF_LIFE, 2, 200), goneBlessing = Boon(DIE_AFTER_BLESSING, 1);
    Hold({lasting, brief, gone, seeds, goneBlessing});

    // Only notes the change. It is carried out by DoFinalAttackAction, so the durations still read
    // as before.
    Dish().BuffDurationControl(false, 2);
    EXPECT_EQ(TurnsOf(lasting), 5);
    Dish().UnspellPattern(HP_UP);
    // Had the delayed cut still reached this one, its end would have killed the hero.
    Dish().UnspellPattern(DIE_AFTER_BLESSING);
    TheBattle().logManager.DoFinalAttackAction();
    EXPECT_EQ(Held(), Ids{lasting});
    EXPECT_EQ(TurnsOf(lasting), 3);
    EXPECT_EQ(Settle(), Events({"H0 +200"})) << "the seeds have sprouted, and nobody has died";
}

TEST_F(BuffDishTest, AWoundThatIsCutShortStillHasItsTick) {
    Fight({{}}, {{}});
    Hold({Bane(BLEED, 1, 100), Bane(STUN, 1), Bane(SLEEP, 1)});
    // Cuts two turns from buffs that have one left, so the change must stop at their end.
    Dish().GroggyDurationControl(2, false);
    Dish().ContDmgDurationControl(1, false, true);
    EXPECT_EQ(Held(), Ids{});
    // The bleeding is no longer held, but the tick it still owed is played here and costs hit
    // points.
    Settle();
    EXPECT_LT(Hero(0).HP(), 1000);
}

TEST_F(BuffDishTest, TheEleventhBuffPushesOutTheOldestAndTheIconsCloseUp) {
    Duel();
    Ids buffs;
    // Each buff has a pattern number of its own, so none drives out another and only the limit of
    // ten is at work. The first goes, which moves index 1 to the front.
    for (int32_t index = 0; index < 11; ++index)
        buffs.push_back(Boon(5'000'000 + index, index == 1 ? 150 : index == 2 ? 10'000 : 3));
    Hold(buffs);
    ASSERT_EQ(Held(), Ids(buffs.begin() + 1, buffs.end()));

    const BuffDish::List& held = Dish().buffs;
    // Five icons fill a row, 35.26 apart, and the sixth starts the next row at the left edge.
    EXPECT_EQ(held[4]->icon->localPosition, Vector3(4 * 35.26f, 0, 0));
    EXPECT_EQ(held[5]->icon->localPosition, Vector3(0, 35.26f, 0));
    // The 150 turns are shown as 99, the 10'000 turns as no number at all, and the ordinary 3 as
    // they are.
    EXPECT_EQ(held[0]->turnText->Text(), "99");
    EXPECT_EQ(held[1]->turnText->Text(), "");
    EXPECT_EQ(held[2]->turnText->Text(), "3");
}

TEST_F(BuffDishTest, TheIconsComeToRestWhenTheLastBuffGoesWhileItSlides) {
    Duel();
    Hold({Boon(ATK_UP)});
    BuffInstance& buff = *Dish().buffs[0];
    // Puts the icon far from its place, so that it is still sliding when the buff is removed.
    buff.icon->localPosition.x = 10'000;
    Dish().StartUpdateBuffs();
    ASSERT_TRUE(RunUntil([&] { return buff.icon->localPosition.x < 10'000; }, 1));
    Dish().RemoveBuff(buff);
    // With no icon left to arrive, the dish itself has to notice that the movement is over, or
    // whoever waits for it would wait forever.
    EXPECT_TRUE(RunUntil([] { return Dish().IsFinishUpdateBuffs(); }, 2));
}

}  // namespace
}  // namespace gh
