#pragma once

#include <cstdint>
#include <vector>

#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupState.h"

namespace gh {

class EventSecretDungeonInfo;

struct EventRankReward {
    std::vector<QFGoodsTypeInstance> goods_list;
    int32_t rank = 0, percentage = 0;  // The player's; rank 0 is none.
    bool isSuccess = false;            // The boss was beaten.
    int32_t boss_rsc_id = 0;
};

// The boxes that a rank in an event's secret dungeon has brought. A touch opens them.
class SecretDungeonEventRankRewardPopupState : public PopupWith<EventRankReward> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_EVENT_RANK_REWARD_POPUP_STATE;

    static void Open(std::vector<QFGoodsTypeInstance> goods_list, const EventSecretDungeonInfo& event);

    void SetUIText() override;
    void Start() override;

private:
    Routine Present();
    void OnClose();
};

}  // namespace gh
