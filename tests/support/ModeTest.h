#pragma once

#include <functional>
#include <string>

#include "support/DeedWatch.h"
#include "support/Ledger.h"
#include "support/StageTest.h"

namespace gh {

// One way to fight: a sample stage, and what its party screen does beside choosing it.
struct BattleMode {
    std::string name;  // As its two requests end: "QFReqBattleStart" + name.
    int32_t stage = 0;
    std::function<void()> choose = {};  // The opponent, the boss ...
    std::function<StartRequest()> request = StartRequest::OfCurrentStage;
    std::string untold = {};  // What the purse gains without a word in the result, as PurseWatch says it.
};

// Fixture for a kind of battle, from its payment to the way home, whatever becomes of its two requests.
//
//     TEST_F(ModeTest, TheArenaIsPaidForAndJudged) {
//         Prove({"PVP", 120101, ChooseOpponent, AskForMatch});
//         EXPECT_EQ(LastSent("QFReqBattleFinishPVP")["winner"].Int32(), 1);
//         ExpectSameAfterLogin();
//     }
class ModeTest : public StageTest {
protected:
    explicit ModeTest(std::string_view startingPoint = "seasoned");

    // Wins twice: once judged, and once refused. Ends in the village. The server leaves out what it may. What the
    // screen shows and what the player gains is compared with the test's file in tests/written, and with each other.
    void Prove(const BattleMode& mode);
    // The reply tells of the victory, and of nothing that it brings.
    void WinWithoutAWord(const BattleMode& mode);
    void GiveUp(const BattleMode& mode);  // From the pause, while it is to be repeated. Ends in the village.

    DeedWatch deeds;

private:
    void Enter(const BattleMode& mode);
    static void ExpectRoomForNotices();
    void Win();  // Up to the whole result.
    void Leave();
    std::vector<int32_t> TakeCodesOf(const std::string& api);

    Ledger ledger_{server};
};

}  // namespace gh
