#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct EventRankOpening {
    int32_t boss_rsc_id = 0, rank = 0, percentage = 0;  // The player's rank; 0 for none.
};

// Tells how many boxes each rank of an event's secret dungeon brings, and marks the player's.
class SecretDungeonEventRewardPreviewPopupState : public PopupWith<EventRankOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_EVENT_REWARD_PREVIEW_POPUP_STATE;

    static void Open(int32_t boss_rsc_id, int32_t rank, int32_t percentage);

    void Start() override;
};

}  // namespace gh
