/*
 * Runs targeting rules by their number on small prepared battles and compares the chosen units,
 * count and positions, told as one short string. The fixture's target set outlives a single pick,
 * which lets a later rule build on an earlier one when it is told not to clear. Tables of cases
 * cover shapes, random draws, unit states and summons. A last sweep runs the rules that have a
 * pick function from every occupied place and compares the living heroes' picks with a stored
 * text.
 */
#include "battle/targeting/TargetingPattern.h"

#include "app/Game.h"
#include "battle/loop/BattleQueries.h"
#include "battle/targeting/TargetRule.h"
#include "battle/targeting/TargettingScope.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Random.h"
#include "support/AsWritten.h"
#include "support/BattleTest.h"

namespace gh {
namespace {

class TargetingPatternTest : public BattleTest {
protected:
    static Fighters On(std::initializer_list<int> places) {
        Fighters fighters;
        // Attack rises with the place, 100 at place 0 and 108 at place 8, so no two fighters of a
        // squad tie on it.
        for (const int place : places) fighters.push_back({.atk = 100 + place, .place = place});
        return fighters;
    }

    // "E0* E3 | 2 | 3": the entries in order with * on a main one, the count, and the positions.
    std::string Pick(int32_t targetId, BattleSquadSlot& actor, bool clearsPrevious = true) {
        TargetingPattern::DecideTargetOfSkillPattern(actor, targets, skill, {targetId, 0, 0, 100}, clearsPrevious);
        std::string told;
        // The text keeps the order of targetDic, so a case fails when the right units come in the
        // wrong order.
        for (const BattleTargetSquad& target : targets.targetDic) {
            told += Format("{0}{1}{2} ", target.unit_id > 0 ? "H" : "E", target.GetSquadSlotIndex(),
                           target.target_type == BattleTargetSquad::TARGET_TYPE::MAIN ? "*" : "");
        }
        told += Format("| {0} |", targets.targetCount);
        for (const BattleSquadPos& position : targets.posList) told += Format(" {0}", position.squad_position);
        return told;
    }

    BattleTargetSet targets;
    ActiveSkill skill;
};

TEST_F(TargetingPatternTest, ShapesGiveTheirUnitsInOrderWithCountAndPositions) {
    Fight(On({0, 1, 3, 4, 7}), On({0, 1, 2, 3, 4, 5, 6, 7, 8}));
    // These two get HP of their own so that rules can tell them apart: 2113 lists 5 (400) before 2
    // (500), while 2347 returns the same two in order of place.
    Enemy(5).SetHP(400);
    Enemy(2).SetHP(500);
    // Places run in threes, so 0, 3 and 6 stand behind one another: 2002 from place 0 gives E0 E3
    // E6. Empty places drop out of a shape. 1056 from place 4 reaches 1, 7 and 3, but not 5, where
    // no hero stands, and its count is 4. The positions after the second bar are a separate result
    // and may repeat, as in "4 4".
    const struct {
        int32_t id;
        int from;
        const char* picked;
    } cases[] = {
        {2000, 4, "E1* | 1 |"},
        {2300, 4, "E4* | 1 |"},
        {2002, 0, "E0* E3 E6 | 3 | 3"},
        {2046, 1, "E1* E4 E7 E0 E2 | 5 | 1"},
        {2233, 0, "E0 E1 E2 E6 E7 E8 | 6 | 1 7"},
        {2062, 0, "E8* E7 | 2 |"},
        {2113, 0, "E5 E2 E0 | 3 |"},
        {2347, 0, "E2 E5 | 2 | 4"},
        {2517, 0, "E0 E1 E3 E4 E7 | 5 |"},
        {2757, 0, "| 0 |"},
        {20010, 0, "E0* E3 E6 E1 E4 E7 | 6 | 3 4"},
        {20013, 0, "E0* E3 E1 E4 | 4 | 0"},
        {20017, 0, "E0* E3 E4 E5 E6 E7 E8 | 7 | 0"},
        {20318, 0, "E6 E7 E8 E3 E4 E5 | 6 | 7 4"},
        {20411, 1, "E1* E4 E7 E6 E8 | 5 | 7"},
        {20423, 0, "E0* E3 E6 E1 E2 E4 E8 | 7 | 0"},
        {1055, 0, "H0 H3 H1 | 3 | 0"},
        {1056, 4, "H4* H1 H7 H3 | 4 | 4 4"},
        {1210, 1, "H1* H4 | 2 | 1"},
        {1252, 0, "H0* H1 H3 | 3 | 0"},
        {10013, 4, "H4* H3 H7 H1 H0 | 5 | 4 4"},
    };
    for (const auto& [id, from, picked] : cases) EXPECT_EQ(Pick(id, Hero(from)), picked) << id;

    // The order of these three picks matters. The first leaves E1 as the main target, 4002 adds E4
    // and E7 behind it, and 2357 then answers with the six enemies that were not yet taken.
    // Clearing in between would take away what the last two start from.
    Pick(2000, Hero(4));
    EXPECT_EQ(Pick(4002, Hero(4), false), "E1* E4 E7 | 3 |");
    EXPECT_EQ(Pick(2357, Hero(4), false), "E0 E2 E3 E5 E6 E8 | 6 |");
}

TEST_F(TargetingPatternTest, ChancePicksDrawInTheirOrder) {
    Fight(On({0}), On({0, 4, 8}));
    // The draws are handed out in the order listed, so a rule that draws in another order gives
    // another result. Rule 2551 shows a limit: a first draw of 2000 leads to a second draw that
    // picks one enemy, while 2001 takes all three without drawing again.
    const struct {
        int32_t id;
        std::initializer_list<double> draws;
        const char* picked;
    } cases[] = {
        {2312, {2, 2, 0}, "E8 E0 | 2 |"},
        {2227, {0, 0}, "E0* E4 E8 | 3 |"},  // From the centre the way back is drawn
                                            // first.
        {20116, {1, 3}, "E4 E8 | 2 |"},
        {2551, {2000, 1}, "E4 | 1 |"},
        {2551, {2001}, "E0 E4 E8 | 3 | 4"},
        {3011, {49, 0}, "H0 | 1 |"},
    };
    for (const auto& [id, draws, picked] : cases) {
        // Made anew for each case and kept in a named variable, so that it lives until the pick
        // below is done.
        const Build::Draws scripted(draws);
        EXPECT_EQ(Pick(id, Hero(0)), picked) << id;
    }
}

TEST_F(TargetingPatternTest, ABouncingBoltHitsSixTimesAndAUseCheckLeavesTheMarkersAlone) {
    Fight(On({0}), On({0, 1, 8}));
    // The set of targets names an enemy once however often it is hit. The six hits are in
    // targetSplashDic, alternating between the two, and the enemy at 8 is not reached.
    EXPECT_EQ(Pick(2286, Hero(0)), "E0 E1 | 2 |");
    EXPECT_THAT(targets.targetSplashDic,
                testing::ElementsAre(&Enemy(0), &Enemy(1), &Enemy(0), &Enemy(1), &Enemy(0), &Enemy(1)));

    // This pick leaves a note on Hero(0) in the battle's target scope. The use check then fills
    // its own set with two enemies, and the old note must still stand with none added for
    // Enemy(0).
    Pick(1050, Hero(0));
    BattleTargetSet trial;
    TargetingPattern::DecideTargetOfSkillPatternUseCheck(Hero(0), trial, skill, {2286, 0, 0, 100});
    EXPECT_EQ(trial.targetCount, 2);
    EXPECT_TRUE(TheBattle().targetScope.IsNoted(Hero(0)));
    EXPECT_FALSE(TheBattle().targetScope.IsNoted(Enemy(0)));
}

TEST_F(TargetingPatternTest, StatesDecideWhoIsTaken) {
    constexpr int32_t kAttackUp = 101, kStun = 203, kBurn = 205, kWater = 2, kSupporter = 3;
    // A fighter without a place stands at its index in the list, so the heroes are at 0, 1, 3, 4
    // and 5 and the enemies at 0, 1 and 4. The states set below make them differ: a rule is told
    // by whom it leaves out. For example, 1169 returns the two dead heroes and 1388 the three
    // living ones.
    Fight({{},
           {.row = {.attribute = kWater}},
           {.place = 3, .row = {.class_index = kSupporter}},
           {.place = 4},
           {.place = 5}},
          {{.def = 9}, {.speed = 200, .row = {.attribute = kWater}}, {.place = 4}});
    for (const int place : {1, 5}) Hero(place).SetHP(0);
    Hero(0).SetHP(500);
    Enemy(4).SetHP(500);
    GiveBuff(Hero(3), kBurn);
    GiveBuff(Hero(4), kAttackUp);
    GiveBuff(Enemy(0), kStun);
    GiveBuff(Enemy(4), kAttackUp);
    const std::pair<int32_t, const char*> cases[] = {
        {1147, "H4 | 1 | 4"},
        {1157, "H3 | 1 | 4"},
        {1165, "H1 | 1 | 0"},
        {1169, "H1 H5 | 2 | 4"},
        {1337, "H3 H4 | 2 | 4"},
        {1388, "H0 H3 H4 | 3 | 4"},
        {1427, "H1 | 1 | 4"},
        {1506, "H0 | 1 | 0"},
        {1637, "H0 | 1 | 4"},
        {2081, "E0* | 1 |"},
        {2121, "E1 | 1 | 1"},
        {2327, "E1 | 1 | 4"},
        {2407, "E1 E4 | 2 | 4"},
        {2527, "E4 | 1 |"},
        {2547, "E4 | 1 | 4"},
        {3008, "H3 H4 E0 E1 E4 | 5 |"},
        {3517, "H0* E0* H4* E4* | 4 |"},
    };
    for (const auto& [id, picked] : cases) EXPECT_EQ(Pick(id, Hero(0)), picked) << id;
}

TEST_F(TargetingPatternTest, ASummonFindsItsPlacesByItsRow) {
    Fight(On({0, 4}), On({0, 1, 8}));
    // A summon reports free positions and no targets, hence the count of 0. In the first case
    // places 0 and 4 are taken: the first draw of 0 gives place 1, and the second, among what is
    // left, gives place 2.
    const struct {
        SummonItem row;
        std::initializer_list<double> draws;
        const char* picked;
    } cases[] = {
        {{.summon_number = 2, .positions = {0, 0}}, {0, 0}, "| 0 | 1 2"},
        {{.summon_number = 2, .positions = {5, 6}}, {}, "| 0 |"},
        {{.summon_number = 2, .location_Type = 1, .positions = {2, 3}}, {}, "| 0 | 2"},
        {{.summon_number = 1, .location_Type = 2}, {}, "| 0 | 1"},
    };
    for (const auto& [row, draws, picked] : cases) {
        // The summon row is looked up by the skill's id, so each round replaces the row of the
        // round before.
        Game::RSC().summon->tDic.Set(skill.active_skill_rsc_id, {row});
        const Build::Draws scripted(draws);
        EXPECT_EQ(Pick(5000, Hero(0)), picked);
    }
}

TEST_F(TargetingPatternTest, EveryRuleRunsFromEveryPlaceOnFullSparseAndDeadSquads) {
    // Pins the number of rules in both tables. Whoever adds or removes a rule has to change this
    // number too.
    EXPECT_EQ(OwnSquadTargets().size() + OpponentTargets().size(), 142u);
    Game::RSC().summon->tDic.Set(skill.active_skill_rsc_id, {{.summon_number = 2, .positions = {0, 5}}});
    std::map<int32_t, std::string> told;
    const auto runAllFrom = [&](BattleSquadSlot& actor) {
        for (const auto rules : {OwnSquadTargets(), OpponentTargets()}) {
            for (const TargetRule& rule : rules) {
                if (!rule.pick) continue;
                // Seeded before each rule, so that its picks do not depend on how many draws the
                // rules before it made.
                Random::Seed(1);
                const std::string picked = Pick(rule.id, actor);
                // Only picks of a living hero against living enemies go into the stored text. The
                // other runs still count, because the two checks below hold for them as well.
                if (actor.IsHeroSide() && actor.HP() > 0 && !TheBattle().enemySquad.IsHPTotalZero())
                    told[rule.id] += Format("; {0}: {1}", BattleChecker::NameOf(actor), picked);
                EXPECT_EQ(targets.FindTarget(0), nullptr) << rule.id;
                // The count equals the number of entries for every rule but 2757, which reports 0
                // whatever it has gathered.
                EXPECT_EQ(targets.targetCount, rule.id == 2757 ? 0 : std::ssize(targets.targetDic)) << rule.id;
            }
        }
    };
    for (const Fighters& sparse : {On({0, 2, 4, 6, 8}), On({1, 3, 5, 7})}) {
        Fight(sparse, On({0, 1, 2, 3, 4, 5, 6, 7, 8}));
        const BattleSquad &heroes = TheBattle().heroSquad, &enemies = TheBattle().enemySquad;
        constexpr int32_t kSomeBuffs[] = {101, 203, 205};  // Stronger, stunned, burning.
        for (BattleSquadSlot* slot : TheBattle().queries.Occupied())
            slot->buffDish.EnqueueWillAddBuffPreview({.buff_rsc_id = kSomeBuffs[slot->GetSlotCampBoardIndex() % 3]});
        const auto hurt = [](const BattleSquad& squad, int32_t part) {
            // HP falls with the board index: with part 100, index 0 has 800, index 7 has 100 and
            // index 8 has 0. So a dead fighter can stand among living ones even in the first
            // round, and part 0 kills the whole squad.
            for (BattleSquadSlot* slot : squad.Occupied()) slot->SetHP(part * (8 - slot->GetSlotCampBoardIndex()));
        };
        for (const auto [heroHP, enemyHP] : {std::pair{100, 100}, {0, 100}, {100, 0}}) {
            hurt(heroes, heroHP);
            hurt(enemies, enemyHP);
            for (const BattleSquad* squad : {&heroes, &enemies}) {
                // Occupied places include those of the dead, so rules are also run with a dead
                // actor.
                for (BattleSquadSlot* actor : squad->Occupied()) runAllFrom(*actor);
            }
        }
    }
    std::string lines;
    // The map is sorted by rule number, which keeps the order of the lines the same from run to
    // run.
    for (const auto& [rule, picks] : told) lines += std::to_string(rule) + picks + "\n";
    ExpectAsWritten(lines);
}

}  // namespace
}  // namespace gh
