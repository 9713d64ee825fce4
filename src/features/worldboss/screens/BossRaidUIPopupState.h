#pragma once

#include <cstdint>
#include <memory>

#include "battle/setup/BattleInfo.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Routine.h"

namespace gh {

// The world boss screen.
class BossRaidUIPopupState {
public:
    static inline int32_t BossIndex = 0;  // The chosen boss, by its weekday from 1.

    static void StartAction(const std::shared_ptr<BossRaidItem>& boss, BattleInfo::AutoRepeatPlayState autoRepeat) {
        Pending("BossRaidUIPopupState::StartAction", boss, autoRepeat);
    }
    static Routine CreateCoroutine() {
        Pending("BossRaidUIPopupState::CreateCoroutine");
        return {};
    }
};

inline const ResetAtRunEnd resetBossRaidUIPopupState(BossRaidUIPopupState::BossIndex);

}  // namespace gh
