#pragma once

#include <functional>

#include "engine/base/Math.h"

// A veil of one colour over the whole screen, which lifts or falls in game time.
namespace gh::ScreenFade {

enum class Direction { In, Out };  // In lifts the veil. After Out it stays until the next fade.

// Takes the place of a running fade, whose callback is dropped.
void Start(Color color, Direction direction, float duration, float delay = 0, std::function<void()> onComplete = {});
bool IsRunning();

// What is to be drawn over everything; fully transparent when there is no veil.
Color Veil();

}  // namespace gh::ScreenFade
