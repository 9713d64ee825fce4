#include <algorithm>
#include <string_view>

#include "standin/StandInAccounts.h"
#include "support/StartupTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

struct LastingRefusal {
    std::string_view api;
    int32_t code;
};

// The server refuses the same all the time, from the login on.
class LastingRefusalTest : public StartupTest, public testing::WithParamInterface<LastingRefusal> {
protected:
    LastingRefusalTest() {
        servers->game.WithAccounts([](StandInAccounts& accounts) { accounts.ChooseStartingPoint("guild-battle"); });
        servers->game.SetDelay(0.05f);
        servers->game.GoOnRefusing(GetParam().api, GetParam().code);
    }

    void PlayFor(int seconds) {
        for (int second = 0; second < seconds; ++second) {
            RunFor(1);
            // Sampled once a step, before the dialog is confirmed, so a lock that comes and goes
            // between two samples adds nothing.
            lockedSeconds += GameUI::IsLockedInput();
            if (!CanTap("OneConfirm_Button")) continue;
            Tap("OneConfirm_Button");
            // Counts confirmations, at most one a step; a dialog that comes back after the tap
            // counts again.
            ++dialogs;
        }
    }

    int dialogs = 0, lockedSeconds = 0;
};

TEST_P(LastingRefusalTest, ThePlayerHearsOfItOnceAndPlaysOn) {
    RunToTitle();
    Tap(kTouch);
    PlayFor(600);
    // Zero fails too: the refusal must be shown, not swallowed.
    EXPECT_EQ(dialogs, 1);
    EXPECT_LT(lockedSeconds, 20);
    EXPECT_LT(std::ranges::count(TakeSentApis(), GetParam().api), 15);
}

// With the empty prefix, cases are told apart by index, /0 to /6, so reordering the values
// renumbers them.
INSTANTIATE_TEST_SUITE_P(, LastingRefusalTest,
                         testing::Values(LastingRefusal{"QFReqGuildBattleDefenceState", 5000},
                                         LastingRefusal{"QFReqGuildBattleOffenceState", 5005},
                                         LastingRefusal{"QFReqOpenGuildBattleStateParty", 5002},
                                         LastingRefusal{"QFReqGuildBattleDefenceState", 3931},
                                         LastingRefusal{"QFReqGuildMemberState", 3932},
                                         LastingRefusal{"QFReqGuildBattleDefenceState", 3915},
                                         LastingRefusal{"QFReqChatServerList", 200}));

}  // namespace
}  // namespace gh
