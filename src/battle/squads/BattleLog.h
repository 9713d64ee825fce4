#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "battle/squads/BattleTargetSet.h"
#include "battle/squads/SquadTypes.h"
#include "engine/base/Math.h"

namespace gh {

class BattleBundle;
struct ActiveSkill;
struct SkillEffect;

// The record of one action: who acts, with which skill, on whom, and how far it has been played.
class BattleLog {
public:
    enum class ATTACK_TYPE {
        NONE = 0,
        NORMAL = 1,
        ACTIVESKILL = 2,
        COUNTER = 3,
        REPEAT_NORMAL = 4,
        REPEAT_ACTIVESKILL = 5,
        REPEAT_ONCE_ACTIVESKILL_BY_AWAKEND = 6,
    };
    enum class PLAY_STATE {
        FORWARD_START,
        SKILL_CAST_START,
        SKILL_CAST_INTERRUPT_START,
        SKILL_CAST_INTERRUPT,
        SKILL_CAST_END,
        ATTACK,
        ATTACK_EFFECT,
        BACKWARD_START,
        BACKWARDING,
        PATTERN_TARGET1,
        PATTERN_TARGET_EFFECT1,
        PATTERN_TARGET2,
        PATTERN_TARGET_EFFECT2,
        BOLT,
        FINISH,
        FORWARDING_MELEE,
        BACKWARDING_MELEE,
        MAIN,
        MAIN_EFFECT,
        AWAKENED_SKILL,
        CONTINUOUS_BUFF_START,
        CONTINUOUS_BUFF,
        CONTINUOUS_BUFF_FINISH,
        CONTINUOUS_BUFF_AWAKENED_SKILL,
        SINGLE_AWAKENED_SKILL_START,
        SINGLE_AWAKENED_SKILL_FINISH,
        SINGLE_AWAKENED_SKILL,
        BOLT_SPLASH,
    };
    struct Hit {
        int32_t amount = 0;
        bool critical = false;
    };
    struct Text {
        int64_t unit_id = 0;
        std::string words;
    };

    ATTACK_TYPE attackType = ATTACK_TYPE::NONE;
    PLAY_STATE playST = PLAY_STATE::FORWARD_START;
    SquadUse use_type = SquadUse::FOR_BATTLE;
    BattleSquadSlot* attack_slot = nullptr;
    ActiveSkill* skill = nullptr;  // A row, or a skill made for this action. None for ticks and awakened passes.
    BattleTargetSet targetSet;
    BattleTargetSet targetSet_MainTarget;  // As the main pattern left them.

    bool counter_type = false;
    bool repeat_type = false;
    bool addition_type = false;
    bool addition_repeat_type = false;
    bool isNormalAttackedCounter = false;  // The counter answers a normal attack.
    bool isExistSingleAwakenedSkill = false;
    bool isExistContinuousBuff = false;
    bool bEnhancedActiveSkill = false;
    bool bTargettingScopePositive = false;  // The markers take the colour of a favour.

    // What the pattern entries leave for the later ones and for the playback.
    int32_t variablebuffDuration = 0;
    int32_t repeatPattern = 0;  // By whose rule the main entry repeats: its own, unless its hit has chosen another.
    std::vector<Hit> damageList;
    std::vector<int32_t> variableTargetCountList;  // Hits by target; empty when each takes the skill's count.

    std::vector<Text> texts;  // What it lets rise over the units, some of it only when it is over.

    void Clear();  // For its next use. The attack type and the use stay.

    // --- Filling a cleared record

    void SetBattleLog_Normal(BattleSquadSlot& slot, ActiveSkill& normalSkill);
    void SetBattleLog_Preview(BattleSquadSlot& slot, ActiveSkill& previewed);
    void SetBattleLog_Skill(BattleSquadSlot& slot, ActiveSkill& activeSkill);
    void SetBattleLog_Counter(BattleSquadSlot& slot, BattleSquadSlot& target, bool isNormalAttacked);
    void SetBattleLog_Repeat(BattleSquadSlot& slot, const BattleTargetSet& queued, bool bOtherTarget);
    void SetBattleLog_Addition_Repeat(BattleSquadSlot& slot, const BattleTargetSet& queued, bool bOtherTarget);
    void SetBattleLog_Addition(BattleSquadSlot& slot, ActiveSkill& added);
    void SetBattleLog_ContinuousBuff(BattleSquadSlot& slot);
    void SetBattleLog_SingleAwakenedSkill(BattleSquadSlot& slot);

    // --- Questions

    bool IsActiveSkill() const;  // Also its repeats.
    bool IsCastActiveSkill() const { return IsActiveSkill(); }
    bool IsCounterAttack() const { return counter_type; }
    bool IsDiedAttacker() const;
    bool IsStunningAttacker() const;
    bool IsWorldBoss() const;  // Whether one acts.
    bool IsExistTargetSquad() const;
    bool CheckPattern2() const;  // Whether the second entry fires. Draws at each call when that is not certain.

    int32_t GetVariableTargetCountList(size_t index) const;  // 0 past the end.
    int32_t GetMaxValueVariableTargetCountList() const;
    int32_t HitCountOf(size_t targetIndex) const;  // From that list, or else the skill's.

    // These raise a NullReferenceError where the record has none.
    BattleSquadSlot& Attacker() const;
    const SkillEffect& SkillEF() const;
    BattleBundle& Bundle() const;

private:
    void SetActor(BattleSquadSlot& slot, ActiveSkill& played);
    void SetRepeatOf(BattleSquadSlot& slot, const BattleTargetSet& queued, bool bOtherTarget);
    void CalEnhancedActiveSkill();
    void TargetMainPattern();

    std::shared_ptr<ActiveSkill> madeSkill_;
};

}  // namespace gh
