#include "net/QFNetResult.h"

#include <chrono>
#include <utility>

#include "Probe.h"
#include "app/Game.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/io/HttpRequest.h"
#include "engine/io/Settings.h"
#include "engine/scene/Frame.h"
#include "support/HttpServer.h"
#include "ui/GameUI.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::Pair;
using testing::SizeIs;

class QFNetResultTest : public RequestProbeTest {
protected:
    // Number and sequence number of each probe that reached the server.
    std::vector<std::pair<int32_t, int32_t>> TakeSentProbes() {
        std::vector<std::pair<int32_t, int32_t>> probes;
        for (const auto& seen : server.TakeSeen())
            probes.emplace_back(seen.Data()["number"].Int32(), seen.envelope["seq"].Int32());
        return probes;
    }
};

TEST_F(QFNetResultTest, EveryFailedExchangeOffersARetry) {
    for (const Mishap mishap :
         {Mishap::Drop, Mishap::CutShort, Mishap::Silence, Mishap::Overload, Mishap::Empty, Mishap::Rubbish}) {
        SCOPED_TRACE(static_cast<int>(mishap));
        server.BreakNext(mishap);
        const auto request = Send<Probe>(8);
        EXPECT_EQ(ErrorDialogText(), TitleText::Get("msg_cannotConnect1"));
        EXPECT_FALSE(request->IsPacketProcessFinished);
        EXPECT_FALSE(GameUI::IsPlayingNetDelayIndicator());

        ConfirmErrorDialog();
        RunRequests();
        EXPECT_EQ(NumberOf(*request), 8);
        EXPECT_THAT(server.TakeSeen(), SizeIs(2));
    }
}

TEST_F(QFNetResultTest, AServerWithAnUnknownCertificateGetsNoRequest) {
    const HttpServer impostor([](auto&) { return ADD_FAILURE() << "it was asked", HttpAnswer(); },
                              HttpServer::Scheme::Https);
    Settings::Set("server", impostor.Address());
    AddFrameHook(FramePhase::Begin, [] { Http::WaitUntilIdle(std::chrono::seconds(20)); });
    Send<Probe>(1);

    EXPECT_EQ(ErrorDialogText(), TitleText::Get("msg_cannotConnect1"));
}

TEST_F(QFNetResultTest, ARetryGoesFirstAndMovesTheWaitingNumbersUp) {
    server.BreakNext(Mishap::Drop);
    for (const int number : {10, 20, 30}) QFNetwork::RequestPacket<Probe>(number);
    RunRequests();
    RunFor(1);
    EXPECT_THAT(TakeSentProbes(), ElementsAre(Pair(10, 1))) << "the queue stands while the dialog is open";

    ConfirmErrorDialog();
    Send<Probe>(40);
    EXPECT_THAT(TakeSentProbes(), ElementsAre(Pair(10, 2), Pair(20, 3), Pair(30, 4), Pair(40, 5)));
    EXPECT_EQ(QFNetwork::sent_Sequence, 5);
}

TEST_F(QFNetResultTest, AQuestionThatIsClosedUnansweredComesBack) {
    server.BreakNext(Mishap::Drop);
    Send<Probe>(1);
    Game::PopSubGameState();
    Step();
    EXPECT_EQ(ErrorDialogText(), TitleText::Get("msg_cannotConnect1"));
}

TEST_F(QFNetResultTest, RefusingTheRetryEndsTheSession) {
    server.BreakNext(Mishap::Drop);
    QFNetwork::RequestPacket<Probe>(1);
    Send<Probe>(2);
    CancelErrorDialog();
    RunFor(1);
    ASSERT_EQ(ErrorDialogText(), TitleText::Get("msg_cannotConnect3"));
    ConfirmErrorDialog();

    EXPECT_NE(Game::Logout_Seq, Game::LOGOUT_SEQ_NULL);
    EXPECT_FALSE(QFNetwork::FailedPacket || QFNetwork::IsExistPacketQueue<Probe>());
    EXPECT_THAT(server.Seen(), SizeIs(1));
}

TEST_F(QFNetResultTest, TheLimitsCountRealSecondsInFlight) {
    struct Case {
        float timeScale, delay;
        bool locking, indicator, answered;
    };
    const Case cases[] = {
        {1, 4.9f, true, false, true},  {1, 5.1f, true, true, true},  {1, 29.9f, true, true, true},
        {1, 30.1f, true, true, false}, {1, 20, false, false, true},  {1, 30.1f, false, false, false},
        {3, 4.9f, true, false, true},  {3, 29.9f, true, true, true}, {0, 30.1f, true, true, false},
    };
    for (const auto& [timeScale, delay, locking, indicator, answered] : cases) {
        SCOPED_TRACE(Format("time scale {0}, delay {1}, locking {2}", timeScale, delay, locking));
        Time::SetTimeScale(timeScale);
        server.SetDelay(delay);
        const auto request = locking ? QFNetwork::RequestPacket<Probe>(1) : QFNetwork::RequestPacketByUnLock<Probe>(1);
        bool shown = false;
        ASSERT_TRUE(RunUntil(
            [&] {
                shown |= GameUI::IsPlayingNetDelayIndicator();
                return request->IsPacketProcessFinished || ErrorDialogText();
            },
            31));
        EXPECT_EQ(shown, indicator);
        EXPECT_EQ(request->IsPacketProcessFinished, answered);

        server.SetDelay(0);
        if (!answered) ConfirmErrorDialog();
        RunFor(0.1);
        EXPECT_FALSE(GameUI::IsPlayingNetDelayIndicator());
    }
}

// What the player has asked for waits behind what the game has.
TEST_F(QFNetResultTest, WhoeverTouchesAScreenThatHasWaitedForASecondSeesIt) {
    server.SetDelay(0.4f);
    const auto ask = [] {
        for (int i = 0; i < 8; ++i) QFNetwork::RequestPacketByUnLock<Probe>(i);
        return QFNetwork::RequestPacket<Probe>(8);
    };
    auto request = ask();
    RunFor(2);
    EXPECT_FALSE(GameUI::IsPlayingNetDelayIndicator());
    RunRequests();
    Step();

    request = ask();
    QFNetwork::RequestPacketByUnLock<Probe>(9);
    RunFor(0.1);
    InputQueue::Press({});
    InputQueue::Lift();
    RunFor(0.8);
    EXPECT_FALSE(GameUI::IsPlayingNetDelayIndicator());
    RunFor(0.2);
    while (!request->IsPacketProcessFinished) {
        EXPECT_TRUE(GameUI::IsPlayingNetDelayIndicator());
        Step();
    }
    Step(2);
    EXPECT_FALSE(GameUI::IsPlayingNetDelayIndicator());
}

TEST_F(QFNetResultTest, TimeThatPassesBetweenFramesCountsToo) {
    server.SetDelay(1000);
    QFNetwork::RequestPacket<Probe>(1);
    Step(3);
    Time::SkipRealtime(QFNetResult::timeout);
    Step(3);
    EXPECT_TRUE(ErrorDialogText());
    server.SetDelay(0);
}

TEST_F(QFNetResultTest, ATimeOutRequestEndsQuietlyAndItsCheckIsReadInItsPlace) {
    server.BreakNext(Mishap::Silence);
    const auto start = QFNetwork::RequestPacketByTimeOut<Probe>(9);
    start->delSuccessCallback = [](QFNetResult&) { ADD_FAILURE() << "called back"; };
    RunRequests();
    EXPECT_TRUE(start->isTimeOutPacketProcess);
    EXPECT_FALSE(start->IsPacketProcessFinished || ErrorDialogText() || GameUI::IsLockedInput());

    server.ReplyNext("QFTest", JSONObject::Object({{"number", 90}}));
    const auto check = QFNetwork::RequestPacketByTimeOutCheck("QFTest", RequestName<Probe>(), *start);
    RunRequests();
    EXPECT_EQ(NumberOf(*check), 90);
    EXPECT_THAT(TakeSentProbes(), ElementsAre(Pair(9, 1), Pair(9, 2)));
}

}  // namespace
}  // namespace gh
