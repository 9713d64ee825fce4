#include <algorithm>

#include "support/OneTruth.h"
#include "support/PlayerTest.h"
#include "support/Walk.h"

namespace gh {
namespace {

class OneTruthTest : public PlayerTest, public testing::WithParamInterface<std::string_view> {
protected:
    OneTruthTest() : PlayerTest("busy", DailyRewards::Open) {}

    static void Finish() {
        for (RunRequests(); ErrorDialogText(); RunRequests()) ConfirmErrorDialog();
    }
};

TEST_P(OneTruthTest, AfterEachDeedAllListsTellTheSame) {
    const auto walk = std::ranges::find(Walk::All(), GetParam(), &Walk::name);
    for (const Deed& deed : walk->Deeds()) {
        SCOPED_TRACE(deed.request + deed.reqdata);
        deed.Ask();
        Finish();
        ExpectOneTruth(Finish);
    }
}

INSTANTIATE_TEST_SUITE_P(, OneTruthTest,
                         testing::Values("TheGuild", "MailGoalsAndFriends", "SecretDungeonsAndLeagues", "TheWorldRaid"),
                         [](const auto& walk) { return std::string(walk.param); });

}  // namespace
}  // namespace gh
