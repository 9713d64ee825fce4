#include "ui/Undisturbed.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <string>
#include <utility>

#include "app/Game.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Input.h"

namespace gh {
namespace {

struct Enter {
    std::optional<bool> isPressed;  // For what waits. None in a window.
    int64_t lastAsked = -1;         // The frame in which something did.
};

}  // namespace

Undisturbed::Undisturbed(float seconds, const PopupState* popup, std::function<bool()> isWanted, SpriteText* countdown)
    : seconds_(seconds),
      popup_(popup),
      isWanted_(std::move(isWanted)),
      countdown_(countdown),
      since_(Time::ExactGameTime()) {}

bool Undisturbed::operator()() {
    constexpr float kToStopIt = 1;
    if (isWanted_ && !isWanted_()) return true;
    const double now = Time::ExactGameTime();
    auto& [isPressed, lastAsked] = PerRun<Enter>();
    const bool isRead = Input::PrimaryHeld() || Game::SubGameStateOBJECT() != popup_;
    if (!isRead) lastAsked = Time::FrameCount();
    if (isRead || isPressed == false) {
        since_ = now;
        seconds_ = std::max(seconds_, kToStopIt);
    }
    const double left = seconds_ - (now - since_);
    if (countdown_) countdown_->SetText(std::to_string(static_cast<int>(std::ceil(left))));
    if (left > 0) return false;
    if (isPressed) isPressed = false;
    return true;
}

void Undisturbed::AwaitEnter() {
    PerRun<Enter>().isPressed = false;
}

bool Undisturbed::LetOneGoOn() {
    auto& [isPressed, lastAsked] = PerRun<Enter>();
    isPressed = lastAsked == Time::FrameCount();
    return *isPressed;
}

}  // namespace gh
