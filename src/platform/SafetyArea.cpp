#include "platform/SafetyArea.h"

#include "engine/device/Screen.h"
#include "engine/view/Camera.h"
#include "platform/NativeBridgeInterface.h"

namespace gh::SafetyArea {

EdgeInsets safeAreaInsets() {
    return NativeBridgeInterface::getInstance().GetSafetyArea();
}

bool IsNotchDesign() {
    const EdgeInsets insets = safeAreaInsets();
    if (Screen::Width() > Screen::Height()) return insets.Left > 0 || insets.Right > 0;
    if (Screen::Height() > Screen::Width()) return insets.Top > 0 || insets.Bottom > 0;
    return false;
}

Rect safeArea(const EdgeInsets& insets) {
    const Vector2 screen = Screen::Size();
    return {insets.Left, insets.Bottom, screen.x - (insets.Left + insets.Right),
            screen.y - (insets.Top + insets.Bottom)};
}

ConvertedArea convertedArea(const Camera* camera) {
    const Vector2 screen = Screen::Size();
    if (!camera) return {.Width = screen.x, .Height = screen.y};

    const EdgeInsets insets = safeAreaInsets();
    const Rect area = safeArea(insets);
    const auto across = [&](float pixels) { return pixels * static_cast<float>(camera->PixelWidth()) / screen.x; };
    const auto up = [&](float pixels) { return pixels * static_cast<float>(camera->PixelHeight()) / screen.y; };
    return {up(insets.Top), across(insets.Left), up(insets.Bottom),  across(insets.Right),
            across(area.x), up(area.y),          across(area.width), up(area.height)};
}

}  // namespace gh::SafetyArea
