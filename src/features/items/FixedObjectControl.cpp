/*
 * Turns rows of the fixed tables into game objects with set levels, options and sockets. Each Make
 * function looks up a row by its id and hands it, with the matching Set function, to FilledFrom,
 * which creates the object and has it filled. An id without a row gives null, so callers must test
 * the result. The Set functions clear the object first and then copy the row, so they can also
 * fill one that has been used before.
 */
#include "features/items/FixedObjectControl.h"

#include <algorithm>
#include <array>

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/CardRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/PetRows.h"
#include "data/schema/RuneRows.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/pets/QFPetInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

// The rows hold plain numbers, which are cast without a check of their range. Mind the order: the
// option takes its attribute first, while here it comes last so that it can be left out and count
// as 0. Type 3 with value 12 becomes attribute 0, function type 3 and 12.0.
EquipmentOption FixedOption(int32_t type, int32_t value, int32_t attribute = 0) {
    return {static_cast<EquipmentOption::OPTION_ATTRIBUTE>(attribute),
            static_cast<EquipmentOption::OPTION_FUNCTION_TYPE>(type), static_cast<float>(value)};
}

// Both types are deduced from the arguments, and Row from two of them at once, so a table paired
// with the wrong Set function does not compile.
template <class Thing, class Row>
std::shared_ptr<Thing> FilledFrom(const Row* row, void (*fill)(Thing&, const Row&)) {
    if (!row) return nullptr;
    auto thing = std::make_shared<Thing>();
    fill(*thing, *row);
    return thing;
}

}  // namespace

void FixedObjectControl::SetUnit(QFUnitInstance& element, const FixedUnitInfo& row) {
    // Clearing has to come first, since it would otherwise undo the values set below.
    element.Clear();
    element.SetRSC_ID(row.unit_rsc_id);
    element.lv = row.lv;
    element.powerup_lv = row.powerup_lv;
    element.SetBreakout_Cnt(row.breakout);
    element.quality_now = row.quality;
    element.isAdvanced = row.advanced_skill;
}

void FixedObjectControl::SetEquipment(QFEquipmentInstance& element, const FixedEquipmentInfo& row) {
    element.Clear();
    element.rsc_id = row.equipment_rsc_id;
    element.powerup_lv = row.powerup_lv;
    // All three places are filled whatever their types, so the main option is at 0 and the sub
    // options are at 1 and 2. SetCard, in contrast, leaves out empty ones.
    element.option = {FixedOption(row.main_option_type, row.main_option_value),
                      FixedOption(row.sub_option_1, row.sub_option_1_value),
                      FixedOption(row.sub_option_2, row.sub_option_2_value)};
    // Only these options bring an attribute from the row; the others here get 0.
    element.extra_option = {FixedOption(row.extra_option_1, row.extra_option_1_value, row.extra_option_1_attribute),
                            FixedOption(row.extra_option_2, row.extra_option_2_value, row.extra_option_2_attribute),
                            FixedOption(row.extra_option_3, row.extra_option_3_value, row.extra_option_3_attribute)};
    element.transcend_option = {FixedOption(row.copy_option_1, row.copy_option_1_value),
                                FixedOption(row.copy_option_2, row.copy_option_2_value)};

    const std::array shapes{row.socket_1, row.socket_2, row.socket_3, row.socket_4};
    // The count decides how many shapes are used, and the four columns limit it. A count of 2
    // opens sockets with the shapes of socket_1 and socket_2, a count of 6 opens four, and 0 or
    // less opens none.
    for (int32_t index = 0; index < std::min<int32_t>(row.socket_count, shapes.size()); ++index)
        element.AddSocket(Socket::SOCKET_STATE::OPEN, static_cast<Jewel::JEWEL_SHAPE>(shapes[index]), 0, nullptr);
}

void FixedObjectControl::SetJewel(QFJewelInstance& element, const FixedJewelInfo& row) {
    element.Clear();
    element.rsc_id = row.jewel_rsc_id;
    element.powerup_lv = row.powerup_lv;
    // The column and the field have different names: legend_option is stored as the id of a skill
    // group.
    element.extend_skill_group_id = row.legend_option;
}

void FixedObjectControl::SetPet(QFPetInstance& element, const FixedPetInfo& row) {
    element.Clear();
    element.rsc_id = row.pet_rsc_id;
    element.SetLV(row.lv);
}

void FixedObjectControl::SetRune(QFRuneInstance& element, const FixedRuneInfo& row) {
    element.Clear();
    element.rsc_id = row.rune_rsc_id;
    element.powerup_exp = row.experience;
    element.powerup_lv = row.powerup_lv;
    // Here too the names part: the row's rarity becomes the quality, and the capacities of
    // blessing and curse become their levels.
    element.quality = row.rarity;
    element.SetBlessing(row.blessing1_type);
    element.blessing_lv = row.blessing1_capacity;
    element.SetCurse(row.curse1_type);
    element.curse_lv = row.curse1_capacity;
}

void FixedObjectControl::SetCard(QFCardInstance& element, const FixedCardInfo& row) {
    element.Clear();
    element.UnitRSCID = row.unit_rsc_id;
    // A fixed card has no rarity of its own in use here; it follows from the awakened skill. If
    // that skill has no row the rarity is 1, and the skill's id is set all the same.
    const CardAwakendSkillInfo* skill = FindGoodsRow(&GhRSC::card_awakend_skill_info, row.awakened_skill);
    element.Rarity = skill ? skill->rarity : 1;
    element.SetSkillRSCID(row.awakened_skill);
    for (const EquipmentOption& option :
         {FixedOption(row.option1_type, row.option1_capacity), FixedOption(row.option2_type, row.option2_capacity),
          FixedOption(row.option3_type, row.option3_capacity)}) {
        // Types at or below NONE are skipped, so a row that has only its first and third option
        // gives a card with two options and no gap.
        if (option.type > EquipmentOption::OPTION_FUNCTION_TYPE::NONE) element.AddOption(option);
    }
}

std::shared_ptr<QFCardInstance> FixedObjectControl::MakeCard(int32_t fixedId) {
    return FilledFrom(FindGoodsRow(&GhRSC::fixed_card_info, fixedId), SetCard);
}

std::shared_ptr<QFEquipmentInstance> FixedObjectControl::MakeEquipment(int32_t fixedId) {
    return FilledFrom(FindGoodsRow(&GhRSC::fixed_equipment_info, fixedId), SetEquipment);
}

std::shared_ptr<QFJewelInstance> FixedObjectControl::MakeJewel(int32_t fixedId) {
    return FilledFrom(FindGoodsRow(&GhRSC::fixed_jewel_info, fixedId), SetJewel);
}

std::shared_ptr<QFPetInstance> FixedObjectControl::MakePet(int32_t fixedId) {
    return FilledFrom(FindGoodsRow(&GhRSC::fixed_pet_info, fixedId), SetPet);
}

std::shared_ptr<QFRuneInstance> FixedObjectControl::MakeRune(int32_t fixedId) {
    return FilledFrom(FindGoodsRow(&GhRSC::fixed_rune_info, fixedId), SetRune);
}

// Each call fills a new object, so two calls with one id give two units that can change apart from
// each other.
std::shared_ptr<QFUnitInstance> FixedObjectControl::MakeUnit(int32_t fixedId) {
    return FilledFrom(FindGoodsRow(&GhRSC::fixed_unit_info, fixedId), SetUnit);
}

}  // namespace gh
