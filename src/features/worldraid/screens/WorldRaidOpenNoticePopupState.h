#pragma once

#include <functional>

#include "features/dungeons/screens/PlayedNoticePopupState.h"

namespace gh {

// Announces a new league of the world raid over the world map.
class WorldRaidOpenNoticePopupState : public PlayedNoticePopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_OPEN_NOTICE_POPUP_STATE;

    static void OpenPopup(std::function<void()> onClosed);
};

}  // namespace gh
