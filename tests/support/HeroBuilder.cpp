/*
 * Makes table rows, heroes and gear for tests and scripts the chance they meet. Each row is
 * completed, copied into the game's tables and returned as a reference to the stored one; heroes
 * and gear are then built on such rows and find them by id. Ids come from one counter per run, so
 * made things do not clash with each other.
 */
#include "support/HeroBuilder.h"

#include <gtest/gtest.h>

#include "app/Game.h"
#include "battle/targeting/AwakenedSkillBattleControl.h"
#include "data/schema/GhRSC.h"
#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/UserStat.h"

namespace gh::Build {
namespace {

// Marks the end of the script. A test should not give this number itself, or the check in ~Draws
// could take it for the end.
constexpr int kLastDraw = 987'654;

int32_t NewId() {
    struct Ids {
        int32_t last = 90'000'000;
    };
    // Counts up before it answers, so the first id of a run is 90,000,001.
    return ++PerRun<Ids>().last;
}

void GiveId(int32_t& id) {
    if (id == 0) id = NewId();
}

}  // namespace

Unit& UnitRow(Unit row) {
    GiveId(row.unit_rsc_id);
    if (row.quality == 0) row.quality = 1;
    if (row.purpose == 0) row.purpose = static_cast<int32_t>(Unit::PurposeType::HERO_NORMAL);
    if (row.class_index == 0) row.class_index = static_cast<int32_t>(Unit::ClassType::ATTACKER);
    return Game::RSC().unit->dic.Set(row.unit_rsc_id, row);
}

ActiveSkill& ActiveRow(ActiveSkill row) {
    GiveId(row.active_skill_rsc_id);
    if (row.count == 0) row.count = 1;
    // Must come before the copies below: a cooltime of 3 without a default gives 3 in both fields
    // and in both cyphers.
    if (row.cooltime_default == 0) row.cooltime_default = row.cooltime;
    // The cyphers are copied once, here. Whoever changes a value through the returned reference
    // must change its cypher as well.
    row.cooltime_cypher = row.cooltime;
    row.cooltime_default_cypher = row.cooltime_default;
    row.buff1_prob_cypher = row.buff1_prob;
    row.buff2_prob_cypher = row.buff2_prob;
    return Game::RSC().active_skill->dic.Set(row.active_skill_rsc_id, row);
}

AwakenedSkill& AwakenedRow(AwakenedSkill row) {
    GiveId(row.awakened_skill_rsc_id);
    // Drawn from the same counter after the row's id, so two rows without a number never share
    // one.
    GiveId(row.unique_number);
    row.check_value_cypher = row.check_value;
    row.check_value_cypher2 = row.check_value2;
    row.apply_value_cypher = row.apply_value;
    row.buff_prob_cypher = row.buff_prob;
    return Game::RSC().awakened_skill->dic.Set(row.awakened_skill_rsc_id, row);
}

Buff& BuffRow(Buff row) {
    GiveId(row.buff_rsc_id);
    return Game::RSC().buff->dic.Set(row.buff_rsc_id, row);
}

Pattern& PatternRow(int32_t id, Pattern::PATTERN_TYPE type, Pattern::PURPOSE_TYPE purpose) {
    return Game::RSC().pattern->dic.Set(
        id,
        {.pattern_rsc_id = id, .purpose = static_cast<int32_t>(purpose), .pattern_type = static_cast<int32_t>(type)});
}

std::shared_ptr<QFUnitInstance> Hero(Unit row) {
    auto hero = std::make_shared<QFUnitInstance>();
    hero->id = NewId();
    hero->user_id = UserStat::MyStat().Userid;
    hero->SetRSC_ID(UnitRow(std::move(row)).unit_rsc_id);
    // Asked after SetRSC_ID, so that the hero already has its row.
    hero->quality_now = hero->quality_init();
    hero->lv = 1;
    hero->max_lv = 30;
    return hero;
}

const AwakenedSkill& Grant(QFUnitInstance& hero, AwakenedSkill row) {
    // The row goes into the table first, so the skill handed to the hero is the stored one and not
    // a local that ends here.
    const AwakenedSkill& skill = AwakenedRow(std::move(row));
    AwakenedSkillBattleControl::AddAwakenedSkill(hero, skill, AwakenedSkillInstance::CREATE_TYPE::HIDDEN);
    return skill;
}

std::shared_ptr<QFJewelInstance> Gem(Jewel::JEWEL_SHAPE shape, int32_t level, EquipmentOption option,
                                     int32_t legendGroup) {
    auto jewel = std::make_shared<QFJewelInstance>();
    jewel->id = jewel->rsc_id = NewId();
    jewel->powerup_lv = level;
    jewel->extend_skill_group_id = legendGroup;
    // The value is repeated for each level: level 3 with 50 gives {50, 50, 50}. The list must be
    // as long as the level that was set above.
    Game::RSC().jewel->dic.Add(jewel->rsc_id, {.jewel_rsc_id = jewel->rsc_id,
                                               .shape_type = static_cast<int32_t>(shape),
                                               .option_type = static_cast<int32_t>(option.type),
                                               .optionValueList = std::vector(level, option.value)});
    return jewel;
}

std::shared_ptr<QFEquipmentInstance> Piece(Equipment::EQUIPMENT_TYPE type, std::vector<EquipmentOption> options,
                                           const Jewels& jewels) {
    auto piece = std::make_shared<QFEquipmentInstance>();
    piece->id = piece->rsc_id = NewId();
    piece->option = std::move(options);
    Game::RSC().equipment->dic.Add(
        piece->rsc_id,
        {.equipment_rsc_id = piece->rsc_id, .equipment_quality = 1, .equipment_type = static_cast<int32_t>(type)});
    for (const auto& jewel : jewels) {
        // The socket takes the shape of its jewel, so any jewel fits. The link goes both ways: the
        // socket holds the jewel, and Equip tells the jewel its piece.
        piece->jewel_socket.push_back({jewel->Shape(), jewel});
        jewel->Equip(piece);
    }
    return piece;
}

Draws::Draws(std::initializer_list<double> numbers) {
    for (const double number : numbers) Random::Script({number});
    // Queued behind the test's numbers, to be drawn by the destructor alone.
    Random::Script({kLastDraw});
}

Draws::~Draws() {
    // Draws once more. After exactly the given numbers this meets the mark; after fewer it meets a
    // number left over, and after more the mark is already used up. The range reaches to twice the
    // mark, so that the mark lies within it and a free draw hardly ever hits it.
    EXPECT_EQ(Random::Int(0, 2 * kLastDraw), kLastDraw) << "more or fewer numbers were drawn than the test has given";
}

}  // namespace gh::Build
