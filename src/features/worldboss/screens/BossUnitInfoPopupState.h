#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFUnitInstance;

// A short account of a boss with up to four skills of each kind.
class BossUnitInfoPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::BOSS_4SKILL_INFO_POPUP_STATE;

    static void OpenPopup(const std::shared_ptr<QFUnitInstance>& boss, PopupPosition position) {
        Pending("BossUnitInfoPopupState::OpenPopup", boss, position);
    }
};

inline const PopupClass<BossUnitInfoPopupState> kBossUnitInfoPopupClass;

}  // namespace gh
