/*
 * Gives battle preparation a mode whose refusal handler does nothing, static because a reference
 * to it is returned.
 */
#include "features/dungeons/SkyCastleBattleStartState.h"

#include "battle/setup/BattleStartMode.h"

namespace gh {

const BattleStartMode& SkyCastleBattleStartState::Mode() const {
    static constexpr BattleStartMode kMode{.refused = [](int32_t) {}};
    return kMode;
}

}  // namespace gh
