#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

// What the bosses of the world raid can do. Each boss may come with others, whose skills stand in the same list.
class WorldRaidBossInfoPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_BOSS_INFO_POPUP_STATE;

    void Start() override;

private:
    void SetUI(int32_t group) const;
};

}  // namespace gh
