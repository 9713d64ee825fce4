/*
 * Registers the event notice and opens it, passing on the callback that the caller wants run after
 * closing.
 */
#include "features/dungeons/screens/EventOpenDungeonPopupState.h"

#include "app/Game.h"

namespace gh {

namespace {
const PopupClass<EventOpenDungeonPopupState> eventNotice("Popup_EventNoticeDisplay");
}

void EventOpenDungeonPopupState::OpenPopup(std::function<void()> onClosed) {
    Game::Push<EventOpenDungeonPopupState>({std::move(onClosed)});
}

}  // namespace gh
