#include "battle/loop/BattleGlobalSkillCoolTime.h"

#include "app/Game.h"

namespace gh {

void BattleGlobalSkillCoolTime::Init(float seconds, float timeScale) {
    cool_time_max = seconds;
    baseTimeScale = timeScale;
    Reset();
}

void BattleGlobalSkillCoolTime::Reset() {
    state = COOLTIME_STATE::STOP;
    cool_time = 0;
}

void BattleGlobalSkillCoolTime::Go() {
    state = cool_time_max > 0 ? COOLTIME_STATE::FLOW : COOLTIME_STATE::FINISH;
    cool_time = 0;
}

void BattleGlobalSkillCoolTime::Update() {
    if (!IsFlowing()) return;
    cool_time += Game::avgFrameTime / baseTimeScale;
    if (cool_time < cool_time_max) return;
    cool_time = cool_time_max;
    state = COOLTIME_STATE::FINISH;
}

float BattleGlobalSkillCoolTime::val() const {
    return cool_time_max > 0 ? cool_time / cool_time_max : 1;
}

}  // namespace gh
