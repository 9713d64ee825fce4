#include "features/dungeons/screens/EventOpenDungeonPopupState.h"

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "engine/scene/Routine.h"

namespace gh {

namespace {

const PopupClass<EventOpenDungeonPopupState> registered;

constexpr float kSecondsToRead = 1;

}  // namespace

void EventOpenDungeonPopupState::OpenPopup(std::function<void()> onClosed) {
    Game::Push<EventOpenDungeonPopupState>({std::move(onClosed)});
}

// Without the base's start, which would shrink it beside a notch.
void EventOpenDungeonPopupState::Start() {
    StartRoutine(CloseWhenPlayed());
}

Routine EventOpenDungeonPopupState::CloseWhenPlayed() {
    co_await Until([animation = &Get<Animation>("")] { return !animation->IsPlaying(); });
    co_await Seconds(kSecondsToRead);
    Close(/*immediately=*/false);
}

void EventOpenDungeonPopupState::End() {
    const auto onClosed = std::exchange(given.onClosed, {});
    PopupState::End();
    if (onClosed) onClosed();
}

}  // namespace gh
