#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFUnitInstance;

// Describes a boss of the tower.
class UnitBossInfoPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_BOSS_INFO_POPUPSTATE;
    static constexpr int32_t awakendSkillCount = 3;  // An enemy with no more than these gets the ordinary account.

    static void OnOpen(const std::shared_ptr<QFUnitInstance>& boss) { Pending("UnitBossInfoPopupState::OnOpen", boss); }
};

inline const PopupClass<UnitBossInfoPopupState> kUnitBossInfoPopupClass;

}  // namespace gh
