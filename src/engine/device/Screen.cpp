#include "engine/device/Screen.h"

#include <algorithm>

#include "engine/base/PerRun.h"

namespace gh::Screen {
namespace {

struct Display {
    int width = 1280, height = 720;
    Vector2 room{1706, 960};
    Insets insets;
};

Display& Current() {
    return PerRun<Display>();
}

}  // namespace

int Width() {
    return Current().width;
}

int Height() {
    return Current().height;
}

Vector2 Size() {
    return {static_cast<float>(Width()), static_cast<float>(Height())};
}

void SetSize(int width, int height) {
    Current().width = std::max(width, 1);
    Current().height = std::max(height, 1);
}

Vector2 Room() {
    return Current().room;
}

void SetRoom(Vector2 units) {
    Current().room = units;
}

ScreenOrientation Orientation() {
    return Height() > Width() ? ScreenOrientation::Portrait : ScreenOrientation::Landscape;
}

Insets SafeInsets() {
    return Current().insets;
}

void SetSafeInsets(Insets insets) {
    Current().insets = insets;
}

Rect SafeArea() {
    const Insets insets = SafeInsets();
    const float left = insets.left, bottom = insets.bottom;
    return {left, bottom, std::max(Size().x - left - insets.right, 0.f), std::max(Size().y - bottom - insets.top, 0.f)};
}

}  // namespace gh::Screen
