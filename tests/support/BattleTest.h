#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/SkillRows.h"
#include "features/tutorials/TutorialType.h"
#include "support/BattleChecker.h"
#include "support/HeroBuilder.h"
#include "support/NetTest.h"

namespace gh {

// One unit of a test's battle, with a row of its own. Unless it says otherwise it has no element, never misses and
// never hits critically, so its normal attack takes exactly its `atk`.
struct Fighter {
    int32_t hp = 1000, atk = 100, def = 0, speed = 100;
    int place = -1;  // On the grid, from 0. By default its position in the list.
    std::vector<ActiveSkill> skills;
    std::vector<AwakenedSkill> awakened;  // In force without any gear.
    Unit row;                             // All else: attribute, purpose, critical, dodge, normal_skill, img_id ...
    int32_t bonusTurns = 0;               // Above 0 for a bonus monster.
    UnitSize size = UnitSize::NORMAL;     // Of an enemy.
};
using Fighters = std::vector<Fighter>;

// A skill of one step, which is ready at the start and then cools for so many turns.
ActiveSkill SkillOf(int32_t target, int32_t pattern, int32_t value, int32_t cooltime = 3);

// Decides the rules' rolls, those from 0 or 1 upwards, while it lives; what only moves pictures is left to chance.
// The test fails when a roll is left over, or one more is asked for.
class Rolls {
public:
    Rolls(std::initializer_list<int> rolls);
    static Rolls Always(int roll) { return Rolls(roll, true); }  // Any number of them, each cut to its range.
    ~Rolls();

private:
    Rolls(int roll, bool repeats);

    std::deque<int> left_;
};

// Fixture for whatever happens in a battle. It is the real one, undrawn, for a player who is past all tutorials.
//
//     Fight({{.atk = 300, .skills = {SkillOf(2000, 101199, 200)}}}, {{.hp = 700}, {}});
//     EXPECT_EQ(Cast(Hero(0)), Events({"H0 casts 0", "E0 -600"}));
//     EXPECT_EQ(Attack(Hero(0)), Events({"H0 attacks", "E0 -100", "E0 falls"}));
//
// Units are called by side and grid place. An action is told as "attacks", "casts N", "counters", "repeats" or, for
// ticking buffs and awakened skills, "triggers"; then "-N" and "+N" for hit points, "shield -N", "gains BUFF",
// "loses BUFF", "falls" and "appears as KIND of level N". While it watches, whatever BattleChecker finds fails the
// test.
class BattleTest : public NetTest {
protected:
    using Events = std::vector<std::string>;
    static constexpr int32_t kFrontEnemy = 2000, kPlainHit = 101199;  // The target and the pattern of a normal attack.

    BattleTest();

    // --- Setting up
    DUNGEON_CATEGORY category = DUNGEON_CATEGORY::NORMAL;  // The first sample stage of it is fought.

    std::array<int64_t, 9> heroIds{};  // By their places, once they are arranged.

    // Up to the first moment of the fight, with the scheduler held: nobody acts until the test says so.
    void Fight(const Fighters& heroes, const Fighters& enemies);
    // Only up to the battle's start. From there it runs as the player would see it.
    void Begin(const Fighters& heroes, const std::vector<Fighters>& waves);
    // What Begin is made of, for a test that has something to set in between.
    void Arrange(const Fighters& heroes, const std::vector<Fighters>& waves);
    void Load();
    static void Start();
    static void SkipToStandby();

    static void SetTutorialCleared(TutorialType type, bool cleared);

    static Battle& TheBattle();
    static BattleSquadSlot& Hero(int place) { return *TheBattle().heroSquad.squad.at(place); }
    static BattleSquadSlot& Enemy(int place) { return *TheBattle().enemySquad.squad.at(place); }

    // --- With the scheduler held. Each plays to the end, with the counters and repeats that it sets off.
    Events Attack(BattleSquadSlot& slot);                    // As its turn, without what ticks at a turn's start.
    Events Cast(BattleSquadSlot& slot, int skillIndex = 0);  // Whatever its cool time, which does not start.
    Events Turn(BattleSquadSlot& slot);                      // A whole turn, given by the scheduler.
    Events Settle();                                         // Whatever the test has started by other means.
    void GiveBuff(BattleSquadSlot& slot, int32_t buffRscId, BattleSquadSlot* caster = nullptr);

    // --- With the scheduler running
    Events Play(int actions);                                    // Or until the wave is decided.
    Events RunTo(BATTLE_STATE state, double realSeconds = 120);  // Fails the test when it does not come.

    bool tellsTexts = false;  // Also those that rise over the units, as in  E0 "Immune"  (after FillRowTexts).
    BattleChecker checker;    // Those above let it look; whoever steps frames by other means may too.

private:
    struct Seen {
        int64_t unit = 0;
        int32_t hp = 0, shield = 0;
        std::vector<int32_t> buffs;
        std::vector<std::string> texts;

        bool operator==(const Seen&) const = default;
    };

    Events Watch(const std::function<bool()>& isOver, double realSeconds = 60);
    void Look(Events* events);

    std::array<Seen, 18> seen_;
    const void* seenAction_ = nullptr;
    int actionsSeen_ = 0;
};

}  // namespace gh
