/*
 * Builds small trees from template text and compares where things end up with positions worked out
 * by hand. The fixture sets the screen size, the camera and the room together through ShowOn(),
 * which has to run before a template is parsed for that display. Later tests go from single rules
 * to behaviour over time: rows that close up, frames that seat their parts, and a whole screen
 * that is refitted when the display changes.
 */
#include "engine/controls/Area.h"
#include "engine/controls/Button.h"
#include "engine/controls/SpriteText.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "engine/layout/Refit.h"
#include "engine/scene/Template.h"
#include "engine/view/Camera.h"
#include "engine/words/TextView.h"
#include "support/Blemishes.h"
#include "support/ControlsTest.h"

namespace gh {
namespace {

using testing::IsEmpty;

// A line with () groups what stands below it without making an object, so the list's path is
// Left/List. Braces repeat a line, and * takes the repeated name: the group for Attack yields
// Stats/Attack and Stats/Attack_Num.
constexpr const char* kHall = R"(
Hall                        .screen
  Top/Title/Text            .title .left "Heroes"
  Top/Close                 .close
  Top/Menu/Tab{1..4}        .tab "Tab"
    New                     .badge
  ()                        .panel fill
    Left/Count              .heading .left "12 of 50"
    ()                      .well fill
      Left/List             .list
  Right                     .panel w=480 tall
    Portrait                .slot 180x180 picture=🧙
    Exp                     .gauge value=0.4
    ({Attack,Defence,Health})   .pair
      Stats/*               .label "Attack"
      Stats/*_Num           .value "1,200"
    ()                      tall
    Sell                    .danger wide "Sell"
  Start                     in=buttons .primary "Start")";
// The 4:3 display shows 2 * 536 = 1072 units in height, the two wider ones 2 * 480 = 960.
const struct Display {
    int width, height;
    float halfHeight;
} kDisplays[] = {{1024, 768, 536}, {1280, 720, 480}, {1440, 720, 480}};

class TemplateLayoutTest : public ControlsTest {
protected:
    static Rect AreaOf(const GameObject& root, std::string_view path) {
        return Flat(root.Get<Sprite>(path).WorldBounds());
    }
    static void ShowOn(const Display& display) { ShowOn(display.width, display.height, display.halfHeight); }
    static void ShowOn(int width, int height, float halfHeight) {
        Screen::SetSize(width, height);
        Camera::All().front()->orthographicSize = halfHeight;
        // The half height is a float and stands first, so the division is not cut to whole
        // numbers: 1280x720 gives 960 * 1280 / 720, about 1706.7 units.
        Screen::SetRoom(Vector2(2 * halfHeight * width / height, 2 * halfHeight));
    }
};

TEST_F(TemplateLayoutTest, GivesEachThingItsRoom) {
    // Centers are measured from the middle of the root, with y upwards. In the first case the
    // height is 40 + 20 + 40 plus a pad of 10 on both sides, 120. In the third, A leaves 300 of
    // 400, shared 1:2, so C gets 200 and lies around 100. In the fourth, an even share would be
    // 200, but A keeps its 300 and B gets the remaining 100. The scaled Far/B counts with its
    // doubled width: the row is 100 + 200 wide, which puts B's center at 50.
    const struct {
        const char *text, *path;
        Vector2 center, size;
    } cases[] = {
        {"R sprite pad=10 gap=20\n A sprite 100x40\n B sprite 60x40", "", {0, 0}, {120, 120}},
        {"R gap=20 hold=left\n A sprite 100x40\n B sprite 60x40", "B", {-20, -30}, {60, 40}},
        {"R row w=400 gap=0\n A sprite 100x40\n B sprite 1x40 wide\n C sprite 1x40 wide=2", "C", {100, 0}, {200, 40}},
        {"R row w=400 gap=0\n A sprite 300x40 wide\n B sprite 1x40 wide", "B", {150, 0}, {100, 40}},
        {"R grid=2 gap=10\n {A,B,C} sprite 50x50", "C", {-30, -30}, {50, 50}},
        {"R w=300 h=200\n ()\n  A/B/C sprite fill", "A/B/C", {0, 0}, {300, 200}},
        {"R sprite 300x200\n A pin=top-right inset=10 sprite 40x40", "A", {120, 70}, {40, 40}},
        {"R sprite 300x60\n A pin=bottom-left inset=0,80 sprite 40x40", "A", {-130, 70}, {40, 40}},
        {"R sprite 300x200\n A cover inset=10 sprite", "A", {0, 0}, {280, 180}},
        {"R row gap=0\n A sprite 100x40 anchor=upper-left\n B sprite 50x20 scale=2", "A", {-50, 0}, {100, 40}},
        // Where a thing lies does not depend on where its path leads.
        {"R row gap=0\n {A,B} sprite 100x40\n  ../On* sprite 10x10", "OnB", {50, 0}, {10, 10}},
        {"R row gap=0\n Far at=500,500 scale=2\n A sprite 100x40\n Far/B sprite 100x40", "Far/B", {50, 0}, {200, 80}},
        {"R row gap=0\n A/B sprite 100x40\n  /C sprite 10x10\n A sprite 100x40", "C", {-50, 0}, {10, 10}},
    };
    for (const auto& [text, path, center, size] : cases) {
        EXPECT_EQ(AreaOf(Make(text), path), Rect::Around(center, size)) << text;
    }
}

TEST_F(TemplateLayoutTest, WhatLiesOnAThingIsInFrontOfIt) {
    GameObject& root = Make(R"(
        Card            sprite
          Shade         cover sprite
          Mark          pin=top sprite 10x10
          Button        button
            ../Caption  text
          Backing       behind sprite)");

    // The paths run from back to front and each z must be below the one before. Backing lies
    // behind its siblings but still in front of the card, and the pinned and covering things come
    // in front of the button and its caption.
    float depth = 1;
    for (const char* path : {"", "Backing", "Button", "Caption", "Mark", "Shade"}) {
        EXPECT_LT(root.Get(path).Position().z, depth) << path;
        depth = root.Get(path).Position().z;
    }
}

TEST_F(TemplateLayoutTest, ALongTextStaysInItsRoom) {
    auto& label = Make("Box w=300\n Text wide text size=30 multiline maxLines=2").Get<SpriteText>("Text");
    label.SetText("Few words");
    EXPECT_EQ(label.BaseLineHeight(), 30);

    label.SetText("So many words that two lines in the usual size cannot hold them");
    // The limits come from the template: the box is 300 wide, and two lines of size 30 make 60.
    EXPECT_LE(label.LocalBounds().size.x, 300);
    EXPECT_LE(label.LocalBounds().size.y, 60);
}

TEST_F(TemplateLayoutTest, ARowClosesUpButLeavesWhatCodeHasMoved) {
    GameObject& root = Make("Row row closeup gap=20\n {A,B,C} button 100x50\n  ../Text_* text");
    const auto xOf = [&](const char* path) { return root.Get(path).localPosition.x; };
    for (const char* path : {"B", "Text_B"}) root.Get(path).SetActive(false);
    // Three buttons with gaps take 340 units and sit at -120, 0 and 120. Without B, 220 remain,
    // which gives -60 and 60. No frame is stepped before the positions are read, so the row has to
    // close up by then.
    EXPECT_EQ((std::vector{xOf("A"), xOf("Text_A"), xOf("C")}), (std::vector{-60.f, -60.f, 60.f}));

    // A position set by code takes C out of the row's hands: when B returns, A and B go back to
    // their places while C stays at 500.
    root.Get("C").localPosition.x = 500;
    root.Get("B").SetActive(true);
    EXPECT_EQ((std::vector{xOf("A"), xOf("B"), xOf("C")}), (std::vector{-120.f, 0.f, 500.f}));
}

TEST_F(TemplateLayoutTest, ACopiedRowClosesUpByItself) {
    // The group makes no object, so A and B are direct children of the card, and its row rule has
    // to come along with the copy. The row spans -100 to 100; with hold=left, B moves to the left
    // edge and its center to -50, where a centered row would give 0.
    GameObject& card =
        Make("List\n Card\n  () row closeup gap=0 hold=left\n   {A,B} button 100x50").Get("Card").Instantiate();
    card.Get("A").SetActive(false);
    EXPECT_EQ(card.Get("B").localPosition.x, -50);
}

TEST_F(TemplateLayoutTest, AFrameSeatsItsPartsAndDropsThePlacesThatStayEmpty) {
    ShowOn(1280, 720, 480);
    // The description lists the title first and the buttons last, although the template writes
    // them the other way round: the frame's places decide, not the order of lines. "No" keeps its
    // deep path and still lands among the buttons.
    Make(R"(
        Popup               .dialog
          @buttons
            Deep/Buttons/No   .button "No"
            Yes             .primary "Yes"
          ({1..6})          .pair
            Label_*         .label "Label"
            Values/*        .value "12"
          Top/Title         .title "Title")");
    RunFor(1);

    std::string expected = "Title\n";
    for (int i = 0; i < 6; ++i) expected += "Label  12\n";
    EXPECT_EQ(TextView::Describe(), expected + "[1 No]  [2 Yes]\n");
    // The bare dialog has no title and no buttons, so just the object for its text may remain.
    EXPECT_EQ(Make("Bare .dialog\n Text .body").ChildCount(), 1);
}

TEST_F(TemplateLayoutTest, AFullScreenFitsEveryShapeOfDisplay) {
    for (const auto& [width, height, halfHeight] : kDisplays) {
        ShowOn(width, height, halfHeight);
        GameObject& root = Make(kHall);
        Step();
        Step();

        EXPECT_THAT(Blemishes(), IsEmpty()) << width;
        for (Button* button : root.GetComponentsInChildren<Button>()) {
            EXPECT_THAT(Finger::ReachableControls(), testing::Contains(button)) << button->Object().name;
        }
        // The camera looks at the middle, so this is the top right corner of the view: about
        // (853.3, 480) for 1280x720.
        const Vector2 corner{halfHeight * width / height, halfHeight};
        EXPECT_GT(AreaOf(root, "Right/Portrait").Max().x, corner.x - 200) << "the room at its side stays empty";
        EXPECT_LT((corner - AreaOf(root, "Top/Close").Max()).Length(), 30) << width;
        root.DestroyImmediate();
    }
}

// What code has hidden, moved or added meanwhile stays so.
TEST_F(TemplateLayoutTest, AnOpenScreenIsLaidOutAnewForAnotherDisplay) {
    // Applied to the old screen before the refit and to the fresh one after it is built, so both
    // carry the same changes and can be compared.
    const auto change = [](GameObject& screen) -> GameObject& {
        screen.Get("Top/Menu/Tab2").SetActive(false);
        screen.Get("Right/Portrait").localPosition.x += 8;
        GameObject::Create("Added", &screen.Get("Top"));
        return screen;
    };
    for (const Display& former : kDisplays) {
        // Nine pairs, including each display with itself, where a refit has to leave everything in
        // place.
        for (const Display& next : kDisplays) {
            ShowOn(former);
            const auto formerLayout = Template::Parse(kHall, "test");
            GameObject& screen = change(formerLayout->Instantiate());
            Step();
            ShowOn(next);
            // Parsed from the same text as the former layout; the display set in between is the
            // sole difference, so this must come after ShowOn(next).
            const auto layout = Template::Parse(kHall, "test");
            Refit(screen, formerLayout->Root(), layout->Root());
            GameObject& fresh = change(layout->Instantiate());
            Step();

            // Hidden objects are compared too, or a wrongly placed Tab2 would go unnoticed until
            // it is shown again.
            const auto objects = screen.GetComponentsInChildren<Renderer>(Inactive::Included);
            const auto expected = fresh.GetComponentsInChildren<Renderer>(Inactive::Included);
            ASSERT_EQ(objects.size(), expected.size());
            for (size_t i = 0; i < objects.size(); ++i) {
                const Bounds area = objects[i]->WorldBounds(), wanted = expected[i]->WorldBounds();
                EXPECT_LT((area.center - wanted.center).Length(), 0.01f) << objects[i]->Object().Path();
                EXPECT_LT((area.size - wanted.size).Length(), 0.01f) << objects[i]->Object().Path();
            }
            screen.DestroyImmediate();
            fresh.DestroyImmediate();
        }
    }
}

}  // namespace
}  // namespace gh
