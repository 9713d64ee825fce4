#pragma once

#include <string_view>

#include "features/worldraid/WorldRaidUserInfo.h"
#include "ui/PopupState.h"

namespace gh {

// Once a league the player chooses how the place within the group is paid: by rank, or the same for all.
class WorldRaidRewardTypeSelectPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_REWARD_TYPE_SELECT_POPUP_STATE;

    static void OnOpen();  // Leads straight to the party when that is done.

    void Start() override;

private:
    void Offer(std::string_view button, std::string_view question, WorldRaidUserInfo::REWARD_TYPE type);
    void OnConfirm(WorldRaidUserInfo::REWARD_TYPE type);
};

}  // namespace gh
