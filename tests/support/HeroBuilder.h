#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <vector>

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/BuffRows.h"

// Rows, heroes and gear that a test makes for itself, on top of the loaded static data. A row without an id gets a
// new one, and the protected copies of its values are filled in.
//
//     const auto hero = Build::Hero({.atk_lv1 = 1000, .speed = 100});
//     Build::Grant(*hero, {.apply_value = 20, .apply_pattern = SkillPatternInfo::ATK_UP});
//     hero->SetEquipment(Build::Piece(WEAPON, {{.type = ATK, .value = 50}}, {Build::Gem(CIRCLE)}), true);
namespace gh::Build {

// --- Rows

Unit& UnitRow(Unit row);  // Unless it says otherwise: a normal hero of one star, and an attacker.
ActiveSkill& ActiveRow(ActiveSkill row = {});
AwakenedSkill& AwakenedRow(AwakenedSkill row);  // Without a unique number, it is an upgrade of nothing.
Buff& BuffRow(Buff row);
Pattern& PatternRow(int32_t id, Pattern::PATTERN_TYPE type, Pattern::PURPOSE_TYPE purpose = {});

// --- Heroes

// One of the player's, at level 1, so its stats are those of the row. It is in no store.
std::shared_ptr<QFUnitInstance> Hero(Unit row = {});
// Puts the skill in force, until the hero's gear changes.
const AwakenedSkill& Grant(QFUnitInstance& hero, AwakenedSkill row);

// --- Gear, which nobody wears yet

using Jewels = std::vector<std::shared_ptr<QFJewelInstance>>;

std::shared_ptr<QFJewelInstance> Gem(Jewel::JEWEL_SHAPE shape, int32_t level = 1, EquipmentOption option = {},
                                     int32_t legendGroup = 0);
std::shared_ptr<QFEquipmentInstance> Piece(Equipment::EQUIPMENT_TYPE type, std::vector<EquipmentOption> options = {},
                                           const Jewels& jewels = {});

// --- Chance

// Hands the next draws their numbers, and fails the test unless exactly these are drawn while it lives.
class Draws {
public:
    explicit Draws(std::initializer_list<double> numbers = {});
    ~Draws();
};

}  // namespace gh::Build
