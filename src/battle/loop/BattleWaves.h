#pragma once

#include <cstdint>

#include "battle/loop/BattleMember.h"

namespace gh {

class BattleSquad;
class BattleSquadSlot;

// What happens to the units between two waves, and the awakened skills that answer a start.
class BattleWaves : public BattleMember {
public:
    using BattleMember::BattleMember;

    static constexpr int32_t WAVE_REDUCE_SKILL_TURN = 1;  // The way to the next wave counts as so many turns.

    // --- Between two waves
    void PassWaveChange();             // The next four.
    void ClearWave(int32_t passTurn);  // Blessings with just so many turns left take effect.
    void ReduceHeroSkillCoolTime(int32_t reduceSkillturn);
    void ClearBuffGeneratedSlot();
    void InitAwakenedDish();

    void GroggyBuff_Remove();  // Of the heroes.
    void RemoveBuffDebuff(BattleSquad& squad);

    // --- Awakened skills
    bool IsBattleStart() const;  // Every wave of a guild battle is a battle of its own.
    void ApplayCheckTimingAwakenedSkill_BATTLE_START();
    void ApplayCheckTimingAwakenedSkill_WAVE_START();
    bool ApplayCheckTimingAwakenedSkill_TURN_START(BattleSquadSlot& slot);  // Whether any was queued.
    void ReadyCheckTimingAwakenedSkill();
    void ForgetAwakenedSkills();
    bool PlayQueuedAwakenedSkills();  // Whether there were any.
};

}  // namespace gh
