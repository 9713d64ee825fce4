#include <map>
#include <regex>
#include <set>

#include "app/Game.h"
#include "battle/skills/ActiveSkillSys.h"
#include "data/RowTexts.h"
#include "data/schema/ArtifactRows.h"
#include "data/schema/BuffRows.h"
#include "data/schema/ClientRows.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/ExploreRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
#include "data/schema/GuildBattleRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/PetRows.h"
#include "data/schema/PlayerRows.h"
#include "data/schema/QuestRows.h"
#include "data/schema/RuneRows.h"
#include "data/schema/ShopRows.h"
#include "data/schema/SkillRows.h"
#include "data/schema/TicketRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "support/GameTest.h"
#include "ui/LanguageCode.h"

namespace gh {
namespace {

template <class Row>
void ExpectNamed(const RowMap<int32_t, Row>& table, std::string Row::* name) {
    for (const auto& [key, row] : table)
        EXPECT_THAT(row.*name, testing::ContainsRegex("^[A-Z]")) << ClassNameOf(typeid(Row)) << " " << key;
}

// "id=544 index=1 product_type=2 "
struct FieldNumbers {
    std::string text;

    void operator()(int /*tag*/, const char* name, int32_t number) {
        if (number != 0) text += name + ("=" + std::to_string(number)) + " ";
    }
};

template <class Row>
std::multiset<std::string> Told(const std::vector<Row>& rows) {
    std::multiset<std::string> texts;
    for (Row row : rows) {
        FieldNumbers numbers;
        row.Fields(numbers);
        texts.insert(numbers.text);
    }
    return texts;
}

// A second table repeats the items of all rows of the first.
template <class Row, class Item>
void ExpectRepeated(const std::vector<Row>& rows, const std::vector<Item>& repeated) {
    std::vector<Item> items;
    for (const Row& row : rows) items.insert(items.end(), row.itemList.begin(), row.itemList.end());
    EXPECT_EQ(Told(repeated), Told(items));
}

template <class Row>
void ExpectOwnPictures(const RowMap<int32_t, Row>& table) {
    std::map<int32_t, std::string> names;
    for (const auto& [key, row] : table)
        EXPECT_EQ(names.try_emplace(row.img_id, row.field_name).first->second, row.field_name);
}

class SampleDataTest : public GameTest {
protected:
    GhRSC& rsc = Game::RSC();
    const GeneralProtocol& general = *rsc.general;
};

TEST_F(SampleDataTest, HasEveryTable) {
    auto expectPresent = [](int, const char* name, const auto& table) { EXPECT_TRUE(table) << name; };
    rsc.Fields(expectPresent);
}

TEST_F(SampleDataTest, WhatARowSaysTwiceAgrees) {
    for (const auto& [id, skill] : rsc.active_skill->dic) {
        EXPECT_EQ(skill.cooltime_default, skill.cooltime) << id;
        EXPECT_EQ(skill.cooltime_cypher, skill.cooltime) << id;
        EXPECT_EQ(skill.cooltime_default_cypher, skill.cooltime_default) << id;
        EXPECT_EQ(skill.buff1_prob_cypher, skill.buff1_prob) << id;
        EXPECT_EQ(skill.buff2_prob_cypher, skill.buff2_prob) << id;
        const auto& steps = skill.activeSkillPatternInfo;
        for (const auto& step : steps) EXPECT_EQ(step.value_cypher, step.value) << id;
        for (const size_t place : {0, 1}) {
            const int32_t buff = place == 0 ? skill.buff1_rsc_id : skill.buff2_rsc_id;
            const bool isLaid =
                place < steps.size() && ActiveSkillSys::CheckBuffAndDebuffPattern(steps[place].pattern, true);
            EXPECT_EQ(buff > 0, isLaid) << id << ": buff" << place + 1 << "_rsc_id goes with a step " << place + 1
                                        << " whose pattern lays a buff";
        }
    }
    for (const auto& [id, skill] : rsc.awakened_skill->dic) {
        EXPECT_EQ(skill.apply_value_cypher, skill.apply_value) << id;
        EXPECT_EQ(skill.check_value_cypher, skill.check_value) << id;
        EXPECT_EQ(skill.buff_prob_cypher, skill.buff_prob) << id;
    }
    for (const auto& [id, dungeon] : rsc.dungeon->dic) {
        for (const Stage& stage : dungeon.list)
            EXPECT_EQ(std::pair(stage.dungeon_id, stage.type), std::pair(id, dungeon.type)) << stage.stage_id;
    }
    for (const Shop& offer : rsc.shop->list) {
        EXPECT_EQ(offer.product_count, std::ssize(offer.itemList)) << offer.id;
        std::set<int32_t> souls;
        for (const ShopItem& goods : offer.itemList) {
            if (QFGoodsType::Type{goods.product_type} == QFGoodsType::Type::ADVANCES_SOUL)
                souls.insert(goods.product_rsc_id);
        }
        EXPECT_LE(souls.size(), 1u) << offer.id << ": a package's popup adds them up";
    }
}

TEST_F(SampleDataTest, ThePhoneNotifiesInEveryLanguage) {
    for (const auto& [id, notice] : rsc.push_msg_info->tDic) {
        for (const std::string_view language : LanguageCode::SupportedLanguage::GetSupportLanCodes())
            EXPECT_TRUE(notice.GetMsg(language)) << id << " " << language;
    }
}

// The screens show one for each.
TEST_F(SampleDataTest, APieceOfGearAwakensOneSkillOfAHero) {
    for (const auto& [id, unit] : rsc.unit->dic) {
        std::set<int32_t> pieces;
        for (const int32_t skill : unit.awakened_skill_id_list)
            EXPECT_TRUE(pieces.insert(rsc.awakened_skill->dic.At(skill).condition_equip).second) << id;
    }
}

// The map's bars show ten points at a time.
TEST_F(SampleDataTest, AGuildBaseThatNobodyHasAttackedHasAFullBar) {
    for (const auto& [league, bases] : rsc.guild_battle_uni_stage_info->dic) {
        for (const GuildBattleUniStageInfo& base : bases)
            EXPECT_EQ(base.defence_count % 10, 0) << league << " " << base.position_index;
    }
}

TEST_F(SampleDataTest, EveryPieceCanBeTakenOff) {
    for (const auto& [id, piece] : rsc.equipment->dic)
        EXPECT_TRUE(rsc.equipment_undress_cost->GetUndressCost(piece)) << id;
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

TEST_F(SampleDataTest, WhatIsPromisedCanBeReached) {
    for (const auto& [id, feat] : rsc.achievement->dic) {
        if (feat.PurposeType() == Achievement::PURPOSE_TYPE::ACHIEVE_USER_LEVEL)
            EXPECT_LE(feat.count, general.user_max_lv) << feat.achievement_name;
    }
    std::set<int32_t> won;
    for (const auto& [_, dungeon] : rsc.dungeon->dic) {
        for (const Stage& stage : dungeon.list) {
            for (const DungeonItem& hero : stage.dungeonItemList) won.insert(hero.rsc_id);
        }
    }
    for (const auto& [_, clear] : rsc.dungeon_clear_reward->tDic) {
        for (const auto& reward : clear.list) {
            if (QFGoodsType::Type{reward.reward_type} == QFGoodsType::Type::UNIT_APPOINT_FIXED)
                won.insert(rsc.fixed_unit_info->tDic.At(reward.reward_rsc_id).unit_rsc_id);
        }
    }
    for (const auto& [id, quest] : rsc.beginner_quest->dic)
        EXPECT_TRUE(quest.condition_unit_rsc_id_1 == 0 || won.contains(quest.condition_unit_rsc_id_1)) << id;
}

std::set<int32_t> NumbersIn(const std::string& words) {
    const std::regex number("[0-9]+");
    std::set<int32_t> numbers;
    for (std::sregex_iterator found(words.begin(), words.end(), number), end; found != end; ++found)
        numbers.insert(std::stoi(found->str()));
    return numbers;
}

// The stars or levels that a ticket may bring: in its own words, in a package, and in the shop.
void ExpectToHoldWhatIsSaid(const GhRSC& rsc, QFGoodsType::Type type, const auto& tickets) {
    using testing::IsSupersetOf;
    for (const auto& [id, ticket] : tickets) {
        const std::set<int32_t> range{ticket.quality_min, ticket.quality_max};
        EXPECT_EQ(NumbersIn(ticket.detail), range) << ticket.detail;
        const std::string summary = QFGoodsTypeInstance::GetItemSummary(type, id);
        EXPECT_THAT(NumbersIn(summary), IsSupersetOf(range)) << summary;
        for (const Shop& offer : rsc.shop->list) {
            const bool isForIt = offer.itemList.size() == 1 && offer.Type() == type &&
                                 offer.itemList.front().product_rsc_id == id &&
                                 offer.Currency() != Shop::CurrencyType::GachaPoint;
            if (isForIt) EXPECT_THAT(NumbersIn(offer.field_detail), IsSupersetOf(range)) << offer.field_detail;
        }
    }
}

TEST_F(SampleDataTest, TicketsHoldWhatTheySay) {
    FillRowTexts(rsc, "ENG");
    ExpectToHoldWhatIsSaid(rsc, QFGoodsType::Type::UNIT_TICKET, rsc.ticket_unit->dic);
    ExpectToHoldWhatIsSaid(rsc, QFGoodsType::Type::EQUIPMENT_TICKET, rsc.ticket_equipment->dic);
    ExpectToHoldWhatIsSaid(rsc, QFGoodsType::Type::JEWEL_TICKET, rsc.ticket_jewel->dic);
}

// Whoever has one may be chosen to enhance it, and is told of its chance. That counts for the place which the form's
// row names, and either skill may be the one that is enhanced.
TEST_F(SampleDataTest, OnlyLegendsAndMythsHaveSkillsWithAnEnhancedForm) {
    for (const auto& [id, hero] : rsc.unit->dic) {
        std::vector<int32_t> places;
        for (const int32_t skill : hero.active_skill_id_list) {
            if (const auto* form = rsc.enhanced_active_skill->dic.Find(skill)) places.push_back(form->skill_order);
        }
        if (hero.Purpose() == Unit::PurposeType::HERO_NORMAL)
            EXPECT_THAT(places, testing::IsEmpty()) << id;
        else if (hero.Purpose() == Unit::PurposeType::HERO_LEGEND && !hero.advances)
            EXPECT_THAT(places, testing::ElementsAre(1, 2)) << id << ": the shop sells what enhances a legend";
        else if (hero.Purpose() == Unit::PurposeType::HERO_LEGEND || hero.Purpose() == Unit::PurposeType::HERO_GOD)
            EXPECT_THAT(places, testing::AnyOf(testing::IsEmpty(), testing::ElementsAre(1, 2))) << id;
    }
}

// Many lists show the picture and an amount, but no name.
TEST_F(SampleDataTest, TicketsOfDifferentNamesLookDifferent) {
    ExpectOwnPictures(rsc.ticket_unit->dic);
    ExpectOwnPictures(rsc.ticket_equipment->dic);
    ExpectOwnPictures(rsc.ticket_jewel->dic);
    ExpectOwnPictures(rsc.ticket_pet->dic);
    ExpectOwnPictures(rsc.advances_soul->dic);
}

// The client reads the goods of some packages from the one, and those of others from the other.
TEST_F(SampleDataTest, OffersHaveTheSameGoodsInBothTables) {
    ExpectRepeated(rsc.shop->list, rsc.shop_detail->list);
    ExpectRepeated(rsc.shop_package->list, rsc.shop_package_detail->list);
}

TEST_F(SampleDataTest, RowsHaveTheirNamesAlsoInALanguageWithoutTexts) {
    FillRowTexts(rsc, "KOR");
    ExpectNamed(rsc.unit->dic, &Unit::field_name);
    ExpectNamed(rsc.active_skill->dic, &ActiveSkill::field_comment);
    ExpectNamed(rsc.awakened_skill->dic, &AwakenedSkill::field_comment);
    ExpectNamed(rsc.dungeon->dic, &Dungeon::field_name);
    ExpectNamed(rsc.explore->dic, &Explore::field_name);
    ExpectNamed(rsc.equipment->dic, &Equipment::field_name);
    ExpectNamed(rsc.rune->dic, &Rune::field_name);
    ExpectNamed(rsc.pet_info->dic, &Pet::pet_name);
    ExpectNamed(rsc.ticket_unit->dic, &TicketUnit::detail);
    ExpectNamed(rsc.achievement->dic, &Achievement::achievement_name);
    EXPECT_EQ(rsc.dungeon->dic.At(1).list.at(0).field_name, "The Mill Road");
    EXPECT_EQ(rsc.shop->list.at(0).field_detail, "25000 gold");
    EXPECT_EQ(rsc.artifact->tDic.At(Artifact::ArtifactType::FireUp).field_comment,
              "Up to {0}%, for the whole account.");
}

}  // namespace
}  // namespace gh
