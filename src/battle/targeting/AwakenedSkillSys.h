#pragma once

#include <cstdint>

#include "battle/targeting/AwakenedSkillInstance.h"

namespace gh {

class BattleLog;
class BattleSquadSlot;
struct ActiveSkill;
struct ActiveSkillPatternInfo;
struct AwakenedSkill;

// The awakened skills: their rows, and when they fire.
class AwakenedSkillSys {
public:
    enum class ApplyTiming {
        STATIC = 0,
        ATTACK_READY = 1,
        ATTACK_BEFORE = 2,
        ATTACK_AFTER = 3,
        ACTIVE_READY = 4,
        ACTIVE_BEFORE = 5,
        ACTIVE_AFTER = 6,
        DEFENCE_BEFORE = 7,
        DEFENCE_AFTER = 8,
        CURE_READY = 9,
        CURE_BEFORE = 10,
        CURED_AFTER = 11,
        DEFENCE_SUCCESS = 12,
        HERO_DEATH = 13,
        CRITICAL_SUCCESS = 14,
        ENEMY_DEATH = 15,
        CONT_DMG_BEFORE = 16,
        CONT_DMG_AFTER = 17,
        CURED_BEFORE = 18,
        UNSPELL_SKILL = 19,
        BATTLE_START = 20,
        WAVE_START = 21,
        HERO_DEATH_BEFORE = 22,
        ATTACK_NOW = 23,
        TURN_START = 24,
        TURN_END = 25,
        CURE_AFTER = 26,
        BUFF_RECIVE = 27,
        DEBUFF_APPLY = 28,
        HERO_DEATH_BY_REFLECT_OR_COUNTER = 29,
        ENEMY_REBIRTH_BY_ACTIVESKILL = 30,
        COUNTER_BY_ACTIVESKILL = 31,
        DEBUFF_RESISTANCE = 32,
        ATTACK_READY_EXCLUDE_NORMAL_ATTACK = 33,
        CON_DMG_BY_ACTIVESKILL = 34,
        DEBUFF_RECIVE_GROGGY = 35,
        DEBUFF_RECIVE = 36,
        HERO_DEATH_BEFORE_BY_REFLECT_OR_COUNTER_EXCLUDE_NORMAL_ATTACK = 37,
        BUFF_UNSPELL_RESISTANCE = 38,
        DEBUFF_UNSPELL_AFTER = 39,
        DEBUFF_APPLY_BY_ACTIVESKILL = 40,
        BUFF_APPLY_BY_ACTIVESKILL = 41,
        CURE_INTIME = 42,
        ATTACK_AFTER_AND_DEFENCE_AFTER = 44,
        ACTIVESKILL_AFTER = 45,
        ENEMY_DEATH_BY_ACTIVESKILL = 46,
        HERO_REBIRTH_BY_ACTIVESKILL = 47,
        DEFENCE_SUCCESS_FIRST = 48,
        HERO_REBIRTH_AFTER = 49,
        HERO_DEATH_AFTER = 50,
        NORMAL_SKILL_AFTER = 51,
        HERO_DEATH_AFTER_SQUAD = 52,
        HERO_REBIRTH_AFTER_SQUAD = 53,
        UNSPELL_BUFF_SKILL_AFTER = 54,
        UNSPELL_DEBUFF_AFTER_TARGET_SLOT = 55,
        DEFENCE_AFTER_SQUAD = 56,
        ENEMY_REBIRTH_AFTER_SQUAD = 57,
        CAL_BASE_STAT = 99,
    };

    enum class ApplyCondition {
        NONE = 0,
        RANDOM_UNDER = 1,
        RANDOM_OVER = 2,
        HP_OVER = 3,
        HP_UNDER = 4,
        ENEMY_HP_OVER = 5,
        ENEMY_HP_UNDER = 6,
        FINAL_DAMAGE_HP_OVER_RATE = 7,
        FINAL_DAMAGE_HP_UNDER_RATE = 8,
        ATTACK_NORMAL_COUNT = 9,
        ACTIVE_SKILL_COUNT = 10,
        ATTACKED_COUNT = 11,
        TARGET_SAME_PREV_ATTACK = 12,
        TARGET_SAME_PREV_ATTACK_ACTIVESKILL = 13,
        TARGET_SAME_PREV_ATTACKED = 14,
        TARGET_DIFFERENCE_ROW = 15,
        TARGET_ATTRIBUTE = 16,
        TARGET_REMAIN_HERO_COUNT = 17,
        TARGET_ATK_LOW_AND_RANDOM_UNDER = 18,
        TARGET_DEF_LOW_AND_RANDOM_UNDER = 19,
        TARGET_CLASS = 20,
        TARGET_STATE_STRONG = 21,
        TARGET_STATE_WEAKEN = 22,
        TARGET_STATE_STATE_STUN = 23,
        TARGET_STATE_CONFUSION = 24,
        TARGET_STATE_SKILL_SEALED = 25,
        TARGET_STATE_SLEEP = 26,
        TARGET_STATE_BLEED = 27,
        TARGET_STATE_POISON = 28,
        TARGET_STATE_BURN = 29,
        TARGET_STATE_FROSTBITE = 30,
        TARGET_STATE_GROGGY = 31,
        TARGET_STATE_CONT_DMG = 32,
        TARGET_STATE_WHOLE = 33,
        EXIST_BUFF = 34,
        ACTIVE_SKILL_COUNT_FOR_CARD = 35,
        RANDOM_UNDER_AND_HP_OVER = 36,
        RANDOM_UNDER_AND_HP_UNDER = 37,
        TARGET_ATK_HIGH_AND_RANDOM_UNDER = 39,
        REMAIN_HP_UNDER = 40,
        STATE_BURN_OR_BLEED = 41,
        TARGET_STATE_CONT_DMG_AND_RANDOM_UNDER = 42,
        TARGET_STATE_STUN_AND_RANDOM_UNDER = 43,
        RANDOM_UNDER_AND_TARGET_CLASS = 44,
        TARGET_CLASS_NOT_MATCH = 45,
        RANDOM_UNDER_AND_TARGET_CLASS_NOT_MATCH = 46,
        TARGET_ATK_HIGH = 47,
        TARGET_ATK_LOW = 48,
        TARGET_DEF_LOW = 49,
        STATE_GROGGY = 50,
        RANDOM_UNDER_AND_STATE_GROGGY = 51,
        STATE_CONT_DMG = 52,
        RANDOM_UNDER_AND_STATE_CONT_DMG = 53,
        FINAL_DAMAGE_UNDER_N = 54,
        TARGET_SAME_PREV_ATTRIBUTE = 55,
        DEBUFF_CHECK_RANDOM_UNDER = 56,
        SKILL_COOLTIME_CHECK_AND_RANDOM_UNDER = 57,
        DIE_UNIT_OVER_N = 58,
        UNIT_PURPOSE_EQUAL = 59,
        RANDOM_UNDER_AND_REMAIN_HERO_ATTACKER = 60,
    };

    static constexpr int32_t awakendDieAfterBlessing_rsc_id = 2632013;  // What the phoenix's blessing casts.

    static const AwakenedSkill* GetRSC(int32_t rscId);

    // --- Firing. What one skill then does is with AwakenedSkillFiring.

    // Tells of an event in which `obj` acts on `def`; the timing decides whose skills answer. `temp` is the damage, or
    // another number that goes with the timing. A condition admits only skills with it, and an exception leaves out
    // those of that pattern. True when a skill has turned continuous damage into healing.
    static bool ApplyAwakenedSkill(ApplyTiming timing, BattleSquadSlot* obj, BattleSquadSlot* def, int32_t temp = 0,
                                   bool isCri = false, BattleLog* log = nullptr, int32_t condition = -1,
                                   int32_t exceptionPattern = -1);

    // These tell the living squadmates of the one who has returned (off), fallen (def) or been hit (def) ...
    static void ApplyTimingHeroRebirthAfter(BattleSquadSlot* off, BattleSquadSlot* def);
    static void ApplyTimingHeroDeathAfter(BattleSquadSlot* off, BattleSquadSlot* def);
    static void ApplyTimingDefenceAfter(BattleSquadSlot* off, BattleSquadSlot* def, int32_t temp, bool isCri,
                                        BattleLog* log, int32_t condition, int32_t exceptionPattern = -1);
    // ... and these the opponents: all of one who has returned, and the first who can answer a skill that revives.
    static void ApplyTimingEnemyRebirthAfter(BattleSquadSlot* off, BattleSquadSlot* def);
    static bool ApplyAwakenedSkill_Squad(ApplyTiming timing, BattleSquadSlot* off, int32_t temp);

    // Each queues an action of one step.
    static void MakeActiveSkilll(BattleSquadSlot& mainSlot, BattleSquadSlot* targetSlot, const AwakenedSkill& aks,
                                 int32_t addApplyValue, AwakenedSkillInstance::CREATE_TYPE createType,
                                 int32_t damage = 0, bool isCri = false, int32_t temp = 0, int32_t applyTiming = 0,
                                 bool changeTarget = false);
    static void MakeActiveSkillByActiveSkill(BattleSquadSlot& mainSlot, BattleSquadSlot* targetSlot,
                                             const ActiveSkill& skill, const ActiveSkillPatternInfo& spi);

    static bool IsAwakendSkillDishAcc(const AwakenedSkill& skill);  // Its effect grows with each firing.

    // --- Conditions (AwakenedSkillConditions.cpp)

    // May roll, and use up a count. False for an unknown condition, and for one about a target that is missing.
    static bool CheckApplyCondition(BattleSquadSlot* mainSlot, BattleSquadSlot* targetSlot, int32_t condition,
                                    int32_t value, int32_t value2, int32_t damage);

    // --- The texts over the units (AwakenedSkillTexts.cpp). `off` owns the skill.

    static void CheckEffectFont(const AwakenedSkill& skill, BattleSquadSlot& off, BattleSquadSlot* def,
                                const BattleLog* log);
    static void CheckEffectFontActiveSkill(ApplyTiming timing, const AwakenedSkill& skill, BattleSquadSlot& off,
                                           BattleSquadSlot* def);

    // --- Skills that are always on (AwakenedSkillGuards.cpp)

    static bool CheckSkillCoolTimeUpImmune(BattleSquadSlot& slot);  // Rolls, and shows a success.
    static bool CheckBlockDamage(BattleSquadSlot& slot);
    static bool CheckHPRateBlockDamage(BattleSquadSlot& slot);
    static bool CheckAllyStaticHPX(BattleSquadSlot& slot);
    static bool CheckAllyAttackerStaticHPX(BattleSquadSlot& slot);  // Rolls.
};

}  // namespace gh
