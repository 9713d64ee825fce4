#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "features/runes/QFRuneInstance.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class JSONRef;

// Feeds runes to a rune.
class RunePowerUpPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUNE_POWER_UP_POPUP_STATE;

    // What reaching one level has brought.
    struct RunePowerUpInfo {
        int32_t powerUpLv = 0;
        QFRuneInstance::RUNE_OPTION optionType = QFRuneInstance::RUNE_OPTION::NONE;  // The one that was raised.
        bool qualityUp = false;
        int32_t baseRscId = 0, newRscId = 0;  // The rune may change its kind with its quality.

        void SetInfo(int32_t level, JSONRef json);
    };

    static void OnOpen(int64_t runeId) {
        Pending("RunePowerUpPopupState::OnOpen", runeId);
        Game::PushSubGameState(kId);
    }
    void StartPowerUpAniAndEffect(const std::shared_ptr<QFRuneInstance>& before,
                                  const std::vector<RunePowerUpInfo>& levels) {
        Pending("RunePowerUpPopupState::StartPowerUpAniAndEffect", before, levels);
    }
};

inline const PopupClass<RunePowerUpPopupState> kRunePowerUpPopupClass;

}  // namespace gh
