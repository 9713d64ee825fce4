/*
 * Records the hooks of small object trees in one shared list and compares it with the expected
 * order. Witness writes each hook there and can run an action inside a chosen one, which lets the
 * tests throw or destroy in the middle of a frame. Story() hands the list over and empties it, so
 * each check sees what happened since the one before. The remaining tests cover references,
 * searches, changes of parent and the rotation arithmetic beneath them.
 */
#include "engine/scene/GameObject.h"

#include "engine/base/Error.h"
#include "engine/base/Missing.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Component.h"
#include "engine/scene/Frame.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

std::vector<std::string> story;
const ResetAtRunEnd storyReset(story);

// Tells each of its hooks, and runs `then` inside the one named `at`.
class Witness : public Component {
public:
    void Awake() override { Tell("awake"); }
    void OnEnable() override { Tell("enable"); }
    void Start() override { Tell("start"); }
    void Update() override { Tell("update"); }
    void LateUpdate() override { Tell("late"); }
    void OnApplicationPause(bool) override { Tell("pause"); }
    void OnDisable() override { Tell("disable"); }
    void OnDestroy() override { Tell("destroy"); }

    std::string at;
    std::function<void()> then;

private:
    // The hook is recorded before `then` runs, so it appears in the story even if `then` throws or
    // destroys the tree. An empty `at` matches no hook, so a Witness without an action does not
    // call the empty function.
    void Tell(const std::string& hook) {
        story.push_back(Object().name + " " + hook);
        if (hook == at) then();
    }
};

class FirstWitness : public Witness {
    // Makes this component update before the Controls phase, ahead of a plain one that was created
    // earlier.
    bool UpdatesFirst() const override { return true; }
};

const TemplateComponent<Witness> registered("Witness");

class GameObjectTest : public EngineTest {
protected:
    static std::vector<std::string> Story() { return std::exchange(story, {}); }
};

void ExpectNear(Vector3 actual, Vector3 expected) {
    EXPECT_LT(Distance(actual, expected), 1e-3f) << actual.x << "," << actual.y << "," << actual.z;
}

TEST_F(GameObjectTest, AComponentLivesThroughItsHooksInOrder) {
    GameObject& root = Make("A Witness\n B Witness off");
    // Instantiating has already woken the root under its name with "(Clone)", so the first check
    // still expects that name and the later ones the short one.
    root.name = "A";
    EXPECT_THAT(Story(), ElementsAre("A(Clone) awake", "A(Clone) enable"));

    root.Get("B").SetActive(true);
    EXPECT_THAT(Story(), ElementsAre("B awake", "B enable"));
    Step();
    EXPECT_THAT(Story(), ElementsAre("A start", "B start", "A update", "B update", "A late", "B late"));

    root.Get<Witness>("B").SetEnabled(false);
    Step();
    // The pause reaches B although its component is disabled; updates do not.
    BroadcastApplicationPause(true);
    EXPECT_THAT(Story(), ElementsAre("B disable", "A update", "A late", "A pause", "B pause"));

    root.SetActive(false);
    Step();
    // Showing the tree again brings neither a second awake nor a second start, and B stays silent
    // because its own component is still disabled.
    root.SetActive(true);
    EXPECT_THAT(Story(), ElementsAre("A disable", "A enable"));

    EndRun();
    EXPECT_THAT(Story(), ElementsAre("A disable", "A destroy", "B destroy"));
}

TEST_F(GameObjectTest, AFrameRunsItsStepsInTheWrittenOrder) {
    auto& plain = GameObject::Create("plain").AddComponent<Witness>();
    GameObject::Create("root").AddComponent<FirstWitness>();
    // The hooks are added in the reverse of their running order, to show that the phase decides
    // and not the order of adding.
    AddFrameHook(FramePhase::Controls, [] { story.push_back("controls"); });
    AddFrameHook(FramePhase::Begin, [] { story.push_back("begin"); });
    // The routine runs up to its first wait at once, so "routine" falls into the next frame, after
    // the updates, and "end" after the late updates.
    plain.StartRoutine([]() -> Routine {
        co_await NextFrame();
        story.push_back("routine");
        co_await EndOfFrame();
        story.push_back("end");
    });
    // Destroy() waits for the end of the frame: the object still goes through the whole next step,
    // and its disable and destroy come last.
    plain.Object().Destroy();
    story.clear();

    Step();

    EXPECT_THAT(Story(), ElementsAre("begin", "plain start", "root start", "root update", "controls", "plain update",
                                     "routine", "plain late", "root late", "end", "plain disable", "plain destroy"));
}

TEST_F(GameObjectTest, AnErrorEndsOneStepOnly) {
    GameObject& root = Make("R\n A Witness\n B Witness");
    root.Get<Witness>("A").at = "update";
    root.Get<Witness>("A").then = [&] { root.Get("Nothing"); };
    Step();
    // The first step brings the starts and a first error; both are cleared so that the second
    // shows an ordinary frame. There A fails in its update, yet B still updates and A still gets
    // its late update.
    story.clear();
    TakeErrors();

    Step();

    EXPECT_THAT(Story(), ElementsAre("A update", "B update", "A late", "B late"));
    EXPECT_THAT(TakeErrors(), ElementsAre("R lacks Nothing (in Witness on R/A)"));
}

TEST_F(GameObjectTest, AnyHookMayDestroyItsOwnTree) {
    for (const char* hook : {"awake", "enable", "start", "update", "late", "disable", "destroy"}) {
        // The root starts hidden, which leaves time to set up the action before the awake hook
        // runs.
        const Ref<GameObject> root = Make("R off\n A Witness\n B Witness");
        const Ref<Witness> witness = root->Get<Witness>("A");
        witness->at = hook;
        witness->then = [root] { root->DestroyImmediate(); };

        root->SetActive(true);
        Step();
        // For "disable" and "destroy" nothing has set off the hook yet, so A is destroyed here and
        // its hook then destroys the whole tree from within. With the other hooks the tree is
        // already gone and the reference is none.
        if (witness) witness->Object().DestroyImmediate();
        Step();

        EXPECT_FALSE(root) << hook;
        EXPECT_EQ(std::ranges::count(Story(), "A destroy"), 1) << hook;
    }
}

TEST_F(GameObjectTest, ReferencesBecomeNone) {
    GameObject& root = Make("R\n Now Witness\n Later\n  Child Witness");
    const Ref<Witness> now = root.Get<Witness>("Now"), later = root.Get<Witness>("Later/Child");

    root.Get("Now").DestroyImmediate();
    // Unlike DestroyImmediate(), this leaves the object and its child in place until the frame
    // ends, so `later` holds and one child still counts.
    root.Get("Later").Destroy();
    EXPECT_FALSE(now);
    EXPECT_THROW(now->SetEnabled(true), NullReferenceError);
    EXPECT_TRUE(later);
    EXPECT_EQ(root.ChildCount(), 1);

    Step();
    EXPECT_FALSE(later);
    EXPECT_EQ(root.ChildCount(), 0);
}

TEST_F(GameObjectTest, FindsByPathNameAndKindAndNotesGaps) {
    GameObject& root = Make("R\n Hidden off\n  \"a b*0\" Witness\n Shown/Deep Witness tag=t");
    GameObject& deep = root.Child(1).Child(0);

    EXPECT_TRUE(root.Find<Witness>("Hidden/a b*0"));
    // The search passes over the hidden branch, so the first component found is the one on Deep,
    // although Hidden stands before it.
    EXPECT_EQ(root.GetComponentInChildren<Component>(), deep.GetComponent<Witness>());
    EXPECT_EQ(root.GetComponentsInChildren<Witness>(Inactive::Included).size(), 2u);
    EXPECT_EQ(GameObject::FindInScenes("Shown/Deep"), &deep);
    EXPECT_EQ(GameObject::FindInScenes("Hidden"), nullptr);
    EXPECT_THAT(GameObject::FindAllWithTag("t"), ElementsAre(&deep));
    // FindOptional() leaves no note of what it lacks, whereas the Find() calls below do.
    EXPECT_FALSE(root.FindOptional("Extra"));
    EXPECT_THAT(Missing::Take(), IsEmpty());

    EXPECT_FALSE(root.Find("Deep"));
    EXPECT_FALSE(root.Find<Witness>("Shown"));
    EXPECT_FALSE(deep.SendMessage("Dance"));
    // The notes do not come in the order of the calls. An object that exists but lacks the
    // component is noted with the name of the kind.
    EXPECT_THAT(Missing::Take(), ElementsAre(HasSubstr("method Dance"), "R: Deep", "R: Shown (Witness)"));
}

TEST_F(GameObjectTest, ChangesParentWithOrWithoutKeepingItsPlace) {
    GameObject& parent = Make("P at=10,0,0 scale=2 turn=0,0,90\n Inner");
    GameObject& kept = Make("Kept at=10,4,0");
    GameObject& local = Make("Local at=1,0,0");

    kept.SetParent(&parent);
    local.SetParentKeepLocal(&parent);

    // Kept lies 4 above the parent; turned back by 90 degrees and halved, that is (2,0,0) in local
    // terms. Local's (1,0,0) is doubled and turned to (0,2,0), which gives (10,2,0).
    ExpectNear(kept.Position(), {10, 4, 0});
    ExpectNear(kept.localPosition, {2, 0, 0});
    ExpectNear(kept.WorldScale(), {1, 1, 1});
    ExpectNear(kept.Rotation() * Vector3{1, 0, 0}, {1, 0, 0});
    ExpectNear(local.Position(), {10, 2, 0});
    EXPECT_EQ(&parent.Child(2), &local);
    // Local is by now a child of the parent, so this would close a circle.
    EXPECT_THROW(parent.SetParent(&local), ArgumentError);
}

TEST(Math, RotationsAgreeWithTheirAngles) {
    ExpectNear(Quaternion::Euler({20, 250, 40}).EulerAngles(), {20, 250, 40});
    ExpectNear(Quaternion::Euler({0, 90, 0}) * Vector3{0, 0, 1}, {1, 0, 0});
    const Quaternion look = Quaternion::LookRotation({3, 0, -4}, {0, -1, 0});
    // The direction (3,0,-4) has length 5, so turning 5 units of z must give it exactly.
    ExpectNear(look * Vector3{0, 0, 5}, {3, 0, -4});
    ExpectNear(look * Vector3{0, 1, 0}, {0, -1, 0});
    // The target is 5 away and the step is 6: the movement stops there and does not overshoot.
    ExpectNear(MoveTowards({}, {3, 4, 0}, 6), {3, 4, 0});
    // Halves go to the even neighbour, so 2.5 falls and 3.5 rises.
    EXPECT_EQ(RoundToInt(2.5), 2);
    EXPECT_EQ(RoundToInt(3.5), 4);
}

}  // namespace
}  // namespace gh
