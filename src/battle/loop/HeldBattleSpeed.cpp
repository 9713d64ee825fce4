/*
 * Notes the running time scale, sets the battle to normal speed, and later turns the noted scale
 * back into a speed step.
 */
#include "battle/loop/HeldBattleSpeed.h"

#include <algorithm>

#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "engine/base/Time.h"

namespace gh {

void HeldBattleSpeed::Hold() {
    speed_ = Time::TimeScale();
    if (Battle* battle = Battle::Instance()) battle->speed.SetGameSpeed(BattleSpeed::kNormal);
}

void HeldBattleSpeed::Restore() const {
    Battle* battle = Battle::Instance();
    if (!battle || !speed_) return;
    constexpr std::pair<float, int32_t> kSpeeds[] = {
        {0, BattleSpeed::kStopped}, {Battle::timeScale1X, 1}, {Battle::timeScale2X, 2}, {Battle::timeScale3X, 3}};
    // The match is exact, and an unlisted scale gives the normal speed. The noted scale stays, so
    // Restore works again until Forget.
    const auto speed = std::ranges::find(kSpeeds, *speed_, &std::pair<float, int32_t>::first);
    battle->speed.SetGameSpeed(speed == std::end(kSpeeds) ? BattleSpeed::kNormal : speed->second);
}

}  // namespace gh
