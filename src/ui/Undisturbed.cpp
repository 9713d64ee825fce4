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

// Whether it was pressed for what comes next. None in a window.
struct Enter {
    std::optional<bool> isPressed;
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
    std::optional<bool>& enter = PerRun<Enter>().isPressed;
    if (Input::PrimaryHeld() || Game::SubGameStateOBJECT() != popup_ || enter == false) {
        since_ = now;
        seconds_ = std::max(seconds_, kToStopIt);
    }
    const double left = seconds_ - (now - since_);
    if (countdown_) countdown_->SetText(std::to_string(static_cast<int>(std::ceil(left))));
    if (left > 0) return false;
    if (enter) enter = false;
    return true;
}

void Undisturbed::SetEnterPressed(bool isPressed) {
    PerRun<Enter>().isPressed = isPressed;
}

}  // namespace gh
