#include "engine/controls/UIManager.h"

#include "engine/base/Time.h"
#include "engine/controls/Button.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "support/ControlsTest.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum PointerEvent;

class UIManagerTest : public ControlsTest {
protected:
    Button& Watch(Button& button) {
        button.onInput.Add([this](const POINTER_INFO& pointer) { events_.push_back(pointer.event); });
        return button;
    }
    std::vector<PointerEvent> Events() { return std::exchange(events_, {}); }

private:
    std::vector<PointerEvent> events_;
};

TEST_F(UIManagerTest, TellsAPressedControlWhatThePointerDoes) {
    struct Case {
        std::vector<float> moves;
        std::vector<PointerEvent> events;
    };
    const Case cases[] = {
        {{}, {PRESS, TAP}},
        {{0, 10}, {PRESS, NO_CHANGE, DRAG, TAP}},
        {{30}, {PRESS, DRAG, RELEASE}},
        {{30, 0}, {PRESS, DRAG, DRAG, RELEASE}},
        {{30, 80, 90}, {PRESS, DRAG, DRAG, MOVE_OFF, DRAG, RELEASE_OFF}},
        {{80, 0}, {PRESS, DRAG, MOVE_OFF, DRAG, RELEASE}},
    };
    Button& button = Watch(Make("Skill button 100x100").Get<Button>(""));
    for (const auto& [moves, events] : cases) {
        Finger::Press(button);
        for (const float x : moves) Finger::MoveTo(Pixel(x, 0));
        Finger::Lift();
        EXPECT_EQ(Events(), events) << testing::PrintToString(moves);
    }

    Finger::Press(button);
    InputQueue::CancelTouch();
    Step();
    EXPECT_THAT(Events(), ElementsAre(PRESS, RELEASE_OFF));
}

TEST_F(UIManagerTest, ATouchDoesNotPressWhatItBringsUp) {
    Button& button = Watch(Make("Skill button 100x100 off").Get<Button>(""));
    AddFrameHook(FramePhase::Begin,
                 [&] { button.Object().SetActive(button.Object().ActiveSelf() || Input::PrimaryWentDown()); });
    Finger::TapAt(Pixel(0, 0));
    EXPECT_THAT(Events(), IsEmpty());
}

TEST_F(UIManagerTest, WhatHasComeByItselfTakesNoTouchUntilItCanHaveBeenSeen) {
    Watch(Make("Skill button 100x100").Get<Button>(""));
    ui.deafUntil = Time::ExactRealtime() + 0.5;
    Finger::TapAt(Pixel(0, 0));
    EXPECT_THAT(Events(), IsEmpty());
    ui.deafUntil = Time::ExactRealtime();
    Finger::TapAt(Pixel(0, 0));
    EXPECT_THAT(Events(), ElementsAre(PRESS, TAP));
}

TEST_F(UIManagerTest, TellsOfAMouseThatIsNotPressed) {
    Watch(Make("Skill button 100x100").Get<Button>(""));
    Finger::MoveTo(Pixel(5, 0));
    EXPECT_THAT(Events(), IsEmpty());

    Input::SetMousePresent(true);
    for (const float x : {0, 0, 200, 300}) Finger::MoveTo(Pixel(x, 0));
    EXPECT_THAT(Events(), ElementsAre(MOVE, NO_CHANGE, MOVE_OFF));
}

TEST_F(UIManagerTest, GivesATouchToTheNearestControlAlone) {
    struct Case {
        const char* lines;
        const char* tapped;
        bool hitsUI = true;
    };
    const Case cases[] = {
        {"A button z=-1\n B button", "A"},
        {"A button\n B button", "B"},
        {"A button\n  B button", "B"},
        {"A stack\n A/X button\n B/Y button\n A/Z button", "Y"},
        {"A button\n B button z=-1 enabled=false", ""},
        {"A button\n B button z=-1 hidden", "A"},
        {"A button\n B button z=-1 off", "A"},
        {"A button\n B button z=-1 collider stopped", "A"},
        {"A button\n B button z=-1 layer=MODELESS", "A"},
        {"A button\n B button z=-1 scale=0", "A"},
        {"A button\n B bar z=-1", "A"},
        {"A button\n B z=-1 collider 10x10", "", false},
        {"A button 10x10 at=50,0 touch=200x200", "A"},
        {"A at=80,0 rect 100x100 mask\n  B button 400x100", "", false},
        {"A list\n  B button z=5", "B"},
    };
    for (const auto& [lines, tapped, hitsUI] : cases) {
        GameObject& root = Make(std::string("Root stack\n ") + lines);
        std::string got;
        root.ForEachInChildren<Button>([&](Button& b) { b.OnTap([&] { got += b.Object().name; }); });
        Finger::TapAt(Pixel(0, 0));
        EXPECT_EQ(got, tapped) << lines;
        EXPECT_EQ(ui.DidAnyHitUI(), hitsUI) << lines;
        root.DestroyImmediate();
    }
}

TEST_F(UIManagerTest, AsksTheTopmostCameraFirst) {
    Camera& field = Make("Field at=0,0,-50 camera depth=-1 orthographic=false").Get<Camera>("");
    ui.SetCamera(field, MaskOf("BATTLE_HUD"));
    GameObject& mark = Make("Mark button layer=BATTLE_HUD");
    GameObject& menu = Make("Menu button");
    EXPECT_EQ(ui.Pick(Pixel(0, 0)).object, &menu);
    camera.SetEnabled(false);
    EXPECT_EQ(ui.Pick(Pixel(0, 0)).object, &mark);
}

TEST_F(UIManagerTest, TheLockSilencesControlsAndSpoilsAPress) {
    Button& button = Watch(Make("Skill button").Get<Button>(""));
    Finger::Press(button);
    ui.blockInput = true;
    Finger::Lift();
    Finger::TapAt(Pixel(0, 0));
    EXPECT_THAT(Events(), ElementsAre(PRESS));

    ui.blockInput = false;
    Finger::Press(button);
    ui.blockInput = true;
    Step();
    ui.blockInput = false;
    Finger::Lift();
    EXPECT_THAT(Events(), ElementsAre(PRESS, RELEASE));
}

class DragAndDropTest : public ControlsTest {
protected:
    DragAndDropTest() {
        hero.onDragDrop.Set([this](DragInfo& drag) {
            if (events.empty() || events.back() != drag.event) events.push_back(drag.event);
            if (drag.event != DragEvent::Dropped || !drag.dropTarget) return;
            drag.dragged->Object().SetParent(drag.dropTarget);
            drag.handled = true;
        });
    }

    GameObject& deck = Make("Deck\n  1/Hero button 80x80 draggable z=-5\n  2 at=200,0 button 100x100");
    Button& hero = deck.Get<Button>("1/Hero");
    std::vector<DragEvent> events;
};

TEST_F(DragAndDropTest, AHandledDropStaysAndAnotherGoesBack) {
    using enum DragEvent;
    Finger::Tap(hero);
    EXPECT_THAT(events, IsEmpty());

    Finger::Drag(hero, {400, 0});
    EXPECT_THAT(std::exchange(events, {}),
                ElementsAre(Begin, Update, EnterTarget, Update, LeaveTarget, Update, Dropped, Cancelled, CancelDone));
    EXPECT_EQ(hero.Object().localPosition, (Vector3{0, 0, -5}));

    Finger::DragOnto(hero, deck.Get("2"));
    EXPECT_EQ(events.back(), Dropped);
    EXPECT_EQ(hero.Object().Path(), "Deck/2/Hero");
    EXPECT_NEAR(hero.Object().Position().x, 200, 0.01);
}

TEST_F(DragAndDropTest, AnInterruptedDragDropsNothing) {
    const std::function<void()> interruptions[] = {
        [&] { hero.CancelDrag(); },
        [&] { ui.blockInput = true; },
        [&] { Application::SetPaused(true); },
        [&] { deck.SetActive(false); },
    };
    for (const auto& interrupt : interruptions) {
        ui.blockInput = false;
        Finger::Press(hero);
        Finger::MoveBy({200, 0});
        interrupt();
        Finger::Lift();
        EXPECT_THAT(events, testing::Not(testing::Contains(DragEvent::Dropped)));
        EXPECT_EQ(hero.Object().localPosition, (Vector3{0, 0, -5}));
    }
}

}  // namespace
}  // namespace gh
