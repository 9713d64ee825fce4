#pragma once

#include "features/dungeons/screens/PlayedNoticePopupState.h"

namespace gh {

// Announces over the world map that event dungeons have opened or soon will.
class EventOpenDungeonPopupState : public PlayedNoticePopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EVENT_OPEN_DUNGEON_POPUP_STATE;

    static void OpenPopup(std::function<void()> onClosed);
};

}  // namespace gh
