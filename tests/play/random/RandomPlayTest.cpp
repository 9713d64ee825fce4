/*
 * Plays one seed per test through several accounts and logins, turns the first exception into a
 * failure with its circumstances, and tallies the places seen when SEED_STEPS is set.
 */
#include <cstdlib>
#include <iostream>

#include "RandomPlay.h"
#include "app/PopupTable.h"
#include "engine/display/Painter.h"
#include "support/Seeds.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

// scripts/random-play sets the seeds and SEED_STEPS. With FAULT_PICTURE set to a file, a fault's screen goes there.
class RandomPlayTest : public testing::WithParamInterface<uint32_t>, public RandomPlay {
protected:
    RandomPlayTest() : RandomPlay(GetParam()) { tellsSteps = std::getenv("SEED_STEPS") != nullptr; }
};

TEST_P(RandomPlayTest, CannotBreakTheClient) {
    const int steps = static_cast<int>(NumberSetting("SEED_STEPS", 60));
    try {
        Play(steps / 2);
        // Must come before the change of account, which searches with the leftovers_ that this
        // fresh login creates. The three plays share the steps: 60 become 30, 18 and 12.
        CompareWithFreshLogin();
        LeaveLessonsUnfinished();
        Play(steps * 3 / 10);
        LogOutAndInAsAnotherAccount();
        Play(steps / 5);
        CompareWithFreshLogin();
    } catch (const std::exception& error) {
        ADD_FAILURE() << (tellsSteps ? "" : LastSteps()) << ScreenText() << Circumstances() << "\nFAULT "
                      << error.what();
        if (const char* file = std::getenv("FAULT_PICTURE")) SavePicture(file);
    }
    if (!tellsSteps) return;
    std::cout << "TALLY " << Kills() << " kills\n";
    for (const std::string& place : Visited()) std::cout << "TALLY 1 " << place << '\n';
    // Lists visited popups again with 0, so that a name whose tallies add up to 0 was never seen.
    for (const auto id : PopupTable::IdsWithClass())
        std::cout << "TALLY 0 " << Game::GetSubGSO(id)->PrefabName() << '\n';
}

INSTANTIATE_TEST_SUITE_P(, RandomPlayTest, Seeds(4), SeedName);

}  // namespace
}  // namespace gh
