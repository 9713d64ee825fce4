#pragma once

#include <functional>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Announces an event dungeon.
class EventOpenDungeonPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EVENT_OPEN_DUNGEON_POPUP_STATE;

    static void OpenPopup(std::function<void()> onClosed) {
        Pending("EventOpenDungeonPopupState::OpenPopup", onClosed);
    }
};

inline const PopupClass<EventOpenDungeonPopupState> kEventOpenDungeonPopupClass;

}  // namespace gh
