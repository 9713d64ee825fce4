/*
 * Taps a button in a small popup and reads back which handlers ran, and in which order. Handlers
 * append a letter to the shared string calls, and Tap returns that string and empties it, so each
 * expectation covers one tap. Further tests cover failing handlers, destruction during a tap, the
 * disabled state, the touch area and the translated caption.
 */
#include "engine/controls/Button.h"

#include "engine/base/Error.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/MethodList.h"
#include "support/ControlsTest.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class Listener : public Component {
public:
    void A() { *calls += 'a'; }
    void B(const POINTER_INFO& pointer) { *calls += pointer.IsTap() ? "b" : ""; }
    // Takes itself off the list while that list is being run.
    void Once(const POINTER_INFO& pointer) {
        if (!pointer.IsTap()) return;
        *calls += 'o';
        pointer.target->onInput.Remove(this, &Listener::Once);
    }
    void Methods(MethodList& method) override {
        method("Named", [this] { *calls += 'n'; });
    }

    std::string* calls = nullptr;
};

class ButtonTest : public ControlsTest {
protected:
    ButtonTest() { listener.calls = &calls; }

    std::string Tap() {
        Finger::TapAt(Pixel(0, 0));
        return std::exchange(calls, {});
    }

    std::string calls;
    // Has to exist before the constructor body, which hands it the address of calls.
    Listener& listener = GameObject::Create("Listener").AddComponent<Listener>();
    GameObject& popup = Make("Popup\n  OK button 200x70 key=Common_OK");
    Button& button = popup.Get<Button>("OK");
};

TEST_F(ButtonTest, RunsInputHandlersThenTheNamedMethodThenChangeHandlers) {
    button.onChange.Add([&] { calls += 'c'; });
    button.methodTarget = listener.Object();
    button.methodToInvoke = "Named";
    button.OnTap(&listener, &Listener::A);
    button.onInput.Add(&listener, &Listener::B);
    // Input handlers a and b come first, then the named method n, then the change handler c. A
    // name that nobody offers is passed over, and the others still run.
    EXPECT_EQ(Tap(), "abnc");

    button.methodToInvoke = "Unknown";
    EXPECT_EQ(Tap(), "abc");
}

TEST_F(ButtonTest, AddsRemovesAndReplacesHandlers) {
    button.onInput.Add(&listener, &Listener::Once);
    button.onInput.Add(&listener, &Listener::B);
    EXPECT_EQ(Tap(), "ob");
    EXPECT_EQ(Tap(), "b");

    button.OnTap([&] { calls += 'x'; });
    button.OnTap(&listener, &Listener::A);
    button.onInput.Add(&listener, &Listener::B);
    // The second OnTap replaced the first, so no x appears. Add keeps duplicates, hence B both
    // before and after A.
    EXPECT_EQ(Tap(), "bab");

    button.onInput.Remove(&listener, &Listener::B);
    button.onInput.Remove(&listener, &Listener::Once);
    // Remove takes away one entry, the later B, and does nothing for Once, which is no longer
    // there.
    EXPECT_EQ(Tap(), "ba");

    button.onInput.Set(&listener, &Listener::Once);
    // An empty function takes the tap handler away.
    button.OnTap(std::function<void()>());
    EXPECT_EQ(Tap(), "o");

    button.OnTap(&listener, [&] { calls += 'x'; });
    button.onInput.Add(&listener, &Listener::B);
    // A lambda registered with an owner goes together with that owner's methods.
    button.onInput.RemoveAllOf(&listener);
    EXPECT_TRUE(button.onInput.IsEmpty());
}

TEST_F(ButtonTest, SkipsHandlersThatFailOrWhoseOwnerIsGone) {
    button.onInput.Add(&listener, &Listener::B);
    // The data is a string, so asking for an int fails. The error is logged and the change handler
    // still runs.
    button.OnTap([](const POINTER_INFO& pointer) { pointer.target->Data<int>(); });
    button.onChange.Add([&](Control& control) { calls += control.As<Button>().Data<std::string>(); });
    button.data = std::string("data");
    listener.Object().DestroyImmediate();

    EXPECT_EQ(Tap(), "data");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Popup/OK has no data of the type int")));
}

TEST_F(ButtonTest, StopsWhenAHandlerDestroysIt) {
    const Ref<Control> kept = button;
    button.OnTap([&] { popup.DestroyImmediate(); });
    button.onInput.Add(&listener, &Listener::B);
    button.onChange.Add(&listener, &Listener::A);
    // Neither the later input handler nor the change handler may run once the button is gone.
    EXPECT_EQ(Tap(), "");
    EXPECT_FALSE(kept);
}

TEST_F(ButtonTest, TakesNoTapsWhileItIsOrLooksDisabled) {
    button.OnTap(&listener, &Listener::A);
    button.SetControlIsEnabled(false);
    EXPECT_EQ(button.Look(), ButtonLook::DISABLED);
    EXPECT_EQ(Tap(), "");

    button.SetControlIsEnabled(true);
    button.SetLook(ButtonLook::DISABLED);
    EXPECT_EQ(Tap(), "");

    // The button was enabled already, yet this call also brings back the normal look.
    button.SetControlIsEnabled(true);
    EXPECT_EQ(button.Look(), ButtonLook::NORMAL);
    EXPECT_EQ(Tap(), "a");
}

TEST_F(ButtonTest, TouchAreaFollowsItsSizeUntilItHasItsOwn) {
    button.SetSize(-300, 40);
    // The touch area takes the absolute width, so a button mirrored by -300 can still be touched.
    EXPECT_EQ(button.Collider()->Size(), (Vector3{300, 40, 0}));
    button.Collider()->SetSize({10, 10, 0});
    button.SetSize(500, 500);
    EXPECT_EQ(button.Collider()->Size(), (Vector3{10, 10, 0}));
}

TEST_F(ButtonTest, TranslatesItsCaptionUntilCodeSetsOne) {
    std::string language = "en:";
    ui.translate = [&](std::string_view key) { return language + std::string(key); };
    Step();
    EXPECT_EQ(popup.Get<SpriteText>("OK/Text").Text(), "en:Common_OK");

    language = "fr:";
    // The caption is translated anew when the object becomes active, which picks up the changed
    // language.
    popup.SetActive(false);
    popup.SetActive(true);
    EXPECT_EQ(button.Text(), "fr:Common_OK");

    popup.SetActive(false);
    button.SetText("Buy");
    popup.SetActive(true);
    EXPECT_EQ(button.Text(), "Buy");
}

}  // namespace
}  // namespace gh
