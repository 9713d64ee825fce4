#pragma once

#include "engine/controls/UIManager.h"
#include "engine/input/Finger.h"
#include "engine/view/Camera.h"
#include "support/EngineTest.h"

namespace gh {

// Fixture for controls without the game around them: a camera on the world's origin that shows one unit a pixel, and
// takes touches on the layers "Default" and "MODELESS_UI".
class ControlsTest : public EngineTest {
protected:
    ControlsTest() { ui.SetCamera(camera, MaskOf("Default") | MaskOf("MODELESS_UI")); }

    Vector2 Pixel(float x, float y) const { return camera.WorldToScreenPoint({x, y, 0}).XY(); }

    Camera& camera = Make("Camera at=0,0,-1000 camera size=360 far=2000").Get<Camera>("");
    UIManager& ui = UIManager::Instance();
};

}  // namespace gh
