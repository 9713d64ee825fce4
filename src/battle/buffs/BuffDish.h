#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <vector>

#include "battle/buffs/BuffIcons.h"
#include "battle/skills/SkillPatternInfo.h"
#include "data/schema/BuffRows.h"

namespace gh {

class BattleSquadSlot;
class BuffInstance;
class PatternSum;

// One casting of a buff:  dish.Spell({.buff_rsc_id = id, .attacker_atk = atk, .attacker_slot = &caster});
struct BuffCast {
    int32_t buff_rsc_id = 0;
    int32_t attacker_atk = 0;            // What its ticks are reckoned from.
    float buff_effect_Up = 0;            // In percent.
    int32_t variable_buff_duration = 0;  // In place of the row's, when above 0.
    int32_t addBuffDuration = 0;
    BattleSquadSlot* attacker_slot = nullptr;
    bool bUpdate = false;  // It is applied now, not after the action's hits.
    bool bActiveSkill = false;
    bool bRebirth = false;         // It passes the blessings that end in death or cure.
    bool bSeedOfLifeBuff = false;  // Seeds of life may block it.
};

// The buffs and debuffs of one slot. A cast only queues a request; the routine of the icons applies it a little later,
// and may still refuse it. Sums and questions see only what has been applied.
class BuffDish {
public:
    using List = std::vector<std::shared_ptr<BuffInstance>>;
    using Test = std::function<bool(const BuffInstance&)>;
    using enum SkillPatternInfo::PATTERN;

    static constexpr size_t BUFF_ICON_LIMITED = 10;  // The oldest make way for more.

    explicit BuffDish(BattleSquadSlot& holder) : slot(holder) {}

    BattleSquadSlot& slot;
    List buffs;              // The oldest first. Walk a copy when anything may remove one.
    BuffIcons icons{*this};  // SetBuffIconObjectPath, the labels, the routine

    // --- Admission (BuffDish.cpp, BuffDishImmunity.cpp). True says that a request is queued or a stack added.

    bool Spell(const BuffCast& cast);
    bool SpellDirect(const BuffCast& cast);  // Only a boss's immunity holds against it.
    bool SpellDirectClone(const BuffInstance& source);
    bool SpellDirecStackClone(BuffInstance& source);
    void EnqueueWillAddBuff(const BuffCast& cast);  // Without any check.
    void EnqueueWillAddCloneBuff(const BuffInstance& source);
    void EnqueueWillAddBuffPreview(const BuffCast& cast);  // Takes hold at once, without an icon.
    static bool IsStackBuff(int32_t buffRscId);

    // The pattern that protects the holder from that buff, or 0.
    int32_t CheckSpellImmuneByBuff(const Buff& row) const;
    int32_t CheckBossImmuneByBuff(const Buff* row) const;
    bool CheckSeedsOfLifeBuff(int32_t buffRscId);  // A block costs the seeds a turn.
    void ImmuneAndEffect(int32_t immunity, const Buff& row);

    void StartUpdateBuffs();
    void StartBuffs();  // Only when a request waits.
    bool IsFinishUpdateBuffs() const { return icons.IsIdle(); }
    void FinishUpdateBuffs() { icons.StopUpdateBuffs(); }
    bool HasRequests() const { return !buffReqQueue.empty(); }
    void ApplyBuffs();  // For the routine.

    void ImmuneSpell() const;
    void BuffImmuneSpell() const;
    void CureImmuneSpell() const;
    void PlayEffectPunishment() const;

    // --- Turns and removal (BuffDishRemoval.cpp). Durations count the holder's own turns.

    void PassDurationBuffs(bool bFristCheck);
    void PassDurationBuffCycles();

    bool IsRemoveBuff(const BuffInstance& buff) const;  // Two bosses keep theirs.
    void RemoveBuff(BuffInstance& buff);                // Nothing when it is gone already.
    void RemoveBuff_Immediately(BuffInstance& buff);
    void RemoveBuff();  // Those that have run out or are used up.
    void RemoveShieldBuff();

    void InitBuffs();
    void InitBuffsPreview();
    void ClearGeneratedSlot();

    // --- Dispels. The first three answer whether they found anything.

    bool UnspellAllBuff(bool checkImmune, bool bShowEffectFont);
    bool UnspellAllBuffExcludeBuffX(bool checkImmune, bool bShowEffectFont, const BuffInstance& excludeBuff);
    bool UnspellAllDebuf(bool checkImmune, bool bShowEffectFont);
    void UnspellBuffDebuffList(List list);
    void UnspellPattern(int32_t pattern);
    void UnspellDamageShare();
    int UnspellCONT_DMG();
    void UnspellGroggy();

    List GetBuffList(Buff::BUFF_TYPE kind, int count) const;  // The oldest.
    List GetBuffListRandomN(int count) const;                 // Never debuffs.

    // --- Longer and shorter (BuffDishDurations.cpp). The first four take effect with the action's last hit.

    void DurationControl(bool bBuff, bool bUp, int32_t count);
    void BuffDurationControl(bool bUp, int32_t count) { DurationControl(true, bUp, count); }
    void DeBuffDurationControl(bool bUp, int32_t count) { DurationControl(false, bUp, count); }
    void DurationControlByBuffRscId(bool bUp, int32_t count, int32_t buffRscId);
    void DurationControlByBuffRscIdAndAwakend(bool bUp, int32_t count, int32_t buffRscId);
    void GroggyDurationControl(int32_t count, bool bUp);
    // With bDamage each of them also ticks once.
    void ContDmgDurationControl(int32_t count, bool bUp, bool bDamage);
    void ContDmgDurationControlUpByPattern(int32_t pattern, int32_t count, bool bDamage);
    void BuffApplyByPattern(int32_t buffRscId, bool bDamage);

    void Fire(BuffInstance& buff);         // Runs its logic and queues the numbers.
    void FireAndPass(BuffInstance& buff);  // That uses up one of its turns.

    void SetDegree_BLESSING(int32_t partern, int32_t& damage);
    static void SetDegree_POISON(int32_t& damage);
    // Whether it has just so many turns left.
    bool CheckFinishBuff_CURE_AFTER_BLESSING(int32_t passTurn) const;
    bool CheckFinish_Buff_DIE_AFTER_BLESSING(int32_t passTurn) const;
    bool CheckFinish_Buff_DIE_AFTER_BLESSING_AND_UNSPELL_IMMUNE(int32_t passTurn) const;

    // --- Sums and look-ups (BuffDishQueries.cpp). Of several that fit, the oldest answers.

    float Sum(const PatternSum& stat) const;  // Sum(PatternSys::GetPatternValue_Atk)

    List Select(const Test& matches) const;
    BuffInstance* GetBuff(int32_t pattern) const;  // Or none.
    BuffInstance* GetBuffTypeShield() const;
    BuffInstance* GetRevivalBuff() const;
    bool Holds(const BuffInstance& buff) const;
    int32_t GetBuffStackCount(int32_t pattern) const;
    int32_t GetDurationByBuff_RSC_ID(int32_t buffRscId) const;
    int GetCountBuffByBuff_RSC_id(int32_t buffRscId) const;  // All of that row's pattern.
    int ExistDeBuffCountByRSCID(int32_t buffRscId) const { return GetCountBuffByBuff_RSC_id(buffRscId); }
    int ExistBuffCount() const;
    int ExistDeBuffCount() const;
    float MaxValue_POISON() const;

    int32_t GetActiveSkillSealedType() const;  // The pattern, or 0.
    bool IsActiveSkillSealed() const { return GetActiveSkillSealedType() != 0; }
    bool IsNormalSkillSealed() const { return IsExistBuff_STUN() || IsExistBuff_SLEEP(); }

    bool IsExistBuffPattern(int32_t pattern) const { return GetBuff(pattern) != nullptr; }
    bool IsExistBuffType(Pattern::PATTERN_TYPE type) const;
    bool IsExistCharged(int32_t blessing) const;
    bool IsExistBuff() const { return ExistBuffCount() > 0; }
    bool IsExistDebuff() const { return ExistDeBuffCount() > 0; }
    bool IsExistRebirthBlessing() const;  // One of the three that end in death or cure.
    bool CheckUnspellBuffImmune() const;
    bool CheckUnspellDeBuffImmune() const { return IsExistBuffPattern(UNSPELL_DEBUFF_IMMUNE); }
    bool CheckContinuousDamageImmune() const { return IsExistBuffPattern(CONT_DMG_IMMUNE); }

    bool IsExistBuff_SEEDS_OF_LIFE() const { return IsExistBuffPattern(SEEDS_OF_LIFE); }
    bool IsExistBuff_DIE_AFTER_BLESSING() const { return IsExistBuffPattern(DIE_AFTER_BLESSING); }
    bool IsExistBuff_CURE_AFTER_BLESSING() const { return IsExistBuffPattern(CURE_AFTER_BLESSING); }
    bool IsExistBuff_DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE() const {
        return IsExistBuffPattern(DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE);
    }
    bool IsExistBuff_GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL() const {
        return IsExistBuffPattern(GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL);
    }
    bool IsExistBuff_GROGGY_IMMUNE() const { return IsExistBuffPattern(GROGGY_IMMUNE); }
    bool IsExistBuff_CRACK() const { return IsExistBuffPattern(CRACK); }
    bool IsExistBuff_DREAM() const { return IsExistBuffPattern(DREAM); }
    bool IsExistBuff_DAMAGE_AFTER_BLOCK_DAMAGE() const { return IsExistBuffPattern(DAMAGE_AFTER_BLOCK_DAMAGE); }
    bool IsExistBuff_DAMAGE_BLOCK() const { return IsExistBuffPattern(DAMAGE_BLOCK); }
    bool IsExistBuff_BIRTH_OF_STAR() const { return IsExistBuffPattern(BIRTH_OF_STAR); }
    bool IsExistBuff_DEATH_OF_STAR() const { return IsExistBuffPattern(DEATH_OF_STAR); }
    bool IsExistBuff_CURE_AFTER_BLOCK_TARGET_HP_1_LESS() const {
        return IsExistBuffPattern(CURE_AFTER_BLOCK_TARGET_HP_1_LESS);
    }
    bool IsExistBuff_HP_N_LESS() const { return IsExistBuffPattern(HP_N_LESS); }
    bool IsExistBuff_ONCE_HP_STATIC_X() const { return IsExistBuffPattern(ONCE_HP_STATIC_X); }
    bool IsExistBuff_DIVERSITY() const { return IsExistBuffPattern(DIVERSITY); }
    bool IsExistBuff_BLEED() const { return IsExistBuffPattern(BLEED); }
    bool IsExistBuff_POISON() const { return IsExistBuffPattern(POISON); }
    bool IsExistBuff_CONFUSION() const { return IsExistBuffPattern(CONFUSION); }
    bool IsExistBuff_SLEEP() const { return IsExistBuffPattern(SLEEP); }
    bool IsExistBuff_BURN() const { return IsExistBuffPattern(BURN); }
    bool IsExistBuff_FASCINATED() const { return IsExistBuffPattern(FASCINATED); }
    bool IsExistBuff_FROSTBITE() const { return IsExistBuffPattern(FROSTBITE); }
    bool IsExistBuff_STUN() const { return IsExistBuffPattern(STUN); }
    bool IsExistBuff_SKILL_SEALED() const { return IsExistBuffPattern(SKILL_SEALED); }
    bool IsExistBuff_HP_STATIC_X() const { return IsExistBuffPattern(DIVERSITY); }
    bool IsExistDebuff_Death_Sentence() const { return IsExistBuffPattern(DEATH_SENTENCE); }
    bool IsExitstBuff_AddSkill_By_Attack() const { return IsExistBuffPattern(ADD_SKILL_BY_ATTACK); }
    bool IsExitstBuff_AddSkill_By_Defence() const { return IsExistBuffPattern(ADD_SKILL_BY_DEFENCE); }
    bool IsExistBuff_ReduceCooltime_By_Defence() const { return IsExistBuffPattern(REDUCE_COOLTIME_BY_DEFENCE); }
    bool IsExistBuff_Critical_Rate_By_TurnCount() const { return IsExistBuffPattern(CRITICAL_RATE_UP_BY_TURNCOUNT); }
    bool IsExistBuff_BLESSING() const { return IsExistCharged(BLESSING); }
    bool IsExistBuff_BLESSING_CURE() const { return IsExistCharged(BLESSING_CURE); }
    bool IsExistBuff_BLESSING_SHIELD() const { return IsExistCharged(BLESSING_SHIELD); }
    bool IsExistBuff_BLESSING_IMMUNE() const { return IsExistCharged(BLESSING_IMMUNE); }
    bool IsExistBuffType_GROGGY() const { return IsExistBuffType(Pattern::PATTERN_TYPE::GROGGY); }
    bool IsExistBuffType_CONT_DMG() const { return IsExistBuffType(Pattern::PATTERN_TYPE::CONT_DMG); }
    bool IsExistBuffType_BOOST() const { return IsExistBuffType(Pattern::PATTERN_TYPE::BOOST); }
    bool IsExistBuffType_WEAKEN() const { return IsExistBuffType(Pattern::PATTERN_TYPE::WEAKEN); }
    bool IsExistBuff_Revival_By_Die() const { return GetRevivalBuff() != nullptr; }
    bool IsExistBuff_ShareDamage() const;
    bool IsExistBuffType_DamageShare() const { return IsExistBuff_ShareDamage(); }

private:
    bool RefuseWhenImmune(const Buff& row);
    void Queue(const BuffCast& cast);
    bool AddStack(const Buff& row);
    void Admit(const std::shared_ptr<BuffInstance>& request);
    void ExtendEffect(BuffInstance& request) const;
    bool CheckReduceBuffSpell(BuffInstance& request) const;
    bool CheckSpellAccumulation(const BuffInstance& request, bool& isNew);
    bool MakeRoomForBlessing(int32_t blessing);
    void RemoveFirst(int32_t pattern);
    void RaiseShield(BuffInstance& buff);
    void EffectCure(int32_t pattern);
    void EffectDamage(int32_t pattern);

    void Remove(BuffInstance& buff, bool immediately);
    void RemoveNewestFirst(const List& list);
    int RemoveAndRefresh(const Test& matches);
    bool DispelBuffs(bool checkImmune, bool bShowEffectFont, int32_t sparedPattern);
    bool FinishDispel(const List& dispelled, bool bShowEffectFont);

    void DeferDurationControl(const List& chosen, bool bUp, int32_t count);
    void SetDuration(BuffInstance& buff, int32_t turns, bool runsOut);
    bool HasTurnsLeft(int32_t pattern, int32_t turns) const;

    std::deque<std::shared_ptr<BuffInstance>> buffReqQueue;
};

}  // namespace gh
