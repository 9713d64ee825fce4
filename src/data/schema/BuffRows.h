#pragma once

#include <cstdint>
#include <string>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

// An effect that skills and buffs apply.
struct Pattern {
    enum class PATTERN_TYPE {
        ATTACK = 1,
        HEAL = 2,
        DISPEL = 3,
        CONSUME = 4,
        ASSIGN = 5,
        REVIVAL = 6,
        BOOST = 7,
        WEAKEN = 8,
        IMMUNE = 9,
        REGEN = 10,
        PROTECT = 11,
        STUN = 12,
        CONFUSE = 13,
        SILENCE = 14,
        SLEEP = 15,
        BLEED = 16,
        POISON = 17,
        BURN = 18,
        FREEZE = 19,
        DESTRUCT = 20,
        SHIELD = 30,
        INVOKE_ATTACKING = 31,
        DIVINE_PUNISHMENT = 34,
        UNDEAD = 35,
        SELF_RECOVERY = 36,
        GROGGY = 94,
        CONT_DMG = 95,
        CONT_ALL = 96,
        SUMMON = 97,
        BUFF = 98,
        DEBUFF = 99,
    };

    enum class PURPOSE_TYPE { COMMON = 0, ACTIVITY = 1, CONTROL = 2 };

    enum class ACTION_FONT_ANIM {
        NONE = 0,
        BUFF = 1,
        DEBUFF = 2,
        SUPPORT = 3,
        BLOCK = 4,
        RECOVERY = 5,
        REGIST = 6,
        REGIST_BUFF = 7,
        REGIST_CURE = 8,
    };

    int32_t pattern_rsc_id = 0;
    int32_t purpose = 0;       // a PURPOSE_TYPE
    int32_t pattern_type = 0;  // a PATTERN_TYPE
    int32_t pattern_effect1_aninum = 0;
    int32_t pattern_effect1_txtnum = 0;
    int32_t pattern_effect2_aninum = 0;
    int32_t pattern_effect2_txtnum = 0;
    int32_t pattern_se_id = 0;
    int32_t pattern_icon = 0;
    int32_t pattern_effect_id = 0;

    // Not in the file: the client fills these.
    std::string pattern_af_text;
    std::string pattern_excute_af_text;

    PURPOSE_TYPE PurposeType() const { return static_cast<PURPOSE_TYPE>(purpose); }
    PATTERN_TYPE PatternType() const { return static_cast<PATTERN_TYPE>(pattern_type); }

    void Fields(auto& f) {
        f(1, "pattern_rsc_id", pattern_rsc_id);
        f(2, "purpose", purpose);
        f(3, "pattern_type", pattern_type);
        f(4, "pattern_effect1_aninum", pattern_effect1_aninum);
        f(5, "pattern_effect1_txtnum", pattern_effect1_txtnum);
        f(6, "pattern_effect2_aninum", pattern_effect2_aninum);
        f(7, "pattern_effect2_txtnum", pattern_effect2_txtnum);
        f(8, "pattern_se_id", pattern_se_id);
        f(9, "pattern_icon", pattern_icon);
        f(10, "pattern_effect_id", pattern_effect_id);
    }
};

struct PatternProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1003;

    RowMap<int32_t, Pattern> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A lasting effect on a hero, good or bad.
struct Buff {
    enum class BUFF_TYPE { BUFF = 0, DEBUFF = 1 };

    int32_t buff_rsc_id = 0;
    int32_t buff_type = 0;  // a BUFF_TYPE
    int32_t pattern_rsc_id = 0;
    int32_t value = 0;
    int32_t duration = 0;
    int32_t cycle = 0;
    int32_t invoke_rsc_id = 0;
    int32_t exception = 0;
    int32_t awakend_skill_rsc_id_1 = 0;
    int32_t awakend_skill_rsc_id_2 = 0;
    int32_t stack = 0;
    int32_t stack_max = 0;

    BUFF_TYPE BuffType() const { return static_cast<BUFF_TYPE>(buff_type); }
    int32_t Pattern() const { return pattern_rsc_id; }
    bool IsException() const { return exception != 0; }

    void Fields(auto& f) {
        f(1, "buff_rsc_id", buff_rsc_id);
        f(2, "buff_type", buff_type);
        f(3, "pattern_rsc_id", pattern_rsc_id);
        f(4, "value", value);
        f(5, "duration", duration);
        f(6, "cycle", cycle);
        f(7, "invoke_rsc_id", invoke_rsc_id);
        f(8, "exception", exception);
        f(9, "awakend_skill_rsc_id_1", awakend_skill_rsc_id_1);
        f(10, "awakend_skill_rsc_id_2", awakend_skill_rsc_id_2);
        f(11, "stack", stack);
        f(12, "stack_max", stack_max);
    }
};

struct BuffProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1004;

    RowMap<int32_t, Buff> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// The animation and text shown when an effect is invoked.
struct SkillInvocation {
    int32_t invocationID = 0;
    int32_t pattern_effect_aninum = 0;
    int32_t pattern_effect_txtnum = 0;
    int32_t timing = 0;

    // Not in the file: the client fills it.
    std::string pattern_effect_txt;

    void Fields(auto& f) {
        f(1, "invocationID", invocationID);
        f(2, "pattern_effect_aninum", pattern_effect_aninum);
        f(3, "pattern_effect_txtnum", pattern_effect_txtnum);
        f(4, "timing", timing);
    }
};

struct SkillInvocationProtocal : MetaInfo {
    enum class Timing { None = 0, BattleDamage = 1, Turn = 2 };

    enum class InvocationType {
        NONE = 0,
        ADDTIVE_ATK = 1,
        POWERUP_ATK = 2,
        FINAL_ATK = 3,
        PENETRATION_ATK = 4,
        COOLTIME_REDUCE = 5,
        COOLTIME_EXTEND = 6,
        STUN_ADDTIVE_ATK = 7,
        CONFUSE_ADDTIVE_ATK = 8,
        SILENCE_ADDTIVE_ATK = 9,
        SLEEP_ADDTIVE_ATK = 10,
        BLEED_ADDTIVE_ATK = 11,
        POISION_ADDTIVE_ATK = 12,
        BURN_ADDTIVE_ATK = 13,
        FROSTBITE_ADDTIVE_ATK = 14,
        WEEK_ADDTIVE_ATK = 15,
        GROGGY_ADDTIVE_ATK = 16,
        DOTDMG_ADDTIVE_ATK = 17,
        WHOLE_ADDTIVE_ATK = 18,
        POSITIVE_ATTRIBUTE_ADDTIVE_ATK = 19,
        EVEN_TARGET_ADDTIVE_ATK = 20,
        EXCEPT_FOR_DEFENCE_ADDTIVE_ATK = 21,
        OTHER_ROW_ADDTIVE_ATK = 22,
        REMAINHP30_UNDER_ADDTIVE_ATK = 23,
        REMAINHP70_OVER_ADDTIVE_ATK = 24,
        DIE_COUNT_ATK = 25,
        COUNTER_ATK = 26,
        IMMUNE_DISPEL = 27,
        IMMUNE_WEEK = 28,
        IMMUNE_STUN = 29,
        IMMUNE_CONFUSE = 30,
        IMMUNE_SILENCE = 31,
        IMMUNE_SLEEP = 32,
        IMMUNE_BLEED = 33,
        IMMUNE_POISION = 34,
        IMMUNE_BURN = 35,
        IMMUNE_FROSTBITE = 36,
        IMMUNE_GROGGY = 37,
        IMMUNE_DOTDMG = 38,
        IMMUNE_DEBUFF = 39,
        RESURRECTION_CAN = 40,
        RESURRECTION_TEMP = 41,
        RESURRECTION_1 = 42,
        BLESS_ATKED = 43,
        COMPLITE_BOMBTIME = 44,
        LIMIT_FINALDMG = 45,
        SHARE_DMG = 46,
        REFLECTION_DMG = 47,
        COMPLITE_DIE_COUNT = 48,
        TURN_STORE_CRITICAL_HIT = 49,
        DODGE_ATK = 50,
        WEEK_DURATION_REDUCE = 51,
        DOTDMG_DURATION_REDUCE = 52,
        GROGGY_DURATION_REDUCE = 53,
        DEBUFF_DURATION_REDUCE = 54,
        HEAL_FOR_DMG = 55,
        HEAL_FOR_MAXHP = 56,
        HEAL_FOR_PROBABILITY = 57,
        INCREASE_DMG_REDUCE_FOR_ATKED = 58,
        HEAL_FOR_DIE = 59,
        HEAL_FOR_DIE_AND_TARGET = 60,
        ATK_FOR_DIE = 61,
        SUMMON_FOR_DIE = 62,
        DIE_FOR_BUFFDISPEL = 63,
        CRITICAL = 64,
        ODD_TARGET_ADDTIVE_ATK = 65,
        DEFENCE_ADDTIVE_ATK = 66,
        IMMUNE_GROGGY_AND_DOT = 67,
        BUFF_ADDITIVE_ATK = 68,
        DEBUFF_ADDTIVE_ATK = 69,
        DEEP_SLEEP = 70,
        HP_UNDER_ADDTIVE_ATK = 71,
        ATTRIBUTE_COUNTER = 72,
        BATTLE_FIRST_TURN = 73,
        UNSPELL_BUFF_DEBUFF = 74,
        REMAINHP50_UNDER_ADDTIVE_ATK = 75,
        REMAINHP50_OVER_ADDTIVE_ATK = 76,
        DEFENCE_30_ADDTIVE_ATK = 77,
        DEFENCE_50_ADDTIVE_ATK = 78,
        BLESS_ATKED_OVER_HP = 79,
        BLESS_ATKED_CURE = 80,
        REGENERATION = 81,
        REGENERATION_SUPER = 82,
        SHIELD = 83,
        SHIELD_ABSOLUTE = 84,
        PUNISHMENT = 85,
        IMMUNE_DMG = 86,
        SECOND_COMING = 87,
        IMMUNE_BUFF = 88,
        REDUCE_DMG_ARENA = 89,
        CURE_ZERO = 90,
        RESURRECTION_AND_DEBUFF = 91,
        BUFF_DURATION_UP = 92,
        DEBUFF_DURATION_UP = 93,
        BUFF_COPY = 94,
        BUFF_DURATION_DOWN = 95,
        ATTACK_BY_ATTRIBUTE_COUNT = 96,
        ATTACK_ADD_DAMAGE_BY_ATTRIBUTE_COUNT = 97,
        DEBUFF_COPY_TO_SQUAD = 98,
        BUFF_COPY_BLOCK_BY_X_AFTER_BLESSING = 99,
        DEBUFF_COPY_BLOCK_BY_DEATH_SENTENCE = 100,
        BLOCK_TARGET_HP_1_LESS = 101,
        BIRTH_OF_STAR = 102,
        DEATH_OF_STAR = 103,
        APPLY_ACCURACY_RATE = 104,
        MULTI_N_BY_TARGET_BUFF = 105,
        MULTI_N_BY_TARGET_DEBUFF = 106,
        CON_DMG_DURATION_UP = 107,
        CRITICAL_RESISTANCE = 108,
        CRITICAL_DAMAGE_REDUCTION = 109,
        DEBUFF_RESISTANCE = 110,
        MINIMUM_DAMAGE = 111,
        UNSPELL_DEBUFF_IMMUNE = 112,
        MULTI_N_BY_LEVEL = 113,
        GLOBAL_COOLTIME_INIT = 114,
        HP_UP_BY_STATE_BLEED_BURN = 115,
        GROGGY_DURATION_RATE_UP = 116,
        FINAL_DAMAGE_ATTACK = 117,
        FINAL_DAMAGE_DEFENCE = 118,
        COOLTIME_INIT = 119,
        REMAINHP_ADDTIVE_ATK = 120,
        SKILL_COOLTIME_UP_IMMUNE = 121,
        BURN_DURATION_UP = 122,
        DEBUFF_IMMUNE_AND_CURE = 123,
        BUFF_IMMUNE_AND_DAMAGE = 124,
        PENETRATION_UP = 125,
        BLESSING_OF_PHOENIX = 126,
        HP_UP_BY_DOT_DMG = 127,
        RUNESTONE_OPERATE = 128,
        HP_N_LESS = 129,
        BLESSING_OF_HEAVEN = 130,
        FOX_BURN_DEBUFF_UP = 131,
        FOX_RAIN_BUFF_UP = 132,
        FASCINATED_DEBUFF_UP = 133,
        REBIRTH_RESISTANCE = 134,
        BOSS_IMMUNE = 135,
        AMBITION = 136,
        CHARM = 137,
        CHARM_EFF = 138,
        SEEDS_OF_LIFE_HEAL = 139,
        REFLECT_IMMUNE = 140,
        REMOVE_BUFF_BY_DEF_UP = 141,
        DIE_FOR_ATTACK_REPEAT_UP = 142,
        DIVERSITY_BUFF_STACK_COPY = 143,
        MULTI_N_BY_DEBUFF = 144,
        MULTI_N_BY_SQUAD_UNIT_DIFF_COUNT = 145,
    };

    static constexpr int kIncludeTag = 1036;

    RowMap<int32_t, SkillInvocation> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

}  // namespace gh
