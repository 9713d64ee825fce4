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

constexpr float kToStopIt = 1;

struct Enter {
    std::optional<bool> isPressed;  // For what waits. None in a window.
    int64_t lastAsked = -1;         // The frame in which something did.
};

}  // namespace

Undisturbed::Undisturbed(float seconds, const PopupState* popup, std::function<bool()> isWanted, SpriteText* countdown)
    : left_(seconds), popup_(popup), isWanted_(std::move(isWanted)), countdown_(countdown) {}

bool Undisturbed::operator()() {
    constexpr float kAtZero = 0.2f;  // Else nobody would see the 0.
    if (isWanted_ && !isWanted_()) return true;
    auto& [isPressed, lastAsked] = PerRun<Enter>();
    const bool isRead = Input::PrimaryHeld() || Game::SubGameStateOBJECT() != popup_;
    if (!isRead) lastAsked = Time::FrameCount();
    left_ = isRead || isPressed == false
                ? std::max(std::ceil(left_), kToStopIt)
                : std::max(left_ - Time::DeltaTime(), kToStopIt - static_cast<float>(Input::SecondsIdle()));
    if (countdown_) countdown_->SetText(std::to_string(static_cast<int>(std::ceil(left_))));
    if (left_ > (countdown_ ? -kAtZero : 0)) return false;
    if (isPressed) isPressed = false;
    return true;
}

void Undisturbed::AwaitEnter() {
    PerRun<Enter>().isPressed = false;
}

bool Undisturbed::IsWaiting() {
    return PerRun<Enter>().lastAsked == Time::FrameCount();
}

bool Undisturbed::LetOneGoOn() {
    return PerRun<Enter>().isPressed.emplace(IsWaiting());
}

}  // namespace gh
