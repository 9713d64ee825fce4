#include <set>

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "battle/skills/SkillPatternInfo.h"
#include "battle/targeting/AwakenedSkillBattleControl.h"
#include "core/UtilTime.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "support/GameTest.h"
#include "support/HeroBuilder.h"

namespace gh {
namespace {

class UnitSkillsTest : public GameTest {
protected:
    using enum Equipment::EQUIPMENT_TYPE;
    using enum Jewel::JEWEL_SHAPE;
    using enum SkillPatternInfo::PATTERN;
    using Origin = AwakenedSkillInstance::CREATE_TYPE;

    static int32_t IdOf(const ActiveSkill* skill) { return skill ? skill->active_skill_rsc_id : 0; }
    static int32_t NewAwakened(AwakenedSkill row = {}) {
        return Build::AwakenedRow(std::move(row)).awakened_skill_rsc_id;
    }
};

TEST_F(UnitSkillsTest, AnAwakenedSwapNeedsItsJewelsAndKeepsAdvancementOut) {
    const int32_t swap = NewAwakened({.condition_lv = 3,
                                      .awakeningJewelCondition = {{CIRCLE}, {CIRCLE}},
                                      .apply_value = 103,
                                      .apply_pattern = SKILL_CHANGE_2,
                                      .condition_equip = 2});
    const auto hero = Build::Hero({.active_skill_id_list = {101, 102},
                                   .awakened_skill_id_list = {swap},
                                   .advanced_skill_type = 1,
                                   .advanced_skill_index = 2,
                                   .advanced_skill_id = 151});
    hero->isAdvanced = true;
    const struct {
        Equipment::EQUIPMENT_TYPE slot;
        Build::Jewels jewels;
        int32_t skill;
    } cases[] = {
        {WEAPON, {Build::Gem(CIRCLE, 3), Build::Gem(CIRCLE, 3)}, 102},
        {ARMOR, {Build::Gem(CIRCLE, 3), Build::Gem(CIRCLE, 2), Build::Gem(SQUARE, 3)}, 102},
        {ARMOR, {Build::Gem(CIRCLE, 3), Build::Gem(SQUARE, 3), Build::Gem(CIRCLE, 4)}, 103},
    };
    for (const auto& c : cases) {
        hero->SetEquipment(Build::Piece(c.slot, {}, c.jewels), true);
        EXPECT_EQ(IdOf(hero->GetRealActiveSkill(0, false)), 101);
        EXPECT_EQ(IdOf(hero->GetRealActiveSkill(1, false)), c.skill);
        EXPECT_EQ(hero->AwakeningSkillCount(true), c.skill == 103 ? 1 : 0);
    }
    EXPECT_EQ(hero->GetRealActiveSkill(2, false), nullptr);
}

TEST_F(UnitSkillsTest, MonstersAndDoppelgangersFightAtFullStrengthExceptInTheArena) {
    Stage story{.type = 0}, arena{.type = 2};
    const struct {
        Stage* stage;
        int32_t purpose;
        bool isDoppelganger, isAwake, isAdvanced;
    } cases[] = {
        {nullptr, 3, false, false, false}, {&story, 3, false, true, true}, {&arena, 3, true, false, false},
        {&story, 1, false, false, false},  {&story, 1, true, true, true},  {&story, 15, false, false, true},
    };
    for (const auto& c : cases) {
        BattleInfo::CurrentStage = c.stage;
        const auto unit = Build::Hero({.purpose = c.purpose,
                                       .awakened_skill_id_list = {1},
                                       .advanced_skill_type = 2,
                                       .advanced_skill_index = 1,
                                       .advanced_skill_id = 2});
        unit->IsDoppelganger = c.isDoppelganger;
        EXPECT_EQ(unit->IsAwakening(0), c.isAwake);
        EXPECT_EQ(unit->GetRealAwakendSkill(0)->awakened_skill_rsc_id, c.isAdvanced ? 2 : 1);
    }
    BattleInfo::CurrentStage = nullptr;
}

TEST_F(UnitSkillsTest, AFetchWritesTheHerosCoolTimeIntoTheSharedRow) {
    const ActiveSkill& skill = Build::ActiveRow({.cooltime = 5});
    for (const auto& [saved, coolTime] : {std::pair{1, 4}, {9, 2}, {0, 5}}) {
        const auto hero = Build::Hero({.active_skill_id_list = {IdOf(&skill)}});
        Build::Grant(*hero, {.apply_value = saved, .apply_pattern = ACTIVESKILL_COOLTIME_RATE_DOWN});
        hero->GetRealActiveSkill(0, true);
        EXPECT_EQ(skill.cooltime_cypher, coolTime);
    }
}

TEST_F(UnitSkillsTest, LegendJewelsGiveTheBestSkillThatTheirNumberReaches) {
    const struct {
        std::vector<int32_t> skills;
        int32_t jewels, expected;
    } cases[] = {
        {{1, 0, 3, 0}, 3, 3}, {{1, 0, 3, 0}, 2, 1}, {{1, 2}, 2, 2}, {{1, 2}, 4, 2},
        {{1}, 1, 1},          {{0, 2}, 1, 0},       {{}, 1, 0},
    };
    for (const auto& c : cases) {
        Game::RSC().legend_effect->tDic.Set(9, {9, c.skills});
        Build::Jewels jewels;
        while (std::ssize(jewels) < c.jewels) jewels.push_back(Build::Gem(HEART, 1, {}, 9));
        const auto hero = Build::Hero();
        hero->SetEquipment(Build::Piece(WEAPON, {}, jewels), true);
        const AwakenedSkill* skill = hero->GetBattleAwakenedSkill(0);
        EXPECT_EQ(skill ? skill->awakened_skill_rsc_id : 0, c.expected);
        hero->SetEquipment(hero->equiped_weapon, false);
        EXPECT_EQ(hero->JewelLegendSkillCount(), 0);
    }
}

TEST_F(UnitSkillsTest, TheBattleSetUpGathersEverySourceInOrder) {
    const auto hero = Build::Hero({.awakened_skill_id_list = {1, NewAwakened({.unique_number = 55})},
                                   .hidden_awakened_skill_id_list = {NewAwakened()}});
    hero->AddTeamBuff(Build::AwakenedRow({.unique_number = 55}));
    hero->AddTeamBuff(Build::AwakenedRow({}));
    hero->AddCommonBuff(Build::AwakenedRow({}));
    hero->AddPetBuff(Build::AwakenedRow({}));
    hero->legendAwakenSkillList = {&Build::AwakenedRow({})};
    const auto rune = hero->equipedRuneList.emplace_back(std::make_shared<QFRuneInstance>());
    rune->blessing_id = rune->blessing_lv = 1;
    const auto card = hero->equiped_card = std::make_shared<QFCardInstance>();
    card->SetSkillRSCID(301);
    card->DateWorkFinish = Util::QuickServerTime() + 2;
    const auto origins = [&] {
        std::vector<Origin> found;
        for (const auto& held : hero->battleAwakenSkillList) found.push_back(held->createType);
        return found;
    };

    using enum Origin;
    hero->UpdateAwakendSkill();
    EXPECT_THAT(origins(), testing::ElementsAre(EQUIPMENT, JEWEL, RUNE, CARD));
    AwakenedSkillBattleControl::SetupAwakenedSkillForBattle(*hero);
    EXPECT_THAT(origins(), testing::ElementsAre(EQUIPMENT, UNIT, JEWEL, COMMON, PET, CARD, RUNE, HIDDEN));
    EXPECT_EQ(hero->battleUniqueAwakenSkillList.size(), 1u);

    EXPECT_TRUE(hero->GetBattleAwakenedSkillEnable(5));
    RunFor(3);
    EXPECT_FALSE(hero->GetBattleAwakenedSkillEnable(5)) << "the card has worn out";
}

TEST_F(UnitSkillsTest, RunesStackForTheirWearerAlone) {
    const AwakenedSkill& skill =
        Build::AwakenedRow({.apply_value = 10, .apply_pattern = CRITICAL_RATE_UP, .applyval_upgrade = 1});
    const auto two = Build::Hero(), one = Build::Hero();
    for (const auto& hero : {two, two, one}) AwakenedSkillBattleControl::AddAwakenedSkill(*hero, skill, Origin::RUNE);
    EXPECT_EQ(two->CurrentApplyValue(skill), 20);
    EXPECT_EQ(two->ability.midEnvAbility.CRITICAL_RATE(), 30);  // The second rune adds the stacked value.
    EXPECT_EQ(one->CurrentApplyValue(skill), 10);
    EXPECT_EQ(skill.apply_value_cypher, 10);
}

TEST_F(UnitSkillsTest, WhatAJewelLendsOrAMateSharesAddsToTheHerosOwn) {
    std::set<int32_t> skills;
    for (const auto& [group, effect] : Game::RSC().legend_effect->tDic)
        skills.insert(effect.awakenSkillList.begin(), effect.awakenSkillList.end());
    for (const auto& [id, skill] : Game::RSC().awakened_skill->dic) {
        if (skill.Range() == AwakenedSkill::RANGE_TYPE::WHOLE) skills.insert(id);
    }
    for (const int32_t id : skills) {
        const AwakenedSkill& skill = Game::RSC().awakened_skill->dic.At(id);
        const auto hero = Build::Hero();
        for (const Origin origin : {Origin::EQUIPMENT, Origin::JEWEL})
            AwakenedSkillBattleControl::AddAwakenedSkill(*hero, skill, origin);
        EXPECT_EQ(hero->GetBattleAwakenedSkillApplyValue(skill), skill.apply_value) << skill.field_name;
    }
}

TEST_F(UnitSkillsTest, UpgradesAddTheirValuesSomeAfterARoll) {
    const auto hero = Build::Hero({.attribute = 2});
    const auto& skill = Build::Grant(*hero, {.apply_value = 10, .apply_pattern = DODGE_RATE_UP, .unique_number = 5});
    Build::Grant(*hero, {.check_value = 7,
                         .apply_value = 3,
                         .apply_pattern = DODGE_RATE_UP_ADD_WATER_ATTRIBUTE_UP,
                         .checkval_upgrade = 1,
                         .applyval_upgrade = 1,
                         .unique_number = 5});
    EXPECT_EQ(hero->GetBattleAwakenedSkillCheckValue(skill), 7);
    EXPECT_EQ(hero->ability.midEnvAbility.DODGE_RATE(), 13) << "another value leaves the pattern";

    Build::Grant(*hero, {.check_value = 40,
                         .check_pattern = 1,
                         .apply_value = 10,
                         .apply_pattern = DODGE_RATE_UP_ADD_WATER_ATTRIBUTE_UP,
                         .applyval_upgrade = 2,
                         .unique_number = 5});
    const Build::Draws draws{4000, 4001, 0};
    EXPECT_EQ(hero->ability.midEnvAbility.DODGE_RATE(), 13 + 10 + 25);
    EXPECT_EQ(hero->ability.midEnvAbility.DODGE_RATE(), 13 + 25);
    EXPECT_EQ(hero->ability.midEnvAbility.CRITICAL_RATE(), 0) << "it rolls for other stats too";
}

TEST_F(UnitSkillsTest, ImmunitiesGuardAgainstTheirOwnAilments) {
    using Kind = Pattern::PATTERN_TYPE;
    const std::pair<int32_t, Kind> ailments[] = {{STUN, Kind::GROGGY},
                                                 {POISON, Kind::CONT_DMG},
                                                 {BURN, Kind::CONT_DMG},
                                                 {ATK_DOWN, Kind::WEAKEN},
                                                 {ATK_UP, Kind::BOOST}};
    const std::pair<int32_t, std::vector<int32_t>> cases[] = {
        {STUN_IMMUNE, {STUN}},
        {POISON_IMMUNE_BY_WAVE, {POISON}},
        {IMMUNE_SLEEP_AND_CONFUSION_AND_STUN, {STUN}},
        {IMMUNE_BLEED_AND_BURN_AND_FROSTBITE, {BURN}},
        {GROGGY_IMMUNE, {STUN}},
        {GROGGY_AND_CONT_DNG_IMMUNE, {STUN, POISON, BURN}},
        {WEAKEN_IMMUNE, {ATK_DOWN}},
        {CONT_DMG_IMMUNE, {POISON, BURN}},
        {WHOLE_IMMUNE, {STUN, POISON, BURN, ATK_DOWN}},
    };
    const Build::Draws none;  // A chance of 100 is not rolled.
    for (const auto& [immunity, expected] : cases) {
        const auto hero = Build::Hero();
        Build::Grant(*hero, {.apply_value = 100, .apply_pattern = immunity});
        std::vector<int32_t> blocked;
        for (const auto& [ailment, kind] : ailments) {
            Build::PatternRow(ailment, kind);
            if (hero->CheckSpellImmuneByAwakenedSkill({.buff_type = kind != Kind::BOOST, .pattern_rsc_id = ailment}))
                blocked.push_back(ailment);
        }
        EXPECT_EQ(blocked, expected) << immunity;
    }
}

TEST_F(UnitSkillsTest, ImmunitiesRollInOrderButOtherPatternsAskOnlyTheFirstSkill) {
    const auto hero = Build::Hero();
    Build::Grant(*hero, {.apply_value = 30, .apply_pattern = WHOLE_IMMUNE});
    Build::Grant(*hero, {.check_value = 50, .apply_pattern = STUN_IMMUNE, .checkval_upgrade = 1});
    Build::Grant(*hero, {.check_value = 50, .apply_pattern = UNSPELL_BUFF_IMMUNE, .checkval_upgrade = 1});
    Build::Grant(*hero, {.apply_pattern = UNSPELL_BUFF_IMMUNE});
    const Buff stun{.buff_type = 1, .pattern_rsc_id = STUN};

    const Build::Draws draws{29, 30, 49, 30, 50, 50};
    EXPECT_EQ(hero->CheckSpellImmuneByAwakenedSkill(stun), WHOLE_IMMUNE);
    EXPECT_EQ(hero->CheckSpellImmuneByAwakenedSkill(stun), STUN_IMMUNE);
    EXPECT_EQ(hero->CheckSpellImmuneByAwakenedSkill(stun), 0);
    EXPECT_FALSE(hero->CheckUnspellBuffImmuneAwakenedSkill());
    hero->GetBattleAwakenedSkillInstance(2)->onceEnable = false;
    EXPECT_TRUE(hero->CheckUnspellBuffImmuneAwakenedSkill());
}

TEST_F(UnitSkillsTest, AUseLimitIsPassedByTheAttemptAfterTheLast) {
    const auto hero = Build::Hero();
    Build::Grant(*hero, {.awakend_skill_max_count = 2});
    Build::Grant(*hero, {});
    for (const bool isOver : {false, false, true, true}) {
        EXPECT_EQ(hero->GetBattleAwakenedSkillLimitCount(0), isOver);
        EXPECT_FALSE(hero->GetBattleAwakenedSkillLimitCount(1));
    }
}

TEST_F(UnitSkillsTest, ItCountsTheSummonsAndTargetsOfItsSkills) {
    auto& summons = Game::RSC().summon->tDic;
    Build::PatternRow(9700001, Pattern::PATTERN_TYPE::SUMMON);
    const int32_t call =
        IdOf(&Build::ActiveRow({.activeSkillPatternInfo = {{1050, 9700001, 0, 100}},
                                .buff2_rsc_id = Build::BuffRow({.pattern_rsc_id = DREAM}).buff_rsc_id}));
    const int32_t awake = NewAwakened({.apply_pattern = 9700001});
    const int32_t asleep = NewAwakened({.awakeningJewelCondition = {{CIRCLE}}, .apply_pattern = 9700001});
    summons.Set(call, {{.summon_number = 1}, {.summon_number = 2}});
    summons.Set(DREAM, {{.summon_number = 10}});
    summons.Set(awake, {{.summon_number = 100}});
    const int32_t drain =
        IdOf(&Build::ActiveRow({.activeSkillPatternInfo = {{2002, 101100, 100, 100}, {4000, 201100, 50, 100}}}));
    const int32_t cleanse = IdOf(&Build::ActiveRow({.activeSkillPatternInfo = {{1047, 399000, 0, 100}}}));
    const auto hero = Build::Hero(
        {.normal_skill = 1, .active_skill_id_list = {call, drain, cleanse}, .awakened_skill_id_list = {awake, asleep}});

    EXPECT_EQ(hero->GetSummonUnitCount(), 113);
    EXPECT_EQ(
        std::tuple(hero->NormalTargetMax(), hero->AttackTargetMax(), hero->CureTargetMax(), hero->ActiveTargetMax()),
        std::tuple(1, 3, 3, 9));
}

TEST_F(UnitSkillsTest, EnhancementIsAChanceThatGearAddsTo) {
    const auto hero = Build::Hero({.active_skill_id_list = {112, 102},
                                   .advanced_skill_type = 1,
                                   .advanced_skill_index = 2,
                                   .advanced_skill_id = 151});
    const ActiveSkill& skill = *hero->GetRealActiveSkill(0, false);
    const Build::Draws draws{39, 40, 99};
    EXPECT_FALSE(EnhancedActiveSkillSys::Apply(*hero, skill, /*reserve=*/true));

    hero->SetExtra_Skill1_Rate(30);
    hero->SetExtra_Skill1_Rate(101);
    hero->SetExtra_Skill2_Rate(5);
    hero->SetEquipment(
        Build::Piece(WEAPON, {{}, {.type = EquipmentOption::OPTION_FUNCTION_TYPE::EXTRA_SKILL_1_RATE, .value = 10.9f}}),
        true);
    EXPECT_EQ(hero->GetEnhanceSkillRate(112, true), 40);
    EXPECT_EQ(hero->GetEnhanceSkillRate(151, true), 5);
    EXPECT_EQ(hero->GetEnhanceSkillRate(103, true), 0);
    EXPECT_TRUE(EnhancedActiveSkillSys::Apply(*hero, skill, false));
    EXPECT_FALSE(EnhancedActiveSkillSys::Apply(*hero, skill, false));
    EXPECT_TRUE(EnhancedActiveSkillSys::Apply(*hero, skill, true));
}

TEST_F(UnitSkillsTest, TheEnhancedVariantOverridesWhatItsRowNames) {
    using Steps = std::vector<std::array<int32_t, 4>>;
    const struct {
        std::vector<ActiveSkillPatternInfo> plain;
        EnhancedActiveSkill row;
        Steps expected;
    } cases[] = {
        {{{1, 2, 3, 50}}, {.pattern1 = 9, .pattern2 = 9}, {{1, 9, 3, 100}}},
        {{{1, 2, 3, 50}}, {.value1 = 9, .target2 = 8}, {{1, 2, 9, 100}, {8, 0, 0, 100}}},
        {{{1, 2, 3, 50}, {4, 5, 6, 50}, {7, 7, 7, 50}}, {.value2 = 9}, {{1, 2, 3, 100}, {4, 5, 9, 100}}},
    };
    for (const auto& c : cases) {
        const ActiveSkill& skill = Build::ActiveRow({.activeSkillPatternInfo = c.plain});
        EXPECT_EQ(EnhancedActiveSkillSys::GetEnhancedActiveSkill(skill), nullptr);
        Game::RSC().enhanced_active_skill->dic.Add(IdOf(&skill), c.row);
        const auto variant = EnhancedActiveSkillSys::GetEnhancedActiveSkill(skill);
        Steps steps;
        for (const auto& step : variant->activeSkillPatternInfo)
            steps.push_back({step.target, step.pattern, step.value_cypher, step.prob});
        EXPECT_EQ(steps, c.expected);
    }
}

}  // namespace
}  // namespace gh
