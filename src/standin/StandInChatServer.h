#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/codes/ByteOrder.h"
#include "engine/io/TcpStandIn.h"
#include "features/chat/ChatPackets.h"
#include "features/chat/CommonChat.h"
#include "standin/people/People.h"

namespace gh {

class StandInGameServer;
namespace StandIn {
struct Speaker;
}

// A chat server for a machine that has none. It checks the key that the game server has given the player, and gives
// back to everybody, the player included, what the player says. The other people talk too: somebody answers each line,
// and now and then one tells what they have gained. It is stepped with the client's frames.
class StandInChatServer {
public:
    using Packet = ByteWriter<std::endian::big>;

    struct Said {
        PACKET_ID packet;
        std::unique_ptr<CommonChat> message;  // None for one that no client can read.
        std::vector<int64_t> recipients;      // Platform ids, if it went to these alone.
    };

    // The game server leads its players here for as long as this lives.
    explicit StandInChatServer(StandInGameServer& game);
    ~StandInChatServer();

    // --- Telling it what to do

    bool isQuiet = false;   // The people say nothing by themselves.
    bool isFrozen = false;  // It hears nothing and answers nothing.
    void Refuse(bool refuses) { door_.refuses = refuses; }
    void Dismiss(ChatError reason);                           // Tells the player why, and ends the connection.
    void Announce(std::string_view text, float seconds = 5);  // On the client's banner, as its operators do.
    void AnnounceNewEvents();
    // As if another client had sent it.
    void Say(const CommonChat& message);
    void Say(const StandIn::Person& person, std::string_view line, ChatType channel = ChatType::NormalChat_V2);
    void Whisper(const StandIn::Person& person, std::string_view text);
    StandIn::People& People() { return people_; }
    void Send(PACKET_ID id, ByteView body);
    void SendText(PACKET_ID id, ByteView text);

    // --- What it saw

    bool HasPlayer() const { return player_.isLoggedIn; }
    int32_t Channel() const { return player_.channel; }
    int32_t Guild() const { return player_.guild; }
    std::vector<Said> TakeSaid() { return std::exchange(said_, {}); }

private:
    // There is one client.
    struct Player {
        TcpClient connection;
        Bytes received;
        bool isLoggedIn = false;
        int64_t id = 0, login = 0;
        int32_t channel = 0, language = 0, guild = 0;
        std::vector<double> lines;  // When the newest were said.
    };
    struct Plan {
        double time;
        std::function<void()> act;
    };
    using Reader = ByteReader<std::endian::big>;

    void Step();
    void Admit();
    void Read();
    void Handle(Reader packet);
    void LogIn(Reader& packet);
    void Hear(PACKET_ID id, Reader& packet);
    void TellWhereabouts(Reader& packet);
    bool IsFlooding();

    // --- The people (chat/ChatPeople.cpp)
    void Welcome();
    void Chatter(int64_t minute);
    void TellOfGuild();
    void Answer(const CommonChat& message);
    void After(double seconds, std::function<void()> act);  // Unless the player has left by then.
    const StandIn::Person* Somebody(int32_t guild = 0);     // None in a guild without anybody else.
    StandIn::Player Listener();
    StandIn::Speaker Met(const StandIn::Person& person);  // As the player knows that person.

    StandInGameServer& game_;
    TcpStandIn door_;
    Player player_;
    int64_t logins_ = 0;
    std::vector<Plan> plans_;
    std::vector<Said> said_;
    StandIn::People people_;
    int answers_ = 0;
    std::shared_ptr<bool> isOpen_ = std::make_shared<bool>(true);  // For the frame hook, which outlives this.
};

// What the game server knows of the chat server. A record of StandInState.
struct StandInChatDesk {
    std::string address;
    int32_t port = 0;  // 0 while there is none.
    int32_t key = 0;   // Of the player who asked last.
};

}  // namespace gh
