#include "engine/view/Camera.h"

#include "engine/device/Screen.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using CameraTest = EngineTest;

MATCHER_P(IsNear, point, "") {
    *result_listener << arg.x << ", " << arg.y << ", " << arg.z;
    return Distance(arg, point) < 0.05f;
}

TEST_F(CameraTest, ProjectsBothWaysAndCastsItsRayThroughThePoint) {
    const struct {
        const char* camera;
        Vector3 world, screen;
    } cases[] = {
        {"C at=0,0,-1000 camera size=480", {0, 480, 0}, {640, 720, 1000}},
        {"C at=100,0,-10 scale=3 camera size=360", {-540, -360, 0}, {0, 0, 10}},
        {"C at=0,0,-10 camera size=360 viewport=0.5,0,0.5,1", {10, 0, 0}, {970, 360, 10}},
        {"C camera orthographic=false fov=90", {100, 100, 200}, {820, 540, 200}},
        {"C turn=0,90,0 camera orthographic=false fov=90", {100, 0, -100}, {1000, 360, 100}},
        {"C at=0,100,0 turn=90,0,0 camera orthographic=false fov=90", {0, 0, 50}, {640, 540, 100}},
    };
    for (const auto& [text, world, screen] : cases) {
        SCOPED_TRACE(text);
        const Camera& camera = *Make(text).GetComponent<Camera>();
        EXPECT_THAT(camera.WorldToScreenPoint(world), IsNear(screen));
        EXPECT_THAT(camera.ScreenToWorldPoint(screen), IsNear(world));
        const Ray ray = camera.ScreenPointToRay(screen.XY());
        EXPECT_THAT(ray.PointAt(Distance(ray.origin, world)), IsNear(world));
    }
}

TEST_F(CameraTest, FollowsTheScreen) {
    const Camera& camera = *Make("C camera").GetComponent<Camera>();
    Screen::SetSize(600, 1200);
    Screen::SetSafeInsets({.top = 80, .left = 10});
    EXPECT_FLOAT_EQ(camera.Aspect(), 0.5f);
    EXPECT_EQ(Screen::Orientation(), ScreenOrientation::Portrait);
    EXPECT_EQ(Screen::SafeArea(), (Rect{10, 0, 590, 1120}));
}

TEST_F(CameraTest, ListsThoseThatAreOnByDepth) {
    GameObject& rig = Make(R"(
Rig
  Top     camera depth=5 sees=COMMON_GUI,MODELESS
  Field   camera
  Second  camera
  Off     camera stopped
)");
    const auto names = [] {
        std::string text;
        for (const Camera* camera : Camera::All()) text += camera->Object().name + " ";
        return text;
    };
    EXPECT_EQ(names(), "Field Second Top ");
    EXPECT_EQ(rig.Get<Camera>("Top").cullingMask, MaskOf("COMMON_GUI") | MaskOf("MODELESS"));

    rig.Get<Camera>("Field").depth = 9;
    rig.Get("Second").DestroyImmediate();
    EXPECT_EQ(names(), "Top Field ");
}

}  // namespace
}  // namespace gh
