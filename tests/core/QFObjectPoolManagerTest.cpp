/*
 * Exercises a keyed pool of scene objects: how marks move between the free side and the side that
 * is out, what a release does to them, and what clearing destroys. The fixture fills the pool with
 * two free marks before each test. The manager is a singleton, so the tests and the fixture's
 * helpers work on the same state through one reference.
 */
#include "core/QFObjectPoolManager.h"

#include "engine/assets/Resources.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Template.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

constexpr std::string_view kMark = "Prefabs/TestMark";

class QFObjectPoolManagerTest : public EngineTest {
protected:
    // Members are initialized before this body runs, so CommonUI, under which released marks are
    // parked, exists by the time the pool is filled.
    QFObjectPoolManagerTest() {
        Resources::Provide(kMark, Template::Parse("Mark at=5,5", "TestMark.ui"));
        pools.Create(kMark, 2);
    }

    std::pair<int, int> FreeAndOut() const { return {pools.GetObjectCount(kMark), pools.GetUsedObjectCount(kMark)}; }

    GameObject* TakeToScreen() {
        GameObject* mark = pools.GetGameObject(kMark);
        mark->SetParent(&screen);
        return mark;
    }

    GameObject& commonUI = Make("CommonUI");
    GameObject& screen = Make("Screen");
    QFObjectPoolManager& pools = QFObjectPoolManager::Instance();
};

TEST_F(QFObjectPoolManagerTest, GrowsOnDemandAndParksWhatComesBack) {
    // A second Create for a key that already has a pool adds nothing: the count stays 2.
    pools.Create(kMark, 9);
    EXPECT_EQ(FreeAndOut(), std::pair(2, 0));
    GameObject* first = TakeToScreen();
    EXPECT_TRUE(first->ActiveSelf());
    TakeToScreen();
    // The free side is empty by now, so this take makes a third mark.
    TakeToScreen();
    EXPECT_EQ(FreeAndOut(), std::pair(0, 3));

    pools.Release(kMark, first, false);
    EXPECT_FALSE(first->ActiveSelf());
    EXPECT_TRUE(first->IsChildOf(commonUI));
    EXPECT_EQ(first->Position(), (Vector3{50000, 50000, 0}));
    EXPECT_EQ(TakeToScreen(), first);

    pools.ReleaseUsedObject(kMark, [](GameObject& mark) { mark.tag = "reset"; });
    EXPECT_EQ(first->tag, "reset");
    EXPECT_EQ(FreeAndOut(), std::pair(3, 0));
    EXPECT_EQ(screen.ChildCount(), 0);
}

TEST_F(QFObjectPoolManagerTest, NeverHandsOutAnInstanceTwiceOrADestroyedOne) {
    GameObject* twice = TakeToScreen();
    GameObject* destroyed = TakeToScreen();
    // One mark is released twice and must still be free just once; the other dies while it lies in
    // the pool.
    for (GameObject* mark : {twice, twice, destroyed}) pools.Release(kMark, mark, false);
    destroyed->DestroyImmediate();
    EXPECT_EQ(TakeToScreen(), twice);
    EXPECT_NE(TakeToScreen(), twice);
    EXPECT_EQ(pools.GetGameObject(""), nullptr);
}

TEST_F(QFObjectPoolManagerTest, DestroyAllSparesWhatIsOutAndDestroyImmediateDoesNot) {
    // A Ref turns false once its object is destroyed, which a raw pointer could not tell.
    const Ref<GameObject> out = TakeToScreen(), free = TakeToScreen();
    pools.Release(kMark, free, false);
    pools.DestroyAll();
    // DestroyAll has made the pool forget this mark, so the release neither deactivates it nor
    // raises the counts.
    pools.Release(kMark, out, false);
    EXPECT_FALSE(free);
    EXPECT_TRUE(out->ActiveSelf());
    EXPECT_EQ(FreeAndOut(), std::pair(0, 0));

    pools.Create(kMark, 1);
    const Ref<GameObject> again = TakeToScreen();
    pools.DestroyImmediate(kMark);
    EXPECT_FALSE(again);
}

TEST_F(QFObjectPoolManagerTest, NamedListsHoldTheCallersObjects) {
    const Ref<GameObject> first = Make("First"), second = Make("Second");
    pools.CreateObjectList("Rows", *first, false);
    pools.ReleaseObjectList("Rows", *second, false);
    // The object released last is handed out, so the destruction below reaches only first.
    EXPECT_EQ(pools.GetObjectList("Rows"), second.get());
    pools.DestroyImmediate("Rows");
    EXPECT_FALSE(first);
    EXPECT_TRUE(second->ActiveSelf());
    EXPECT_EQ(pools.GetObjectList("Rows"), nullptr);
    EXPECT_EQ(FreeAndOut(), std::pair(2, 0));
}

}  // namespace
}  // namespace gh
