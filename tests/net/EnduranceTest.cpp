#include <numeric>
#include <utility>

#include "Probe.h"
#include "app/Game.h"
#include "net/QFNetErrorCode.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

class EnduranceTest : public RequestProbeTest {
protected:
    // Every third one leaves the input free.
    void Ask(int32_t number) {
        const auto request =
            number % 3 ? QFNetwork::RequestPacket<Probe>(number) : QFNetwork::RequestPacketByUnLock<Probe>(number);
        request->delSuccessCallback = [this](QFNetResult& result) { answers_.push_back(NumberOf(result)); };
    }

    void ExpectAllAnsweredOnceInOrder(int32_t count) {
        std::vector<int32_t> numbers(count);
        std::iota(numbers.begin(), numbers.end(), 0);
        EXPECT_EQ(answers_, numbers);
        EXPECT_FALSE(GameUI::IsLockedInput() || GameUI::IsPlayingNetDelayIndicator() || ErrorDialogText());
        EXPECT_EQ(QFNetwork::sent_Sequence, QFNetwork::server_Sequence);

        int32_t lastSeq = 0;
        for (const auto& seen : server.Seen()) {
            EXPECT_EQ(seen.retcode, QFNetErrorCode::SUCCESS);
            EXPECT_LT(std::exchange(lastSeq, seen.envelope["seq"].Int32()), seen.envelope["seq"].Int32());
        }
    }

private:
    std::vector<int32_t> answers_;
};

TEST_F(EnduranceTest, AThousandRequestsInARowLoseNone) {
    for (int32_t number = 0; number < 1000; ++number) Ask(number);
    RunRequests();

    ExpectAllAnsweredOnceInOrder(1000);
    EXPECT_EQ(server.Seen().size(), 1000u);
}

// Each mishap meets a queue of every length from one to seven, with a player who always tries again.
TEST_F(EnduranceTest, EveryTenthExchangeBreaksAndThePlayerGoesOn) {
    constexpr Mishap kMishaps[] = {Mishap::Drop,  Mishap::Silence,  Mishap::Rubbish,
                                   Mishap::Empty, Mishap::CutShort, Mishap::Overload};
    int32_t asked = 0;
    for (int round = 0; round < 42; ++round) {
        const int waiting = round % 7 + 1;
        for (int i = waiting; i < 9; ++i) Ask(asked++);
        RunRequests();

        server.BreakNext(kMishaps[round % std::size(kMishaps)]);
        for (int i = 0; i < waiting; ++i) Ask(asked++);
        RunRequests();
        ASSERT_TRUE(ErrorDialogText()) << "round " << round;
        ConfirmErrorDialog();
        RunRequests();
        Step();
    }
    ExpectAllAnsweredOnceInOrder(asked);
    EXPECT_EQ(server.Seen().size(), 420u);
}

// An answer that deciphers to nonsense cannot be tried again, since the server has acted; the way on is a new login.
TEST_F(EnduranceTest, NonsenseFromTheServerLeadsToTheTitleWithNothingLeftBehind) {
    server.BreakNext(Mishap::Babble);
    for (int32_t number = 1; number < 4; ++number) Ask(number);
    RunRequests();
    ConfirmErrorDialog();

    EXPECT_NE(Game::Logout_Seq, Game::LOGOUT_SEQ_NULL);
    EXPECT_FALSE(QFNetwork::IsExistPacketQueue<Probe>() || QFNetwork::ProcessingPacket || ErrorDialogText());
    EXPECT_EQ(server.Seen().size(), 1u);
}

}  // namespace
}  // namespace gh
