/*
 * Checks how the chat client cuts a byte stream into frames and builds its own. A frame starts
 * with a big-endian length of two bytes that counts itself, then an id of two bytes, then the
 * body. The callback gets id and body without the length. The tests write raw bytes from the
 * peer's side and take what has arrived after a step.
 */
#include "features/chat/QFChatClient.h"

#include <gmock/gmock.h>

#include "engine/codes/ByteOrder.h"
#include "engine/io/TcpStandIn.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Frames, as the chat server and its clients write them.
class ChatClientTest : public EngineTest {
protected:
    ChatClientTest() {
        client.SetConnectCallback([this] { ++connected; });
        client.SetRecvCallback([this](ByteView frame) { received.emplace_back(AsText(frame)); });
        Connect();
    }
    void Connect() {
        client.Connect("chat.test", 7000);
        peer = server.Accept().value();
        Step();
    }
    void Say(std::string_view bytes) { peer.Write(AsBytes(bytes)); }
    std::vector<std::string> Next() {
        Step();
        return std::exchange(received, {});
    }

    TcpStandIn server{"chat.test", 7000};
    TcpClient peer;
    QFChatClient& client = GameObject::Create("Client").AddComponent<QFChatClient>();
    int connected = 0;
    std::vector<std::string> received;
};

TEST_F(ChatClientTest, HandsOnOneWholeFrameInAFrame) {
    using namespace std::string_literals;
    // The lengths are 5, 4 and 6: "\0\5\0\1a" is 2 + 2 + 1 bytes. The third frame lacks its last
    // byte, so it has to wait. The s suffix keeps the zeros, at which a plain C string would end.
    Say("\0\5\0\1a\0\4\0\2\0\6\0\3b"s);
    EXPECT_THAT(Next(), ElementsAre("\0\1a"s));
    EXPECT_THAT(Next(), ElementsAre("\0\2"s));
    EXPECT_THAT(Next(), IsEmpty()) << "the rest is still to come";
    Say("c\0\4\0\4"s);
    peer.Close();
    EXPECT_THAT(Next(), ElementsAre("\0\3bc"s));
    EXPECT_THAT(Next(), ElementsAre("\0\4"s)) << "the last words before the end";
    Step(2);
    EXPECT_FALSE(client.IsConnected());
}

TEST_F(ChatClientTest, ALengthThatNoFrameHasEndsTheConnection) {
    using namespace std::string_literals;
    // The lengths are 1, 0, 32768 and 65535. The first two are shorter than the 4 bytes of length
    // and id.
    for (const std::string& broken : {"\0\1\0\1"s, "\0\0"s, "\x80\0\0\1"s, "\xFF\xFF"s}) {
        Connect();
        Say(broken);
        EXPECT_THAT(Next(), IsEmpty());
        EXPECT_FALSE(client.IsConnected());
    }
    Connect();
    // Only 6 of 7 bytes come. Were they kept, the first byte of the next connection would complete
    // this frame and shift all that follows.
    Say("\0\7\0\1un"s);
    Step();
    Connect();
    Say("\0\5\0\1a"s);
    EXPECT_THAT(Next(), ElementsAre("\0\1a"s)) << "a new connection begins with nothing";
}

TEST_F(ChatClientTest, SendsItsLengthAndIdFirstAndNothingWithoutAConnection) {
    using namespace std::string_literals;
    EXPECT_TRUE(client.IsCallbackedConnected());
    client.ConnectComplete();
    EXPECT_TRUE(connected == 1 && !client.IsCallbackedConnected());
    client.SendPacket(0x0102, ByteWriter<std::endian::big>().Add(int32_t{-2}).bytes);
    // This body alone is above 32767, so nothing of it may reach the peer, not even a length.
    client.SendPacket(7, Bytes(40'000));
    Bytes bytes;
    peer.Read(bytes);
    EXPECT_EQ(AsText(bytes), "\0\x8\1\2\xFF\xFF\xFF\xFE"s);
    EXPECT_EQ(peer.Read(bytes), 0u) << "the other is longer than a frame can be";

    client.Disconnect();
    client.SendPacket(1, {});
    EXPECT_FALSE(client.IsConnected());
}

}  // namespace
}  // namespace gh
