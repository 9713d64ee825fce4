/*
 * Checks helpers for the scene tree: ray searches by tag and layer, render queues, layers, the
 * place of a row in its list, and creation from prefabs. Most trees are built from text, with
 * coordinates chosen so that the expected results can be worked out by hand.
 */
#include "core/UtilScene.h"

#include "engine/assets/Resources.h"
#include "engine/base/Error.h"
#include "engine/scene/Template.h"
#include "engine/view/BoxCollider.h"
#include "engine/view/Material.h"
#include "engine/view/Renderer.h"
#include "support/EngineTest.h"

namespace gh::Util {
namespace {

using UtilSceneTest = EngineTest;

TEST_F(UtilSceneTest, RaysChooseByTagNearnessAndLayer) {
    GameObject& village = Make(R"(
Village
  Ground  at=0,0,9 collider 900x900 layer=HeroGroundCollider
  Near    at=10,0  collider 100x100 tag=Hero layer=VILLAGE_WORLD
  Far     at=40,0  collider 100x100 tag=Hero layer=VILLAGE_HUD
)");
    // The ray passes through both heroes, as Near spans x from -40 to 60 and Far from -10 to 90.
    // Near's centre is 10 away, Far's 40.
    const Ray ray{{0, 0, -100}, {0, 0, 1}};
    EXPECT_EQ(SearchRaycastObjectByTag(ray, "Hero"), village.Find("Near"));
    EXPECT_EQ(SearchRaycastObjectByTag(ray, "Hero", MaskOf("VILLAGE_HUD")), village.Find("Far"));
    EXPECT_EQ(SearchRaycastObjectByTag(ray, "Pet"), nullptr);
    // The tolerance leaves room for the collider's thickness.
    EXPECT_NEAR(HitPointOfRaycastObjectByLayer(ray, "HeroGroundCollider").z, 9, 0.51);
    // An unknown layer gives the zero vector, which a caller cannot tell from a hit at the origin.
    EXPECT_EQ(HitPointOfRaycastObjectByLayer(ray, "no such layer"), Vector3{});
}

TEST_F(UtilSceneTest, QueuesFollowDepthOnActiveObjectsAndLayersReachAll) {
    GameObject& model = Make(R"(
Model z=2
  Front   z=-0.25 mesh
  Back    z=1 mesh
  Hidden  off mesh
)");
    const auto queue = [&](std::string_view path) { return model.Get<Renderer>(path).CurrentMaterial().renderQueue; };
    SetRenderQueue(model, 3000);
    // Each unit of depth lowers the queue by 10, measured from the model, whose own z does not
    // count: 3000 + 2.5 is cut to 3002, and 3000 - 10 is 2990. Inactive Hidden keeps -1.
    EXPECT_EQ(std::tuple(queue("Front"), queue("Back"), queue("Hidden")), std::tuple(3002, 2990, -1));
    ClearRenderQueue(model);
    EXPECT_EQ(queue("Front"), -1);

    SetLayer_ChildrenObjects(model, 4);
    EXPECT_EQ(model.Get("Hidden").layer, 4);
}

TEST_F(UtilSceneTest, TellsOnWhichSideARowHasLeftItsList) {
    GameObject& list = Make("List at=0,50 collider 100x200\n  Row collider 100x20 center=0,10");
    // In the list's space the list spans -100 to 100 and the row y to y + 20. At -120 and at 100
    // the edges still touch, which counts as inside; one step further is out.
    for (auto [y, side] : {std::pair{-121, -1}, {-120, 0}, {100, 0}, {101, 1}}) {
        list.Get("Row").localPosition.y = y;
        EXPECT_EQ(GetOffsetByBoxCollider(*list.GetComponent<BoxCollider>(), list.Get<BoxCollider>("Row")), side) << y;
    }
}

TEST_F(UtilSceneTest, InstanceBearsThePlainNameOfItsTemplate) {
    Resources::Provide("Prefabs/TestGlow", Template::Parse("Glow", "TestGlow.ui"));
    // The name comes from the template's root, not from the path.
    EXPECT_EQ(CreateObjectFromPrefab("Prefabs/TestGlow").name, "Glow");
    EXPECT_THROW(CreateObjectFromPrefab("Prefabs/Nothing"), NullReferenceError);
}

}  // namespace
}  // namespace gh::Util
