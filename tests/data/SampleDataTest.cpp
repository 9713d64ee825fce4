#include <algorithm>
#include <set>

#include "app/Game.h"
#include "data/RowTexts.h"
#include "data/schema/ArtifactRows.h"
#include "data/schema/BuffRows.h"
#include "data/schema/CardRows.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/EventRows.h"
#include "data/schema/ExploreRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/PetRows.h"
#include "data/schema/PlayerRows.h"
#include "data/schema/QuestRows.h"
#include "data/schema/RaidRows.h"
#include "data/schema/RuneRows.h"
#include "data/schema/ShopRows.h"
#include "data/schema/SkillRows.h"
#include "data/schema/TicketRows.h"
#include "data/schema/TowerRows.h"
#include "support/GameTest.h"

namespace gh {
namespace {

// An id of 0 refers to nothing.
template <class Key, class Row>
void ExpectIn(const RowMap<Key, Row>& table, const std::vector<int32_t>& ids) {
    for (const int32_t id : ids) {
        EXPECT_TRUE(id == 0 || table.Find(id)) << "there is no " << ClassNameOf(typeid(Row)) << " " << id;
    }
}

// Every row knows its own key and has a name.
template <class Row>
void ExpectNamed(const RowMap<int32_t, Row>& table, int32_t Row::* id, std::string Row::* name) {
    for (const auto& [key, row] : table) {
        EXPECT_EQ(row.*id, key) << ClassNameOf(typeid(Row));
        EXPECT_THAT(row.*name, testing::ContainsRegex("^[A-Z]")) << ClassNameOf(typeid(Row)) << " " << key;
    }
}

class SampleDataTest : public GameTest {
protected:
    void ExpectGoods(int32_t type, int32_t id) const {
        using enum QFGoodsType::Type;
        switch (static_cast<QFGoodsType::Type>(type)) {
            case UNIT_TICKET: return ExpectIn(rsc.ticket_unit->dic, {id});
            case EQUIPMENT_TICKET: return ExpectIn(rsc.ticket_equipment->dic, {id});
            case JEWEL_TICKET: return ExpectIn(rsc.ticket_jewel->dic, {id});
            case ADVANCES_SOUL_TICKET: return ExpectIn(rsc.ticket_advances_soul->dic, {id});
            case UNIT_APPOINT_FIXED: return ExpectIn(rsc.fixed_unit_info->tDic, {id});
            case COSTUME_APPOINT: return ExpectIn(rsc.costume_info->dic, {id});
            case BOOSTER_EXPERIENCE:
            case BOOSTER_GOLD: return ExpectIn(rsc.boost->tDic, {id});
            default: EXPECT_EQ(id, 0) << "goods of type " << type << " are not checked yet";
        }
    }

    void ExpectOffer(int32_t id) const {
        EXPECT_NE(std::ranges::find(rsc.shop->list, id, &Shop::id), rsc.shop->list.end()) << "there is no offer " << id;
    }

    GhRSC& rsc = Game::RSC();
    const GeneralProtocol& general = *rsc.general;
};

TEST_F(SampleDataTest, HasEveryTable) {
    auto expectPresent = [](int, const char* name, const auto& table) { EXPECT_TRUE(table) << name; };
    rsc.Fields(expectPresent);
}

TEST_F(SampleDataTest, HeroesAndSkillsHangTogether) {
    for (const auto& [id, unit] : rsc.unit->dic) {
        ExpectIn(rsc.active_skill->dic, {unit.normal_skill});
        const bool changesPassive = unit.advanced_skill_type == static_cast<int32_t>(Unit::AdvancedSkillType::AWAKEN);
        if (changesPassive) ExpectIn(rsc.awakened_skill->dic, {unit.advanced_skill_id});
        if (!changesPassive) ExpectIn(rsc.active_skill->dic, {unit.advanced_skill_id});
        ExpectIn(rsc.active_skill->dic, unit.active_skill_id_list);
        ExpectIn(rsc.awakened_skill->dic, unit.awakened_skill_id_list);
        std::set<int32_t> pieces;  // The screens show one awakened skill for each.
        for (const int32_t skill : unit.awakened_skill_id_list)
            EXPECT_TRUE(pieces.insert(rsc.awakened_skill->dic.At(skill).condition_equip).second) << id;
    }
    for (const auto& [id, skill] : rsc.active_skill->dic) {
        ExpectIn(rsc.skill_effect->dic, {skill.effect_rsc_id});
        ExpectIn(rsc.buff->dic, {skill.buff1_rsc_id, skill.buff2_rsc_id});
        EXPECT_EQ(skill.cooltime_cypher, skill.cooltime) << id;
        for (const auto& step : skill.activeSkillPatternInfo) {
            ExpectIn(rsc.pattern->dic, {step.pattern});
            ExpectIn(rsc.target->dic, {step.IsLegacyTarget() ? skill.MainSPI().target : step.target});
            EXPECT_EQ(step.value_cypher, step.value) << id;
        }
    }
    for (const auto& [id, skill] : rsc.awakened_skill->dic) {
        ExpectIn(rsc.pattern->dic, {skill.apply_pattern});
        ExpectIn(rsc.target->dic, {skill.apply_target});
        ExpectIn(rsc.buff->dic, {skill.buff_rsc_id});
    }
    for (const auto& [id, buff] : rsc.buff->dic) ExpectIn(rsc.pattern->dic, {buff.pattern_rsc_id});
    for (const auto& [id, fixed] : rsc.fixed_unit_info->tDic) ExpectIn(rsc.unit->dic, {fixed.unit_rsc_id});
    for (const auto& [id, heroes] : rsc.ticket_unit_rsc_ids->tDic) ExpectIn(rsc.unit->dic, heroes);
    ExpectIn(rsc.unit->dic,
             {general.initial_leader_unit_rsc_id, general.tutorial_boss_id, general.tutorial_unit_1,
              general.tutorial_unit_2, general.tutorial_unit_3, general.tutorial_unit_4, general.tutorial_unit_5});
    ExpectIn(rsc.buff->dic, {general.runedungeon_buff_id});
}

TEST_F(SampleDataTest, StagesAndWavesHangTogether) {
    RowMap<int32_t, Stage> stages;
    for (const auto& [id, dungeon] : rsc.dungeon->dic) {
        for (const Stage& stage : dungeon.list) {
            EXPECT_EQ(std::pair(stage.dungeon_id, stage.type), std::pair(id, dungeon.type)) << stage.stage_id;
            ExpectIn(stages, {stage.need_clear_stage_id});
            ExpectIn(rsc.unit->dic, {stage.boss});
            ExpectIn(rsc.wave_detail->tDic, stage.waveList);
            stages.Add(stage.stage_id, stage);
        }
    }
    for (const auto& [id, wave] : rsc.wave_detail->tDic) {
        ExpectIn(stages, {wave.stage_id});
        for (const WaveUnit& enemy : wave.tUnitList) ExpectIn(rsc.unit->dic, {enemy.rsc_id});
    }
    for (const BossRaid& raid : rsc.boss_raid->list) ExpectIn(stages, {raid.stage_id});
    for (const auto& [id, floors] : rsc.tower_reward_info->dic) {
        for (const TowerReward& floor : floors) ExpectIn(stages, {floor.stage_id});
    }
    ExpectIn(stages, {general.tutorial_stage_id, general.last_floor_tower_stage_id, general.tower_hard_open_stage_id,
                      general.last_floor_tower_hard_stage_id, general.tower_hell_open_stage_id,
                      general.last_floor_tower_hell_stage_id, general.last_floor_equipment_stage_id,
                      general.last_floor_jewel_stage_id, general.last_secret_dungeon_stage_id});
}

TEST_F(SampleDataTest, GearAndPetsHangTogether) {
    const auto& skills = rsc.awakened_skill->dic;
    for (const auto& [id, piece] : rsc.equipment->dic)
        EXPECT_TRUE(rsc.equipment_undress_cost->GetUndressCost(piece)) << id;
    for (const auto& [id, fixed] : rsc.fixed_equipment_info->tDic)
        ExpectIn(rsc.equipment->dic, {fixed.equipment_rsc_id});
    for (const auto& [id, fixed] : rsc.fixed_jewel_info->tDic) ExpectIn(rsc.jewel->dic, {fixed.jewel_rsc_id});
    for (const auto& [id, rune] : rsc.rune->dic) ExpectIn(rsc.rune_potential_option->dic, {rune.potential_option_type});
    for (const auto& [id, option] : rsc.rune_option->dic) ExpectIn(skills, option.skill_id_list_by_lv);
    for (const auto& [id, option] : rsc.rune_potential_option->dic) ExpectIn(skills, option.skill_id_list_by_lv);
    for (const auto& [id, card] : rsc.card_awakend_skill_info->tDic) ExpectIn(skills, {id});
    for (const auto& [id, costume] : rsc.costume_info->dic) ExpectIn(rsc.unit->dic, {costume.unit_rsc_id});
    for (const auto& [id, pet] : rsc.pet_info->dic) {
        ExpectIn(skills, pet.relation_skill_lv);
        ExpectIn(rsc.unit->dic, pet.relation_unit_rsc_id);
        ExpectIn(rsc.pet_level_up->dic, {pet.rarity});
    }
    ExpectIn(rsc.rune->dic, {general.tutorial_gold_rune_id});
}

TEST_F(SampleDataTest, OffersAndRewardsHangTogether) {
    for (const Shop& offer : rsc.shop->list) {
        EXPECT_EQ(offer.product_count, std::ssize(offer.itemList)) << offer.id;
        for (const ShopItem& item : offer.itemList) ExpectGoods(item.product_type, item.product_rsc_id);
    }
    for (const InAppInfo& product : rsc.inapp->list) ExpectOffer(product.currency_id);
    for (const PackageItem& item : rsc.shop_package_detail->list) ExpectOffer(item.currency_id);
    for (const DailyBonus& day : rsc.daily_bonus->list) ExpectGoods(day.reward_type, day.ticket_rsc_id);
    for (const auto& [id, pack] : rsc.beginner_pack->dic) ExpectGoods(pack.reward1_type, pack.reward1_rsc_id);
    for (const auto& [id, quest] : rsc.beginner_quest->dic) ExpectGoods(quest.reward_type_1, quest.reward_id_1);
    for (const auto& [id, quest] : rsc.guide_quest->dic) ExpectIn(rsc.guide_quest->dic, {quest.next_id});
    for (const auto& [id, goal] : rsc.achievement->dic) ExpectIn(rsc.achievement->dic, {goal.next_id});
    ExpectIn(
        rsc.achievement->dic,
        {general.tower_normal_perfect_clear_achievement_id, general.tower_hard_perfect_clear_achievement_id,
         general.boss_1_clear_achievement_id, general.boss_2_clear_achievement_id, general.boss_3_clear_achievement_id,
         general.boss_4_clear_achievement_id, general.boss_5_clear_achievement_id});
}

TEST_F(SampleDataTest, TheCurvesReachTheLimits) {
    EXPECT_EQ(std::ssize(rsc.user_level->list), general.user_max_lv);
    int32_t experience = 0;
    for (const UserLevel& level : rsc.user_level->list) {
        EXPECT_EQ(level.exp_floor_this_level, experience) << level.user_lv;
        experience += level.exp_for_next_level;
    }
    for (size_t grade = 0; std::cmp_less(grade, general.unit_quality_limit); ++grade) {
        EXPECT_GE(std::ssize(rsc.unit_level->list.at(grade).total_experience), general.max_lv);
        EXPECT_GE(std::ssize(rsc.unit_powerup_cost->unitCostPowerupList.at(grade).list), general.unit_powerup_limit);
        EXPECT_GE(std::ssize(rsc.equipment_powerup_cost->list.at(grade).list), general.equip_powerup_limit);
    }
    EXPECT_GE(std::ssize(rsc.unit_evolution_cost->list), general.unit_quality_limit - 1);
    EXPECT_GE(std::ssize(rsc.unit_breakout_cost->list), general.break_out_count_normal);
    EXPECT_GE(std::ssize(rsc.unit_bless_cost_info->list), general.max_bless_cnt);
}

TEST_F(SampleDataTest, RowsHaveTheirNamesAlsoInALanguageWithoutTexts) {
    FillRowTexts(rsc, "KOR");
    ExpectNamed(rsc.unit->dic, &Unit::unit_rsc_id, &Unit::field_name);
    ExpectNamed(rsc.active_skill->dic, &ActiveSkill::active_skill_rsc_id, &ActiveSkill::field_comment);
    ExpectNamed(rsc.awakened_skill->dic, &AwakenedSkill::awakened_skill_rsc_id, &AwakenedSkill::field_comment);
    ExpectNamed(rsc.dungeon->dic, &Dungeon::dungeon_id, &Dungeon::field_name);
    ExpectNamed(rsc.explore->dic, &Explore::explore_id, &Explore::field_name);
    ExpectNamed(rsc.equipment->dic, &Equipment::equipment_rsc_id, &Equipment::field_name);
    ExpectNamed(rsc.rune->dic, &Rune::rune_rsc_id, &Rune::field_name);
    ExpectNamed(rsc.pet_info->dic, &Pet::pet_rsc_id, &Pet::pet_name);
    ExpectNamed(rsc.ticket_unit->dic, &TicketUnit::ticket_unit_rsc_id, &TicketUnit::detail);
    ExpectNamed(rsc.achievement->dic, &Achievement::achievement_id, &Achievement::achievement_name);
    EXPECT_EQ(rsc.dungeon->dic.At(1).list.at(0).field_name, "The Mill Road");
    EXPECT_EQ(rsc.shop->list.at(0).field_detail, "100 crystals");
    EXPECT_EQ(rsc.artifact->tDic.At(Artifact::ArtifactType::FireUp).field_comment,
              "Up to {0}%, for the whole account.");
}

}  // namespace
}  // namespace gh
