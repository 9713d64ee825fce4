#pragma once

#include "features/worldraid/WorldRaidGroupInfoDB.h"
#include "ui/PopupState.h"

namespace gh {

// The members of a group of the ranking.
class WorldRaidGroupInfoPopupState : public PopupWith<WorldRaidGroupMembers> {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_GROUP_MEMBER_INFO_POPUP_STATE;

    void Start() override;
    void UpdateAmbrelUserDB() override;
};

}  // namespace gh
