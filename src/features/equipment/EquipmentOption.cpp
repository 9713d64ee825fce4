#include "features/equipment/EquipmentOption.h"

#include "data/rows/FirstRow.h"

namespace gh {
namespace {

struct OptionKind {
    enum Measure { kFlat, kPercent };

    EquipmentOption::OPTION_FUNCTION_TYPE type;
    std::string_view textKey;
    Measure measure;
};

const OptionKind* FindOptionKind(EquipmentOption::OPTION_FUNCTION_TYPE type) {
    using enum EquipmentOption::OPTION_FUNCTION_TYPE;
    using enum OptionKind::Measure;
    static constexpr OptionKind kKinds[] = {
        {ATK, "Common_AttackPoint", kFlat},
        {DEF, "Common_DefencePoint", kFlat},
        {HP, "Common_HelathPoint", kFlat},
        {SPEED, "Common_AttackSpeed", kFlat},
        {CRITICAL, "Common_CriticalRate", kPercent},
        {CRITICAL_BONUS, "Common_AddCiriticalRate", kPercent},
        {PENETRATION, "Common_IgnoreDefence", kPercent},
        {HIT, "Common_HitRate", kPercent},
        {DODGE, "Common_EvasionRate", kPercent},
        {CRITICAL_EVASION, "Common_AvoidCritical", kPercent},
        {CRITICAL_BONUS_REDUCTION, "Common_DecreaseCritical", kPercent},
        {REDUCE_ATTRIBUTE, "Common_ResistanceAttribute", kPercent},
        {INCREASE_HEAL, "Common_IncreaseHeal", kPercent},
        {INCREASE_ATTRIBUTE, "Common_IncreaseAttribute", kPercent},
        {WAVE_HEAL, "Common_WaveHeal", kFlat},
        {FIRE_ATTACK, "Common_FireAttack", kFlat},
        {WATER_ATTACK, "Common_WaterAttack", kFlat},
        {WOOD_ATTACK, "Common_WoodAttack", kFlat},
        {LIGHT_ATTACK, "Common_LightAttack", kFlat},
        {DARK_ATTACK, "Common_DarkAttack", kFlat},
        {ATK_PER, "Common_AttackPoint", kPercent},
        {DEF_PER, "Common_DefencePoint", kPercent},
        {HP_PER, "Common_HelathPoint", kPercent},
        {SPEED_PER, "Common_AttackSpeed", kPercent},
        {WAVE_HEAL_PER, "Common_WaveHeal", kPercent},
        {CRITICAL_RESISTANCE, "Common_CriHitResistance", kPercent},
        {CRITICAL_DAMAGE_REDUCTION, "Common_CDmgReductionRate", kPercent},
        {REINFORCE_ATTRIBUTE, "Common_AttributeIntension", kPercent},
        {TURN_HEAL, "Common_HealingOverTurn", kFlat},
        {REDUCE_PENETRATE, "Common_PenetrationResistance", kPercent},
        {COUNTER, "Common_CounterattackChance", kPercent},
        {DEBUFF_RESISTANCE, "Common_DebuffResistance", kPercent},
        {EXTRA_SKILL_1_RATE, "Common_ExtraSkillRate1", kPercent},
        {EXTRA_SKILL_2_RATE, "Common_ExtraSkillRate2", kPercent},
    };
    return FirstRow(std::span(kKinds), [type](const OptionKind& kind) { return kind.type == type; });
}

}  // namespace

std::string_view EquipmentOption::GetOptionFunctionTypeTextID(OPTION_FUNCTION_TYPE type) {
    const OptionKind* kind = FindOptionKind(type);
    return kind ? kind->textKey : "";
}

bool EquipmentOption::IsOptionTypePercent(OPTION_FUNCTION_TYPE type) {
    const OptionKind* kind = FindOptionKind(type);
    return !kind || kind->measure == OptionKind::kPercent;
}

EquipmentOption EquipmentOption::FromChat(const CommonChat::EquipmentOption& record) {
    return {.type = static_cast<OPTION_FUNCTION_TYPE>(record.t), .value = record.v};
}

CommonChat::EquipmentOption EquipmentOption::ToChat() const {
    return {.t = static_cast<int32_t>(type), .v = value};
}

}  // namespace gh
