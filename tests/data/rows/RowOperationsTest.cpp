/*
 * Checks the look-ups and small calculations of the row types and their tables, with rows built in
 * place or parsed from short texts in the form of the data files. The values sit at the edges: the
 * second in which a state changes, two rows that match equally, a key that is missing. What a
 * look-up gives for a missing row differs from table to table (null, 0, -1, false or an error),
 * and the tests pin down which.
 */
#include <gmock/gmock.h>

#include <memory>
#include <string>

#include "data/schema/ArtifactRows.h"
#include "data/schema/ClientRows.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/EventRows.h"
#include "data/schema/ExploreRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/RaidRows.h"
#include "data/schema/RewardRows.h"
#include "data/schema/RuneRows.h"
#include "data/schema/SecretDungeonRows.h"
#include "data/schema/ShopRows.h"
#include "data/schema/SkillRows.h"
#include "data/wire/TextForm.h"

namespace gh {
namespace {

// The row is the own attribute and the column the other one. Fire, wood and water form a ring with
// opposite signs, so fire against wood is 1 and wood against fire is -1, while light and dark both
// have 1 against each other.
TEST(HeroRows, AttributesBeatEachOther) {
    // Against none, fire, water, wood, light, dark and a number that is no attribute.
    constexpr int kAdvantage[7][7] = {
        {0, 0, 0, 0, 0, 0, 0},   // none
        {0, 0, -1, 1, 0, 0, 0},  // fire
        {0, 1, 0, -1, 0, 0, 0},  // water
        {0, -1, 1, 0, 0, 0, 0},  // wood
        {0, 0, 0, 0, 0, 1, 0},   // light
        {0, 0, 0, 0, 1, 0, 0},   // dark
        {0, 0, 0, 0, 0, 0, 0},
    };
    for (int own = 0; own < 7; ++own) {
        for (int other = 0; other < 7; ++other) {
            EXPECT_EQ(Unit{.attribute = own}.CompareAttribute({.attribute = other}), kAdvantage[own][other])
                << own << " against " << other;
        }
    }
}

TEST(SkillRows, OnlyTheLegacyMarkerTakesTheMainTarget) {
    // Indexes count from 0. Entry 1 gives its own 4001, entry 2 holds 4000 and gives the 2047 of
    // entry 0 instead, and index 3 lies past the end.
    const ActiveSkill skill{.activeSkillPatternInfo = {{2047, 1, 0, 0}, {4001, 2, 0, 0}, {4000, 3, 0, 0}}};
    EXPECT_EQ(skill.GetTargetPatterrnIDByPatternIndex(1), 4001);
    EXPECT_EQ(skill.GetTargetPatterrnIDByPatternIndex(2), 2047);
    EXPECT_THROW(skill.GetTargetPatterrnIDByPatternIndex(3), ArgumentError);
    EXPECT_THROW(ActiveSkill().MainSPI(), ArgumentError);
}

TEST(DungeonRows, ADungeonFollowsItsStages) {
    Dungeon dungeon;
    // With no stages nothing is opened, yet the dungeon counts as cleared, since no stage is left
    // to clear.
    EXPECT_FALSE(dungeon.Opened());
    EXPECT_TRUE(dungeon.ClearDungeon());

    dungeon.list = {{.Opened = true}, {.dungeon_clear = 1}};
    dungeon.list[0].SetStageClear(3);
    // The later result stands even with fewer stars: 3 and then 1 leaves 1.
    dungeon.list[0].SetStageClear(1);
    EXPECT_EQ(dungeon.list[0].ClearStar, 1);
    EXPECT_TRUE(dungeon.Opened());
    EXPECT_FALSE(dungeon.ClearDungeon());
    dungeon.list[1].SetStageClear(2);
    EXPECT_TRUE(dungeon.ClearDungeon());
}

TEST(DungeonRows, ForgettingTheProgressKeepsTheStaticData) {
    // The progress fields start away from their defaults, so that one which the reset forgets
    // shows up.
    Stage stage{.dungeon_clear = 1,
                .ClearStage = true,
                .ClearNeedStage = true,
                .Opened = true,
                .NewStage = true,
                .ClearStar = 3};
    stage.InitializeState();
    EXPECT_FALSE(stage.ClearStage || stage.ClearNeedStage || stage.Opened || stage.NewStage || stage.ClearStar != 0);
    EXPECT_TRUE(stage.DungeonClearStage());
}

TEST(ExploreRows, ARewardWaitsFromTheLastSecond) {
    using enum Explore::State;
    ExploreProtocol table;
    // At 1000 the first row counts, as its time has just come, while the second is one second
    // short. The third counts by its state although its time is far off, and key 5 has no row and
    // must be passed over.
    table.dic.Add(1, {.time = 1000, .state = Exploring});
    table.dic.Add(2, {.time = 1001, .state = Exploring});
    table.dic.Add(3, {.time = 5000, .state = Reward});
    table.dic.Add(4, {.state = Ready});
    table.dic.AddBareKey(5);
    EXPECT_EQ(table.GetRewardCount(1000), 2);
}

TEST(EventRows, ATimeEventOnlyMovesForward) {
    const auto rsc = TextForm::Parse({{"time_event.txt", R"(dic = [
        "fair": {start_time = "1970-01-02 00:00:00", end_time = "1970-01-03 00:00:00", init_value = 9, set_value = 5, end_value = 7}
        "endless": {start_time = "1970-01-02 00:00:00", end_time = "soon", set_value = 5, end_value = 7}
        "never": {set_value = 5}
    ])"}});
    // The steps share one table, so their order matters: once the fair has given 5, a clock set
    // back to 0 still gives 5. It starts at 86400 and ends after 172800, and before the start the
    // answer is 0, not the init_value of 9. An end_time that is no date does not end the event,
    // and without a start_time it does not begin.
    const struct {
        const char* name;
        int64_t now;
        int32_t value;
    } steps[] = {
        {"fair", 86399, 0},  {"fair", 86400, 5},     {"fair", 0, 5},       {"fair", 172800, 5},
        {"fair", 172801, 7}, {"endless", 999999, 5}, {"never", 999999, 0}, {"unknown", 0, -1},
    };
    for (const auto& [name, now, value] : steps) {
        EXPECT_EQ(rsc->time_event->GetProcessedValue(name, now), value) << name << " at " << now;
    }
}

TEST(ShopRows, TheBonusCountsMoreOfTheMainGoods) {
    Shop offer;
    EXPECT_EQ(offer.Type(), QFGoodsType::Type::NONE);
    EXPECT_EQ(offer.QTY(), 0);

    offer.itemList = {{.product_type = 1, .product_amount = 100, .bonus = 1},
                      {.product_type = 1, .product_amount = 20, .bonus = 1},
                      {.product_type = 2, .product_amount = 500, .bonus = 1},
                      {.product_type = 1, .product_amount = 50, .bonus = 2},
                      {.product_type = 1, .product_amount = 3, .bonus = 1}};
    EXPECT_EQ(offer.Type(), QFGoodsType::Type::CRYSTAL);
    EXPECT_EQ(offer.QTY(), 100);
    // The count takes in the first goods too, but they add no bonus. A count of 4 reaches the 20
    // and passes over the goods with another product_type or another bonus; 5 adds the last 3 for
    // 23, and 99 stops at the end of the list.
    for (const auto& [count, bonus] : {std::pair{-1, 0}, {1, 0}, {4, 20}, {5, 23}, {99, 23}}) {
        offer.product_count = count;
        EXPECT_EQ(offer.QTY_BONUS(), bonus) << count;
    }
}

TEST(ShopRows, SomeLimitsHoldForAllGoods) {
    using enum VoradSummonLimit::ACTION_TYPE;
    VoradSummonLimitProtocol table;
    table.list = {{1, 1, 0}, {2, 1, 12}, {3, 5, 77}, {4, 5, 0}, {5, 6, 1}, {6, 9, 1}};
    // SUMMON_AT_STORE needs a row with the same goods: 12 finds row 2, while 0 finds nothing,
    // though row 1 holds a 0. The last three actions take the first row of their action whatever
    // the goods, so BLACKMARKET_REFRESH gets row 3 despite its 77.
    const struct {
        VoradSummonLimit::ACTION_TYPE action;
        int32_t goods, row;
    } cases[] = {{SUMMON_AT_STORE, 12, 2}, {SUMMON_AT_STORE, 0, 0},     {SUMMON_AT_STORE, 13, 0},
                 {RUNE_TICKET, 12, 0},     {BLACKMARKET_REFRESH, 0, 3}, {EQUIPMENT_POWERUP, -1, 5},
                 {RUNE_POWERUP, 8, 6}};
    for (const auto& [action, goods, row] : cases) {
        const VoradSummonLimit* limit = table.GetLimitInfo(action, goods);
        EXPECT_EQ(limit ? limit->id : 0, row) << static_cast<int>(action) << " of " << goods;
    }
}

TEST(ShopRows, AnUnknownCurrencyShowsItsCode) {
    CurrencyCodeProtocol table;
    // The row without a code is passed over, and of two equal codes the first wins. The look-up
    // minds upper and lower case, so "usd" falls back to the code followed by the placeholder.
    table.list = {{1, std::nullopt, "?"}, {2, "USD", "${0}"}, {3, "USD", "second"}};
    EXPECT_EQ(table.GetFormatedStringByCode("USD"), "${0}");
    EXPECT_EQ(table.GetFormatedStringByCode("usd"), "usd {0}");
    EXPECT_EQ(table.GetFormatedStringByCode(""), "");
}

TEST(GearRows, AreFoundByTheirGrades) {
    const auto rsc = TextForm::Parse({
        {"equipment_extraction_info.txt", "dic = [6004: {bonus_index = 1}]"},
        {"equipment_extraction_bonus.txt", "dic = [1: {bonus_info = [65: 30, 66: 0]}]"},
        {"equipment_transcend_cost.txt", "tDic = [305: {gold_amount = 9}]"},
        {"equipment_powerup_stone.txt", R"(list = [{equipment_quality = 5, powerup_level = 8}
            {equipment_quality = 5, powerup_level = 9, powerup_stone_quantity = 1}
            {equipment_quality = 5, powerup_level = 9, powerup_stone_quantity = 2}])"},
        {"equipment_undress_cost.txt", "list = [{equipment_quality = 2, equipment_rarity = 3, cost = 40}]"},
        {"rune_powerup_material.txt", "dic = [2: [{powerup_level = 1, material_experience = 50, powerup_cost = 700}]]"},
        {"rune_upgrade_rate.txt", "dic = [2: [{powerup_level = 0}, {powerup_level = 1, upgrade_rate = 15}]]"},
        {"artifact.txt", "tDic = [9: {tData = [0: {}, 1: {effect = 2}]}]"},
    });
    // The arguments 6 and 4 lead to the key 6004 in this order; swapped they miss it. Below, 3 and
    // 5 lead to 305 in the same way.
    EXPECT_TRUE(rsc->equipment_extraction_info->IsEquipmentExtraction(6, 4));
    EXPECT_EQ(rsc->equipment_extraction_info->GetEquipExtractionInfo(4, 6), nullptr);
    EXPECT_EQ(rsc->equipment_transcend_cost->Get(3, 5)->gold_amount, 9);
    // Two rows match level 9, and the first one is given.
    EXPECT_EQ(rsc->equipment_powerup_stone->GetStoneInfo(5, 9)->powerup_stone_quantity, 1);
    EXPECT_EQ(rsc->equipment_powerup_stone->GetStoneInfo(6, 9), nullptr);
    EXPECT_EQ(rsc->equipment_undress_cost->GetUndressCost({.equipment_quality = 2, .equipment_rarity = 3})->cost, 40);
    EXPECT_EQ(rsc->equipment_undress_cost->GetUndressCost({.equipment_quality = 2}), nullptr);

    using enum QFGoodsType::Type;
    EXPECT_TRUE(rsc->equipment_extraction_bonus->IsContainType(POWERUP_STONE, 1));
    EXPECT_FALSE(rsc->equipment_extraction_bonus->IsContainType(BLESSED_POWERUP_STONE, 1));
    EXPECT_FALSE(rsc->equipment_extraction_bonus->IsContainType(GOLD, 1));
    EXPECT_FALSE(rsc->equipment_extraction_bonus->IsContainType(POWERUP_STONE, 2));

    EXPECT_EQ(rsc->rune_powerup_material->GetEexperience(2, 1), 50);
    EXPECT_EQ(rsc->rune_powerup_material->GetPowerUpCost(2, 1), 700);
    EXPECT_EQ(rsc->rune_powerup_material->GetPowerUpCost(2, 2), 0);
    // Level 1 is the second row here but the first in the material list, so rows are found by
    // their powerup_level and not by their place.
    EXPECT_EQ(rsc->rune_upgrade_rate->GetRate(2, 1), 15);
    EXPECT_EQ(rsc->rune_upgrade_rate->GetRate(3, 1), 0);

    using enum Artifact::ArtifactType;
    EXPECT_EQ(rsc->artifact->tDic.At(EnergyInc).GetLevelMax(), 1);
    EXPECT_EQ(rsc->artifact->GetArtifactData(EnergyInc, 1).effect, 2);
    // Unlike the look-ups above, a missing level is raised and not answered with null or 0.
    EXPECT_THROW(rsc->artifact->GetArtifactData(EnergyInc, 2), ArgumentError);
}

TEST(CostumeRows, AnAddedRowReplacesTheOldOne) {
    CostumeInfoProtocol table;
    table.Add({.costume_rsc_id = 7, .img_id = 1});
    // The same costume_rsc_id replaces the row here, where RowMap::Add itself raises an
    // ArgumentError.
    table.Add({.costume_rsc_id = 7, .img_id = 2});
    EXPECT_EQ(table.dic.Count(), 1);
    EXPECT_EQ(table.dic.At(7).img_id, 2);
}

TEST(RowLookups, PickAmongEqualsAndHaveDefaults) {
    const auto rsc = TextForm::Parse({
        {"boss_raid.txt", "list = [{index = 2, stage_id = 20}, {index = 2, stage_id = 21}]"},
        {"reward_data.txt", "tList = [{group = 3, index = 1}, {group = 3, index = 1}, {group = 4, index = 2}]"},
        {"secret_dungeon_event_reward.txt", "list = [{id = 1}, {id = 2}, {id = 1}]"},
        {"guild_mission_level_info.txt", "dic = [5: 3]"},
        {"update_function_control.txt", R"(tDic = ["off": 0])"},
    });
    // Of two matching rows GetStageID gives the first and GetGroup the last. The two rows of group
    // 3 are alike in content, so their addresses have to tell them apart.
    EXPECT_EQ(rsc->boss_raid->GetStageID(2), 20);
    EXPECT_EQ(rsc->boss_raid->GetStageID(3), 0);
    EXPECT_EQ(rsc->reward_data->GetGroup(3, 1), &rsc->reward_data->tList[1]);
    EXPECT_EQ(rsc->reward_data->GetGroup(3, 2), nullptr);
    const auto& rewards = *rsc->secret_dungeon_event_reward;
    EXPECT_THAT(rewards.GetRewardListByID(1), testing::ElementsAre(&rewards.list[0], &rewards.list[2]));
    EXPECT_EQ(rsc->guild_mission_level_info->GetMissionLevel(5), 3);
    EXPECT_EQ(rsc->guild_mission_level_info->GetMissionLevel(6), 0);
    EXPECT_EQ(rsc->update_function_control->GetFunctionValue("off"), 0);
    // The -1 tells a missing name from a stored 0, which the 0 of GetMissionLevel can't do.
    EXPECT_EQ(rsc->update_function_control->GetFunctionValue("other"), -1);
}

}  // namespace
}  // namespace gh
