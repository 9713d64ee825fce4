#pragma once

#include <cstdint>

#include "engine/base/Ref.h"

namespace gh {

class BattleSquadSlot;
class BonusMobCounter;
class SkillCounter;
struct ActiveSkill;

// The turn counters on some enemies' bars: until a bonus monster flees, or a summoned bomb or potion goes off.
class SlotCounters {
public:
    explicit SlotCounters(BattleSquadSlot& slot) : slot_(slot) {}

    BonusMobCounter* BMUI() const;  // Or none.
    void SetBonusMobUI();
    void UnsetBonusMobUI();
    void ReduceBonusMobCount();

    void SetSkillCounterUI();
    void UnsetSkillCounterUI();
    void SkillCounterUIPass(const ActiveSkill* skill, int32_t remainingTurns);
    void SkillCounterUIReset();

private:
    BattleSquadSlot& slot_;
    Ref<BonusMobCounter> bonusCounter_;
    Ref<SkillCounter> skillCounter_;
};

}  // namespace gh
