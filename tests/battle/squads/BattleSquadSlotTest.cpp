#include "battle/loop/BattleLootFrames.h"
#include "battle/loop/SkillPanel.h"
#include "battle/presentation/SkillCounter.h"
#include "battle/setup/BattleInfo.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "features/tower/TowerInfoDB.h"
#include "player/UserStat.h"
#include "support/BattleTest.h"
#include "support/TestBuffs.h"

namespace gh {
namespace {

using Build::Bane;
using Build::Boon;

class BattleSquadSlotTest : public BattleTest {
protected:
    using enum SkillPatternInfo::PATTERN;
    using Status = BattleSquadSlot::STATUS_TYPE;

    void Kill(BattleSquadSlot& slot) {
        slot.KillUnit();
        Settle();
    }
};

TEST_F(BattleSquadSlotTest, NumbersGoThroughTheShieldAndStayWithinTheHitPoints) {
    Fight({{.hp = 100}}, {{}});
    const struct {
        int32_t amount;
        bool heal, onlyHp;
        int32_t hp, shield;
    } cases[] = {
        {30, false, false, 90, 20}, {80, false, false, 60, 0}, {30, false, true, 60, 50},
        {50, true, false, 100, 50}, {500, false, false, 0, 0}, {INT32_MAX, true, false, 100, 50},
    };
    for (const auto& [amount, heal, onlyHp, hp, shield] : cases) {
        Hero(0).SetHP(90);
        Hero(0).SetSHIELD(50);
        Hero(0).ApplyDamage(amount, heal, false, onlyHp);
        EXPECT_EQ(std::pair(Hero(0).HP(), Hero(0).SHIELD()), std::pair(hp, shield)) << amount;
    }
    Hero(0).SetRemainHPRate(0.0001f);
    EXPECT_EQ(Hero(0).HP(), 1);
}

TEST_F(BattleSquadSlotTest, ASpentShieldLosesItsBuffHoweverItsGaugeStopsButANewShieldStays) {
    Fight({{}}, {{}});
    const int32_t shield = Boon(SHIELD, 3, 10);
    const auto spend = [&] {
        GiveBuff(Hero(0), shield);
        Hero(0).ApplyDamage(100, false, false, false);
    };
    spend();
    EXPECT_TRUE(Hero(0).buffDish.IsExistBuff()) << "its gauge still runs down";
    RunFor(1);
    EXPECT_FALSE(Hero(0).buffDish.IsExistBuff());

    spend();
    Hero(0).bar.BSUI_visible(true);
    EXPECT_FALSE(Hero(0).buffDish.IsExistBuff());

    spend();
    GiveBuff(Hero(0), shield);
    RunFor(1);
    EXPECT_EQ(Hero(0).SHIELD(), 100);
}

TEST_F(BattleSquadSlotTest, AWorldBossScoresOnlyBelowItsLowestHitPoints) {
    category = DUNGEON_CATEGORY::WORLD_BOSS;
    Fight({{}}, {{.row = {.purpose = static_cast<int32_t>(Unit::PurposeType::WORLDBOSS)}}});
    const int32_t start = TheBattle().BossScore();
    for (const auto [hp, score] : {std::pair(800, 200), {900, 200}, {850, 200}, {700, 300}}) {
        Enemy(0).SetHP_DELAY(hp);
        EXPECT_EQ(TheBattle().BossScore() - start, score) << hp;
    }
}

TEST_F(BattleSquadSlotTest, AWorldBossRisesWhereItFellByItsFirstRevivalBuff) {
    category = DUNGEON_CATEGORY::WORLD_BOSS;
    Fight({{.atk = 5000}}, {{.row = {.purpose = static_cast<int32_t>(Unit::PurposeType::WORLDBOSS)}}});
    GiveBuff(Enemy(0), Boon(REGEN_AND_IF_DIE_HALF_REVIVE));
    GiveBuff(Enemy(0), Boon(REVIVE_RATE_HP_BY_DIE, 3, 30));
    Attack(Hero(0));
    EXPECT_EQ(std::pair(Enemy(0).STATUS(), Enemy(0).HP()), std::pair(Status::ALIVE, 500));

    GiveBuff(Enemy(0), Boon(REVIVE_RATE_HP_BY_DIE, 3, 30));
    Enemy(0).awakenedSkillDish.GetBattleInfo().SetResurrectResistance();
    Attack(Hero(0));
    EXPECT_TRUE(TheBattle().enemySquad.IsExterminated());
}

TEST_F(BattleSquadSlotTest, ASealShowsItsIconOnTheSkillButtonsForAsLongAsItLasts) {
    Fight({{.atk = 1, .skills = {SkillOf(kFrontEnemy, kPlainHit, 100)}}}, {{}});
    SkillPanel& panel = TheBattle().ATB.PanelOf(TheBattle().heroSquad);
    const auto isCovered = [&] {
        return std::pair(!panel.GetCooltime_S_spr(Hero(0), 0)->hidden,
                         !panel.GetDebuffIconTrans(Hero(0))->GetComponent<Sprite>()->hidden);
    };
    for (const int32_t seal : {STUN, CONFUSION, SKILL_SEALED, SLEEP}) {
        GiveBuff(Hero(0), Bane(seal, 1));
        EXPECT_EQ(isCovered(), std::pair(true, true)) << seal;
        panel.Blank();
        panel.SetSkillButtonIcons();  // As when a hero is moved.
        EXPECT_EQ(isCovered(), std::pair(true, true)) << seal;
        Turn(Hero(0));
        EXPECT_EQ(isCovered(), std::pair(false, false)) << seal;
    }
}

TEST_F(BattleSquadSlotTest, ASummonedBombCountsDownToItsSkill) {
    constexpr int32_t kBomb = 90132246;
    category = DUNGEON_CATEGORY::ADVANCE;
    ActiveSkill blast = SkillOf(kFrontEnemy, kPlainHit, 100, 3);
    blast.init_coolval = -1;
    Fight({{}}, {{.skills = {blast}, .row = {.unit_rsc_id = kBomb}}});
    Enemy(0).counters.SetSkillCounterUI();
    const auto* counter = Enemy(0).bar.bsuiObject->GetComponentInChildren<SkillCounter>();
    ASSERT_TRUE(counter);
    const SpriteText& face = counter->Object().Get<SpriteText>("Bomb/Counter");
    EXPECT_EQ(face.Text(), "4");
    Turn(Enemy(0));
    EXPECT_EQ(face.Text(), "3");
}

TEST_F(BattleSquadSlotTest, OnlyTheDeadAreRevivedAndComeBackRested) {
    Fight({{.hp = 1001, .skills = {SkillOf(kFrontEnemy, kPlainHit, 100, 5)}}, {}}, {{}});
    BattleSquadSlot& hero = Hero(0);
    EXPECT_FALSE(hero.Rebirth(50, true));

    hero.GetSkillCooltime(0).Go();
    hero.SetADDED_ACTION_SPEED(500);
    Kill(hero);
    ASSERT_EQ(hero.STATUS(), Status::DIED);
    EXPECT_TRUE(hero.Rebirth(50, true));
    Settle();
    EXPECT_EQ(hero.HP(), 500) << "the number that it shows heals nothing";
    EXPECT_EQ(hero.GetCurrentSkillCoolTime(), 3);
    EXPECT_EQ(hero.ADDED_ACTION_SPEED(), 0);

    for (const auto [asked, given] : {std::pair(0, 1), {5000, 1001}}) {
        Kill(hero);
        hero.RebirthStatic(asked, 0);
        EXPECT_EQ(hero.HP(), given);
    }

    GiveBuff(hero, Bane(FASCINATED));
    Kill(hero);
    EXPECT_TRUE(hero.Rebirth(150, true));
    hero.RebirthStatic(10, 0);
    EXPECT_EQ(hero.STATUS(), Status::DIED);
    hero.RebirthStatic(10, 1);
    EXPECT_EQ(hero.HP(), 10);
}

TEST_F(BattleSquadSlotTest, CursesBlockAHealOrTurnHalfOfItToDamage) {
    Fight({{}}, {{}});
    EXPECT_EQ(Hero(0).Check_Cure_Zero(101), 101);
    GiveBuff(Hero(0), Bane(CURE_ZERO));
    EXPECT_EQ(Hero(0).Check_Cure_Zero(101), 0);
    EXPECT_EQ(Settle(), Events{});
    GiveBuff(Hero(0), Bane(CURE_ZERO_AND_HALF_DAMAGE));
    EXPECT_EQ(Hero(0).Check_Cure_Zero(101), 0);
    EXPECT_EQ(Settle(), Events({"H0 -50"}));
}

TEST_F(BattleSquadSlotTest, ALastStandStrikesOnceForEveryTenTurnsLeft) {
    Fight({{.atk = 5000}, {}}, {{.atk = 20}, {}});
    GiveBuff(Enemy(0), Boon(ATTACK_AFTER_DEATH, 35, 50));
    Attack(Hero(0));
    EXPECT_EQ(std::pair(Hero(0).HP(), Hero(1).HP()), std::pair(960, 960));
}

TEST_F(BattleSquadSlotTest, ALethalDeathOfAStarSparesTheRevival) {
    Fight({{.hp = 2'000'000'000}, {}}, {{}});
    for (const int32_t buff : {Boon(ATK_UP), Boon(REVIVE_RATE_HP_BY_DIE, 3, 25), Bane(DEATH_OF_STAR, 3, 60)}) {
        GiveBuff(Hero(0), buff);
    }
    Hero(0).DoDeathOfStar(true);
    EXPECT_EQ(Hero(0).buffDish.ExistBuffCount(), 1);
    Settle();
    EXPECT_EQ(Hero(0).HP(), 500'000'000);
}

TEST_F(BattleSquadSlotTest, ABuffRaisesOnlyWhoLeavesASoulAndTheWaveWaitsForNobodyElse) {
    using enum Unit::PurposeType;
    for (const auto [purpose, hp] : {std::pair(ENEMY_NORMAL, 250), {SUMMON, 0}, {RUNE_BOSS, 0}}) {
        Fight({{.atk = 5000}}, {{.row = {.purpose = static_cast<int32_t>(purpose)}}});
        GiveBuff(Enemy(0), Boon(REVIVE_RATE_HP_BY_DIE, 3, 25));
        Attack(Hero(0));
        EXPECT_EQ(Enemy(0).HP(), hp);
        EXPECT_EQ(TheBattle().enemySquad.IsHPTotalZero(), hp == 0);
    }
}

TEST_F(BattleSquadSlotTest, ADeathUnderARevivalBuffCostsNoMissionEvenIfNothingMayRevive) {
    category = DUNGEON_CATEGORY::TOWER_OF_TREASURE;
    Fight({{.hp = 10}, {.hp = 10}, {}}, {{.atk = 5000}});
    const TowerInfoDB& tower = *UserStat::MyStat().tower_info;
    UserStat::MyStat().tower_info->SetHellMissionCondition(true);
    GiveBuff(Hero(0), Boon(REVIVE_RATE_HP_BY_DIE, 3, 25));
    GiveBuff(Hero(0), Bane(FASCINATED));
    Kill(Hero(0));
    EXPECT_EQ(Hero(0).HP(), 0);
    EXPECT_TRUE(tower.IsNotDieHero());
    Kill(Hero(1));
    EXPECT_FALSE(tower.IsNotDieHero());
}

TEST_F(BattleSquadSlotTest, AnEnemyDropsItsLootWhenItDiesForGood) {
    Arrange({{.atk = 5000}}, {{{}, {}}});
    BattleInfo::Instance().AddLoot({.unitid = -1, .type = BattleLoot::DROP_TYPE::GOLD_BOX, .wave_num = 1, .count = 5});
    Load();
    Start();
    SkipToStandby();
    TheBattle().SetState(BATTLE_STATE::FIGHTING);
    TheBattle().SetState(BATTLE_STATE::TUTORIAL_SKILLCAST);

    GiveBuff(Enemy(0), Boon(REVIVE_RATE_HP_BY_DIE, 3, 25));
    Attack(Hero(0));
    EXPECT_EQ(BattleLootFrames::LootedCount(), 0);
    GiveBuff(Enemy(0), Boon(REVIVE_RATE_HP_BY_DIE, 3, 25));
    GiveBuff(Enemy(0), Bane(FASCINATED));  // Nothing may revive it.
    Attack(Hero(0));
    EXPECT_EQ(BattleLootFrames::LootedCount(), 1);
}

}  // namespace
}  // namespace gh
