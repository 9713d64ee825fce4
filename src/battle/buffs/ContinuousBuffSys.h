#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace gh {

class BattleSquadSlot;
class BuffInstance;

// The buffs that act at the start of their holder's turn. The scheduler gathers those that are due, and the action
// player lets them act before the unit does.
class ContinuousBuffSys {
public:
    enum class STATE { STOP = 0, GO = 1, PLAYING = 2, FINISH = 3 };

    STATE State() const { return state; }
    void Init();
    void Reset();
    void Finish();

    void SetContinuousBuff(BattleSquadSlot& slot);  // GO when any is due, else FINISH.
    bool IsEmptyContinuousBuff() const { return buffQ.empty(); }
    void AffectContinuousBuff();
    bool IsFinishAffect() const;  // Their numbers have played.

private:
    void Clear();
    BattleSquadSlot* Slot() const;

    STATE state = STATE::STOP;
    int64_t unit_id = 0;  // Only one unit has its turn at a time.
    std::vector<std::shared_ptr<BuffInstance>> buffQ;
};

}  // namespace gh
