/*
 * Tells the popup of the daily rewards, after the given time, that the celebration is over, unless
 * the board is gone by then.
 */
#include "features/events/screens/AttendanceUI.h"

#include "app/Game.h"
#include "features/events/screens/CombineAttendancePopupState.h"
#include "ui/GameUI.h"

namespace gh {

void AttendanceUI::RewardUIEnd(float seconds) const {
    const auto end = [board = Ref<const AttendanceUI>(this)] {
        if (board) Game::Popup<CombineAttendancePopupState>().RewardUIEnd();
    };
    GameUI::DelayedAction(end, seconds);
}

}  // namespace gh
