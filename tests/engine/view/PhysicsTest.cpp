#include "engine/view/Physics.h"

#include "engine/view/Renderer.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using PhysicsTest = EngineTest;

Ray Into(float x, float y) {
    return {{x, y, -100}, {0, 0, 1}};
}

TEST_F(PhysicsTest, HitsABoxWhereItIs) {
    constexpr float kMiss = -1;
    const struct {
        const char* box;
        Ray ray;
        float distance;
    } cases[] = {
        {"B collider 100x40", Into(50, 20), 100},
        {"B collider 100x40", Into(0, 21), kMiss},
        {"B collider size=10,10,10 center=30,0,0", Into(30, 0), 95},
        {"B scale=-2,1 collider 100x40", Into(-90, 0), 100},
        {"B turn=0,0,90 collider 100x40", Into(0, 45), 100},
        {"B turn=0,0,90 collider 100x40", Into(45, 0), kMiss},
        {"B collider size=10,10,10", {{-25, 0, 0}, {7, 0, 0}}, 20},
        {"B z=-200 collider 100x40", Into(0, 0), kMiss},
        {"B collider size=500,500,500", Into(0, 0), kMiss},
        {"B scale=0 collider 100x40", Into(0, 0), kMiss},
        {"B collider 100x40 stopped", Into(0, 0), kMiss},
        {"B off collider 100x40", Into(0, 0), kMiss},
    };
    for (const auto& [text, ray, distance] : cases) {
        GameObject& box = Make(text);
        const auto hit = Physics::Raycast(ray);
        EXPECT_NEAR(hit ? hit->distance : kMiss, distance, 0.01f) << text;
        box.DestroyImmediate();
    }
}

TEST_F(PhysicsTest, FindsTheNearestOnTheLayersOfTheMask) {
    GameObject& scene = Make(R"(
Scene
  Gone    z=-50 collider 10x10
  Ground  z=50 layer=BATTLE_WORLD collider 10x10
  Panel   layer=COMMON_GUI collider 10x10
)");
    scene.Get("Gone").DestroyImmediate();
    EXPECT_EQ(Physics::RaycastAll(Into(0, 0)).size(), 2u);
    EXPECT_EQ(Physics::Raycast(Into(0, 0)).value().collider, &scene.Get<BoxCollider>("Panel"));

    const RaycastHit ground = Physics::Raycast(Into(1, 2), MaskOf("BATTLE_WORLD")).value();
    EXPECT_EQ(ground.point, (Vector3{1, 2, 50}));
    EXPECT_EQ(ground.normal, (Vector3{0, 0, -1}));
}

TEST_F(PhysicsTest, ABoxFollowsItsRendererUntilItIsGivenASize) {
    GameObject& object = Make("B at=10,0 scale=2 mesh 100x40 collider");
    auto& box = *object.GetComponent<BoxCollider>();
    box.Follow(*object.GetComponent<Renderer>());
    EXPECT_EQ(box.WorldBounds().Max(), (Vector3{110, 40, 0}));

    auto& copy = *object.Instantiate().GetComponent<BoxCollider>();
    box.SetSize({2, 2, 0});
    EXPECT_EQ(box.WorldBounds().Max(), (Vector3{12, 2, 0}));
    object.DestroyImmediate();
    EXPECT_EQ(copy.Size(), (Vector3{100, 40, 0}));
}

}  // namespace
}  // namespace gh
