#include "features/items/ItemFilters.h"

#include <array>
#include <string_view>

#include "ui/LocalizedText.h"

namespace gh::ItemFilters {
namespace {

using enum EquipmentOption::OPTION_FUNCTION_TYPE;

struct Row {
    std::string_view key;
    OptionType flat, percent = NONE;
};

// In the order of ItemFilterEnum.
constexpr std::array<Row, static_cast<size_t>(ItemFilterEnum::MAX)> kRows{{
    {"Common_AttackPoint", ATK, ATK_PER},
    {"Common_DefencePoint", DEF, DEF_PER},
    {"Common_HelathPoint", HP, HP_PER},
    {"Common_AttackSpeed", SPEED, SPEED_PER},
    {"Common_CriticalRate", CRITICAL},
    {"Common_AddCiriticalRate", CRITICAL_BONUS},
    {"Common_IgnoreDefence", PENETRATION},
    {"Common_HitRate", HIT},
    {"Common_EvasionRate", DODGE},
    {"Common_AvoidCritical", CRITICAL_EVASION},
    {"Common_DecreaseCritical", CRITICAL_BONUS_REDUCTION},
    {"Common_PenetrationResistance", REDUCE_PENETRATE},
    {"Common_AttributeIntension", REINFORCE_ATTRIBUTE},
    {"Common_HealingOverTurn", TURN_HEAL},
    {"Common_CounterattackChance", COUNTER},
    {"Common_DebuffResistance", DEBUFF_RESISTANCE},
}};

const Row* RowOf(ItemFilterEnum filter) {
    const auto index = static_cast<size_t>(filter);
    return index < kRows.size() ? &kRows[index] : nullptr;
}

}  // namespace

std::string NameOf(ItemFilterEnum filter) {
    const Row* row = RowOf(filter);
    return row ? LocalizedText::Get(row->key) : "";
}

bool Accepts(ItemFilterEnum filter, OptionType type) {
    const Row* row = RowOf(filter);
    return row && type != NONE && (type == row->flat || type == row->percent);
}

bool IsElementalAttack(OptionType type) {
    return type >= FIRE_ATTACK && type <= DARK_ATTACK;
}

}  // namespace gh::ItemFilters
