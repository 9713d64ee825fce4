/*
 * Loads, adds and unloads small scenes and reads the result from the names of the root objects. An
 * object belongs to the scene that is active when it is made and goes with it, unless it is marked
 * to outlast loads. The fixture starts each test with a lasting Common and an active Village.
 */
#include "engine/assets/Scenes.h"

#include "engine/assets/Resources.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

class ScenesTest : public EngineTest {
protected:
    ScenesTest() {
        for (const std::string name : {"Common", "Village", "Battle"}) {
            // Each scene is a template with a single root of the same name, so the root names show
            // which scenes are there.
            Resources::Provide("Scenes/" + name, Template::Parse(name, name));
        }
        Scenes::Load("Common", SceneMode::Lasting);
        Scenes::Load("Village");
    }

    // Each name is followed by a space, the last one too, so the expected strings end in one.
    static std::string Roots() {
        std::string names;
        for (const GameObject* root : GameObject::Roots()) names += root->name + " ";
        return names;
    }
};

TEST_F(ScenesTest, AReplacingLoadLeavesOnlyWhatLasts) {
    GameObject::Create("Villager");
    GameObject::Create("Pool").DontDestroyOnLoad();
    const SceneLoad load = Scenes::LoadAsync("Battle");
    std::string seen;
    // The routine runs on Common, which outlasts the change; on an object of Village it would be
    // gone before the load is done. It notes the roots at the moment it resumes, when the old
    // scene must already have left.
    GameObject::FindInScenes("Common")->AddComponent<Component>().StartRoutine([&]() -> Routine {
        co_await load.Done();
        seen = Roots();
    });
    // The load needs two frames: after the first it has progressed, but Village is still there.
    Step();
    EXPECT_THAT(load.Progress(), testing::AllOf(testing::Gt(0), testing::Lt(1)));
    EXPECT_TRUE(Scenes::IsLoaded("Village"));
    Step();
    EXPECT_EQ(seen, "Common Pool Battle ");
    EXPECT_FALSE(Scenes::IsLoaded("Village"));
}

TEST_F(ScenesTest, WhatAFarewellHookMakesGoesWithTheNextScene) {
    struct Mourner : Component {
        void OnDestroy() override { GameObject::Create("Wreath"); }
    };
    // The wreath is made while Village is being taken down. It may live through Battle but must be
    // gone after the load that follows.
    GameObject::Create("Villager").AddComponent<Mourner>();
    Scenes::Load("Battle");
    Scenes::Load("Village");
    EXPECT_EQ(Roots(), "Common Village ");
}

TEST_F(ScenesTest, AnAddedSceneGoesWithWhatWasMadeInIt) {
    Scenes::Load("Battle", SceneMode::Additive);
    GameObject::Create("Villager");
    // From here on new objects belong to Battle, so Arrow goes with it, while Villager was made in
    // Village and stays.
    Scenes::MakeActive("Battle");
    GameObject::Create("Arrow");
    Scenes::Unload("Battle");
    // Common was loaded as lasting, so this has no effect.
    Scenes::Unload("Common");
    EXPECT_EQ(Roots(), "Common Village Villager ");
}

TEST_F(ScenesTest, AMissingSceneFailsAndHoldsNothingUp) {
    // Both loads are under way together. The failed one still counts as done, so whoever waits for
    // it goes on, and it leaves a single error.
    const SceneLoad missing = Scenes::LoadAsync("Gone"), next = Scenes::LoadAsync("Battle", SceneMode::Additive);
    ASSERT_TRUE(RunUntil([&] { return next.IsDone(); }));
    EXPECT_TRUE(missing.IsDone() && missing.HasFailed());
    EXPECT_EQ(Roots(), "Common Village Battle ");
    EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
}  // namespace gh
