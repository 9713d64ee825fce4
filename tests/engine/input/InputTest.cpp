#include "engine/input/Input.h"

#include "support/EngineTest.h"

namespace gh {
namespace {

using InputTest = EngineTest;

std::string Frame() {
    std::string seen = std::string(Input::PrimaryWentDown() ? "down " : "") + (Input::PrimaryHeld() ? "held " : "") +
                       (Input::PrimaryWentUp() ? "up " : "") + (Input::BackKeyWentDown() ? "back " : "");
    for (const Touch& touch : Input::Touches()) seen += "BMSEC"[static_cast<int>(touch.phase)];
    return seen + " at " + std::to_string(RoundToInt(Input::PointerPosition().x));
}

TEST_F(InputTest, EachPressLiftAndKeyHasAFrameOfItsOwn) {
    InputQueue::Press({1, 0});
    InputQueue::Move({2, 0});
    InputQueue::Move({3, 0});
    InputQueue::Press({9, 0}, 1);
    InputQueue::CancelTouch(1);
    InputQueue::Lift();
    InputQueue::Lift();
    InputQueue::PressBackKey();
    InputQueue::Press({3, 0});
    InputQueue::CancelTouch();
    EXPECT_EQ(Frame(), " at 0");

    for (const char* seen : {"down held B at 1", "held MB at 3", "held SC at 3", "up E at 3", " at 3", "back  at 3",
                             "down held B at 3", "C at 3", " at 3"}) {
        Step();
        EXPECT_EQ(Frame(), seen);
    }
}

TEST_F(InputTest, AMouseMakesNoTouches) {
    Input::SetMousePresent(true);
    InputQueue::Press({1, 0});
    Step();
    EXPECT_EQ(Frame(), "down held  at 1");
}

}  // namespace
}  // namespace gh
