/*
 * Drives the client against a real local HTTP server and against a TcpStandIn that answers for a
 * made-up host name. Connecting and receiving take time, so the tests ask repeatedly through
 * Eventually(), which gives up after 20 seconds.
 */
#include "engine/io/TcpClient.h"

#include <gmock/gmock.h>

#include <chrono>
#include <thread>

#include "engine/io/TcpStandIn.h"
#include "support/HttpServer.h"

namespace gh {
namespace {

using State = TcpClient::State;

template <class Condition>
bool Eventually(Condition holds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!holds()) {
        if (std::chrono::steady_clock::now() > end) return false;
        std::this_thread::yield();
    }
    return true;
}

std::string ReadToEnd(TcpClient& client) {
    Bytes received;
    // The read comes first: a closed connection counts as the end once a read has also found
    // nothing more.
    EXPECT_TRUE(Eventually([&] { return client.Read(received) == 0 && !client.IsConnected(); }));
    return ToText(received);
}

TEST(TcpClientTest, TalksToARealServerByNameOrAddress) {
    const HttpServer server([](auto&) { return HttpAnswer{ToBytes("hello")}; });
    // An empty reply means that the server closed the connection without answering, as it does for
    // rubbish and for an enormous Content-Length.
    const std::tuple<std::string, std::string, testing::Matcher<std::string>> cases[] = {
        {"localhost", "GET / HTTP/1.0\r\n\r\n", testing::EndsWith("hello")},
        {"127.0.0.1", "rubbish\r\n\r\n", ""},
        {"127.0.0.1", "POST / HTTP/1.1\r\nContent-Length: 99999999999\r\n\r\n", ""},
    };
    for (const auto& [host, request, reply] : cases) {
        TcpClient client(host, server.Port());
        ASSERT_TRUE(Eventually([&] { return client.IsConnected(); }));
        client.Write(AsBytes(request));
        EXPECT_THAT(ReadToEnd(client), reply);
    }
}

TEST(TcpClientTest, AFailedConnectJustEndsClosed) {
    // The temporary server is gone when this statement ends, so nothing listens on its port any
    // more.
    const int closedPort = HttpServer(nullptr).Port();
    const std::pair<std::string, int> cases[] = {{"127.0.0.1", closedPort}, {"", 80}, {"127.0.0.1", 70000}};
    for (const auto& [host, port] : cases) {
        TcpClient client(host, port);
        client.Write(AsBytes("lost"));
        EXPECT_TRUE(Eventually([&] { return client.Poll() != State::Connecting; }));
        EXPECT_EQ(client.Poll(), State::Closed);
    }
}

TEST(TcpClientTest, ALargeWriteArrivesInOrderAndTheLastWordsBeforeTheEnd) {
    TcpStandIn chat("chat.test", 7000);
    TcpClient client("chat.test", 7000);
    TcpClient peer = chat.Accept().value();

    const Bytes sent = SecureRandomBytes(1 << 20);
    Bytes received;
    client.Write(sent);
    // Each read adds to what `received` already holds, so 1 << 20 = 1,048,576 bytes may come in
    // several pieces.
    while (client.IsConnected() && peer.Read(received) > 0) {
    }
    EXPECT_TRUE(received == sent);

    peer.Write(AsBytes("bye"));
    peer.Close();
    // Writing to a peer that has closed must not cost the "bye" that still waits to be read.
    client.Write(AsBytes("too late"));
    EXPECT_EQ(ReadToEnd(client), "bye");

    chat.refuses = true;
    EXPECT_EQ(TcpClient("chat.test", 7000).Poll(), State::Closed);
}

}  // namespace
}  // namespace gh
