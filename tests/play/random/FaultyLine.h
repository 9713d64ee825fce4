#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "engine/io/HttpStandIn.h"
#include "support/Dice.h"

namespace gh {

class StandInServers;

// While it lives, it is the network between the client and the stand-in servers. An exchange takes a moment on the
// engine's clock, so that the player can act while it is under way.
class FaultyLine {
public:
    using Teller = std::function<void(std::string)>;

    FaultyLine(StandInServers& servers, Dice& dice, Teller tell);

    bool isFaulty = false;  // Every tenth exchange is dropped, late, refused or rubbish.
    bool lies = false;      // Some replies of the game server make no sense.

    bool HasLied() const { return hasLied_; }

    // Whether the client lacks what a reply tells: it could not be read, and the client wants a new login, which the
    // back key puts off.
    bool HasWithheld() const { return hasWithheld_; }
    bool HasRefusedForLong() const { return hasRefusedForLong_; }

    // Whether the last refusal is one that the client leaves to the server.
    bool HasRefusedAsWanted() const { return hasRefusedAsWanted_; }

    // What it refuses for minutes, once the client has asked for it too often.
    std::string AskedInVain() const;

    // How many requests have changed the player since the last call.
    int TakeDeeds() { return std::exchange(deeds_, 0); }

private:
    struct LastingRefusal {
        std::string api;
        int32_t code = 0;
        double ends = 0;  // Real seconds.
        int times = 0;
    };

    void RefuseForLong(const std::string& api);
    HttpAnswer AskGameServer(const HttpCall& call);
    HttpAnswer AskContentServer(const HttpCall& call);
    HttpAnswer Spoil(const HttpCall& call, const std::string& api);
    HttpAnswer Lie(HttpAnswer answer);
    HttpAnswer Delayed(HttpAnswer answer);
    bool GoesWrong();

    StandInServers& servers_;
    Dice& dice_;
    const Teller tell_;
    int deeds_ = 0;
    std::optional<LastingRefusal> lasting_;
    bool hasLied_ = false, hasWithheld_ = false, hasRefusedForLong_ = false, hasRefusedAsWanted_ = false;
    const HttpStandIn game_, content_;
};

}  // namespace gh
