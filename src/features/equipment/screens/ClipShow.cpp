#include "features/equipment/screens/ClipShow.h"

#include <algorithm>
#include <utility>

#include "engine/animation/Animation.h"
#include "engine/input/Input.h"
#include "ui/QFSound.h"

namespace gh {

Routine ClipShow::Play(Animation& player, std::string_view clip, std::function<void()> onEnd, std::string_view sound) {
    constexpr float kAtLeast = 0.1f;
    onEnd_ = std::move(onEnd);
    canBeSkipped_ = false;
    sound_ = sound;
    QFSound::PlaySE(sound);
    player.Play(clip);
    const AnimationState* state = player.State(clip);
    const float length = state ? state->Length() : 0;
    co_await Seconds(kAtLeast);
    canBeSkipped_ = true;
    co_await Seconds(std::max(0.0f, length - kAtLeast));
    Finish();
}

void ClipShow::Listen() {
    if (Input::PrimaryWentDown()) Skip();
}

void ClipShow::Skip() {
    if (canBeSkipped_) Finish();
}

void ClipShow::Finish() {
    canBeSkipped_ = false;
    const auto onEnd = std::exchange(onEnd_, {});
    if (!onEnd) return;
    QFSound::StopSEByName(sound_);
    QFSound::PlaySE("Summons02");
    onEnd();
}

}  // namespace gh
