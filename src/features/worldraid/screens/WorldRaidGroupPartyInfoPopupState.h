#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFUnitInstance;

// The parties with which a member of the player's group has fought in the world raid.
class WorldRaidGroupPartyInfoPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_GROUP_PARTY_INFO_POPUP_STATE;

    void OnUnitInfo(const std::shared_ptr<QFUnitInstance>& hero) {
        Pending("WorldRaidGroupPartyInfoPopupState::OnUnitInfo", hero);
    }
};

inline const PopupClass<WorldRaidGroupPartyInfoPopupState> kWorldRaidGroupPartyInfoPopupClass;

}  // namespace gh
