#pragma once

namespace gh {

// The time that a side waits after any of its active skills before it can launch the next.
class BattleGlobalSkillCoolTime {
public:
    enum class COOLTIME_STATE { STOP, FLOW, FINISH };

    void Init(float seconds, float timeScale);  // At that time scale the seconds are real ones.
    void Reset();
    void Go();
    void Update();

    COOLTIME_STATE State() const { return state; }
    bool IsFlowing() const { return state == COOLTIME_STATE::FLOW; }
    float val() const;  // The share that has passed.

private:
    COOLTIME_STATE state = COOLTIME_STATE::STOP;
    float cool_time_max = 0, cool_time = 0;
    float baseTimeScale = 1;
};

}  // namespace gh
