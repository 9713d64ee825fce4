#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/io/HttpStandIn.h"
#include "net/QFNetwork.h"
#include "standin/StandInGameServer.h"
#include "support/GameTest.h"

namespace gh {

// Fixture for whatever talks to the game server: the stand-in server, and a session as after the login.
//
//     server.FailNext("QFReqRunePowerup", QFNetErrorCode::FAILURE_NOT_ENOUGH_GOLD);
//     EXPECT_FALSE(Send<QFReqRunePowerup>(runeId)->isSucces);
//
// An exchange takes no time, unless the server is told to delay it.
class NetTest : public GameTest {
protected:
    static constexpr int64_t kUserId = 1001;

    struct WithoutSession {};

    NetTest();
    explicit NetTest(WithoutSession) { Connect(); }

    // Points the client at the server. The constructor does both; after a Restart the test does.
    void Connect();
    void OpenSession();

    // Steps frames until nothing waits to be sent, or the error dialog holds the queue.
    static void RunRequests();
    // What the client remembers of others is old by the next touch. So it asks anew, and a screen that is not told of
    // the answer goes on waiting.
    static void LetCachesAge();
    static void Tap(std::string_view captionOrPath);  // After so long a pause.
    // What a tap leads to: requests, short clips, and the requests after them.
    static void Settle(double seconds = 0.5);
    static void TapAndSettle(std::string_view captionOrPath, double seconds = 0.5);
    template <class T, class... Arguments>
    static QFNetResultPtr Send(Arguments&&... arguments) {
        auto request = QFNetwork::RequestPacket<T>(std::forward<Arguments>(arguments)...);
        RunRequests();
        return request;
    }
    // The names of the requests that have reached the server since the last call.
    std::vector<std::string> TakeSentApis();

    // The network error dialog: its message, or none while it is closed; and its buttons.
    static std::optional<std::string> ErrorDialogText();
    static void ConfirmErrorDialog();
    static void CancelErrorDialog();

    StandInGameServer server;

private:
    std::optional<HttpStandIn> network_;  // Nothing else answers: how a test goes is not up to the machine's network.
};

}  // namespace gh
