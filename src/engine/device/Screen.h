#pragma once

#include "engine/base/Math.h"

namespace gh {

enum class ScreenOrientation { Portrait, Landscape };

// The display, in pixels from its bottom left: 1280 by 720 until the window or a test says otherwise. It may change
// between any two frames, so whoever depends on it watches it.
namespace Screen {

int Width();
int Height();
Vector2 Size();
void SetSize(int width, int height);  // At least one pixel each way.

// How much of the plane of the screens' templates it shows, in their units. The camera that draws them tells it.
Vector2 Room();
void SetRoom(Vector2 units);

// Upright when the screen is higher than wide.
ScreenOrientation Orientation();

// Pixels at each edge that a notch or rounded corners hide.
struct Insets {
    int top = 0, left = 0, bottom = 0, right = 0;

    bool operator==(const Insets&) const = default;
};

Insets SafeInsets();
void SetSafeInsets(Insets insets);
Rect SafeArea();

}  // namespace Screen
}  // namespace gh
