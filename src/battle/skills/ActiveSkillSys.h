#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "battle/skills/ActiveSkillPattern.h"
#include "battle/squads/SquadTypes.h"
#include "data/schema/SkillRows.h"

namespace gh {

class BattleLog;
class BattleSquadSlot;
class BuffInstance;
class GameObject;
class QFUnitInstance;
enum class BUFF_DURATION_TYPE;
enum class BUFF_TYPE;
enum class CURE_TYPE;
enum class HIT_TYPE;
enum class REDUCE_TYPE;
struct BattleTargetSquad;
struct Buff;
struct HitInput;
struct SkillUse;
struct SummonItem;

// Turns the entries of active skills into effects. Each section names the file that holds its operations; the handlers
// of the patterns stand in one file for each family, listed in PatternHandlers.h.
//
// An effect never changes hit points itself. It queues numbers on the targets, which take effect as they are shown.
class ActiveSkillSys {
public:
    using Slot = BattleSquadSlot;
    using Entry = ActiveSkillPatternInfo;
    using Patterns = std::span<const ActivePattern::ACTIVE_SKILL_PATTERN>;

    // --- Rows and icons (ActiveSkillSys.cpp)
    static ActiveSkill* GetRSC(int32_t rscId);  // Not const: a hero writes its cool time into the row.
    static const SkillEffect* GetEffect(const ActiveSkill& skill);
    static int32_t GetBuffRscId(const ActiveSkill& skill, const Entry& entry);
    static float GetActiveSkillValue(const QFUnitInstance& unit, float value, bool bMadeByAwaken, int32_t addValue);
    static std::shared_ptr<ActiveSkill> MakeNormalSkilll(const ActiveSkill& skill, int32_t pattern, int32_t value,
                                                         int32_t targetId);
    static GameObject* CreateIconByZOR(int32_t iconId, float width, float height, int layer, bool hide = false);
    static GameObject* CreateIconByZOR(const ActiveSkill* skill, float width, float height, int layer,
                                       bool hide = false);
    static GameObject* CreateScopeIconByID(int32_t id, float width, float height, int layer, bool hide = false);
    static GameObject* CreateArenaBuff(int32_t id, float width, float height, int layer, bool hide = false);

    // --- Applying a skill (SkillDispatch.cpp). An entry is known by its address: hand over the skill's own.
    static void CheckAwakenedPattern(const ActiveSkill& skill, Slot& slot, BattleLog& log);
    static void AffectSkill_Pattern1(const ActiveSkill& skill, Slot& slot, BattleLog& log);  // The main entry.
    static void AffectSkill_Pattern2(const ActiveSkill& skill, Slot& slot, BattleLog& log);  // All others.
    static void AffectPattern(const ActiveSkill& skill, Slot& slot, BattleLog& log, const Entry& entry,
                              bool isFirstPattern);
    static void InitMakeActiveSkillByActiveSkill(BattleLog& log);

    static void Targeting_MainPattern(const ActiveSkill& skill, Slot& slot, BattleLog& log);
    static void Targeting_DirectPattern(const ActiveSkill& skill, Slot& slot, BattleLog& log);
    static void Targeting_CounterPattern(Slot& target, BattleLog& log);
    static void Targeting_AwakenedActiveSkillPattern(Slot& target, BattleLog& log);

    // --- Families of patterns (PatternQueries.cpp)
    static bool CheckBuffAndDebuffPattern(int32_t pattern, bool withExceptions);  // It casts the skill's buff rows.
    static bool CheckUnspellBuffAndDebuffPattern(int32_t pattern);
    static bool CheckActiveSkillCoolTimeUpPattern(int32_t pattern);
    static bool CheckRangePattern(int32_t pattern);
    static bool CheckPatternType(const Entry& entry, int32_t type);  // A Pattern::PATTERN_TYPE.
    static bool IsAttackPattern(const Entry& entry);
    static bool IsCurePattern(const Entry& entry);

    static const Entry* SearchSPIByPattern(const ActiveSkill& skill, int32_t pattern);  // The first, or none.
    static bool IsHavePattern(const ActiveSkill& skill, int32_t pattern);
    static bool IsHaveAnyPattern(const ActiveSkill& skill, Patterns patterns);
    static bool IsHaveSummonPattern(const ActiveSkill& skill);
    static bool IsHaveResurrectPattern(const ActiveSkill& skill);  // Not after an attack.
    // These ask the main entry only.
    static bool IsHavePatternMainSPI(const ActiveSkill& skill, int32_t pattern);
    static bool IsHaveCurePattern(const ActiveSkill& skill);
    static bool IsHaveDeBuffPattern(const ActiveSkill& skill);
    static bool IsHaveDebuffUnspellPattern(const ActiveSkill& skill);
    static bool IsHaveBuffUnspellPattern(const ActiveSkill& skill);
    static bool IsHaveReduceCoolTimePattern(const ActiveSkill& skill);
    static bool IsHaveExtendCoolTimePattern(const ActiveSkill& skill);
    static bool IsHaveHPStaticPattern(const ActiveSkill& skill);

    // Whether what a few patterns ask of their caster holds.
    static bool IsSkillConditionPattern(Slot* slot, const ActiveSkill* skill);
    static bool IsRemainHPRateOverCondition(const Slot& slot, const ActiveSkill& skill);
    static bool IsReduceOtherActiveSkillCoolTime(Slot& slot, const ActiveSkill& skill);
    static bool IsResurrectOneAndNByParticularDebuff(const Slot& slot, const ActiveSkill& skill);
    static bool IsHaveDiversity(const Slot& slot, const ActiveSkill& skill);
    static bool HasHPRateAskedBy(const Slot& slot, const ActiveSkill& skill);  // By its last entry that asks for one.
    static bool AreOtherSkillsCooling(Slot& slot, const ActiveSkill& skill);

    // --- Events that awakened skills may answer (SkillHooks.cpp). A slot given by address may be none.
    static void Check_BATTLE_START(Slot& slot);
    static void Check_WAVE_START(Slot& slot);
    static void Check_TURN_START(Slot& slot);

    static void Check_Attack_Ready(const SkillUse& use, bool first);
    static void Check_Attack_Ready_Exclude_NormalAttack(const SkillUse& use, bool isFirstPattern);
    static void Check_Attack_Before(const SkillUse& use, Slot& def);
    static void Check_Attack_Now(Slot& off, Slot& def, int32_t amount, bool critical);
    static void Check_Attack_After(const SkillUse& use, bool isFirstPattern);
    static void Check_Critical_Success(Slot& off, Slot& def, int32_t amount, bool critical);
    static void Check_Counter(Slot& off, BattleLog& log);

    static void Check_Defence_Before(Slot& off, Slot& def, BattleLog& log);
    static void Check_Defence_Success(Slot& off, Slot& def);
    static void Check_Defence_Success_First(Slot& off, Slot& def, bool normal);
    static void Check_Defence_After(Slot& off, Slot& def, int32_t amount);

    static void Check_Cure_Ready(Slot& off, Slot* def);
    static void Check_Cure_Ready_ExceptionPattern(Slot& off, Slot* def, int32_t pattern);
    static void Check_Cure_Before(Slot& off, Slot& def);
    static void Check_Cured_Before(Slot& off, Slot& def);
    static void Check_Cure_After(Slot& off, Slot& def);
    static void Check_Cured_After(Slot& off, Slot& def);

    static void Check_buff_Apply(Slot& off, Slot& def, bool bySkill);
    static void Check_Debuff_Apply(Slot& off, Slot& def, bool bySkill);
    static void Check_DEBUFF_RESISTANCE(Slot* off, Slot* def);
    static void Check_buff_Recive(Slot* off, Slot* def);
    static int32_t Check_AKS_Debuff_Recive(Slot& off);  // These two answer a change of the debuff's duration.
    static int32_t Check_AKS_Debuff_Recive_Groggy(Slot& off);
    static bool Check_CONT_DMG_Before(int32_t amount, Slot& off);  // Whether the tick has become healing.
    static void Check_CONT_DMG_After(int32_t amount, Slot& off);

    static void Check_Buff_Unspell_Resistance(Slot& off, Slot& def);
    static void Check_Unspell_After(Slot* off, Slot* def);
    static void Check_UnSpell_Skill_AFTER(Slot* off, Slot* def);
    static void Check_Debuff_Unspell_After(Slot& off, Slot* def);

    static void Check_EnemyRebirth_After(Slot& off, int32_t count);
    static void Check_HeroRebirth_After(Slot& off, const ActiveSkill& skill, int32_t count);

    // --- Rolls (SkillRolls.cpp). Chances are in percent. Each draws, also where the outcome is certain.
    static bool IsSuccessNegativePattern(Slot& off, Slot& def, float accuracyRate);
    static bool IsCriticalHIT(Slot& off, Slot& def, bool bCounter, bool& miss);  // A critical hit never misses.
    static bool IsCriticalCURE(const QFUnitInstance& caster);
    static bool IsCounterATK(Slot& def);
    static bool IsBonusATK(Slot& off, const BattleLog& log);
    static bool IsBonusATKType(const BattleLog& log);
    static bool IsBonusATKChangeTarget(const Slot& slot);
    static bool IsSuccessProbMustBuff(int32_t chance);
    static bool IsSuccessSpellBuff(Slot& off, Slot& def, const Buff& buff, int32_t chance);  // Debuffs can be resisted.
    static bool IsSuccessSpellAddBuff(Slot& off, Slot& def, int32_t chance);                 // Anything can.

    static void CheckADDSkill_By_Buff(Slot& off, Slot& def);  // Buffs that answer a hit with another buff.
    static void AddSkill_By_Attack(Slot& off, Slot& def);
    static void AddSkill_By_Defence(Slot& off, Slot& def);

    // --- The damage formula, in the order of its stages (DamageFormula.cpp)
    static int32_t HIT_degree(const HitInput& hit);
    static void CalFinalDamage(Slot& off, Slot& target, int32_t& amount);
    static int32_t ReviseDegreeByAttribute(const QFUnitInstance& attacker, const QFUnitInstance& target, float amount,
                                           HIT_TYPE type);
    static void CalMinimumDamage(Slot& off, Slot& target, int32_t& amount, HIT_TYPE type, bool miss);
    static void CalFinalDamagForArena(Slot& target, int32_t& amount);
    static void CalLimitDamage(Slot& target, int32_t& amount);

    static void CalDotReductionRate(Slot& target, int32_t& amount);
    static float GetCriticalDamageBonus(const QFUnitInstance& attacker, const QFUnitInstance& target);

    // --- Guards, which lower an amount in place (DamageGuards.cpp). A blessing answers whether it has taken the blow.
    static void CalBlockDamage(Slot& target, int32_t& amount);
    static void CalHPRateBlockDamage(Slot& target, const Slot& attacker, int32_t& amount);
    static bool CalBlessBuff(Slot& target, int32_t& amount);
    static bool CalCureBlessBuff(Slot& target, int32_t& amount);
    static bool CalBlessShieldBuff(Slot& target, int32_t& amount);
    static bool CalDieAfterBlessing(Slot& target, int32_t& amount);
    static bool CalCureAfterBlessing(Slot& target, int32_t& amount);
    // These leave some hit points after the damage that is under way: the given total, or else what is queued.
    static void CalHpNLess(Slot& target, int32_t& amount, bool bUseInTotalDamage = false, int32_t inTotalDamage = 0);
    static void CalAllyStaticHPX(Slot& target, int32_t& amount, bool bUseInTotalDamage = false,
                                 int32_t inTotalDamage = 0);
    static void CalOnceStaticHpX(Slot& target, int32_t& amount, bool bUseInTotalDamage = false,
                                 int32_t inTotalDamage = 0);
    static void CalStaticHpXByDiversity(Slot& target, int32_t& amount, bool bUseInTotalDamage = false,
                                        int32_t inTotalDamage = 0);
    // The amount goes below 0 when that damage is lethal already.
    static void CalCureAfterBlockTargetHp1Less(Slot& target, int32_t& amount, bool bUseInTotalDamage = false,
                                               int32_t inTotalDamage = 0);
    static void TargetStackLockRelease(Slot* slot, int32_t pattern, bool lock);

    // --- Damage that no skill deals (IndirectDamage.cpp)
    static void ReflectDamageHPOverN(Slot& attacker, Slot& target, int32_t& amount, bool isNormalAttacked);
    static void ReflectDamage(Slot& attacker, Slot& target, int32_t amount, bool isNormalAttacked);
    static void ReflectDamageByAtk(Slot& attacker, Slot& target, bool isNormalAttacked);
    static bool ApplyReflectDamage(Slot& reflecting, Slot& receiving, int32_t amount, bool isNormalAttacked);
    static void AttackAfterDeath(Slot& dead, Slot& target, int32_t amount);
    static void ApplyDamageAfterDeath(Slot& dead, Slot& target, int32_t amount);
    static SlotList GetShareDamageTarget(Slot& target);
    static void RemoveShareDamageTarget(Slot& owner);

    // --- What one family of effects does for another
    static void AffectPatternHIT(const SkillUse& use, HIT_TYPE type);  // HitFlow.cpp

    // CureEffects.cpp
    static void AffectPatternCURE(const SkillUse& use, CURE_TYPE type);
    static int32_t CURE_degree(const QFUnitInstance& caster, const QFUnitInstance& target, const ActiveSkill& skill,
                               float value, bool critical, CURE_TYPE type, int32_t addValue, int32_t addValue2);
    static int32_t HIT_BY_CURE_degree(Slot& caster, Slot& target, int32_t amount, float applyValue);

    // BuffEffects.cpp
    static void AffectPatternBUFF(const SkillUse& use, BUFF_TYPE type);
    static void AffectPatternBUF_DIRECT(const SkillUse& use);  // The skill's first buff, at once, on all who live.
    static int32_t GetBuffValue(const Slot& caster, const Buff& buff);

    // CoolTimeEffects.cpp
    static void AffectPatternREDUCE(const SkillUse& use, REDUCE_TYPE type);
    static bool ACTIVESKILL_COOLTIME_UP(Slot& attacker, Slot& target, float turns);  // Whether it has taken hold.
    static void ACTIVESKILL_COOLTIME_DOWN(Slot& caster, const ActiveSkill& skill, float turns);
    static void ACTIVESKILL_COOLTIME_DOWN_BY_TARGET(Slot& target, float turns);

    // RemovalEffects.cpp. The entry is marked as reached, and may be none. The numbers are of those removed.
    static void UNSPELL_N_BUFF(Slot& caster, Slot& unit, BattleTargetSquad* entry, int32_t count);
    static void UNSPELL_RANDOM_N_BUFF(Slot& caster, Slot& unit, BattleTargetSquad* entry, int32_t count);
    static int32_t UNSPELL_N_BUFF_CHECK_IMMUNE(Slot& caster, Slot& unit, BattleTargetSquad* entry, int32_t count);
    static void UNSPELL_ALL_BUFF(Slot& caster, Slot& unit, BattleTargetSquad* entry);
    static void UNSPELL_NOT_CHECK_IMMUNE_BUFF_BY_PATTERN(Slot& caster, Slot& unit, BattleTargetSquad* entry,
                                                         int32_t pattern);
    static bool UNSPELL_BUFF(Slot& unit, BattleTargetSquad* entry, const BuffInstance& buff);
    static int32_t UNSPELL_N_DEBUFF(Slot& caster, Slot& unit, BattleTargetSquad* entry, int32_t count);
    static void UNSPELL_ALL_DEBUFF(Slot& caster, Slot& unit, BattleTargetSquad* entry);
    static void UNSPELL_MUST_ALL_DEBUFF(Slot& caster, Slot& unit, BattleTargetSquad* entry);
    static void AffectPattern_UNSPELL_ALL_BUFF(const SkillUse& use);

    static void AffectPatternBuffDuration(const SkillUse& use, BUFF_DURATION_TYPE type);  // DurationEffects.cpp
    static void AffectPattern_SET_AVERAGE_REMAIN_HP_RATE(const SkillUse& use);            // SpecialEffects.cpp

    // SummonEffects.cpp
    static std::span<const SummonItem> CreaturesOf(int32_t skillId);  // Empty, and reported, when the table lacks them.
    static int32_t GetSummonedLv(const SummonItem& summon, int32_t summonerLevel);
};

}  // namespace gh
