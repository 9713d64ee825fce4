/*
 * Checks how a hero's stats change once it stands in a battle, through its own skills, buffs,
 * pets, distance, and the kind of battle. Each test sets up a fight and reads the stats of a
 * slot's unit before or after a change. No refresh is called between a change and the reading, so
 * the tests also require that the stats follow by themselves. Expected numbers are whole because
 * fractions are cut off.
 */
#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "battle/skills/SkillPatternInfo.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "data/schema/GhRSC.h"
#include "features/parties/Party.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/runes/ArtifactInfo.h"
#include "support/BattleTest.h"
#include "support/TestBuffs.h"

namespace gh {
namespace {

class StatsInBattleTest : public BattleTest {
protected:
    using enum SkillPatternInfo::PATTERN;

    // No check timing or condition is set, which makes the skill count from the start.
    static AwakenedSkill Always(int32_t pattern, int32_t value) {
        return {.apply_value = value, .apply_pattern = pattern};
    }

    static const FinalAbility& StatsOf(const BattleSquadSlot& slot) { return slot.Unit()->ability.fEnvAbility; }

    // The order is attack, defence, health, speed; the expected arrays below depend on it.
    static std::array<int32_t, 4> PointsOf(const BattleSquadSlot& slot) {
        const FinalAbility& stats = StatsOf(slot);
        return {stats.ATK(), stats.DEF(), stats.FULL_HP(), stats.ATB_SPEED()};
    }
};

TEST_F(StatsInBattleTest, EachRateIsRaisedByItsOwnPatternWithinItsOwnLimit) {
    const struct {
        float (FinalAbility::*rate)() const;
        int32_t pattern;
        float most = 120;
    } rates[] = {
        {&FinalAbility::CRITICAL_RATE, CRITICAL_RATE_UP},
        {&FinalAbility::CRITICAL_EVASION_RATE, CRITICAL_EVASION_RATE_UP},
        {&FinalAbility::CRITICAL_BONUS_RATE, CRITICAL_BONUS_RATE_UP},
        {&FinalAbility::CRITICAL_BONUS_REDUCTION_RATE, CRITICAL_BONUS_REDUCTION_RATE_UP},
        {&FinalAbility::PENETRATE_RATE, PENETRATE_RATE_UP},
        {&FinalAbility::CURE_INCREASE_RATE, CURE_INCREASE_RATE_UP},
        {&FinalAbility::HEAL_INCREASE_RATE, HEAL_INCREASE_RATE_UP},
        {&FinalAbility::ACTIVESKILL_VALUE_RATE, ACTIVESKILL_VALUE_RATE_UP},
        {&FinalAbility::FINAL_DAMAGE_ATTACK_RATE, FINAL_DAMAGE_ATTACK},
        {&FinalAbility::DAMAGE_REFLECT_RATE, REFLECT_FINAL_DAMAGE},
        {&FinalAbility::BONUS_ATK_RATE, BONUS_ATK_RATE_UP, 50},
        {&FinalAbility::COUNTER_RATE, COUNTER_RATE_UP, 100},
        {&FinalAbility::FINAL_DAMAGE_DEFENCE_RATE, FINAL_DAMAGE_DEFENCE, 100},
    };
    Fight({{}}, {{}});
    // One hero goes through the whole table and keeps what it was given. The check for 0 therefore
    // also shows that no earlier pattern raised this rate. A skill of 30 and a buff of 90 make
    // 120, unless the limit of 50 or 100 cuts them.
    for (const auto& [rate, pattern, most] : rates) {
        EXPECT_EQ((StatsOf(Hero(0)).*rate)(), 0) << pattern;
        Build::Grant(*Hero(0).Unit(), Always(pattern, 30));
        EXPECT_EQ((StatsOf(Hero(0)).*rate)(), 30) << pattern;
        GiveBuff(Hero(0), Build::Boon(pattern, 3, 90));
        EXPECT_EQ((StatsOf(Hero(0)).*rate)(), most) << pattern;
    }
}

TEST_F(StatsInBattleTest, SomeBuffsHoldADefenceOrAShieldOfTheirOwn) {
    const struct {
        int32_t pattern, defence, shield;
    } cases[] = {{DEF_UP_PLUS_TARGET_DEF_PERCENT, 333, 0}, {SHIELD, 200, 66}, {SHIELD_BY_DAMAGED, 200, 333}};
    Fight({{.def = 100}, {.def = 100}, {.def = 100}}, {{}});
    int place = 0;
    // Each case has its own hero, since the effects would mix. The first pattern replaces the
    // defence with its val, cut to 333, and DEF_UP no longer raises it; the others double 100 to
    // 200. SHIELD gives 20 % of 333.9, cut to 66, while SHIELD_BY_DAMAGED gives the whole val.
    for (const auto& [pattern, defence, shield] : cases) {
        BattleSquadSlot& slot = Hero(place++);
        GiveBuff(slot, Build::Boon(pattern, 3, 20));
        // Index 0 is the buff just given, so val must be set before DEF_UP joins the list.
        slot.buffDish.buffs.at(0)->val = 333.9f;
        GiveBuff(slot, Build::Boon(DEF_UP, 3, 100));
        EXPECT_EQ(std::pair(StatsOf(slot).DEF(), StatsOf(slot).SHIELD_MAX()), std::pair(defence, shield)) << pattern;
    }
}

TEST_F(StatsInBattleTest, ChancesWeighTheDistanceAndTheOpponentsLeft) {
    Fight({{.awakened = {Always(ACCURACY_RATE_UP_BY_FAR, 1), Always(ACCURACY_RATE_UP_BY_CLOSE, 3),
                         Always(ACCURACY_RATE_UP_BY_REMAIN_UNIT, 7), Always(CRITICAL_RATE_UP_BY_FAR, 2),
                         Always(CRITICAL_RATE_UP_BY_CLOSE, 5)}}},
          {{.row = {.dodge = 80}}, {.place = 6, .row = {.dodge = 80}}});
    const UnitAbility& ability = Hero(0).Unit()->ability;
    Enemy(6).Unit()->lv = 3;
    // The first enemy is at distance 1 and the one at place 6 at distance 3. Skills for far
    // targets count the distance, those for close ones 6 minus it, so 5 and 3. Two opponents are
    // left, hence 7 x 2. The second enemy's level 3 lowers the base from 100 to 98, and its dodge
    // of 80 is taken off last. Critical chance ignores the level.
    EXPECT_EQ(ability.GetAccuracyRate(&Hero(0), &Enemy(0), 0), 100 + 1 + 3 * 5 + 7 * 2 - 80);
    EXPECT_EQ(ability.GetAccuracyRate(&Hero(0), &Enemy(6), 0), 98 + 3 + 3 * 3 + 7 * 2 - 80);
    EXPECT_EQ(ability.GetFinalCriticalRate(&Hero(0), &Enemy(0), false), 2 + 5 * 5);
    EXPECT_EQ(ability.GetFinalCriticalRate(&Hero(0), &Enemy(6), false), 2 * 3 + 5 * 3);
    EXPECT_THROW(ability.GetAccuracyRate(&Hero(0), nullptr, 0), NullReferenceError);
}

TEST_F(StatsInBattleTest, ASkillWithAConditionRaisesOnlySomeStatsAndOnlyWhileItHolds) {
    const auto whenWounded = [](int32_t pattern) {
        AwakenedSkill skill = Always(pattern, 50);
        skill.check_timing = static_cast<int32_t>(AwakenedSkillSys::ApplyTiming::CAL_BASE_STAT);
        skill.check_pattern = 4;
        skill.check_value = 50;
        return skill;
    };
    Fight({{.awakened = {whenWounded(ATK_UP), whenWounded(ATB_SPEED_UP), whenWounded(HP_UP),
                         whenWounded(FINAL_DAMAGE_ATTACK_BY_CAL)}}},
          {{}});
    // At full health the condition fails, and at 100 of 1000 it holds. Attack and speed then gain
    // their 50 %, but HP_UP does not raise the full health.
    EXPECT_EQ(PointsOf(Hero(0)), (std::array{100, 0, 1000, 100}));
    Hero(0).SetHP(100);
    EXPECT_EQ(PointsOf(Hero(0)), (std::array{150, 0, 1000, 150}));
    EXPECT_EQ(StatsOf(Hero(0)).FINAL_DAMAGE_ATTACK_BY_CAL(), 50);
    // The conditional bonus enters only the final stats; the middle ones stay as they were.
    EXPECT_EQ(Hero(0).Unit()->ability.midEnvAbility.ATK(), 100);
}

TEST_F(StatsInBattleTest, OnlyTheFirstSkillTurnsTheTargetsDefenceIntoAttack) {
    Fight({{.awakened = {Always(ATK_UP_BY_TARGET_DEDENCE, 30), Always(ATK_UP_BY_TARGET_DEDENCE, 50)}}}, {{.def = 200}});
    // 30 % of 200 is 60; adding both skills would give 160.
    EXPECT_EQ(Hero(0).Unit()->GetAddATKWithTargetDEF(Hero(0), Enemy(0)), 60);
    EXPECT_EQ(Enemy(0).Unit()->GetAddATKWithTargetDEF(Enemy(0), Hero(0)), 0);
}

TEST_F(StatsInBattleTest, EachSideHasItsPartysPetButAFriendsHeroThatOfTheWave) {
    const auto keep = [](QFPetDB& store, int32_t kind) {
        const auto pet = std::make_shared<QFPetInstance>();
        pet->id = pet->rsc_id = kind;
        store.SetQFPetInstanceToQFPetInstance(pet);
        // The totals for owned pets are gathered from the store, so the pet has to be in it first.
        store.SetOwnPetAbility();
        return pet->id;
    };
    const Fighter fireAttacker{.atk = 1000, .row = {.attribute = 1, .class_index = 2}};
    Fight({fireAttacker, fireAttacker}, {fireAttacker});
    // Owning the first gives such a hero 10 attack. In a party it adds 2 % attack, and the second 3 % health.
    TheBattle().BattleParty().pet_id = keep(Game::petManager().MyPetDB, 30001);
    TheBattle().CurrentBattleEnemy().pet_id = keep(Game::petManager().EnemyPetDB, 30002);
    // The hero gains from owning the pet and from having it in the party. The enemy's pet serves
    // the enemy side: 1000 health and 3 % make 1030.
    EXPECT_EQ(PointsOf(Hero(0)), (std::array{1030, 0, 1000, 100}));
    EXPECT_EQ(PointsOf(Enemy(0)), (std::array{1000, 0, 1030, 100}));

    const auto lent = Build::Hero({.attribute = 1, .class_index = 2, .atk_lv1 = 1000, .hp_lv1 = 1000});
    // Another owner makes the hero a stranger's, and the party's friend_unitid then brings it into
    // the battle. It has the 10 attack, but its health shows the 3 % of the wave's pet.
    ++lent->user_id;
    TheBattle().BattleParty().friend_unitid = lent->id;
    EXPECT_EQ(std::pair(lent->ability.midEnvAbility.ATK(), lent->MAX_HP()), std::pair(1010, 1030));
}

TEST_F(StatsInBattleTest, TheArenaFavoursAnElementAndItsDefendersAndGuildBattlesCountTheirArtifacts) {
    using Points = std::array<int32_t, 4>;
    constexpr Points kPlain{128, 128, 1024, 128};
    const struct {
        DUNGEON_CATEGORY category;
        Points fireHero, waterHero, fireEnemy, waterEnemy;
    } cases[] = {
        {DUNGEON_CATEGORY::NORMAL, kPlain, kPlain, kPlain, kPlain},
        {DUNGEON_CATEGORY::PVP, {140, 140, 1126, 128}, kPlain, {140, 153, 1126, 128}, {128, 140, 1024, 128}},
        {DUNGEON_CATEGORY::GUILD, {128, 128, 1034, 130}, {128, 128, 1034, 130}, kPlain, kPlain},
    };
    const auto of = [](int32_t element) {
        return Fighter{.hp = 1024, .atk = 128, .def = 128, .speed = 128, .row = {.attribute = element}};
    };
    // The artifacts are set once for every case, so the first two rows also show that they do
    // nothing outside guild battles.
    Game::artifact().SetCurrentArtifactLevel(Artifact::ArtifactType::HpUp_GuildBattle, 1);
    Game::artifact().SetCurrentArtifactLevel(Artifact::ArtifactType::ATB_SpeedRateUp_GuildBattle, 2);
    // In the arena the favoured element gets 10 % on attack, defence and health, but not on speed:
    // 128 becomes 140 and 1024 becomes 1126. Defenders get another 10 % on defence. The two are
    // added, as 128 x 1.2 is cut to 153, while 128 x 1.21 would give 154. In guild battles only
    // the heroes gain, 1 % health and 2 % speed.
    for (const auto& c : cases) {
        category = c.category;
        Fight({of(1), of(2)}, {of(1), of(2)});
        BattleInfo::Instance().CurrentPVPAttribute = 1;
        EXPECT_EQ((std::array{PointsOf(Hero(0)), PointsOf(Hero(1)), PointsOf(Enemy(0)), PointsOf(Enemy(1))}),
                  (std::array{c.fireHero, c.waterHero, c.fireEnemy, c.waterEnemy}));
    }
}

}  // namespace
}  // namespace gh
