#include "battle/skills/ActiveSkillPattern.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "battle/targeting/TargetingPattern.h"
#include "support/BattleTest.h"
#include "support/TestBuffs.h"

namespace gh {
namespace {

class AwakenedBurstTest : public BattleTest {
protected:
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    using Buffs = SkillPatternInfo;
    using Timing = AwakenedSkillSys::ApplyTiming;

    static constexpr int32_t kItself = TargetingPattern::TARGET_MYSLEF, kFallenAlly = 1160;
    static constexpr int32_t kActionsTargets = ActiveSkillPatternInfo::LEGACYTARGET_INDEX;
    static constexpr int32_t kQueuedTarget = ActiveSkillPatternInfo::PREVETARGET_INDEX;

    struct Queued {
        int32_t target, pattern, value = 0, buff = 0;
        BattleSquadSlot* on = nullptr;
    };

    static void Queue(BattleSquadSlot& caster, const Queued& queued) {
        ActiveSkill skill = Build::ActiveRow(SkillOf(queued.target, queued.pattern, queued.value));
        skill.bMadeByAwaken = true;
        skill.buff1_rsc_id = queued.buff;
        skill.buff1_prob = skill.buff1_prob_cypher = 100;
        TheBattle().ATB.queues.AddAwakenedActiveSkill(caster, queued.on, std::make_shared<ActiveSkill>(skill), 0);
    }

    static AwakenedSkill At(Timing timing, int32_t target, int32_t pattern, int32_t value) {
        return {.check_timing = static_cast<int32_t>(timing),
                .apply_target = target,
                .apply_value = value,
                .apply_pattern = pattern};
    }

    void Fell(std::initializer_list<BattleSquadSlot*> slots) {
        for (BattleSquadSlot* slot : slots) slot->KillUnit();
        Settle();
    }
};

TEST_F(AwakenedBurstTest, ThePhasesComeInTheirOrderHoweverTheSkillsWereQueued) {
    const int32_t strength = Build::Boon(Buffs::ATK_UP, 2), guard = Build::Boon(Buffs::DEF_UP);
    const int32_t bomb = Build::Bane(Buffs::TIME_BOMB, 1, 70);
    ActiveSkill bombing = SkillOf(kFrontEnemy, DBUFF_APPLY, 0);  // So that the bomb's effect is loaded.
    bombing.buff1_rsc_id = bomb;
    Fight({{.skills = {bombing}}, {}}, {{}, {}, {}, {}});
    GiveBuff(Enemy(3), strength);
    Enemy(3).SetHP(900);
    Fell({&Hero(1), &Enemy(1), &Enemy(2)});

    Queue(Hero(1), {kItself, CURE_PERCENT_ONLY_LAST_CURE, 100});
    Queue(Hero(0), {kFrontEnemy, DBUFF_APPLY_MUST_AND_IMMEDIATELY, 0, bomb});
    Queue(Hero(1), {kItself, RESURRECT, 50});
    Queue(Enemy(0), {kFallenAlly, RESURRECT_MUST_APPLY_BUFF, 0, guard});
    Queue(Enemy(1), {kItself, RESURRECT_BY_TARGET, 40});
    Queue(Enemy(3), {kItself, HP_STATIC_X, 990});
    Queue(Enemy(0), {kQueuedTarget, BUFF_DURATION_UP, 2, 0, &Enemy(3)});
    Queue(Enemy(0), {kFrontEnemy, kPlainHit, 30});
    Queue(Hero(0), {kQueuedTarget, kPlainHit, 20, 0, &Enemy(0)});
    Queue(Hero(0), {kActionsTargets, kPlainHit, 10});

    EXPECT_EQ(Attack(Hero(0)), Events({"H0 attacks", "E0 -100", "E0 -10", "E0 -20", "H0 -30", "E3 +90", "E1 +400",
                                       "E2 +1", Format("E2 gains {0}", guard), "H1 +500", Format("E0 gains {0}", bomb),
                                       Format("E0 loses {0}", bomb), "E0 -70", "H1 +100"}));
    EXPECT_EQ(Enemy(3).buffDish.GetDurationByBuff_RSC_ID(strength), 4);
}

TEST_F(AwakenedBurstTest, NothingWaitsForThoseWhoCannotStirOrAreGone) {
    Fight({{}}, {{}, {}, {}, {}});
    GiveBuff(Enemy(0), Build::Bane(Buffs::STUN));
    GiveBuff(Enemy(2), Build::Bane(Buffs::FASCINATED));
    Fell({&Enemy(1), &Enemy(2), &Enemy(3)});

    Queue(Enemy(3), {kFrontEnemy, kPlainHit, 50});
    Enemy(3).Init();
    Queue(Enemy(0), {kQueuedTarget, kPlainHit, 100});
    Queue(Enemy(0), {kFrontEnemy, kPlainHit, 100});
    Queue(Enemy(2), {kItself, RESURRECT_BY_TARGET, 50});
    Queue(Enemy(0), {kItself, RESURRECT_AND_DEBUFF, 50});
    for (const int place : {0, 1, 2}) Queue(Enemy(place), {kItself, RESURRECT, 50});
    EXPECT_EQ(Attack(Hero(0)), Events({"H0 attacks", "E0 -100", "H0 -100", "E1 +500"}));
}

TEST_F(AwakenedBurstTest, AUnitIsKeptFromDyingOnceAWave) {
    Fight({{.atk = 5000}}, {{.awakened = {At(Timing::HERO_DEATH_BEFORE, kItself, HP_STATIC_X, 50)}}, {}});
    for (const int32_t hp : {50, 0}) {
        Attack(Hero(0));
        EXPECT_EQ(Enemy(0).HP(), hp);
    }
}

TEST_F(AwakenedBurstTest, AFollowUpPassesOverWhomABuffHasJustRevived) {
    Fight({{.atk = 1000}}, {{}});
    GiveBuff(Enemy(0), Build::Boon(Buffs::REVIVE_RATE_HP_BY_DIE, 3, 30));
    for (const int32_t target : {kActionsTargets, kQueuedTarget, kFrontEnemy}) {
        Queue(Hero(0), {target, kPlainHit, 10, 0, &Enemy(0)});
    }
    Attack(Hero(0));
    EXPECT_EQ(Enemy(0).HP(), 300);
}

TEST_F(AwakenedBurstTest, ASkippedWaveStopsTheBurstBetweenItsPhases) {
    Fight({{}}, {{}, {}});
    Fell({&Enemy(1)});
    Queue(Enemy(0), {kFrontEnemy, kPlainHit, 100});
    Queue(Enemy(1), {kItself, RESURRECT, 50});
    Hero(0).actions.HitNormal();
    BattleLogManager& player = TheBattle().logManager;
    ASSERT_TRUE(RunUntil([&] { return player.awakened.IsAwakenedPlaying(); }));
    player.WaveSkip();
    RunFor(2);
    EXPECT_FALSE(player.awakened.IsAwakenedPlaying());
    EXPECT_EQ(Enemy(1).HP(), 0);
}

// --- Death with all that may answer it

enum Answer { kRevivalBuff = 1, kResurrection = 2, kPhoenix = 4, kResistance = 8, kEveryMix = 16 };
enum class Cause { Blow, Poison, Thorns };

class BattleDeathTest : public AwakenedBurstTest, public testing::WithParamInterface<Cause> {
protected:
    static constexpr int32_t kByBuff = 250, kByResurrection = 600, kByPhoenix = 300;

    static BattleSquadSlot& Victim() { return Enemy(0); }

    // The victim has one summon that depends on it and one that does not.
    void SetUpWith(int mix) {
        Fighter victim{.atk = 5000};
        if (mix & kResurrection) victim.awakened = {At(Timing::HERO_DEATH, kItself, RESURRECT, 60)};
        Fight({{.hp = 1'000'000, .atk = 5000}}, {victim, {}, {}});
        for (const auto [place, dependent] : {std::pair(1, true), {2, false}}) {
            Enemy(place).ownerID = Victim().unit_id;
            Victim().AddSummonID(Enemy(place).unit_id, dependent);
        }
        if (GetParam() != Cause::Thorns) GiveBuff(Victim(), Build::Bane(Buffs::STUN));
        if (mix & kRevivalBuff) GiveBuff(Victim(), Build::Boon(Buffs::REVIVE_RATE_HP_BY_DIE, 3, 25));
        if (mix & kPhoenix) GiveBuff(Victim(), Build::Boon(Buffs::BLESSING_OF_PHOENIX));
        if (mix & kResistance) GiveBuff(Victim(), Build::Bane(Buffs::FASCINATED));
    }

    Events Die() {
        if (GetParam() == Cause::Blow) return Attack(Hero(0));
        if (GetParam() == Cause::Poison) {
            GiveBuff(Victim(), Build::Bane(Buffs::POISON, 3, 1000), &Hero(0));
        } else {
            GiveBuff(Hero(0), Build::Boon(Buffs::REFLECT_FINAL_DAMAGE, 3, 100));
        }
        return Turn(Victim());
    }

    static int32_t HPAfter(int mix) {
        if (mix & kResistance) return 0;
        return mix & kRevivalBuff ? kByBuff : mix & kResurrection ? kByResurrection : mix & kPhoenix ? kByPhoenix : 0;
    }
};

TEST_P(BattleDeathTest, TheActionEndsAndNobodyRevivesTwice) {
    for (int mix = 0; mix < kEveryMix; ++mix) {
        SCOPED_TRACE(mix);
        SetUpWith(mix);
        const Events events = Die();
        EXPECT_EQ(Victim().HP(), HPAfter(mix));
        EXPECT_EQ(Victim().IsLivingUnit(), !Victim().IsVanishedDueToDeath());
        EXPECT_LE(std::ranges::count_if(events, [](const auto& event) { return event.starts_with("E0 +"); }), 1);
        EXPECT_TRUE(Victim().buffDish.buffs.empty());
        EXPECT_FALSE(Victim().IsStunning());
        EXPECT_TRUE(Enemy(1).IsVanishedDueToDeath());
        EXPECT_EQ(Enemy(2).HP(), 1000);

        if (mix != (kRevivalBuff | kResurrection)) continue;
        Die();
        EXPECT_EQ(Victim().HP(), kByResurrection) << "its own resurrection was kept for the second death";
    }
}

INSTANTIATE_TEST_SUITE_P(EachCause, BattleDeathTest, testing::Values(Cause::Blow, Cause::Poison, Cause::Thorns));

}  // namespace
}  // namespace gh
