/*
 * Checks how a hero's stats are built up outside a battle, from its table row to the final
 * numbers. Growth gives the base stats; gear, pets, artifacts and costumes add to these in the
 * middle stats; and the final ones apply further limits. Most tests build a hero with round
 * numbers, change one source and read a stat again. Tables, pets and artifacts live in shared
 * stores, so a change there reaches heroes that already exist. The later tests cover battle power,
 * option texts and a restart.
 */
#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/skills/SkillPatternInfo.h"
#include "core/UtilTime.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PetRows.h"
#include "data/schema/SecretDungeonRows.h"
#include "features/cards/QFCardInstance.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/QFCostumeInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/runes/ArtifactInfo.h"
#include "features/runes/QFRuneInstance.h"
#include "features/social/QFSocial.h"
#include "support/HeroBuilder.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

class UnitAbilityTest : public GameTest {
protected:
    using enum Equipment::EQUIPMENT_TYPE;
    using Option = EquipmentOption::OPTION_FUNCTION_TYPE;
    using Element = QFPetEnum::PET_ATTRIBUTE;
    using Class = QFPetEnum::PET_CLASS;
    using Stat = StatUtil::STAT_OPTION_TYPE;

    // The id is taken from the size of the table, so each call gets a new one. The row is added
    // before the pet is stored, and the totals for owned pets are gathered last, or the new pet
    // would not count.
    static void OwnPet(Element element, Class petClass, Stat option, int32_t value) {
        const auto pet = std::make_shared<QFPetInstance>();
        pet->id = pet->rsc_id = 40000 + Game::RSC().pet_info->dic.Count();
        Game::RSC().pet_info->dic.Add(pet->rsc_id, {.pet_rsc_id = pet->rsc_id,
                                                    .rarity = 1,
                                                    .purpose = 1,
                                                    .target_attribute = static_cast<int32_t>(element),
                                                    .target_class_index = static_cast<int32_t>(petClass),
                                                    .target_option_type = static_cast<int32_t>(option),
                                                    .target_option_value = value});
        Game::petManager().MyPetDB.SetQFPetInstanceToQFPetInstance(pet);
        Game::petManager().MyPetDB.SetOwnPetAbility();
    }

    // The card works from a moment long past until two seconds from now, so it counts at once and
    // runs out by itself when time is played on.
    static void WearCard(const std::shared_ptr<QFUnitInstance>& hero, std::vector<EquipmentOption> options) {
        const auto card = hero->equiped_card = std::make_shared<QFCardInstance>();
        card->StatList = std::move(options);
        card->DateWorkStart = 1;
        card->DateWorkFinish = Util::QuickServerTime() + 2;
        card->Equip(hero);
    }
};

TEST_F(UnitAbilityTest, BaseStatsGrowByLevelGradePowerUpAndBlessing) {
    auto& general = *Game::RSC().general;
    general.bal_const_fusion_1 = 1.5f;
    general.bal_const_fusion_2 = 1.25f;
    general.bal_const_breakout = 0.125f;
    general.bal_const_powerup = 0.0625f;
    general.bal_const_bless = 0.25f;
    const struct {
        int32_t level, blessings, powerUps, stars;
        bool isLegend;
        int32_t expected;
    } cases[] = {
        {1, 0, 0, 3, false, 100}, {30, 0, 0, 3, false, 390}, {31, 0, 0, 3, false, 426},  // 100 + 290 x 1.125
        {2, 0, 0, 5, false, 240},                                                        // 225 + 15.625
        {1, 0, 0, 2, false, 66},  {1, 0, 2, 3, false, 148},                              // 100 + 390 / 8
        {1, 1, 0, 3, false, 197}, {1, 1, 0, 3, true, 269},                               // 100 + (453.125 + 225) / 4
        {30, 0, 0, 3, true, 390},
    };
    // The hero is born with 3 stars. Each further one multiplies the base by 1.5 and the growth by
    // 1.25, so 5 stars at level 2 give 225 + 15.625; a missing one divides, so 2 stars give 66.
    // Two power-ups add 2 x 0.0625 of the level 30 value of 390. A blessing adds a quarter of that
    // value, but for a legend a quarter of the value at 5 stars. The last case shows that being a
    // legend changes nothing without a blessing.
    for (const auto& c : cases) {
        const auto hero =
            Build::Hero({.quality = 3, .purpose = c.isLegend ? 13 : 1, .atk_per_lv = 10, .atk_lv1 = 100, .speed = 100});
        hero->lv = c.level;
        hero->SetBless_Active_Cnt(c.blessings);
        hero->powerup_lv = c.powerUps;
        hero->quality_now = c.stars;
        EXPECT_EQ(hero->ability.baseAbility.ATK(), c.expected);
        // Nothing is worn, so the final attack has to equal the base.
        EXPECT_EQ(hero->ability.fEnvAbility.ATK(), c.expected);
        EXPECT_EQ(hero->ability.fEnvAbility.ATB_SPEED(), 100 + c.blessings * general.bal_const_bless_speed);
    }
}

TEST_F(UnitAbilityTest, TheStartOfABattleIsToldTheStatsWithoutGear) {
    const auto hero = Build::Hero({.unit_rsc_id = 77001, .atk_lv1 = 603, .hp_lv1 = 3401, .def_lv1 = 246, .speed = 105});
    hero->id = 101;
    // The weapon's 7 must not appear below: attack stays at 603.
    hero->SetEquipment(Build::Piece(WEAPON, {{.type = Option::ATK, .value = 7}}), true);
    EXPECT_EQ(hero->GetAbilityInfo().Print(),
              R"({"unit_id":101,"rsc_id":77001,"lv":1,"attack":603,"defence":246,"hp":3401,"speed":105})");
}

TEST_F(UnitAbilityTest, EachKindOfGearCountsAtOnceAndOnlyWhileItIsWorn) {
    const auto hero = Build::Hero({.attribute = 1, .atk_lv1 = 1010});
    const auto weapon =
        Build::Piece(WEAPON, {{.type = Option::ATK, .value = 7}, {.type = Option::ATK_PER, .value = 5}});
    weapon->jewel_socket.push_back({Jewel::JEWEL_SHAPE::CIRCLE});
    const auto rune = std::make_shared<QFRuneInstance>();
    rune->rsc_id = 101;
    // One value goes to both fields, so the blessing with id 1 is at its first level.
    rune->blessing_id = rune->blessing_lv = 1;
    Game::RSC().costume_info->Add(
        {.costume_rsc_id = 77, .unit_rsc_id = hero->rsc_id, .add_stat_type_1 = 21, .add_stat_value_1 = 15});

    // Each percentage is taken from the base of 1010 and not from the running total, and each kind
    // is cut on its own. The equipment gives 7 + 50.5, cut to 57, and the jewel 50.5, cut to 50;
    // rounded together they would give 108 instead of 107. The pet's 10 % is 101 although five
    // kinds were put on before it.
    const struct {
        const char* name;
        int32_t gain;
        std::function<void()> putOn, takeOff;
    } kinds[] = {
        {"equipment", 57, [&] { hero->SetEquipment(weapon, true); }, [&] { hero->SetEquipment(weapon, false); }},
        {"jewel, rounded apart from the equipment", 50,
         [&] { weapon->EquipJewel(Build::Gem(Jewel::JEWEL_SHAPE::CIRCLE, 1, {.type = Option::ATK_PER, .value = 5})); },
         [&] { weapon->UnEquipJewel(0); }},
        {"rune", 30, [&] { hero->equipedRuneList = {nullptr, rune}, hero->UpdateAwakendSkill(); },
         [&] { hero->equipedRuneList.clear(), hero->UpdateAwakendSkill(); }},
        {"card, until it is worn out", 32,
         [&] { WearCard(hero, {{.type = Option::ATK_PER, .value = 2}, {.type = Option::FIRE_ATTACK, .value = 12}}); },
         [&] { RunFor(3); }},
        {"artifact", 20, [] { Game::artifact().SetCurrentArtifactLevel(Artifact::ArtifactType::FireUp, 2); },
         [] { Game::artifact().Clear(); }},
        {"pet", 101, [] { OwnPet(Element::ALL, Class::ALL, Stat::ATTACK_RATE, 10); },
         [] { Game::petManager().MyPetDB.Clear(); }},
        {"costume", 151, [&] { hero->costume = CostumeManager::GetCostumeInstanceByRscId(77); },
         [&] { hero->costume = nullptr; }},
    };
    int32_t expected = 1010;
    for (const auto& kind : kinds) {
        kind.putOn();
        EXPECT_EQ(hero->ability.midEnvAbility.ATK(), expected += kind.gain) << kind.name;
    }
    // Taking off in reverse matters: the jewel sits in the weapon, so removing the weapon first
    // would take both gains at once. The card has no call to remove it; its time simply passes.
    for (const auto& kind : kinds | std::views::reverse) {
        kind.takeOff();
        EXPECT_EQ(hero->ability.midEnvAbility.ATK(), expected -= kind.gain) << kind.name;
    }
}

TEST_F(UnitAbilityTest, EveryOptionOfGearAndWhatAHeroHasByNatureReachTheirOwnStat) {
    const struct {
        Option option;
        float Unit::* byNature;
        float (MiddleAbility::*rate)() const;
    } rates[] = {
        {Option::CRITICAL, &Unit::critical, &MiddleAbility::CRITICAL_RATE},
        {Option::CRITICAL_BONUS, &Unit::critical_bonus, &MiddleAbility::CRITICAL_BONUS_RATE},
        {Option::PENETRATION, &Unit::penetrate, &MiddleAbility::PENETRATE_RATE},
        {Option::HIT, &Unit::hit, &MiddleAbility::ACCURACY_RATE},
        {Option::DODGE, &Unit::dodge, &MiddleAbility::DODGE_RATE},
        {Option::CRITICAL_EVASION, &Unit::reduce_critical, &MiddleAbility::CRITICAL_EVASION_RATE},
        {Option::CRITICAL_BONUS_REDUCTION, &Unit::reduce_critical_bonus, &MiddleAbility::CRITICAL_BONUS_REDUCTION_RATE},
        {Option::REDUCE_ATTRIBUTE, &Unit::attribute_res, &MiddleAbility::REDUCE_ATTRIBUTE},
        {Option::INCREASE_HEAL, &Unit::heal_increase_rate, &MiddleAbility::HEAL_INCREASE_RATE},
        {Option::INCREASE_ATTRIBUTE, &Unit::attribute_up, &MiddleAbility::INCREASE_ATTRIBUTE},
        {Option::REINFORCE_ATTRIBUTE, &Unit::attribute_intension, &MiddleAbility::REINFORCE_ATTRIBUTE},
        {Option::TURN_HEAL, &Unit::healing_over_turn, &MiddleAbility::TURN_HEAL},
        {Option::REDUCE_PENETRATE, &Unit::penetration_resistance, &MiddleAbility::REDUCE_PENETRATE_RATE},
        {Option::COUNTER, &Unit::counterattack_chance, &MiddleAbility::COUNTER_RATE},
        {Option::DEBUFF_RESISTANCE, &Unit::debuff_resistance, &MiddleAbility::DEBUFF_RESISTANCE},
    };
    std::vector<EquipmentOption> options;  // Each is worth its own number, and by nature a hero has half as much.
    for (int type = 1; type <= 32; ++type)
        options.push_back({.type = static_cast<Option>(type), .value = static_cast<float>(type)});
    // A base of 100 makes a percentage worth as many points as a flat bonus.
    Unit row{.hp_lv1 = 100, .def_lv1 = 100, .speed = 100};
    // Together with the options this gives n + n / 2 for option n. Since each n is different, a
    // rate that read a neighbour's option or field would show a wrong number. The loop fills the
    // row before the hero is built from it.
    for (const auto& [option, byNature, _] : rates) row.*byNature = static_cast<float>(option) / 2;
    const auto hero = Build::Hero(row);
    hero->SetEquipment(Build::Piece(ARMOR, options), true);

    const MiddleAbility& stats = hero->ability.midEnvAbility;
    for (const auto& [option, _, rate] : rates) EXPECT_EQ((stats.*rate)(), static_cast<float>(option) * 1.5f) << option;
    EXPECT_EQ(stats.DEF(), 124);
    EXPECT_EQ(stats.FULL_HP(), 126);
    EXPECT_EQ(stats.ATB_SPEED(), 128);
    // The row has no attack of its own, so the attack percentage has nothing to work on.
    EXPECT_EQ(stats.ATK(), 1 + (16 + 17 + 18 + 19 + 20) / 2);  // A hero without an element gains half of each.
}

TEST_F(UnitAbilityTest, ElementAttackCountsInFullHalfOrNotAtAll) {
    const auto hero = Build::Hero({.attribute = 1});
    hero->SetEquipment(Build::Piece(WEAPON, {{.type = Option::FIRE_ATTACK, .value = 100}}), true);
    hero->SetEquipment(Build::Piece(ARMOR, {{.type = Option::WATER_ATTACK, .value = 40}}), true);
    hero->SetEquipment(Build::Piece(ACCESSORY, {{.type = Option::DARK_ATTACK, .value = 30}}), true);
    // Fire counts in full for a fire hero, water not at all, and dark by half: 100 + 0 + 15.
    EXPECT_EQ(hero->ability.midEnvAbility.ATK(), 115);
}

TEST_F(UnitAbilityTest, FractionsAreCutDownwardsAndSomeRatesAreLimited) {
    const auto hero = Build::Hero({.atk_lv1 = 1005,
                                   .def_lv1 = 1000,
                                   .critical = 12.349f,
                                   .crihit_resistance = 9,
                                   .counterattack_chance = 130,
                                   .debuff_resistance = 130});
    Build::Grant(*hero, {.apply_value = 10, .apply_pattern = SkillPatternInfo::ATK_DOWN});
    Build::Grant(*hero, {.apply_value = 70, .apply_pattern = SkillPatternInfo::BONUS_ATK_RATE_UP});
    Build::Grant(*hero, {.apply_value = 5, .apply_pattern = SkillPatternInfo::DODGE_RATE_DOWN});
    Build::Grant(*hero, {.apply_value = 5, .apply_pattern = SkillPatternInfo::ACTIVESKILL_COOLTIME_RATE_UP});
    const MiddleAbility& middle = hero->ability.midEnvAbility;
    const FinalAbility& battle = hero->ability.fEnvAbility;

    // 1005 less 10 % is 904.5, cut to 904; rates keep two decimals, so 12.349 becomes 12.34.
    EXPECT_EQ(middle.ATK(), 904);
    EXPECT_EQ(battle.CRITICAL_RATE(), 12.34f);
    EXPECT_EQ(middle.CRITICAL_RESISTANCE_RATE(), 0);
    // Limits are applied at different stages. Resistance to debuffs is already held at 100 in the
    // middle stats, while the counter rate is still 130 there and is cut only in the final ones.
    EXPECT_EQ(middle.DEBUFF_RESISTANCE(), 100);
    EXPECT_EQ(middle.COUNTER_RATE(), 130);
    EXPECT_EQ(battle.COUNTER_RATE(), 100);
    EXPECT_EQ(battle.BONUS_ATK_RATE(), 50);
    // Rates may fall below 0.
    EXPECT_EQ(battle.DODGE_RATE(), -5);
    EXPECT_EQ(battle.ACTIVESKILL_COOLTIME_RATE(), 0);
    // The row gives no speed, but the final value does not go below 1.
    EXPECT_EQ(battle.ATB_SPEED(), 1);

    hero->lv = 50;
    Game::RSC().general->Reduceval1 = 1500;
    Game::RSC().general->Reduceval2 = 10;
    // The defence of 1000 is set against 1500 + 10 x 50, so the share is 1000 / 3000, cut to four
    // decimals. The level was changed after the reference was taken, and the stats still follow
    // it.
    EXPECT_EQ(battle.DAMAGE_REDUCE_RATE(), 0.3333f);
}

TEST_F(UnitAbilityTest, AttackDebuffsActOnTheBuffedValueAndDefenceDebuffsOnTheFlatOne) {
    // Calculator_A first adds the bonuses and then applies the debuff to the result: 1000 x 1.2 x
    // 0.75 is 900. Calculator_G takes both from the flat value: 1000 + 200 - 300. The last line
    // gives the same input to the first formula and gets 840. For a negative value the bonus still
    // raises it, from -100 to -90.
    EXPECT_EQ(FinalAbility::Calculator_A(1000, 15, 5, -25, 0), 900);
    EXPECT_EQ(FinalAbility::Calculator_G(1000, 20, 0, -30, 0), 900);
    EXPECT_EQ(FinalAbility::Calculator_G(-100, 10, 0, 0, 0), -90);
    EXPECT_EQ(FinalAbility::Calculator_A(1000, 20, 0, -30, 0), 840);
}

TEST_F(UnitAbilityTest, PetsServeTheirElementAndClass) {
    // The values are powers of two, so each sum tells exactly which pets served. A wood hero of
    // class 2 gets 10, which is 2 + 8, from the two pets for every element that cover attackers.
    // The 16 is light attack and helps only the light hero.
    OwnPet(Element::WOOD, Class::DEFENCE_SUPPORT, Stat::ATTACK_PLUS, 1);
    OwnPet(Element::ALL, Class::DEFENCE_ATTACK, Stat::ATTACK_PLUS, 2);
    OwnPet(Element::FIRE, Class::DEFENCE, Stat::ATTACK_PLUS, 4);
    OwnPet(Element::ALL, Class::ATTACK_SUPPROT, Stat::ATTACK_PLUS, 8);
    OwnPet(Element::ALL, Class::ALL, Stat::LIGHT_ATTACK_PLUS, 16);
    const struct {
        int32_t element, heroClass, attack;
    } cases[] = {{3, 1, 3}, {3, 2, 10}, {3, 3, 9}, {1, 1, 6}, {4, 2, 26}};
    for (const auto& c : cases) {
        const auto hero = Build::Hero({.attribute = c.element, .class_index = c.heroClass});
        EXPECT_EQ(hero->ability.midEnvAbility.ATK(), c.attack);
        // A changed owner is enough to lose every pet bonus.
        ++hero->user_id;
        EXPECT_EQ(hero->ability.midEnvAbility.ATK(), 0) << "another player's hero";
    }
}

TEST_F(UnitAbilityTest, ArtifactsAreThoseOfTheHerosSideAndCountNotOnAVisit) {
    const auto hero = Build::Hero({.attribute = 1, .atk_lv1 = 1024});
    // Three stores hold different levels, so the result shows which one was read. The player's
    // level 1 gives 1024 + 10, the 10 of the store passed in gives 1126, and the battle's level 5
    // gives 1075.
    ArtifactInfo shown;
    shown.SetCurrentArtifactLevel(Artifact::ArtifactType::FireUp, 10);
    Game::artifact().SetCurrentArtifactLevel(Artifact::ArtifactType::FireUp, 1);
    Battle::artifact.SetCurrentArtifactLevel(Artifact::ArtifactType::FireUp, 5);

    EXPECT_EQ(hero->ability.midEnvAbility.ATK(), 1034);
    EXPECT_EQ(hero->ability.midEnvAbility.ATK_USER_ARTIFACT_UI(&shown), "1126");
    // A negative id puts the hero on the enemy's side, which takes its artifacts from the battle.
    hero->id = -3;
    EXPECT_EQ(hero->ability.midEnvAbility.ATK(), 1075);
    QFSocial::isHome = false;
    EXPECT_EQ(hero->ability.midEnvAbility.ATK_USER_ARTIFACT_UI(&shown), "1024");
}

TEST_F(UnitAbilityTest, BattlePowerIsTheClassScoreTimesItsWeights) {
    using enum Unit::AttributeType;
    auto& rsc = Game::RSC();
    // The table is emptied first, so that only the three rows added here can give a score.
    rsc.secret_dungeon_stat_power->tDic = {};
    rsc.secret_dungeon_stat_power->tDic.Add(1, {1, 2, 5, 10, 3});
    rsc.secret_dungeon_stat_power->tDic.Add(2, {2, 2, 1, 1, 1});
    rsc.secret_dungeon_stat_power->tDic.Add(3, {3, 1, 1, 0, 1});
    rsc.secret_dungeon_weight_power->list = {{3, 125}, {4, 250}, {5, 500}, {9, 25}};
    rsc.secret_dungeon_mission_unit->tDic.Set(101, {.mission_unit_weight = 150});
    const struct {
        Unit::AttributeType element, boss;
        int32_t purpose, timesListed, enhancement, power;
    } cases[] = {
        {FIRE, FIRE, 1, 0, 0, 1000}, {FIRE, WOOD, 2, 0, 0, 1375},  {FIRE, FIRE, 13, 0, 0, 1250},
        {WATER, WOOD, 1, 0, 0, 500}, {LIGHT, DARK, 1, 0, 0, 1250}, {FIRE, FIRE, 1, 1, 0, 1500},
        {FIRE, FIRE, 1, 2, 0, 2000}, {FIRE, FIRE, 1, 0, 5, 1125},
    };
    // The first case gives the plain score of 1000, so the others show the weights directly, in
    // thousandths. They are added: fire against wood with purpose 2 gets 125 + 250. Each listing
    // in the mission adds 500, so two make 2000, where multiplying would give 2250. An enhancement
    // of 5 adds 5 x 25. A bad match of elements takes away half.
    for (const auto& c : cases) {
        const auto hero = Build::Hero(
            {.attribute = static_cast<int32_t>(c.element), .purpose = c.purpose, .atk_lv1 = 991, .critical = 37.9f});
        hero->SetExtra_Skill2_Rate(c.enhancement);
        EXPECT_EQ(hero->BattlePowerValue(c.boss, std::vector(c.timesListed, hero->rsc_id)), c.power);
    }
    EXPECT_THROW(Build::Hero({.class_index = 1})->BattlePowerValue(FIRE, {}), ArgumentError) << "a base of 0";
}

TEST_F(UnitAbilityTest, StatOptionsHaveValuesAndTexts) {
    const auto hero = Build::Hero({.atk_lv1 = 1001, .speed = 105});
    const struct {
        Stat type;
        int32_t value;
        float points;
        const char* text;
    } cases[] = {
        {Stat::ATTACK_RATE, 15, 150, "Attack +15%"},
        {Stat::SPEED_RATE, 10, 10, "Speed +10%"},
        {Stat::HP_PLUS, 7, 7, "Health +7"},
        {Stat::WAVE_HEAL_PLUS, 7, 7, "Healing between waves +7%"},
        {Stat::CRITICAL_DAMAGE_DEFENCE_RATE, 7, 7, " +7%"},
        {Stat::NONE, 7, 0, " "},
        {Stat{33}, 7, 0, " +7%"},
    };
    // Rates are worked out from the hero's own stat and cut: 15 % of 1001 is 150, and 10 % of 105
    // is 10. Plus options give their value as it is. A type without a name leaves only the space
    // that joins the two texts, and an unknown one such as 33 gives no points but is still written
    // as a percentage.
    for (const auto& c : cases) {
        EXPECT_EQ(StatUtil::GetValue(hero.get(), c.type, c.value), c.points) << c.text;
        EXPECT_EQ(StatUtil::GetOptionText(c.type) + " " + StatUtil::GetOptionValueText(c.type, c.value), c.text);
    }
    // The third argument takes the place of the number, while sign and percent remain.
    EXPECT_EQ(StatUtil::GetOptionValueText(Stat::DODGE_RATE, 12, "??"), "+??%");
}

class StatsAfterLoginTest : public SeasonedTest {};

TEST_F(StatsAfterLoginTest, AFittedHeroIsStrongerThanItsBaseAndTheSameAfterARestart) {
    // The hero is looked up inside the lambda, so the second call reads the one loaded after the
    // restart and not an instance kept from before.
    const auto stats = [] {
        const auto hero = UnitManager::GetUnit(112, kAnyOwner);
        const FinalAbility& battle = hero->ability.fEnvAbility;
        EXPECT_GT(battle.ATK(), hero->ability.baseAbility.ATK());
        EXPECT_GT(hero->BattleAwakenedSkillCount(), 0);
        return std::array{battle.ATK(), battle.DEF(), battle.FULL_HP(), battle.ATB_SPEED(),
                          hero->BattlePowerValue(Unit::AttributeType::WOOD, {})};
    };
    const auto before = stats();
    // Without this, stats that were 0 both times would pass the comparison below.
    EXPECT_THAT(before, testing::Each(testing::Gt(0)));
    Restart();
    EXPECT_EQ(stats(), before);
}

}  // namespace
}  // namespace gh
