#pragma once

#include "engine/base/Math.h"
#include "platform/EdgeInsets.h"

namespace gh {

class Camera;

// The insets and the free rectangle in a camera's pixels; Y counts from the bottom.
struct ConvertedArea {
    float Top = 0, Left = 0, Bottom = 0, Right = 0;
    float X = 0, Y = 0, Width = 0, Height = 0;

    bool operator==(const ConvertedArea&) const = default;
};

// The part of the screen that no notch hides. Every answer asks the phone anew, so a rotation is seen at once.
namespace SafetyArea {

EdgeInsets safeAreaInsets();
bool IsNotchDesign();  // Whether there is an inset at an end of the screen's longer axis.
Rect safeArea(const EdgeInsets& insets);
ConvertedArea convertedArea(const Camera* camera);  // The whole screen for none.

}  // namespace SafetyArea
}  // namespace gh
