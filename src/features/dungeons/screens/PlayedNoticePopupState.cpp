/*
 * Waits for the root's clip to end and one second more, then closes and tells the opener.
 */
#include "features/dungeons/screens/PlayedNoticePopupState.h"

#include "engine/animation/Animation.h"

namespace gh {

void PlayedNoticePopupState::Start() {
    StartRoutine(CloseWhenPlayed());
}

Routine PlayedNoticePopupState::CloseWhenPlayed() {
    constexpr float kSecondsToRead = 1;
    co_await Until([animation = &Get<Animation>("")] { return !animation->IsPlaying(); });
    co_await Seconds(kSecondsToRead);
    Close(/*immediately=*/false);
}

void PlayedNoticePopupState::End() {
    // Emptied before the call, so a second End cannot run it twice.
    const auto onClosed = std::exchange(given.onClosed, {});
    if (onClosed) onClosed();
}

}  // namespace gh
