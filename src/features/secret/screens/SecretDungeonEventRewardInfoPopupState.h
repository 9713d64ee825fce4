#pragma once

#include "features/secret/EventRankRewards.h"
#include "features/secret/screens/SecretDungeonRewardInfoPopupState.h"

namespace gh {

// Tells what is in the boxes of an event's secret dungeon.
class SecretDungeonEventRewardInfoPopupState : public PopupWith<SecretBossOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_EVENT_REWARD_INFO_POPUP_STATE;

    static void Open(int32_t boss_rsc_id);

    void Start() override;

private:
    void ShowBox(std::string_view list, EventRankRewards::RewardType type) const;
};

}  // namespace gh
