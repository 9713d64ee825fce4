#include "engine/device/Screen.h"
#include "engine/display/Painter.h"
#include "support/Dice.h"
#include "support/EngineTest.h"
#include "support/Seeds.h"

namespace gh {
namespace {

// Of every kind that is drawn, and of every way in which it can lie.
constexpr const char* kThings[] = {
    "Plate sprite 90x60 color=#3050A0",
    "Backdrop z=5 sprite 700x400 color=#304020",
    "Glass sprite 120x120 color=#FFFFFF60 corner=30 rim=#FF0000 rimWidth=4 shadow=12",
    "Pill sprite 180x100 corner=200 color=#806020",
    "Slope turn=0,0,30 sprite 150x40 color=#FF0000 color2=#0000FF",
    "Ground z=40 turn=70,0,10 sprite 200x200 color=#20A040 color2=#204080",
    "Moon sprite 70x50 shape=ellipse color=#E0E0A0 color2=#808060",
    "Turned turn=0,0,15 sprite 60x60 picture=🐺",
    "Castle sprite 130x80 picture=🏰",
    "Words text \"Some [#FF8000]words\" size=26 outline=#000000",
    "Gauge bar 120x16 value=0.4 color=#20C040",
    "Buy button 110x50 \"Buy\"",
    "Wolf skeleton 80x80 picture=🐺 skeleton idle 1 loop auto bob",
    "Sparks particles 1 auto loop size=90 motion=rise color=#FFD040",
    "Window rect 60x60 mask\n Wide sprite 300x20 color=#00FF00",
};

class PainterTest : public EngineTest, public testing::WithParamInterface<uint32_t> {
protected:
    // A thing comes, goes, moves, grows, fades or hides.
    void ChangeSomething() {
        if (things_.size() < 4 || (things_.size() < 12 && dice_.OneIn(3)))
            things_.push_back(&Make(dice_.Pick(kThings)));
        GameObject*& thing = things_[dice_.Between(0, static_cast<int>(things_.size()) - 1)];
        switch (dice_.Between(1, 6)) {
            case 1: std::exchange(thing, things_.back())->DestroyImmediate(); return things_.pop_back();
            case 2: thing->localScale = Vector3::One() * Tenths(4, 16); return;
            case 3: thing->pose.tint.a = Tenths(0, 10); return;
            case 4: return thing->SetActive(!thing->ActiveSelf());
            default: thing->localPosition += Vector3{Tenths(-600, 600), Tenths(-400, 400), Tenths(-30, 30)};
        }
    }

private:
    float Tenths(int least, int most) { return static_cast<float>(dice_.Between(least, most)) / 10; }

    Dice dice_{GetParam()};
    std::vector<GameObject*> things_;
};

TEST_P(PainterTest, WhatAPainterKeepsOfItsLastPictureIsWhatANewOnePaints) {
    Make("Camera at=0,0,-100 camera size=120");
    Screen::SetSize(400 + static_cast<int>(GetParam()), 240);
    Painter painter;
    for (int change = 0; change < 100; ++change) {
        ChangeSomething();
        if (change % 2 == 0) Step();
        ASSERT_EQ(painter.Paint(), Painter().Paint()) << "after " << change << " changes";
    }
}

INSTANTIATE_TEST_SUITE_P(, PainterTest, Seeds(6), SeedName);

}  // namespace
}  // namespace gh
