#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFUnitInstance;

// Describes a boss of the world raid.
class WorldRaidBossUnitInfoPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_BOSS_UNIT_INFO_POPUP_STATE;

    static void OnOpen(const std::shared_ptr<QFUnitInstance>& boss) {
        Pending("WorldRaidBossUnitInfoPopupState::OnOpen", boss);
    }
};

inline const PopupClass<WorldRaidBossUnitInfoPopupState> kWorldRaidBossUnitInfoPopupClass;

}  // namespace gh
